/*
 * Two helpers for trying things in a scene: one keeps its object across scenes until a static call
 * destroys it, the other turns typed letters into which cat is visible and which motion it plays.
 */
#include "util/TestComponents.h"

#include "engine/Animator.h"
#include "engine/Input.h"

COMPONENT(Test)
COMPONENT(AnimationTest)

void Test::OnWake() {
    Instance = *this;
    object().KeepAcrossScenes();
}
void Test::Destroy() {
    if (Instance) {
        Instance->object().Destroy();
    }
}

void AnimationTest::OnStep() {
    for (const Input::Typed& typed : Input::typed()) {
        const bool stand = typed.text == "i", other = typed.text == "w" || typed.text == "s" || typed.text == "e";
        if (!stand && !other) {
            continue;
        }
        // All four letters hide catStandUp; links that aren't set are skipped.
        for (const auto& [cat, shown] : {std::pair(&catStand, stand), {&catdiagonal, other}, {&catStandUp, false}}) {
            if (*cat) {
                (*cat)->object().active(shown);
            }
        }
        if (catdiagonal && (typed.text == "s" || typed.text == "e")) {
            catdiagonal->Play(typed.text == "s" ? "Sleep" : "Eat");
        }
    }
}
