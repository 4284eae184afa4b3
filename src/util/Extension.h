// The same for many at once: pictures, texts, shown or hidden. What is gone is passed over.
#pragma once

#include "engine/Component.h"
#include "engine/Label.h"
#include "engine/ShowsPicture.h"

// Spares callers the loop and the check for empty links. The setters for lists share ForEach and
// differ only in what they do to one entry.
class Extension {
public:
    template <class T> static void SetSprite(const std::vector<Link<T>>& shows, const PictureRef& sprite) {
        ForEach(shows, [&](T& one) { one.picture(sprite); });
    }
    static void SetText(const std::vector<Link<Label>>& labels, const std::string& text) {
        ForEach(labels, [&](Label& one) { one.text(text); });
    }
    static void SetActive(const std::vector<Link<SceneObject>>& objects, bool active) {
        ForEach(objects, [&](SceneObject& one) { one.active(active); });
    }
    // Switches the object that the component sits on, not the component alone, so everything else
    // on that object is affected too.
    template <std::derived_from<Component> T> static void SetActive(const std::vector<Link<T>>& parts, bool active) {
        ForEach(parts, [&](T& one) { one.object().active(active); });
    }
    // Red, green and blue stay as they are; an empty link is ignored.
    [[maybe_unused]] static void SetAlpha(const Link<Tinted>& one, float alpha) {
        if (one) {
            one->color(one->color().WithAlpha(alpha));
        }
    }
    // "#rrggbb" or "#rrggbbaa"; white when it is none.
    [[maybe_unused]] static Color ToColor(const std::string& html) {
        // The text is wrapped as a JSON value so that the engine's own reader for colours can take
        // it apart.
        Color color;
        FromJson(Json(html), color);
        return color;
    }

private:
    // `act` gets a reference and never an empty link. It must not add to or remove from the same
    // list while the loop walks it.
    template <class T, class Do> static void ForEach(const std::vector<Link<T>>& all, Do act) {
        for (const auto& one : all) {
            if (one) {
                act(*one);
            }
        }
    }
};
