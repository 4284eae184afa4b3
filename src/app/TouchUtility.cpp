#include "app/TouchUtility.h"

#include "app/SoundManager.h"
#include "data/Global.h"

COMPONENT(TouchUtility)

void TouchUtility::OnClick() {
    if (limit == 0) {
        return;
    }
    limit -= limit > 0;
    isClick = true;
    if (scene != SceneManager::Scene::None) {
        Global::scene->SceneChange(scene);
        return;
    }
    for (const Receiver& one : std::vector(receivers)) {
        Send(one.gameObject, one.methodName, Sent{static_cast<Component*>(this)});
    }
    if (playSound) {
        SoundManager::PlaySE("TouchSound");
    }
}
