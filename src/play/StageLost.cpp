/*
 * Takes a stage that ran out of moves or time to its end. ContinueAnimation drops the turn's end
 * onto the board, opens the offer and sleeps until that window closes. Continue, called in
 * between, pays, sets the play going again and raises continueCount; a count that is still 0
 * afterwards leads on to GameOverAnimation and OpenGameOverWindow. The flag offered lets one
 * answer through, and the result's resultOpened keeps the game over from opening twice. Count
 * books the loss and takes it back when the play goes on.
 */
#include "play/StageLost.h"

#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "app/TouchMessage.h"
#include "app/UILocalizeCustom.h"
#include "app/Window.h"
#include "data/Global.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Preferences.h"
#include "engine/Tween.h"
#include "net/DiamondShop.h"
#include "net/JsonOperation.h"
#include "net/Post.h"
#include "net/URL.h"
#include "play/ResultWindow.h"
#include "play/Score.h"
#include "play/StageMissions.h"
#include "play/StageResult.h"
#include "play/StageRewards.h"
#include "play/StarManager.h"
#include "play/TimeGauge.h"
#include "puzzle/BlockManager.h"
#include "shop/BuyCheckWindow.h"
#include "shop/BuyDiamondButton.h"
#include "shop/Grants.h"
#include "stage/StageSelectManager.h"
#include "stage/WorldManager.h"

using namespace Velmora::Scenic::WWW::Json;

COMPONENT(StageLost)

namespace {
constexpr float ContinueSeconds = 15;
constexpr int ContinueMoves = 5;
constexpr int kLossesUntilHelp = 3;
constexpr const char *kLostStage = "LostStageKey", *kLosses = "LossesKey";     // of the stage that was lost last
}

// Keeps the sizes that the scene gave both pictures, since Drop doubles them and needs the
// original to come back to.
void StageLost::Begin() {
    if (continueWindow) {
        continueWindow->CloseWhenOpened();
    }
    for (auto [picture, scale, key] : {std::tuple(turnEndSprite, &turnEndSpriteDefaultScale, "Sprite59"),
                                       {gameOverSprite, &gameOverSpriteDefaultScale, "Sprite60"}}) {
        if (picture) {
            *scale = picture->object().localScale();
            ShowLocalPicture(picture, key);
        }
    }
}

// ------------------------------------------------------------------------------------------------------- the turn's end

Wait StageLost::Drop(Sprite& picture, Vec3 scale) {
    // Starts at twice the size and lands on the given one within 1.5 seconds. Picture and dark
    // layer both stay afterwards; whoever waited has to hide them.
    Show(continueFillter, true);
    picture.object().localScale(scale * 2.0f);
    picture.object().active(true);
    return Tween::ScaleTo(picture.object(), scale, {.duration = 1.5f, .curve = Curve::OutBounce});
}

Wait StageLost::SetTimeUp() {
    if (play->IsTimed()) {
        turnEndSprite->spriteName("efect_12");
    }
    return Drop(*turnEndSprite, turnEndSpriteDefaultScale);
}

void StageLost::HideTimeUp() {
    Show(turnEndSprite, false);
    Show(continueFillter, false);
}

// ------------------------------------------------------------------------------------------------------------- the offer

Routine StageLost::ContinueAnimation() {
    co_await SetTimeUp();
    turnEndSprite->object().active(false);
    if (Play::MadeByPlayer()) {
        OpenGameOverWindow();
        co_return;
    }
    // At most one continue for each play, and none where the rules forbid it.
    if (continueCount > 0 || !Play::Rules().continues) {
        co_await GameOverAnimation();
        co_return;
    }

    continueWindow->text(play->Message1());
    WriteKey(continueWindow->titleLabel, !Play::CheckEvent() && play->missions->NearlyDone() ? "almost" : "oh dear");
    ShowPicture(continueGift, play->IsTimed() ? "time_up" : "moves_up");
    WriteKey(continueNoLabel, "402");
    Show(onceLabel, Play::CheckEvent());
    Write(onceLabel, LocalizationCustom::Get("403"));
    Show(continueFillter, false);                        // the window has its own
    // Set before the window opens, because Continue and OpenGameOver ignore a touch while it is
    // false.
    offered = true;
    continueWindow->Open();
    if (continueSpecialCatFlag && !std::exchange(continueSpecialCatWindowFlag, true) && mst_catContinue) {
        play->rewards->specialCatFlag = true;
        play->rewards->mst_cat = mst_catContinue;
        play->rewards->specialCatWindow->Open();
    }
    co_await continueWindow->Closed();
    // Continue raises the count before it closes the window, so 0 here means that the offer was
    // declined.
    if (continueCount == 0) {
        co_await GameOverAnimation();
    }
}

void StageLost::Frame() {
    if (!SaveData::instance) {                           // a board without a player
        return;
    }
    const int tickets = SaveData::instance->data.continuePoint;
    Write(restContinueLabel, tickets > 0 ? "x" + NumberText(tickets) : "");
    Show(diamondValueObject, tickets <= 0);
    Show(restContinueSprite, tickets > 0);
    if (!continueWindow || !continueWindow->openFlag()) {
        return;
    }
    WriteKey(continueYesLabel, play->IsTimed() ? "404" : "405");
    const int plus = SaveData::instance->GetPlusContinue(play->oldStagePlay || play->challengeStagePlay);
    Write(ticketPlusNum, "+" + NumberText(plus));
    // The plus adds moves, not seconds, so it is hidden where the stage has no limit of moves.
    Show(ticketPlusNum, plus > 0 && play->restTouchTotal > 0);
    Show(continueSaleAnime, DiamondShop::ContinueSale());
    if (buyContinuButton) {
        ShowPicture(continuePriceSprite, BuyDiamondButton::GetCurrencyTypeSpriteName(buyContinuButton->itemType));
        Write(continuePriceLabel, "x" + NumberText(BuyDiamondButton::GetPrice(buyContinuButton->itemType)));
    }
}

void StageLost::Continue() {
    if (!offered) {
        return;
    }
    SaveData& player = *SaveData::instance;
    const bool pays = player.data.continuePoint <= 0;
    if (pays) {
        const CurrencyType currency = BuyDiamondButton::GetCurrencyType(buyContinuButton->itemType);
        // With too little of the currency, offered stays true and nothing is taken, so the same
        // button works again once there is enough.
        if (Grants::Balance(currency) < BuyDiamondButton::GetPrice(buyContinuButton->itemType)) {
            if (buyCheckWindow) {
                buyCheckWindow->Open(currency);
            }
            return;
        }
        buyContinuButton->MinusPrice();
    }
    offered = false;
    // Without a ticket this goes from 0 to -1 for a moment, until the purchase below puts one
    // back.
    player.data.continuePoint--;
    if (pays) {
        buyContinuButton->BuySccessItem();               // brings the ticket that was just used
    }

    play->resultWindow->InitOpenAnimation();
    play->blockManager->stopFlag = false;
    play->resultFlag = play->cleared = false;
    play->blockManager->ResultAction(false);
    play->blockManager->swapEndFlag = false;
    // Has to come before the window closes: ContinueAnimation reads it when it wakes.
    continueCount++;
    Count(false);
    continueWindow->CloseWhenOpened();

    const bool old = play->oldStagePlay || play->challengeStagePlay;
    const int plus = player.GetPlusContinue(old);
    if (play->IsTimed()) {
        play->timeGauge->AddTime(ContinueSeconds, true);
    }
    if (play->restTouchTotal > 0) {
        // Raises the moves to the plus and five, but never lowers them: with 0 left and a plus of
        // 2 the play goes on with 7, while 9 left would stay 9.
        play->restTouch(std::max(play->restTouch(), plus + ContinueMoves));
    }
    // Saved with the player rather than kept in this play, where no second continue is offered; a
    // plus of 2 becomes 3.
    player.SetPlusContinue(old, plus + 1);
    player.Save();

    // Sent after all is applied: the moves include the new ones, and the tickets go out as before
    // and after, 3 and 2 for one used of three.
    JsonManager::Create(URL::InsertUserItems(),
                        {{"device_id", Global::deviceId},
                         {"item_category", Play::Rules().event ? "33" : "3"},
                         {"item_id", "1"},
                         {"coin_type", WorldManager::GetStageNumberAsServer()},
                         {"coin_usage", continueSpecialCatFlag ? "2" : play->rewards->specialCatFlag ? "1" : "0"},
                         {"coin_before", "0"},
                         {"coin_after", "0"},
                         {"user_state01", play->restTouch()},
                         {"user_state02", player.data.continuePoint + 1},
                         {"user_state03", player.data.continuePoint},
                         {"app_ver", Post::AppVer()}})->Start();
}

void StageLost::BuySccessContinueTicket() {
    SaveData::instance->data.continuePoint++;
    SaveData::instance->Save();
}

void StageLost::BuySuccessLifePoint() {
    SaveData::instance->data.chancePoint += 5;
    SaveData::instance->Save();
}

// ----------------------------------------------------------------------------------------------------------- game over

void StageLost::OpenGameOver() {
    // Only closes the window; ContinueAnimation, which waits for that, finds no continue and plays
    // the game over itself. After an answer this does nothing.
    if (std::exchange(offered, false)) {
        continueWindow->CloseWhenOpened();
    }
}

// A result that is already open ends this at once, and an event goes to the clear result instead.
// Otherwise the turn's end makes room for the second picture, and the window opens when that has
// landed.
Routine StageLost::GameOverAnimation() {
    if (play->result->resultOpened) {
        co_return;
    }
    if (Play::CheckEvent()) {                            // its points count, however it ended
        play->result->OpenClear();
        co_return;
    }
    HideTimeUp();
    ShowLocalPicture(play->resultWindow->retryLogo, "Sprite20");
    co_await Drop(*gameOverSprite, gameOverSpriteDefaultScale);
    gameOverSprite->object().active(false);
    OpenGameOverWindow();
}

void StageLost::OpenGameOverWindow() {
    StageResult& result = *play->result;
    // ContinueAnimation and GameOverAnimation both lead here, so the flag is tested and set in one
    // step: a second call leaves before it logs or plays anything again.
    if (std::exchange(result.resultOpened, true)) {
        return;
    }
    play->resultFlag = true;
    play->blockManager->ResultAction(true);
    result.Keep();                                       // where nothing has done so: the debug panel
    SoundManager::PlaySE("GameOver");
    HideTimeUp();
    ShowPicture(play->resultLogo, "efect_5");
    play->resultWindow->rankingSendFlag = false;
    result.starManager->InitStar(0, 0);
    if (Play::MadeByPlayer()) {
        result.LeadBackToItsMaker();
        result.starTotal = 0;
        if (Play::TryFlag()) {
            SendTestFailedAction();
        }
    } else {
        Show(facebookButton, DiamondShop::FacebookFlag);
        result.starManager->object().active(false);
        if (!play->forcing) {
            result.SendPlayLog("5", 0, play->restTouch(), play->score->currentValue);
        }
        WorldManager::Marks().ReadyWindowStartOpen = true;
        gameOver = true;
    }

    result.InitRecord();
    // Runs when the window has finished opening; the result may be gone by then, so it holds a
    // link and tests it.
    play->resultWindow->window->openFinish = [self = play->result] {
        if (self) {
            self->ShowAd();
        }
    };
    play->resultWindow->Open();
    result.SetResultEndButton(false);
    SetResultGameOver();
}

// Books only the change against what is already counted: a second Count(true) adds 0, and
// Count(false) after it takes the 1 back.
void StageLost::Count(bool lost) {
    const int change = int(lost) - int(std::exchange(counted, lost));
    if (change == 0 || !Play::Counts()) {
        return;
    }
    SaveData::instance->data.stageGameOverTotal += change;
    if (Play::kind() == PlayKind::Map) {
        // The losses belong to one stage: stage 12, lost twice before, goes to 3, but a first loss
        // on stage 13 starts again at 0 + 1.
        const bool again = Preferences::GetInt(kLostStage) == play->stageNo;
        Preferences::SetInt(kLosses, (again ? Preferences::GetInt(kLosses) : 0) + change);
        Preferences::SetInt(kLostStage, play->stageNo);
        Preferences::Save();
    }
}
// True at exactly three losses; the bool itself is then added, so 3 becomes 4 and the next call
// says false. Further losses on this stage count on from 4, while losing another stage starts
// anew.
bool StageLost::HelpIsDue(int stage) {
    const bool due = Play::kind() == PlayKind::Map && Preferences::GetInt(kLostStage) == stage &&
                     Preferences::GetInt(kLosses) == kLossesUntilHelp;
    Preferences::SetInt(kLosses, Preferences::GetInt(kLosses) + due);
    return due;
}

// Reads gameOver, so it has to be called after that is set.
void StageLost::SetResultGameOver() {
    Show(resultGameOver, gameOver);
    if (gameOver && gameOverCoinText) {
        if (gameOverCoinTextUI) {
            gameOverCoinTextUI->enabled(false);
        }
        gameOverCoinText->text(LocalizationCustom::Get("795"));
    }
}

void StageLost::SendTestFailedAction() {
    JsonManager::Create(URL::InsertUserAction_2(), {{"device_id", Global::deviceId},
                                                    {"action_category", "3"},
                                                    {"app_ver", Post::AppVer()}})->Start();
}
