#include "app/UILocalizeCustom.h"

#include "engine/Label.h"
#include "engine/Sprite.h"
#include "engine/TextInput.h"

COMPONENT(UILocalizeCustom)

void UILocalizeCustom::OnLocalize() {
    if (key.empty()) {
        if (auto label = GetComponent<Label>()) {
            key = label->text();
        }
    }
    if (!key.empty()) {
        value(LocalizationCustom::Get(key, localizeType));
    }
}

void UILocalizeCustom::value(const std::string& shown) {
    if (shown.empty()) {
        return;
    }
    if (auto label = GetComponent<Label>()) {
        auto field = object().GetComponentAbove<TextInput>();
        field && field->label == label ? field->placeholder(shown) : label->text(shown);
    } else if (auto sprite = GetComponent<Sprite>()) {
        sprite->spriteName(shown);
        sprite->MakePixelPerfect();
    }
}

std::string UILocalizeCustom::Fault() const {
    auto label = GetComponent<Label>();
    const std::string& asked = key.empty() && label ? label->text() : key;
    return asked.empty() || LocalizationCustom::Exists(asked) ? "" : "the text table has no \"" + asked + "\"";
}
