/*
 * Runs the contest with a rival whose score is played back from the clock. InitBattle sets the
 * scene and starts the countdown, which locks the board until it ends. From then on Frame first
 * updates the rival's points and then the rope, which shows both scores as one share. Without a
 * rival or a clock, `running` stays false and Frame does nothing.
 */
#include "play/StageBattle.h"

#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/Tween.h"
#include "play/Score.h"
#include "play/TimeGauge.h"
#include "puzzle/BlockManager.h"

COMPONENT(StageBattle)

namespace {
constexpr int CountTime = 3;
constexpr float kGrown = 3, kHop = 26;
}

void StageBattle::Act(CatManager& cat, MotionType motion, float direction) {
    // UpdateRope comes here each frame, so a motion is changed only when it differs.
    if (cat.motionType != motion) {
        cat.ChangeMotion(motion);
    }
    cat.SetDirection(direction);
}

void StageBattle::InitBattle() {
    running = Play::Rules().rival && play->IsTimed();
    battleObject->active(running);
    if (!running) {
        return;
    }
    for (const auto& object : battleInvisibleList) {
        object->active(false);
    }
    clock->position(clockPlace->position());
    board->position(boardPlace->position());
    board->localScale(boardPlace->localScale());
    // The first difference in UpdateRival is measured from the full time.
    prevRestTime = play->timeGauge->maxTime;
    CalcEnemyScoreTime();
    SetEnemyCat(*enemyCatIcon);
    playerCatIcon->posStopFlag = true;
    playerCatIcon->ChangeCatCage();
    playerCatIcon->SetDefaultScale();
    Act(*playerCatIcon, startMotion, 1);
    WriteName(enemyNameLabel, Play::EnemyName);
    const std::string& own = SaveData::instance->data.userName;
    WriteName(playerNameLabel, own.empty() ? LocalizationCustom::Get("you") : own);
    UpdateRope();
    StartRoutine(CountDownAnimation());
}

void StageBattle::SetEnemyCat(CatManager& cat) const {
    // A number outside the known cats falls back to cat 1.
    const bool known = Play::EnemyCatNo >= 1 && Play::EnemyCatNo <= CatManager::CatMax();
    cat.posStopFlag = true;
    cat.ChangeAtlas(known ? Play::EnemyCatNo : 1, -1);
    cat.SetDefaultScale();
    Act(cat, startMotion, -1);
}

// 3, 2, 1, 0: nobody moves before.
Routine StageBattle::CountDownAnimation() {
    // Both flags are held for the whole countdown and released together at its end.
    play->resultFlag = play->blockManager->swapEndFlag = true;
    clock->active(false);
    co_await Until([this] { return play->hasBegun(); });
    // Zero is shown as well, so this takes four seconds.
    for (int count = CountTime; count >= 0; count--) {
        countLabel->text(std::to_string(count));
        countLabel->object().active(true);
        countLabel->object().localScale(Vec3(0.1f));
        SoundManager::PlaySE("TimeCountDown", true);
        Tween::ScaleTo(countLabel->object(), kGrown, {.duration = 0.8f, .curve = Curve::OutBack});
        co_await Seconds(1);
    }
    countLabel->object().active(false);
    clock->active(true);
    play->RestTouchDecrement();                        // the clock runs from the first move on: this is it
    play->resultFlag = play->blockManager->swapEndFlag = false;
}

void StageBattle::Frame() {
    if (running) {
        UpdateRival();
        UpdateRope();
    }
}

void StageBattle::CalcEnemyScoreTime() {
    // Each wait differs a little, so the rival doesn't score in an even beat.
    EnemyScoreTimeAnswer = EnemyScoreTime + Random::Range(-EnemyScoreTimeErratic, EnemyScoreTimeErratic);
}

void StageBattle::UpdateRival() {
    const TimeGauge& time = *play->timeGauge;
    enemyScoreTimer += prevRestTime - time.restTime;   // time that is added counts back
    prevRestTime = time.restTime;
    if (enemyScoreTimer >= EnemyScoreTimeAnswer) {
        // The surplus is kept, so late frames don't slow the rival down.
        enemyScoreTimer -= EnemyScoreTimeAnswer;
        // Reckoned with the plain interval, not the varied one: 6000 points in 60 seconds at 2
        // seconds each give 200 a time.
        enemyDispScore += int(float(Play::EnemyScore) / time.maxTime * EnemyScoreTime);
        CalcEnemyScoreTime();
    }
    // Rounding and varied waits miss the exact sum, so the end of the clock sets it.
    if (time.restTime <= 0 || enemyDispScore > Play::EnemyScore) {
        enemyDispScore = Play::EnemyScore;
    }
}

void StageBattle::UpdateRope() {
    const int own = play->score->currentValue, sum = own + enemyDispScore;
    // 300 against 100 points gives 0.75. With no points on either side the rope stands in the
    // middle, which also avoids dividing by zero.
    const float share = std::clamp(sum == 0 ? 0.5f : float(own) / float(sum), RateMin, 1 - RateMin);
    // The rope moves by at most RateSpeed a frame, so a big gain pulls it gradually.
    dispRate = std::clamp(share, dispRate - RateSpeed, dispRate + RateSpeed);
    playerGauge->fillAmount(dispRate);
    const float width = float(playerGauge->width());
    // The ball is placed from the middle: a width of 400 at 0.75 gives 100. It turns twice over
    // the full width.
    ball->localPosition({width * (dispRate - 0.5f), 0, 0});
    ball->localEulerAngles({0, 0, -720 * dispRate});
    playerScoreLabel->text(AmountText(own));
    enemyScoreLabel->text(AmountText(enemyDispScore));

    const bool leads = own > enemyDispScore, behind = own < enemyDispScore;
    crown->active(leads || behind);
    if (leads || behind) {
        SceneObject& head = (leads ? playerCatIcon : enemyCatIcon)->object();
        // Without this test the hop would start anew each frame. In a draw the crown is hidden but
        // keeps its parent.
        if (crown->parent() != &head) {                // it hops to whoever leads
            crown->SetParent(&head, false);
            Tween::MoveFrom(crown, crown->localPosition() + Vec3(0, kHop, 0), {.duration = 0.4f, .curve = Curve::OutBounce});
        }
    }
    const bool still = play->timeGauge->stop || play->resultFlag;
    // The motions follow the rope as shown, so they lag behind the crown, which follows the real
    // scores.
    const bool wins = dispRate >= RateWin, loses = dispRate <= 1 - RateWin;
    Act(*playerCatIcon, still ? startMotion : wins ? winMotion : loses ? loseMotion : normalMotion, 1);
    Act(*enemyCatIcon, still ? startMotion : wins ? loseMotion : loses ? winMotion : normalMotion, -1);
}
