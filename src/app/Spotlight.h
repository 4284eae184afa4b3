// Darkens the screen but for what the player shall touch: that lies in a soft hole with a golden rim, which glides to the next one.
// Fingers reach only what is let through. Places are units of the screen round its middle.
#pragma once

#include "engine/Drawing.h"

#include <optional>

class Collider;

class Spotlight : public Drawable {
public:
    void Light(const std::optional<Rect>& lit);          // none: all is dark
    const std::optional<Rect>& lit() const { return goal; }
    void Darkness(float share) { dark = share; }         // 0: nothing is
    void LetThrough(const std::vector<Rect>& places);    // none: every touch ends here
    void LetAllThrough();

    float round = 16;                                    // of the hole's corners
    FIELDS(Spotlight, round)

    void OnStep() override;

protected:
    void Draw(View& view) override;

private:
    void Shut(const std::vector<Rect>& parts);

    Rect hole{0, 0, 0, 0};
    std::optional<Rect> goal;
    float dark = 0, darkNow = 0, open = 0;               // open: how far the hole is, 0 to 1
    std::vector<Rect> shut;
    std::vector<Link<Collider>> colliders;
};
