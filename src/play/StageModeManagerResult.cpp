// The result of a play: its stars, its record, its log, and the common end that leads to the buttons.
#include "play/StageModeManager.h"

#include "ads/AdMobManager.h"
#include "app/InformationDialog.h"
#include "app/LocalizationCustom.h"
#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "app/TouchMessage.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Particles.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "event/EventRankings.h"
#include "event/RankingManager.h"
#include "net/DiamondShop.h"
#include "net/JsonOperation.h"
#include "net/Post.h"
#include "net/URL.h"
#include "play/LevelMeter.h"
#include "play/ResultWindow.h"
#include "play/Score.h"
#include "play/StageShareButton.h"
#include "play/StarManager.h"
#include "puzzle/BlockManager.h"
#include "stage/StageData.h"
#include "stage/StageMapManager.h"
#include "stage/WorldManager.h"
#include "town/LevelUpManager.h"
#include "town/OrderManager.h"
#include "util/Debug.h"

using namespace Velmora::Scenic::WWW::Json;

namespace {
constexpr float RecordTime = 60;                 // frames in which the record counts up
constexpr float NewRecordDispDelay = 1;          // seconds that it then rests

// Leaves out every event mode. Both the last-stage message and the share button depend on it.
bool InAWorld() {
    return WorldManager::worldMode == WorldManager::Mode::Normal || WorldManager::worldMode == WorldManager::Mode::Difficult;
}
}

// ------------------------------------------------------------------------------------------------------- a stage is won

void StageModeManager::OpenClear() {
    // The flag is shared with OpenGameOverWindow, so whichever result comes first is the only one.
    // It also protects the counters and rewards below from being granted twice.
    if (std::exchange(resultOpened, true)) {
        return;
    }
    SaveData& player = *SaveData::instance;
    SoundManager::PlaySE("StageClear");
    Show(catClearLogo, false);
    HideTimeUp();
    if (!StageData::NotUpdateFlag) {
        player.data.stageClearTotal++;
    }
    // Kept apart because the bonus is later added to currentValue. The bonus is computed from this
    // copy, so it must be set before SetRecord asks for it, and it gives the same amount each
    // time.
    scoreOrigin = score->currentValue;
    int record = scoreOrigin;
    if (CheckEvent()) {
        record = SetRecord();
        starManager->object().active(false);
    } else {
        // A win brings at least one star. With marks of 1000 and 2000, a score of 900 gives 1,
        // 1500 gives 2 and 2500 gives 3; without stage data it is 3.
        starTotal = !stage || record >= stage->star2 ? 3 : record >= stage->star1 ? 2 : 1;
    }
    resultWindow->object().active(true);
    // Trials and creation plays only show their stars and set the way back. They keep no stars,
    // send no play log and do not move the map on.
    if (TryFlag || CreateFlag) {
        ShowPicture(resultWindow->retryLogo, "logo_20_jp");
        starManager->InitStar(starTotal, prevStarTotal);
        if (createResultWindowBackButton) {
            createResultWindowBackButton->nextSceneName = CreateFlag ? "Cage" : "CreateStage";
            createResultWindowBackButton->sendObjects.clear();
        }
        if (CreateFlag) {
            ClearPlusChancePoint();
        }
    } else {
        // KeepStars and SendPlayLog both read the current stage number from WorldManager, so they
        // have to run before MoveOn advances it.
        if (!CheckEvent()) {
            KeepStars();
        }
        if (!forcing) {
            // Endless events are logged as 11 for a battle, 12 for a guild play and 10 for the
            // rest; everything else is logged as 4.
            SendPlayLog(StageData::endlessEventFlag ? BattleFlag  ? "11"
                                                      : GuildFlag ? "12"
                                                                  : "10"
                                                    : "4",
                        starTotal, restTouchClear, record);
            if (StageData::oldMapEventFlag && !WeeklyEvent) {
                EventRankingManager::SaveUserOldEventStarsNum();
            }
        }
        GrantCat();
        clearCallMethodList.Run();
        MoveOn();
    }
    GrantTreasure();
    GrantStageItem();
    // For events SetRecord has started the count of the record already, and they pay no coins
    // here.
    if (!CheckEvent()) {
        PayCoins();
        InitRecord();
    }
    // Everything that the stage has brought is the player's from this frame on; AllEnd only shows it.
    player.Save();

    resultWindow->Open();
    // Hidden until AllEnd shows them, so the player cannot leave before the end has run.
    SetResultEndButton(false);
    Show(catIcon, false);
    SetResultGameOver();
}

// Stores the stars of a won stage and adds only the gain to the player's total. The meter is
// initialised first, while the saved data is still the old one.
void StageModeManager::KeepStars() {
    SaveData& player = *SaveData::instance;
    if (levelMeter) {
        levelMeter->notStart = true;
        levelMeter->Init();                      // as it was before
        levelMeter->object().active(true);
    }
    const int cleared = WorldManager::GetStageStarsCount(), number = WorldManager::GetStageNumber();
    // Starting from equal values means a gain of 0. It stays so when the play does not count or
    // NotUpdateFlag is set, and only otherwise is the stored number taken.
    prevStarTotal = starTotal;
    if (number >= 0 && Counts()) {
        const int stored = GetPrevStarTotal(number, cleared);
        if (!StageData::NotUpdateFlag) {
            prevStarTotal = stored;
        }
        // Writes for a stage beyond those cleared so far or for a better result. A repeat with the
        // same or fewer stars leaves the saved stars alone.
        if (cleared < number || stored < starTotal) {
            SaveStarData(number, starTotal);
            RankingManager::SetScoreNewVersion();
            if (!StageData::NotUpdateFlag && levelUpManager) {
                levelUpManager->LevelUp();
            }
        }
    }
    starManager->InitStar(starTotal, prevStarTotal);
    // With 1 star stored and 3 won the total grows by 2. With 3 stored and 2 won the difference is
    // -1 and is raised to 0, so a worse play costs nothing.
    player.data.starNum += std::max(starTotal - prevStarTotal, 0);
    if (firstClearFlag) {
        OrderManager::OrderAddProgress(OrderManager::OrderType::Puzzle, 0, 1);
    }
    // The win ends the run of continues, and the extra moves that grew with them start again from
    // 0.
    player.SetPlusContinue(oldStagePlay || challengeStagePlay, 0);
}

// The button leads to the next stage, and the map is there already.
void StageModeManager::MoveOn() {
    // Advances the shared stage number while this manager's stageNo stays on the stage just
    // played. After the last stage nothing advances and only the logo changes.
    const int number = WorldManager::GetStageNumber();
    if (number == WorldManager::GetStageTotal()) {
        ShowLocalPicture(resultWindow->retryLogo, "Sprite20");
    } else if (Counts()) {
        ShowLocalPicture(resultWindow->retryLogo, "Sprite23");
        // The last stage of a world also raises the world. If a world held 20 stages, winning
        // stage 20 would move to the next world and stage 21, as stage numbers run on across
        // worlds.
        if (number % StageMapManager::stageMax == 0) {
            WorldManager::SetWorldNumber(WorldManager::GetWorldNumber() + 1);
        }
        WorldManager::SetStageNumber(number + 1);
    }
}

// ---------------------------------------------------------------------------------------------------------------- events

namespace {
// The running kind of event: the sum over its plays, and the best of them.
struct EventKind {
    // A pointer to a member, so the table can be built once and still be applied to the save data
    // of the moment.
    int SaveData::Data::*total;
    // Refers to the ranking manager's own variable, so writing it through EventCurrentScore
    // changes the score held there.
    int& best;
    // One signature for all kinds; only the battle uses win.
    void (*save)(int record, bool win);
};
// The table is built on the first call, but the flags are read on every call, so the answer
// follows the running event. Weekly comes before battle, battle before guild, and the general
// event is what remains.
const EventKind& Event() {
    static const EventKind weekly{&SaveData::Data::weeklyEventScore, WeeklyEventRankingManager::CurrentScore,
                                  [](int record, bool) { WeeklyEventRankingManager::SaveUserEventData(record); }},
        battle{&SaveData::Data::battleEventScore, BattleEventRankingManager::CurrentScore,
               [](int record, bool win) { BattleEventRankingManager::SaveUserEventData(record, win); }},
        guild{&SaveData::Data::guildEventScore, GuildEventRankingManager::CurrentScore,
              [](int record, bool) { GuildEventRankingManager::SaveUserEventData(record, 0); }},
        other{&SaveData::Data::eventScore, EventRankingManager::CurrentScore,
              [](int record, bool) { EventRankingManager::SaveUserEventData(record); }};
    return StageModeManager::WeeklyEvent ? weekly
           : StageModeManager::BattleFlag ? battle
           : StageModeManager::GuildFlag  ? guild
                                          : other;
}
}

int StageModeManager::EventCurrentScore() { return Event().best; }
void StageModeManager::EventCurrentScore(int best) { Event().best = best; }

// Works out what an event play is worth, sends it to the ranking, starts the count and dresses the
// window. OpenClear uses the returned value in the play log.
int StageModeManager::SetRecord() {
    // The bonus is included at once, though the display adds it only later in BonusScoreAnimation.
    int record = score->currentValue + GetFurnitureBonusPoint();
    if (AccumulationEventFlag) {
        // Adds the play to the saved sum and makes that sum the record: 5000 stored and 1200
        // played give 6200 for both. From here on the record is no longer the score of this play.
        record = SaveData::instance->data.*Event().total += record;
    }
    // Reaching the enemy's score exactly is a win. AllEnd's win window and the cats' motions use
    // this flag later.
    battleWin = BattleFlag && record >= EnemyScore;
    Event().save(record, battleWin);
    InitRecord();
    if (resultLogo) {
        const Vec3 at = resultLogo->object().localPosition();
        // The move and the enlargement are relative to the present state, so each run would add to
        // the last. OpenClear's check lets it happen once.
        resultLogo->object().localPosition({at.x, at.y + 117, at.z});
        const int width = resultLogo->width(), height = resultLogo->height();
        resultLogo->width(int(float(width) * 2.5f));
        resultLogo->height(int(float(height) * 2.5f));
        ShowLocalPicture(resultLogo, "Sprite61");
    }
    Write(bestRecordLabel, AccumulationEventFlag ? "Total " + NumberText(record)
                                                 : "Best " + NumberText(std::max(record, EventCurrentScore())));
    Show(bestRecordLabel, true);
    ShowLocalPicture(resultWindow->retryLogo, "Sprite25");
    return record;
}

// ------------------------------------------------------------------------------------------------------------------ logs

std::vector<std::pair<std::string, std::string>> StageModeManager::SetColorData() const {
    // Without a goal for any colour the log gets no colour fields at all.
    if (std::ranges::none_of(colorRestTotals, [](int total) { return total > 0; })) {
        return {};
    }
    std::vector<std::pair<std::string, std::string>> pairs;
    const std::vector<int>& released = blockManager->colorReleaseCounts;
    // Each colour takes two numbered fields, the odd one for its goal and the even one for the
    // blocks released: colour 0 has 1 and 2, colour 1 has 3 and 4. A colour beyond the list of
    // goals reports a goal of 0.
    for (std::size_t i = 0; i < released.size(); i++) {
        const int total = i < colorRestTotals.size() ? colorRestTotals[i] : 0;
        pairs.emplace_back("state" + NumberText(int(2 * i + 1), 2), NumberText(total));
        pairs.emplace_back("state" + NumberText(int(2 * i + 2), 2), NumberText(released[i]));
    }
    return pairs;
}

// Puts the colour fields first and the common ones after them. The stage is read from WorldManager
// and not passed in, so the call must come while that still names the stage played.
void StageModeManager::SendPlayLog(const std::string& category, int stars, int movesLeft, int record) const {
    FormFields form;
    for (const auto& [key, value] : SetColorData()) {
        form.emplace_back(key, value);
    }
    const FormField rest[] = {{"device_id", Global::deviceId},
                              {"action_category", category},
                              {"action_state01", WorldManager::GetStageNumberAsServer()},
                              {"action_state02", stars},
                              {"action_state03", int(playTime)},
                              {"user_state01", movesLeft},
                              {"user_state02", restTouchTotal},
                              {"user_state03", record},
                              {"user_state04", continueCount},
                              {"app_ver", Post::AppVer()}};
    form.insert(form.end(), std::begin(rest), std::end(rest));
    JsonManager::Create(URL::InsertUserAction2_2(), form)->Start();
}

// ------------------------------------------------------------------------------------------------- the record counts up

void StageModeManager::SetRecordChangeSpeed() {
    // The step for one update: 12000 points count up by 200, while scores under 60 use the minimum
    // of 1, so that a score of 0 or a few points cannot leave the step at zero.
    recordChangeSpeed = std::max(float(score->currentValue) / RecordTime, 1.0f);
}

// Starts the count from 0. UpdateRecord does the rest, and only once the label is really visible.
void StageModeManager::InitRecord() {
    Write(recordLabel, "0");
    Show(recordLabel, true);
    dispRecord = newRecordDispTimer = 0;
    SetRecordChangeSpeed();
    recordAnimeFlag = true;
}

// Counts to the score, then lets the furniture bonus raise it and counts on to the new value. When
// the bonus line has gone and furnitureFlag is cleared, it rests a moment and ends.
void StageModeManager::UpdateRecord() {
    if (!recordAnimeFlag || !recordLabel || !recordLabel->object().activeInHierarchy()) {
        return;
    }
    const float aim = float(score->currentValue);
    if (dispRecord != aim) {
        // The step is limited to the aim in either direction, so the shown value lands on it
        // exactly and the comparison above can become false.
        dispRecord = dispRecord < aim ? std::min(dispRecord + recordChangeSpeed, aim)
                                      : std::max(dispRecord - recordChangeSpeed, aim);
    } else if (furnitureFlag) {
        BonusScoreAnimation();
    } else {
        newRecordDispTimer += Time::delta();
        if (newRecordDispTimer >= NewRecordDispDelay) {
            recordAnimeFlag = false;
            if (CheckEvent()) {
                CloseLevelUpAnime();             // no stars lead there
            }
        }
    }
    recordLabel->text(NumberText(int(dispRecord)));
}

int StageModeManager::GetFurnitureBonusPoint() const {
    // Cuts the bonus to whole tens with a minimum of 10. A factor of 0.05 on 1234 points gives 61
    // and so 60; a result of 3 gives 10. Once furnitureFlag is cleared the answer is 0.
    return furnitureFlag ? std::max(int(furnitureBonus * float(scoreOrigin)), 10) / 10 * 10 : 0;
}

void StageModeManager::BonusScoreAnimation() {
    // UpdateRecord calls this on each update while the flag stands, so the bonus must be added on
    // the first call only.
    if (std::exchange(bonusScoreAnime, true)) {
        return;
    }
    const int bonus = GetFurnitureBonusPoint();
    score->currentValue += bonus;
    if (!bonusScoreLabel) {
        // Without a label no tween runs and BonusScoreAnimeFinish is not called, so the flag has
        // to be cleared here or the record would wait for ever.
        furnitureFlag = false;
        return;
    }
    bonusScoreLabel->text(LocalizationCustom::Get("628") + NumberText(bonus));
    SceneObject& line = bonusScoreLabel->object();
    line.localScale(bonusDefaultScale * 2.0f);
    line.active(true);
    if (bonusScoreParticle) {
        bonusScoreParticle->object().active(true);
        bonusScoreParticle->Play();
    }
    SoundManager::PlaySE("RestTouchBonus");
    Tween::ScaleTo(line, bonusDefaultScale, {.duration = 1.5f, .curve = Curve::OutBounce,
                                             .then = {this, &StageModeManager::BonusScoreAnimeFinish}});
}
void StageModeManager::BonusScoreAnimeFinish() {
    bonusScoreLabel->object().active(false);
    Show(bonusScoreParticle, false);
    // Lets UpdateRecord go on to its final rest.
    furnitureFlag = false;
}

// ----------------------------------------------------------------------------------------------------- the common end

void StageModeManager::ShowAd() {
    // Both ways lead to AllEnd: after the advertisement, or at once if none is shown. The link
    // covers a manager that is gone when the advertisement ends.
    const auto end = [self = Link<StageModeManager>(this)] {
        if (self) {
            self->AllEnd();
        }
    };
    // With adDispStage at 10 the player needs entries for 9 stages. The debug mode skips this test
    // and the draw.
    const bool farEnough = int(SaveData::instance->data.stageStars.size()) >= adDispStage - 1;
    if (AdMobManager::InterstitialDebugMode ||
        (farEnough && AdMobManager::JudgeShow(AdManager::ResultInterstatialPercent))) {
        Debug::Log("ShowAd");
        AdMobManager::ShowAdMobInterstatial(end);
    } else {
        end();
    }
}

void StageModeManager::AllEnd() {
    // The end may be reached more than once, but rewards and news must be shown only once.
    if (std::exchange(allEnded, true)) {
        return;
    }
    Debug::Log("AllEnd");
    if (CreateFlag) {
        const auto id = ReadInt(Psid);
        // The creator's stars must be stored successfully before the window is queued; without a
        // readable id or a star nothing happens.
        if (starTotal > 0 && id && SaveData::instance->oRMAccess->UpdateStageCreate(*id, starTotal)) {
            Announce(likeWindow);
        }
    } else if (TryFlag) {
        if (starTotal > 0) {
            Announce(stagedataWindow);
        }
    } else {
        // Queued windows open in the order of these calls, so the last-stage message comes before
        // the battle's outcome or a new event record.
        GetCat();
        GetTreasure();
        CheckGetCityItem();
        LastStageCheck();
        BattleFlag ? CheckWinWindow() : CheckEventNewRecord();
    }

    // Trying again for more stars is offered only after a win with fewer than three. After a loss
    // the next button serves for that and has another label.
    const bool home = DiamondShop::StageClearAfterCage(), better = starTotal < 3 && !gameOver;
    Show(clearCageObject, home);
    Show(clearCageRetrySameObject, better);
    Show(clearCageHomeObject, gameOver);
    Show(clearNonCageObject, !home);
    Show(clearNonCageRetrySameObject, better);
    WriteKey(clearCageNextLabel, gameOver ? "17" : "4");
    WriteKey(clearNonCageNextLabel, gameOver ? "17" : "4");
    SetResultEndButton(true);

    if (gameOverItemGet) {
        CheckItemGet();
    }
    if (MainManager::instance) {
        MainManager::instance->OpenInformationDialog(int(InformationDialog::IncentiveParamsType::StageResultRate));
    }
    if (stageShareButton) {
        stageShareButton->object().active(DiamondShop::ResultSocialFlag && !CheckEvent() && !StageData::oldMapEventFlag &&
                                          !gameOver && InAWorld());
    }
    if (!CheckEvent()) {
        ShowCoins();
    }
    // A new challenge stage is set after winning one, or after three stars when the player has
    // none yet, which an id of 0 marks.
    if (!gameOver && MainManager::instance &&
        (challengeStagePlay || (starTotal > 2 && SaveData::instance->data.challengeStageId == 0))) {
        MainManager::instance->SetChallengeStage();
    }
    // Started last, when the checks above have queued their windows.
    StartRoutine(ShowNews());
}

// Called with false as the result opens and with true from AllEnd; each group is centred again
// after its state changes. Empty entries in the list are skipped.
void StageModeManager::SetResultEndButton(bool dispFlag) {
    for (const auto& buttons : resultEndButtonList) {
        if (buttons) {
            buttons->active(dispFlag);
            Center(*buttons, 22);
        }
    }
}

// Windows with good news wait for one another.
void StageModeManager::Announce(const Link<MessageWindow>& window) {
    if (window) {
        news.push_back(window);
    }
}
Routine StageModeManager::ShowNews() {
    // The size is read again on every turn, so a window announced while another is open still gets
    // its turn.
    for (std::size_t i = 0; i < news.size(); i++) {
        news[i]->Open();
        // Waits until the window is gone, or closed with its animation over, so that two do not
        // overlap.
        co_await Until([this, &i] { return !news[i] || (!news[i]->openFlag() && !news[i]->isAnimated()); });
    }
    news.clear();
}

void StageModeManager::LastStageCheck() {
    // Uses stageNo because MoveOn has changed the shared number: of 100 stages, winning number 99
    // already sets it to 100, which would bring the message one stage too early.
    if (endFlag && InAWorld() && stageNo == WorldManager::GetStageTotal() && lastStageClearWindow) {
        lastStageClearWindow->text(LocalizationCustom::Get("401"));
        Announce(lastStageClearWindow);
    }
}

void StageModeManager::CheckEventNewRecord() {
    // Only endless events that rank the best single play have a new record. A sum grows with every
    // play, and an equal score is not a record.
    if (!endFlag || !StageData::endlessEventFlag || AccumulationEventFlag || score->currentValue <= EventCurrentScore()) {
        return;
    }
    EventCurrentScore(score->currentValue);
    ShowLocalPicture(newRecordSprite, "Sprite62");
    Write(newRecordLabel, NumberText(score->currentValue));
    Announce(newRecordWindow);
}

// Fills the battle's result window with both names and cats and the outcome that SetRecord found.
// If one of its parts is not set, no window is announced.
void StageModeManager::CheckWinWindow() {
    if (!endFlag || !winWindow || !winSprite || !loseSprite || !winParticleObject || !winEnemyNameLabel ||
        !winPlayerNameLabel || !winEnemyCatIcon || !winPlayerCatIcon || !playerCatIcon) {
        return;
    }
    WriteName(winEnemyNameLabel, EnemyName);
    WriteName(winPlayerNameLabel, SaveData::instance->data.userName);
    winEnemyCatIcon->ChangeAtlas(EnemyCatNo, 0);
    winPlayerCatIcon->ChangeAtlas(playerCatIcon->catNo, 0);
    winSprite->spriteName("efect_4");
    ShowLocalPicture(loseSprite, "Sprite60");
    winSprite->object().active(battleWin);
    winParticleObject->active(battleWin);
    loseSprite->object().active(!battleWin);
    Announce(winWindow);
}

// Gives winner and loser opposite motions and turns the two cats in opposite directions.
void StageModeManager::UpdateWinWindow() {
    if (BattleFlag && endFlag && winEnemyCatIcon && winPlayerCatIcon) {
        winPlayerCatIcon->ChangeMotion(battleWin ? winMotion : loseMotion);
        winEnemyCatIcon->ChangeMotion(battleWin ? loseMotion : winMotion);
        winPlayerCatIcon->SetDirection(1);
        winEnemyCatIcon->SetDirection(-1);
    }
}

// ---------------------------------------------------------------------------------------------------- ads and sharing

void StageModeManager::InitAd() {
    // Set before the early return, since ShowAd uses this threshold too.
    adDispStage = DiamondShop::AdDispStage();
    if (!SaveData::instance || int(SaveData::instance->data.stageStars.size()) < adDispStage - 1) {
        return;
    }
    const auto show = [](const std::vector<Link<SceneObject>>& icons, int percentage, int count) {
        // One draw decides for the whole list: with a percentage of 30 a draw below 30 shows the
        // icons, and 0 shows none. Then the first icons up to count are switched on, or fewer if
        // the list is shorter.
        if (Random::Range(0, 100) < percentage) {
            for (std::size_t i = 0; i < icons.size() && int(i) < count; i++) {
                Show(icons[i], true);
            }
        }
    };
    const bool adUser = DiamondShop::AdUserCheck();
    show(adIconRewardTopList, DiamondShop::ResultHeaderPercentage, DiamondShop::ResultHeaderNum);
    show(adIconRewardDownList, adUser ? DiamondShop::ResultFooterAdPercentage : DiamondShop::ResultFooterNormalPercentage,
         adUser ? DiamondShop::ResultFooterAdNum : DiamondShop::ResultFooterNormalNum);
}

void StageModeManager::InitSocial() {
    if (!stageShareButton) {
        return;
    }
    const bool difficult = WorldManager::worldMode == WorldManager::Mode::Difficult;
    const int number = WorldManager::GetStageNumber();
    // Hidden until AllEnd decides whether this result may be shared.
    stageShareButton->object().active(false);
    stageShareButton->bodyText =
        LocalizationCustom::Get(difficult ? "412" : "411") + NumberText(number) + LocalizationCustom::Get("413");
    // Kept on the button with the text, so a later advance of the shared stage number does not
    // alter what is shared.
    stageShareButton->stageNo = number;
    stageShareButton->normalStage = WorldManager::worldMode == WorldManager::Mode::Normal;
}
