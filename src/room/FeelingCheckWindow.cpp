/*
 * Opens the notice with the picture of the need that can't be met, and leads from it to the
 * building tab of the shop.
 */
#include "room/FeelingCheckWindow.h"

#include "app/MessageWindow.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "room/CageWindowManager.h"
#include "room/CatManager.h"
#include "shop/ShopWindow.h"

COMPONENT(FeelingCheckWindow)

void FeelingCheckWindow::OpenWindow(FeelingType need) {
    CageWindowManager::CancelFunctionStatic();
    // The number of the FeelingType is part of the picture's name, so reordering that enum changes
    // the icons.
    object().Find("Frame/Content/Icon")->GetComponent<Sprite>()->picture(FindPicture("Sprite/Feeling/ham_feeling_" + NumberText(int(need))));
    GetComponent<MessageWindow>()->Open();
}
void FeelingCheckWindow::CloseWindow() { CatManager::CheckHaveItemCount = 0; }
void FeelingCheckWindow::SetTabOpen() {
    if (const auto shop = CageWindowManager::Window<ShopWindow>()) {
        shop->SetTabOpenCity(RewardCategory::Building);
    }
}
