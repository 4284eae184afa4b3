/*
 * Draws a tab as chosen or not, and sends its owner the shelf's number when it is tapped.
 */
#include "shop/TabItem.h"

#include "app/SceneParts.h"

COMPONENT(TabItem)

void TabItem::Set(bool on) {
    ShowPicture(tabSprite, on ? "tab_on" : "tab_off");
    tabLabel->color(on ? Color(0x4a / 255.0f, 0x34 / 255.0f, 0x26 / 255.0f)
                       : Color(0x8a / 255.0f, 0x6f / 255.0f, 0x5c / 255.0f));
}
void TabItem::OnClick() { Send(*owner, "OpenShelf", Sent{int(category)}); }
