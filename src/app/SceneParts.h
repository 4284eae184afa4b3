// For parts of a screen that its scene may leave out.
#pragma once

#include "app/UILocalizeCustom.h"
#include "engine/Label.h"
#include "engine/SceneObject.h"
#include "engine/Sprite.h"

inline void Show(const Link<SceneObject>& object, bool shown) {
    if (object) {
        object->active(shown);
    }
}
template <class T> void Show(const Link<T>& widget, bool shown) {
    if (widget) {
        widget->object().active(shown);
    }
}
inline void Write(const Link<Label>& label, const std::string& text) {
    if (label) {
        label->text(text);
    }
}
inline std::string PlayerName(const std::string& name) {
    return name.empty() ? LocalizationCustom::Get("no name", LocalizationCustom::LocalizeType::Button) : name;
}
// What another player has written stays as it is: no colours, no pictures.
inline void WriteName(const Link<Label>& label, const std::string& name) {
    if (label) {
        label->plain(true);
        label->text(name);
    }
}
inline void ShowPicture(const Link<Sprite>& sprite, const std::string& name) {
    if (sprite) {
        sprite->spriteName(name);
    }
}
inline void ShowLocalPicture(const Link<Sprite>& sprite, const std::string& key) {
    ShowPicture(sprite, LocalizationCustom::Get(key));
}
// On a button: it follows the language.
inline void WriteKey(const Link<Label>& label, const std::string& key) {
    if (!label) {
        return;
    }
    if (auto localized = label->GetComponent<UILocalizeCustom>()) {
        localized->key = key;
        label->text("");                         // whoever wrote there
        localized->OnLocalize();
    } else {
        label->text(LocalizationCustom::Get(key, LocalizationCustom::LocalizeType::Button));
    }
}
// The shown children stand in one row, with its middle at the object's place.
inline void Center(const SceneObject& row, float gap) {
    float width = -gap;
    for (int pass = 0; pass < 2; pass++) {
        float x = -width / 2;
        for (SceneObject* child : row.children()) {
            const Sprite* sprite = child->GetComponent<Sprite>();
            if (child->active() && sprite) {
                const float own = float(sprite->width());
                if (pass == 0) {
                    width += own + gap;
                } else {
                    child->localPosition({x + own / 2, child->localPosition().y, child->localPosition().z});
                    x += own + gap;
                }
            }
        }
    }
}
