// The small sign over the thing that was touched last, while it is at work: how long it will take, and what it costs to
// finish it now. It goes by itself after a while.
#pragma once

#include "engine/Component.h"

class FurnitureManager;
class Label;
class Sprite;

class WorkMeter : public Component {
public:
    void Shorten();                                  // its button
    static bool IsShown();                           // nothing opens by itself over it

    // ---- set in the scene
    Link<SceneObject> meterObject;
    Link<Sprite> meterFrontSprite, meterIconSprite;
    Link<Label> timeLabel, priceLabel;
    FIELDS(WorkMeter, meterObject, meterFrontSprite, meterIconSprite, timeLabel, priceLabel)
    CALLS(WorkMeter, Shorten)

    void OnStep() override;

private:
    void Fill(const FurnitureManager& thing);
    Link<FurnitureManager> shownFor;
    float eventCount = 0;                            // seconds that it has been shown
};
