#include "play/CountDown.h"

#include "engine/Sprite.h"
#include "engine/Time.h"

COMPONENT(CountDown)

void CountDown::Init() {
    numberCurrent = numberStart;
    if (backSprite) {
        backSprite->fillAmount(1);
    }
    ShowNumber();
}
void CountDown::End() { object().active(false); }

void CountDown::ShowNumber() {
    if (numberSprite) {
        numberSprite->spriteName("num_" + std::to_string(numberCurrent));
    }
}

void CountDown::OnStep() {
    if (!backSprite || !countDownFlag || (frontObject && frontObject->activeInHierarchy())) {
        return;
    }
    backSprite->fillAmount(backSprite->fillAmount() - Time::delta());
    if (backSprite->fillAmount() > 0) {
        return;
    }
    backSprite->fillAmount(1);
    numberCurrent--;
    ShowNumber();
    if (numberCurrent == 0) {
        for (const SendObject& row : std::vector(sendObjects)) {
            Send(row.sendObject, row.methodName, row.stringParam);
        }
    }
}
