// The two flower gardens: cats run about in them, stand, smile and scratch.
#pragma once

#include "social/ParadiseAreaBase.h"

class ParadiseFlowerGarden : public ParadiseAreaBase {
public:
    FIELDS(ParadiseFlowerGarden)
    void OnStep() override;

protected:
    virtual Vec3 RandomPlace(float& lastAngle) const = 0;
    void StartAnimation(ParadiseCatManager& cat) override;
    void FinishAnimation(ParadiseCatManager& cat) override;

private:
    struct AnimationCat {
        MEMBER_ENUM(State, Stand, Run, Smile, Scratch, Max)
        Link<ParadiseCatManager> cat;
        State state = State::Max, lastState = State::Max;
        float animTime = 0;                      // seconds left
        Vec3 targetPos{0, 0, 0};
        float lastAngle = 1000;                  // of the last goal; none yet
        int noRunCount = 0;                      // what it has done since it last ran
    };
    void ChangeAnim(AnimationCat& one);
    std::vector<AnimationCat> animationCatList;
};

class ParadiseAreaFlowerGarden1 : public ParadiseFlowerGarden {
public:
    int buildingId() const override { return 2; }
    FIELDS(ParadiseAreaFlowerGarden1)

protected:
    Vec3 RandomPlace(float& lastAngle) const override;
};

class ParadiseAreaFlowerGarden2 : public ParadiseFlowerGarden {
public:
    int buildingId() const override { return 4; }
    FIELDS(ParadiseAreaFlowerGarden2)

protected:
    Vec3 RandomPlace(float& lastAngle) const override;
};
