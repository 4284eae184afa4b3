#include "room/CityHeader.h"

#include "app/SceneParts.h"
#include "app/UINotice.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "room/BabyroomManager.h"

COMPONENT(CityHeader)

void CityHeader::OnStart() { UINotice::SetNotice(UINoticeType::Babyroom, BabyroomManager::Initial()); }

void CityHeader::OnStep() {
    SaveData* save = SaveData::instance.get();
    if (!save) {
        return;
    }
    Write(starLabel, AmountText(save->data.starNum));
    const HomeLevel level = save->GetLevel();
    if (!level.currentLevel) {
        return;
    }
    levelLabel->text(NumberText(level.currentLevel->id));
    const int exp = save->data.trainingExp, next = level.nextLevel ? level.nextLevel->exp : 0;
    expMeter->fillAmount(next > 0 ? float(exp) / float(next) : 1);
    expLabel->text(next > 0 ? AmountText(exp) + "/" + AmountText(next) : "MAX");
}
