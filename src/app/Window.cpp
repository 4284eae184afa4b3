/*
 * Scales its object along Y between 0 and 1 and hides some objects while it moves. Open and Close
 * share Move, which gives back a wait that ends with the movement, or when the window is gone.
 */
#include "app/Window.h"

#include "engine/Tween.h"
#include "util/Extension.h"
#include "util/TransformExtension.h"

COMPONENT(Window)

void Window::Init() {
    object().active(true);
    TransformExtension::SetLocalScale(object(), 1, 0, 1);
    Extension::SetActive(tweenInvisibleObjects, false);
    openFlag = false;
    tweenFinish = true;
}

Wait Window::Open() { return Move(true); }
Wait Window::Close() { return Move(false); }

Wait Window::Move(bool open) {
    const Wait moved{[self = Link<Window>(*this)] { return !self || self->tweenFinish; }};
    // A call for the present state, or during a movement, starts nothing: Close while it unrolls
    // is dropped, and its wait ends once it has unrolled.
    if (openFlag == open || !tweenFinish) {
        return moved;
    }
    openFlag = open;
    tweenFinish = false;
    Extension::SetActive(tweenInvisibleObjects, false);
    const auto end = [this, open] {
        // Set before the callbacks, so that openFinish can already close the window again.
        tweenFinish = true;
        Extension::SetActive(tweenInvisibleObjects, open);
        if (open && openFinish) {
            openFinish();
        }
        for (const SendGameObject& one : std::vector(sendGameObjects)) {
            Send(one.gameObject, open ? one.openCompleteSendMethod : one.closeCompleteSendMethod);
        }
    };
    Tween::ScaleTo(object(), Axes::Y(open ? 1 : 0),
                   {.duration = openCloseTime, .curve = Curve::Linear, .then = {this, end}});
    return moved;
}
