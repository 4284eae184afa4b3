#include "room/CityHeader.h"

#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/Numbers.h"

#include <cstdlib>

COMPONENT(CityHeader)

void CityHeader::OnStart() {
    MinusCoin = 0;
    dispCoin = coinNumPrev = SaveData::instance->data.coinNum;
}

void CityHeader::OnStep() {
    const SaveData* save = SaveData::instance.get();
    if (!save) {
        return;
    }
    const int target = save->data.coinNum - MinusCoin;
    if (target != coinNumPrev) {
        coinNumPrev = target;
        addNum = std::abs(target - dispCoin) / DispFrame;
    }
    const int step = std::max(addNum, 1);
    dispCoin = dispCoin < target ? std::min(dispCoin + step, target) : std::max(dispCoin - step, target);
    for (const Link<Label>& label : coinNumList) {
        label->text(NumberText(dispCoin));
    }
    if (diamondNum) {
        diamondDummyNow += (diamondDummy > diamondDummyNow) - (diamondDummy < diamondDummyNow);
        diamondNum->text(NumberText(save->data.diamondPoint - diamondDummyNow));
    }
}
