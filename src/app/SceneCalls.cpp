#include "app/SceneCalls.h"

#include "engine/TweenComponents.h"

COMPONENT(QuilEvent)
COMPONENT(AnimationEvent)

void QuilEvent::TweenPlayForward() {
    if (tweener) {
        tweener->PlayForward();
    }
}
void QuilEvent::TweenPlayReverse() {
    if (tweener) {
        tweener->PlayReverse();
    }
}
