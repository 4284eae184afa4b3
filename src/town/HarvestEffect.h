// What is collected in the home flies from where it was to where it belongs: small icons to a counter, and "+3" beside them.
//
//     HarvestEffect::SetHarvestEffect(thing->object(), {.to = HarvestEffect::EffectType::Coin, .picture = coin, .icons = 3, .number = 25, .coins = 25});
//
// Coins belong to the player as soon as they are collected; the header leaves `coins` out until the first icon lands.
#pragma once

#include "engine/Component.h"
#include "engine/Picture.h"

class Label;
class Sprite;

class HarvestEffect : public Component {
public:
    MEMBER_ENUM(EffectType, Box, Coin, Up)       // to the item box, to the coins, or straight up
    struct Flight {
        EffectType to = EffectType::Box;
        PictureRef picture;                      // none: only the number rises
        int icons = 1;                           // up to 10
        int number = 0;                          // 0: none
        int coins = 0;
        float height = 60;                       // from the object's place, in its own units
        std::function<void()> landed;            // with the first one
    };
    // From a thing or an animal of the room. Nothing without the scene's effect.
    static void SetHarvestEffect(const SceneObject& from, const Flight& flight);

    inline static Link<HarvestEffect> Instance;

    // ---- set in the scene
    Link<SceneObject> itemBase;                  // hidden: an icon with a Sprite and, below it, a Label
    Link<SceneObject> coinObject, boxObject;     // where they fly to
    FIELDS(HarvestEffect, itemBase, coinObject, boxObject)

    void OnWake() override { Instance = *this; }

private:
    SceneObject& Icon(Vec3 place, const PictureRef& picture, int number);
    void Fly(const SceneObject& from, const Flight& flight);
};
