// The bar that fills with the score and lights a star at each of the stage's marks.
#pragma once

#include "play/StagePart.h"

class StarGauge : public StagePart {
public:
    static void SetStarTween(const Link<SceneObject>& target, float shown, float ratio, Sprite& mark, bool& lit);

    // ---- set in the scene
    Link<SceneObject> starGauge, star1, star2, star3, starParticle1, starParticle2, starParticle3;
    Link<Sprite> starGaugeSprite, star1Sprite, star2Sprite, star3Sprite;

    FIELDS(StarGauge, starGauge, star1, star2, star3, starParticle1, starParticle2, starParticle3, starGaugeSprite,
           star1Sprite, star2Sprite, star3Sprite)

    void Begin() override;
    void Frame() override;

private:
    int prevScore = 0;
    float dispRatio = 0, ratioSpeed = 0;
    float star1Ratio = 0, star2Ratio = 0, star3Ratio = 1;
    bool star1Tween = false, star2Tween = false, star3Tween = false;
};
