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

void Window::Open() { Move(true); }
void Window::Close() { Move(false); }

void Window::Move(bool open) {
    if (openFlag == open || !tweenFinish) {
        return;
    }
    openFlag = open;
    tweenFinish = false;
    Extension::SetActive(tweenInvisibleObjects, false);
    const auto end = [this, open] {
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
}
