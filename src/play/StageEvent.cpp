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

void StageEvent::Keep() {
    play->result->scoreOrigin = play->score->currentValue;
    const int made = play->score->currentValue + play->result->GetFurnitureBonusPoint() +
                     (play->skillCat ? play->skillCat->GetSkillBonusPoint() : 0);
    if (made <= record) {
        return;
    }
    PlayerRecord& player = SaveData::instance->data;
    player.endressScore = std::max(player.endressScore, made);         // of all events' boards
    int sent = made;
    if (Play::AccumulationEventFlag()) {
        sent = player.*Event().row().savedTotal += made - std::max(record, 0);
    }
    record = made;
    battleWin = Play::Rules().rival && made >= Play::EnemyScore;
    Event().Send(sent, battleWin);
}

int StageEvent::SetRecord() {
    const bool addsUp = Play::AccumulationEventFlag();
    const int total = addsUp ? SaveData::instance->data.*Event().row().savedTotal : record;
    play->result->InitRecord();
    const bool beaten = Play::Rules().rival && !battleWin;
    ShowLocalPicture(play->resultLogo, beaten ? "Sprite60" : "Sprite61");
    Show(beaten ? beatenCat : eventCat, true);         // where others have their stars and coins
    if (play->stageNoLabel) {
        play->stageNoLabel->text(LocalizationCustom::Get("1006"));
    }
    Write(bestRecordLabel,
          addsUp
              ? LocalizationCustom::Format("total score", LocalizationCustom::LocalizeType::Normal, {AmountText(total)})
              : LocalizationCustom::Format("best score", LocalizationCustom::LocalizeType::Normal,
                                           {AmountText(std::max(total, EventCurrentScore()))}));
    Show(bestRecordLabel, true);
    ShowLocalPicture(play->resultWindow->retryLogo, "Sprite25");
    return total;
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
