// What developers put into a scene to try something.
#pragma once

#include "engine/Component.h"

class Animator;

// One object that outlives the scenes until the delivery begins.
class Test : public Component {
public:
    inline static Link<Test> Instance;
    static void Destroy();

    void OnWake() override;
    FIELDS(Test)
};

// Shows one of five cats and plays its motions, by typed letters: i stands, w turns, s sleeps, e eats.
class [[maybe_unused]] AnimationTest : public Component {
public:
    Link<Animator> catStand, catdiagonal, catFront, catSide, catStandUp;

    void OnStep() override;
    FIELDS(AnimationTest, catStand, catdiagonal, catFront, catSide, catStandUp)
};
