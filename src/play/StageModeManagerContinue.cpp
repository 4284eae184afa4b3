// Out of moves or time: the turn's end, the offer to go on, the game over, and all ways out of a stage.
#include "play/StageModeManager.h"

#include "app/LocalizationCustom.h"
#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "app/TouchMessage.h"
#include "app/UILocalizeCustom.h"
#include "app/Window.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Random.h"
#include "engine/Tween.h"
#include "net/DiamondShop.h"
#include "net/JsonOperation.h"
#include "net/Post.h"
#include "net/URL.h"
#include "play/ResultWindow.h"
#include "play/Score.h"
#include "play/StarManager.h"
#include "play/TimeGauge.h"
#include "puzzle/BlockManager.h"
#include "shop/BuyCheckWindow.h"
#include "shop/BuyDiamondButton.h"
#include "shop/Grants.h"
#include "stage/ReadyWindow.h"
#include "stage/StageData.h"
#include "stage/StageMapManager.h"
#include "stage/StageSelectManager.h"
#include "stage/WorldManager.h"

using namespace Velmora::Scenic::WWW::Json;

namespace {
// Seconds that a paid or ticketed continue adds to the gauge of a timed stage.
constexpr float ContinueSeconds = 15;
// The fewest moves a continued stage resumes with, before the player's saved extra moves are
// added.
constexpr int ContinueMoves = 5;
}

// Resets the continue window and message, then prepares the caged cat. The second half is skipped
// entirely unless there is a cat icon and the main manager's catFlag is set, so nothing below may
// be relied on in a stage without a cat.
void StageModeManager::InitResult() {
    if (continueWindow) {
        continueWindow->Close();
        continueWindow->text(Message1());
    }
    if (!catIcon || !MainManager::instance || !MainManager::instance->catFlag) {
        return;
    }
    catIcon->ChangeCatCage();
    // One outcome of the draw mirrors the cage across the parent's centre by flipping the sign of
    // x: 120 becomes -120, while y and z stay.
    if (Random::Range(0, 2) == 1) {
        const Vec3 at = catIcon->object().localPosition();
        catIcon->object().localPosition({-at.x, at.y, at.z});
    }
    catIcon->nonWall = true;
    catIcon->SetDefaultScale();
    SetExplosionAnime();
    for (const auto motion : {CatManager::MotionType::TouchWalk, CatManager::MotionType::TouchRun}) {
        catIcon->catMotion[std::size_t(motion)].motionTime = 0.8f;
    }
    Show(catObject, false);
    Show(clearCatObject, false);
}

// ------------------------------------------------------------------------------------------------------- the turn's end

// A picture drops onto the darkened board.
void StageModeManager::Drop(Sprite& picture, Vec3 scale, const std::string& methodName) {
    Show(continueFillter, true);
    // The double size is set before the object is switched on, so the picture is not seen at its
    // old scale. The tween then shrinks it to the given scale with a bounce, and calls methodName
    // on this object when it ends.
    picture.object().localScale(scale * 2.0f);
    picture.object().active(true);
    Tween::ScaleTo(picture.object(), scale,
                   {.duration = 1.5f, .curve = Curve::OutBounce, .then = {object(), methodName}});
}

// Announces the end of the turn. Timed stages get their own sprite; the others keep the one
// already set. The method name goes on to Drop, which has it called once the picture has landed.
void StageModeManager::SetTimeUp(const std::string& methodName) {
    if (IsTimed()) {
        turnEndSprite->spriteName("efect_12");
    }
    Drop(*turnEndSprite, turnEndSpriteDefaultScale, methodName);
}

// Takes back both things that Drop shows for the turn's end, the picture and the dark filler.
void StageModeManager::HideTimeUp() {
    Show(turnEndSprite, false);
    Show(continueFillter, false);
}

// ------------------------------------------------------------------------------------------------------------- the offer

void StageModeManager::ContinueAnimation() {
    // This method runs twice for each end of turn. The first call sets the flag and drops the
    // picture, with this same method as the tween's follow-up; the second finds the flag set and
    // decides what comes next.
    if (!std::exchange(continueAnimationFlag, true)) {
        SetTimeUp("ContinueAnimation");
        return;
    }
    // Cleared again so that another end of turn, after a continue, begins with the picture once
    // more.
    continueAnimationFlag = false;
    turnEndSprite->object().active(false);
    continueWindow->text(Message1());
    ShowPicture(continueGift, IsTimed() ? "time_up" : "moves_up");
    WriteKey(continueNoLabel, "402");
    const bool event = CheckEvent();
    Show(onceLabel, event);
    Write(onceLabel, LocalizationCustom::Get("403"));
    if (TryFlag || CreateFlag) {
        // Trial and creation plays get no offer. With both flags set, GameOverAnimation takes its
        // second phase at once and opens the window without dropping another picture.
        gameOverAnimationFlag = gameOverStartFalg = true;
        GameOverAnimation();
    } else if (continueCount > 0 || BattleFlag || GuildFlag) {
        // A play that was already continued, a battle or a guild play gets no offer either. Only
        // the start flag is set here, so an ordinary stage still sees the game over picture first,
        // while an event goes straight to its result.
        gameOverStartFalg = true;
        GameOverAnimation();
    } else {
        Show(continueFillter, false);                    // the window has its own
        continueWindow->Open();
        // The special cat is offered over the continue window at most once, which
        // continueSpecialCatWindowFlag remembers. The cat to be offered replaces mst_cat before
        // the window opens.
        if (continueSpecialCatFlag && !continueSpecialCatWindowFlag && mst_catContinue && specialCatWindow) {
            continueSpecialCatWindowFlag = specialCatFlag = true;
            mst_cat = mst_catContinue;
            specialCatWindow->Open();
            Stop();
        }
    }
}

// Keeps the offer's labels in step with the saved data. The ticket count and the price are
// alternatives: the price shows only with no ticket left. That part is refreshed even while the
// window is closed; the rest waits until it is open.
void StageModeManager::UpdateContinue() {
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
    WriteKey(continueYesLabel, IsTimed() ? "404" : "405");
    // The extra moves are counted separately for old or challenge stages and for the others. They
    // are shown only where the stage limits moves, since a purely timed stage gains nothing from
    // them.
    const int plus = SaveData::instance->GetPlusContinue(oldStagePlay || challengeStagePlay);
    Write(ticketPlusNum, "+" + NumberText(plus));
    Show(ticketPlusNum, plus > 0 && restTouchTotal > 0);
    Show(continueSaleAnime, DiamondShop::ContinueSale());
    if (buyContinuButton) {
        ShowPicture(continuePriceSprite, BuyDiamondButton::GetCurrencyTypeSpriteName(buyContinuButton->itemType));
        Write(continuePriceLabel, "x" + NumberText(BuyDiamondButton::GetPrice(buyContinuButton->itemType)));
    }
}

// Accepts the offer: pays with a ticket or currency, puts the board back into play, grants time or
// moves, then saves and logs. It acts only while a result is pending and neither the result window
// nor the game over has begun.
void StageModeManager::Continue() {
    if (!resultFlag || resultOpened || gameOverStartFalg) {
        return;                                          // two fingers: the first answer counts
    }
    SaveData& player = *SaveData::instance;
    // Decided before the ticket count is touched, because the count changes below and is then no
    // longer a guide to whether the player pays.
    const bool pays = player.data.continuePoint <= 0;
    if (pays) {
        const CurrencyType currency = BuyDiamondButton::GetCurrencyType(buyContinuButton->itemType);
        // With too little currency the shop window opens for that currency and the method returns
        // before anything has changed, so the offer still stands and can be accepted later.
        if (Grants::Balance(currency) < BuyDiamondButton::GetPrice(buyContinuButton->itemType)) {
            if (buyCheckWindow) {
                buyCheckWindow->Open(currency);
            }
            return;
        }
        buyContinuButton->MinusPrice();
    }
    HideTimeUp();
    // With 2 tickets the count falls to 1 and nothing is bought. With 0 it falls to -1 for a
    // moment, and the purchase below brings it back to 0.
    player.data.continuePoint--;
    if (pays) {
        buyContinuButton->BuySccessItem();               // brings the ticket that was just used
    }

    resultWindow->InitOpenAnimation();
    blockManager->stopFlag = false;
    // Clearing resultFlag resumes play and also makes a second press fail the check at the top, so
    // one offer cannot be paid twice.
    resultFlag = cleared = false;
    blockManager->ResultAction(false);
    blockManager->swapEndFlag = false;
    continueCount++;
    eventContinueFlag = true;
    continueWindow->CloseWhenOpened();

    const bool old = oldStagePlay || challengeStagePlay;
    // Read before the counter is raised further down: this continue uses the old value and the
    // next one gets a move more.
    const int plus = player.GetPlusContinue(old);
    if (IsTimed()) {
        timeGauge->AddTime(ContinueSeconds, true);
    }
    if (restTouchTotal > 0) {
        // The moves are raised to a minimum, not added. With 2 extra moves and none left the
        // player gets 7; if time ran out with 9 moves left, the 9 stay.
        restTouch(std::max(restTouch(), plus + ContinueMoves));
    }
    // The bonus grows by one with each continue until KeepStars sets it back to 0.
    player.SetPlusContinue(old, plus + 1);
    player.Save();

    const bool event = StageData::endlessEventFlag || WorldManager::worldMode == WorldManager::Mode::Event1;
    // Logs the use of one ticket. The two ticket states are the count before and after, so it has
    // to be built once the count has settled: a paid continue that ends at 0 reports 1 and 0. For
    // coin_usage, continueSpecialCatFlag takes precedence over specialCatFlag.
    JsonManager::Create(URL::InsertUserItems(),
                        {{"device_id", Global::deviceId},
                         {"item_category", event ? "33" : "3"},
                         {"item_id", "1"},
                         {"coin_type", WorldManager::GetStageNumberAsServer()},
                         {"coin_usage", continueSpecialCatFlag ? "2" : specialCatFlag ? "1" : "0"},
                         {"coin_before", "0"},
                         {"coin_after", "0"},
                         {"user_state01", restTouch()},
                         {"user_state02", player.data.continuePoint + 1},
                         {"user_state03", player.data.continuePoint},
                         {"app_ver", Post::AppVer()}})->Start();
}

// Saves at once, so a bought ticket does not depend on how the play goes on.
void StageModeManager::BuySccessContinueTicket() {
    SaveData::instance->data.continuePoint++;
    SaveData::instance->Save();
}
void StageModeManager::BuySccessLifePoint() {
    SaveData::instance->data.chancePoint += 5;
    SaveData::instance->Save();
}

// ----------------------------------------------------------------------------------------------------------- game over

// GameOverAnimation follows when the window has closed.
void StageModeManager::OpenGameOver() {
    // Declines the offer. The start flag both blocks a late press on Continue and lets
    // GameOverAnimation past its first check; without a pending result the press is ignored.
    if (resultFlag) {
        continueWindow->CloseWhenOpened();
        gameOverStartFalg = true;
    }
}

// Works in two phases like ContinueAnimation: the first drops the picture and names this method as
// the follow-up, the second opens the window. Without the start flag a call does nothing.
void StageModeManager::GameOverAnimation() {
    if (!gameOverStartFalg) {
        return;
    }
    if (CheckEvent()) {                                  // its points count, however it ended
        gameOverStartFalg = gameOverAnimationFlag = false;
        OpenClear();
    } else if (!std::exchange(gameOverAnimationFlag, true)) {
        // Has to come before Drop, since it hides the filler that Drop shows again.
        HideTimeUp();
        ShowLocalPicture(resultWindow->retryLogo, "Sprite20");
        Drop(*gameOverSprite, gameOverSpriteDefaultScale, "GameOverAnimation");
    } else {
        gameOverStartFalg = gameOverAnimationFlag = false;
        gameOverSprite->object().active(false);
        OpenGameOverWindow();
    }
}

void StageModeManager::OpenGameOverWindow() {
    // OpenClear takes the same flag, so a play ends in one result window, won or lost.
    if (std::exchange(resultOpened, true)) {
        return;
    }
    resultFlag = true;
    blockManager->ResultAction(true);
    SoundManager::PlaySE("GameOver");
    HideTimeUp();
    ShowPicture(resultLogo, "efect_5");
    resultWindow->rankingSendFlag = false;
    resultWindow->object().active(true);
    starManager->InitStar(0, 0);
    if (TryFlag || CreateFlag) {
        if (createResultWindowBackButton) {
            // A failed trial leads back to the editor's scene, a failed creation play to the cage.
            createResultWindowBackButton->sendObjects.clear();
            createResultWindowBackButton->nextSceneName = TryFlag ? "CreateStage" : "Cage";
        }
        starTotal = 0;
        if (TryFlag) {
            SendTestFailedAction();
        }
    } else {
        Show(facebookButton, DiamondShop::FacebookFlag);
        starManager->object().active(false);
        // The result of Counts is added as a number, so a play that does not count leaves the
        // total as it was.
        SaveData::instance->data.stageGameOverTotal += Counts();
        // A game over forced from the debug panel stays out of the play log.
        if (!forcing) {
            SendPlayLog("5", 0, restTouch(), score->currentValue);
        }
        StageSelectManager::ReadyWindowStartOpen = true;
        gameOver = true;
    }
    PayCoins();
    SaveData::instance->Save();

    InitRecord();
    // Set before the window opens, so that the end of the opening leads to ShowAd and from there
    // to AllEnd, which brings the buttons back. The link is checked because the manager may be
    // gone by then.
    resultWindow->window->openFinish = [self = Link<StageModeManager>(this)] {
        if (self) {
            self->ShowAd();
        }
    };
    resultWindow->Open();
    SetResultEndButton(false);
    SetResultGameOver();
}

// OpenClear calls this too; gameOver decides whether the sign is shown, and the text is written
// only after a loss.
void StageModeManager::SetResultGameOver() {
    Show(resultGameOver, gameOver);
    if (gameOver && gameOverCoinText) {
        if (gameOverCoinTextUI) {
            gameOverCoinTextUI->enabled(false);
        }
        gameOverCoinText->text(LocalizationCustom::Get("795"));
    }
}

// Only failed trials report here. They skip SendPlayLog, and a failed creation play sends neither.
void StageModeManager::SendTestFailedAction() {
    JsonManager::Create(URL::InsertUserAction_2(), {{"device_id", Global::deviceId},
                                                    {"action_category", "3"},
                                                    {"app_ver", Post::AppVer()}})->Start();
}

// ------------------------------------------------------------------------------------------------------------- the ways out

// One of them acts, however many fingers press them.
void StageModeManager::Leave(const std::string& scene) {
    // The first caller takes retryFlag and changes the scene. The buttons below that alter shared
    // state test the flag themselves first, as a refused scene change would not undo what they had
    // set.
    if (!std::exchange(retryFlag, true)) {
        SceneManager2::To(scene);
    }
}

// The main button of the result. Trials, events and lost plays go to the cage, old map events do
// too but prepare the map first, and a won map stage goes to the stage scene.
void StageModeManager::Retry() {
    if (retryFlag) {
        return;
    }
    if (TryFlag || CreateFlag) {
        Leave("Cage");
    } else if (CheckEvent() || StageData::oldMapEventFlag || gameOver) {
        if (StageData::oldMapEventFlag) {
            std::exchange(firstClearFlag, false) ? StageMapManager::SetNextStageMotion()
                                                 : void(StageSelectManager::ReadyWindowStartOpen = true);
        }
        Leave("Cage");
    } else {
        // The first clear is used up here: it makes the map move on to the next stage. A stage won
        // before opens the ready window for the same stage instead.
        if (std::exchange(firstClearFlag, false)) {
            StageMapManager::SetNextStageMotion();
        } else {
            StageSelectManager::ReadyWindowStartOpen = true;
            ReadyWindow::SameStage = stageNo;
        }
        Leave("Stage");
    }
}

// Goes to the stage scene for this stage, but unlike Retry leaves the first clear and the ready
// window's flag alone.
void StageModeManager::RetryMenu() {
    if (retryFlag) {
        return;
    }
    ReadyWindow::SameStage = stageNo;
    Leave("Stage");
}

// After a loss this button means playing the stage again. After a win it drops the first clear, so
// the map's next-stage motion is not requested.
void StageModeManager::RetryCity() {
    if (retryFlag) {
        return;
    }
    if (gameOver) {
        RetrySameStage();
        return;
    }
    firstClearFlag = false;
    const bool ofTheMap = !TryFlag && !CreateFlag && !CheckEvent();        // only there a next one follows
    Leave(ofTheMap && !DiamondShop::StageClearAfterCage() ? "Stage" : "Cage");
}

void StageModeManager::RetrySameStage() {
    if (retryFlag) {
        return;
    }
    if (SaveData::instance->data.stageFreeTimer > 0) {
        SaveData::StageFreePlay = true;
    }
    // Needed because MoveOn may have advanced the number already: after a win in stage 12 it can
    // stand at 13, and this puts it back to 12.
    WorldManager::SetStageNumber(stageNo);
    StageMapManager::autoNextStageOpen = false;
    firstClearFlag = false;
    ReadyWindow::SameStage = stageNo;
    Leave("Stage");
}

void StageModeManager::ReturnHome() { Leave("Cage"); }

void StageModeManager::StageBack() {
    if (retryFlag) {
        return;
    }
    if (std::exchange(firstClearFlag, false)) {
        StageMapManager::SetNextStageMotion();
    }
    // Withdraws the request that OpenGameOverWindow makes, so the ready window does not open by
    // itself.
    StageSelectManager::ReadyWindowStartOpen = false;
    Leave("Cage");
}

// --------------------------------------------------------------------------------------------------------- debug panel

void StageModeManager::ClearForcing() {
    // Does not end the stage directly but cuts the remaining time to 1 and leaves the rest to the
    // normal course. The forcing flag keeps the play out of the log.
    forcing = true;
    if (timeGauge) {
        timeGauge->restTime = 1;
    }
    Show(debug, false);
}

// Enters GameOverAnimation as if the offer had been declined, so the picture still drops first in
// an ordinary stage. Setting gameOverItemGet makes AllEnd run the item check, unless NotUpdateFlag
// is set.
void StageModeManager::GameOverForcing() {
    forcing = gameOverStartFalg = true;
    gameOverItemGet = !StageData::NotUpdateFlag;
    Show(debug, false);
    GameOverAnimation();
}
