#include "app/Tabs.h"

#include "engine/Label.h"
#include "engine/Sprite.h"

COMPONENT(Tabs)

namespace {
constexpr Color kInk{0.29f, 0.204f, 0.149f}, kPale{0.541f, 0.435f, 0.361f};
}

void Tabs::chosen(int tab) {
    place = tab;
    int number = 0;
    for (SceneObject* child : object().children()) {
        const bool on = number++ == tab;
        if (auto sprite = child->GetComponent<Sprite>()) {
            sprite->spriteName(on ? "tab_on" : "tab_off");
        }
        if (SceneObject* text = child->Find("Label")) {
            text->GetComponent<Label>()->color(on ? kInk : kPale);
        }
    }
}
