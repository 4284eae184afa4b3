#include "play/StageEvent.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "event/EventRankings.h"
#include "play/ResultWindow.h"
#include "play/Score.h"
#include "play/StageBattle.h"
#include "play/StageResult.h"
#include "play/StageSkillCat.h"

COMPONENT(StageEvent)

namespace {
EventRanking& Event() { return EventRanking::Of(StageModeManager::Rules().event.value_or(EventKind::Stage)); }
}

int StageEvent::EventCurrentScore() { return Event().CurrentScore; }

void StageEvent::EventCurrentScore(int best) { Event().CurrentScore = best; }

int StageEvent::SetRecord() {
    int record = play->score->currentValue + play->result->GetFurnitureBonusPoint() +
                 (play->skillCat ? play->skillCat->GetSkillBonusPoint() : 0);
    int& best = SaveData::instance->data.endressScore;         // of all events' boards
    best = std::max(best, record);
    const bool addsUp = Play::AccumulationEventFlag();
    if (addsUp) {
        record = SaveData::instance->data.*Event().row().savedTotal += record;
    }
    battleWin = Play::Rules().rival && record >= Play::EnemyScore;
    Event().Send(record, battleWin);
    play->result->InitRecord();
    const bool beaten = Play::Rules().rival && !battleWin;
    ShowLocalPicture(play->resultLogo, beaten ? "Sprite60" : "Sprite61");
    Show(beaten ? beatenCat : eventCat, true);         // where others have their stars and coins
    if (play->stageNoLabel) {
        play->stageNoLabel->text(LocalizationCustom::Get("1006"));
    }
    Write(bestRecordLabel,
          addsUp
              ? LocalizationCustom::Format("total score", LocalizationCustom::LocalizeType::Normal, {AmountText(record)})
              : LocalizationCustom::Format("best score", LocalizationCustom::LocalizeType::Normal,
                                           {AmountText(std::max(record, EventCurrentScore()))}));
    Show(bestRecordLabel, true);
    ShowLocalPicture(play->resultWindow->retryLogo, "Sprite25");
    return record;
}

void StageEvent::CheckEventNewRecord() {
    const int points = play->score->currentValue;
    if (!play->result->endFlag || !Play::CheckEvent() || Play::AccumulationEventFlag() || points <= EventCurrentScore()) {
        return;
    }
    EventCurrentScore(points);
    ShowLocalPicture(newRecordSprite, "Sprite62");
    Write(newRecordLabel, AmountText(points));
    play->result->Announce(newRecordWindow);
}

void StageEvent::CheckWinWindow() {
    if (!play->result->endFlag || !winWindow || !winSprite || !loseSprite || !winParticleObject || !winEnemyNameLabel ||
        !winPlayerNameLabel || !winEnemyCatIcon || !winPlayerCatIcon || !playerCatIcon) {
        return;
    }
    WriteName(winEnemyNameLabel, Play::EnemyName);
    const std::string& own = SaveData::instance->data.userName;
    WriteName(winPlayerNameLabel, own.empty() ? LocalizationCustom::Get("you") : own);
    play->battle->SetEnemyCat(*winEnemyCatIcon);
    winPlayerCatIcon->ChangeAtlas(playerCatIcon->catNo, 0);
    winSprite->spriteName("efect_4");
    ShowLocalPicture(loseSprite, "Sprite60");
    winSprite->object().active(battleWin);
    winParticleObject->active(battleWin);
    loseSprite->object().active(!battleWin);
    play->result->Announce(winWindow);
}

void StageEvent::Frame() {
    if (Play::Rules().rival && play->result->endFlag && winEnemyCatIcon && winPlayerCatIcon) {
        StageBattle::Act(*winPlayerCatIcon, battleWin ? winMotion : loseMotion, 1);
        StageBattle::Act(*winEnemyCatIcon, battleWin ? loseMotion : winMotion, -1);
    }
}
