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

void UILocalizeCustom::value(const std::string& text) {
    if (text.empty()) {
        return;
    }
    if (auto label = GetComponent<Label>()) {
        const std::string now = label->text();
        if (auto field = object().GetComponentAbove<TextInput>(); field && field->label == label) {
            field->placeholder(text);
        } else if (now.empty() || now == key || now == shown || now == text) {
            label->text(text);
            shown = text;
        }
    } else if (auto sprite = GetComponent<Sprite>()) {
        sprite->spriteName(text);
        sprite->MakePixelPerfect();
    }
}

std::string UILocalizeCustom::Fault() const {
    auto label = GetComponent<Label>();
    const std::string& asked = key.empty() && label ? label->text() : key;
    if (label && !key.empty() && !label->text().empty()) {
        return "the label has a text of its own, and a key";
    }
    return asked.empty() || LocalizationCustom::Exists(asked) ? "" : "the text table has no \"" + asked + "\"";
}
