#include "app/TouchMessage.h"

#include "app/SceneManager2.h"
#include "app/SoundManager.h"
#include "engine/Time.h"

COMPONENT(TouchMessage)

void TouchMessage::OnClick() {
    if (onClickFlag) {
        OnClickExecute();
    }
}

void TouchMessage::OnClickExecute() {
    ExecuteSendMessage(sendObjects);
    if (nextSceneSame) {
        SceneManager2::To(World::activeScene());
    } else if (!nextSceneName.empty()) {
        SceneManager2::To(nextSceneName);
    }
    if (playSound) {
        SoundManager::PlaySE("TouchSound");
    }
}

void TouchMessage::ExecuteSendMessage(const std::vector<SendObject>& list) const {
    for (const SendObject& entry : std::vector(list)) {
        if (entry.sendObject) {
            if (sendObjectActivate) {
                entry.sendObject->active(true);
            }
            Send(entry.sendObject, entry.methodName, entry.stringParam);
        }
    }
}

void TouchMessage::TouchEventDown() { Touched = true; }
void TouchMessage::TouchEventStationary() {
    if (onStationaryFlag && (stationaryCount += Time::unscaledDelta()) >= stationaryTime) {
        stationaryCount = 0;
        ExecuteSendMessage(stationarySendObjects);
    }
}
