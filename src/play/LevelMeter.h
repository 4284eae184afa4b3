// How far the next star level is: a bar, and the level's number. In a stage's result it fills with the new stars, then
// calls `callMethod`, whatever happens on the way.
#pragma once

#include "engine/Component.h"

class Label;
class Particles;
class Sprite;

class LevelMeter : public Component {
public:
    void Init();                                 // as the player's stars are now
    void AddHaveStar(int add);                   // fills, then calls
    bool LevelMaxCheck();                        // full for good: calls at once

    Link<Label> levelNumLabel, levelMaxLabel;
    Link<Sprite> levelMeter;
    Link<Particles> heartParticle;               // flies at each new level
    Call callMethod;
    bool notStart = false;                       // somebody else says when to begin

    void OnStart() override;
    void OnStep() override;

    FIELDS(LevelMeter, levelNumLabel, levelMaxLabel, levelMeter, heartParticle, callMethod, notStart, ratio)

private:
    static constexpr float RatioFrame = 45;      // of one filling
    void Show();

    bool maxStart = false;
    int level = 0;                               // as it is shown
    int haveStar = -1, haveStarPlus = -1, needStar = -1;
    float ratio = 0, ratioPlus = 0, ratioSpeed = 0;
};
