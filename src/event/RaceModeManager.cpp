/*
 * Runs one hamster race from the countdown to the result. OnStart counts the race, fits out the
 * runners and goes to the help or straight to the countdown; from then on CurrentMode decides what
 * a step or a tap may do. OnStep moves the runners, then looks for arrivals, then places camera
 * and gauges, so that the picture shows the step just made. The player's arrival fixes time and
 * place and sends the points, while the result window still waits for the others. Offers of help
 * and the pause hold the race in Mode::Stop.
 */
#include "event/RaceModeManager.h"

#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/Amount.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Button.h"
#include "engine/Input.h"
#include "engine/Numbers.h"
#include "engine/Preferences.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "event/EventRankings.h"
#include "event/RaceTutorial.h"
#include "event/RootHumSter.h"
#include "net/DiamondShop.h"
#include "net/JsonOperation.h"
#include "net/Post.h"
#include "net/URL.h"
#include "shop/BuyCheckWindow.h"
#include "shop/BuyDiamondWindow.h"

#include <cmath>

using namespace Velmora::Scenic::WWW::Json;

COMPONENT(RaceModeManager)

namespace {
constexpr const char* kTutorialKey = "Race_Tutorial_Key";
constexpr const char* kRecordKey = "Race_New_Racord_Key";
// Stands in for a record not yet set; a real time lies below it, so the first finish counts as a
// record.
constexpr float kNoRecord = 1000000;
constexpr float kDistance = 2900, kScreen = 480, kGround = 960;
constexpr float kHurdles[] = {360, 1000, 1600}, kBowls[] = {1500, 1800, 800};
constexpr float kAfterGoal = 4;                        // seconds that the others have to come in
constexpr int kItemPrice = 3;
const Color kIdle{0.8f, 0.62f, 0.62f, 1};
constexpr float kMapLeft = -190, kMapWidth = 386;     // of the small view

// As it is shown: cut off after the thousandths.
std::string TimeText(float seconds) {
    // 12.3456 seconds become 12345 thousandths, shown as 12 and 345.
    const int thousandths = int(std::floor(seconds * 1000));
    return std::to_string(thousandths / 1000) + "." + NumberText(thousandths % 1000, 3);
}
}

// Held at 0 if more races are counted than the day allows.
int RaceModeManager::RacesLeft() { return std::max(DiamondShop::RaceDaily() - SaveData::instance->data.raceDaily, 0); }
std::string RaceModeManager::LeftText() {
    return RacesLeft() > 0 ? LocalizationCustom::Format("races left", LocalizationCustom::LocalizeType::Normal, {NumberText(RacesLeft())})
                           : LocalizationCustom::Get("no races left");
}

// ------------------------------------------------------------------------------------------------------------- the start

void RaceModeManager::OnStart() {
    SoundManager::PlayBGM("BgmRace");
    EventRanking::PlayBegins();
    // Counted and saved before the run, so a race left halfway is used up too.
    SaveData::instance->data.raceDaily++;
    SaveData::instance->Save();
    const std::string points = difficult == 3   ? DiamondShop::RacePointHard()
                               : difficult == 2 ? DiamondShop::RacePointNormal()
                                                : DiamondShop::RacePointEasy();
    // One number for each place, first place first: "30&20&10" gives 30, 20, 10. A part that can't
    // be read becomes 0 instead of being dropped, so the places behind it keep their points.
    for (const std::string& one : Split(points, "&")) {
        pointList.push_back(std::max(ReadInt(one).value_or(0), 0));
    }
    SetPlayer();
    SetRivals();
    // One index picks hurdle and bowl together: 1 puts the hurdle at 1000 and the bowl at 1800.
    // Both tables must stay equally long.
    corseNum = Random::Range(0, int(std::size(kHurdles)));
    for (const auto& hamster : hamsters) {
        hamster->Init(kHurdles[corseNum], kBowls[corseNum], true);
    }
    // From course to small view: a hurdle at 1000 of 2900 stands at -190 + 386 * 1000 / 2900,
    // about -57.
    hurdlePositionobj->localPosition({kMapLeft + kMapWidth * kHurdles[corseNum] / kDistance, 0, 0});
    foodPositionobj->localPosition({kMapLeft + kMapWidth * kBowls[corseNum] / kDistance, 0, 0});
    MoveCamera();
    ShowGauges();
    // Those who know the help take the same way out of it as those who have just read it, since
    // TutorialEnd also starts the countdown.
    if (Preferences::GetInt(kTutorialKey) != 0) {
        TutorialEnd();
    } else {
        CurrentMode = Mode::Tutorial;
        raceTutorial->HelpOpen();
    }
}

void RaceModeManager::SetPlayer() {
    SaveData& save = *SaveData::instance;
    const auto worn = [&save](DressType type) {        // which one, and its level: so many of it the player has
        const int item = save.GetUseDress(type);
        // Nothing worn has level 0; GetDress is not asked.
        return std::pair(item, item > 0 ? save.GetDress(type, item) : 0);
    };
    const auto head = worn(DressType::head), body = worn(DressType::clothes), face = worn(DressType::face);
    const Mst_Accessory sum = save.oRMAccessMst->GetRaceMst_ParamaterAll(head.first, head.second, face.first, face.second, body.first, body.second);
    RootHumSter& player = Player();
    // Speed counts in hundredths, stamina in whole points: 30 of each add 0.3 and 30 to what the
    // runner already has.
    player.runspeed.foundationspeed += float(sum.speed) / 100;
    player.staminaMAX += float(sum.stamina);
    player.gluttonous = sum.gluttonous;
    player.guts = sum.guts;
    ShowStatus(0, sum.speed, sum.stamina, sum.gluttonous, sum.guts);
}

void RaceModeManager::SetRivals() {
    const auto rows = SaveData::instance->oRMAccessMst->GetRaceMst_RivalList(difficult);
    // The player is runner 0, so row i belongs to runner i + 1. The loop ends with whichever runs
    // out first: with four runners, rows after the third are ignored.
    for (std::size_t i = 0; i < rows.size() && i + 1 < hamsters.size(); i++) {
        hamsters[i + 1]->rivalData = rows[i];
        hamsters[i + 1]->runspeed.foundationspeed += float(rows[i].speed) / 100;
        ShowStatus(i + 1, rows[i].speed, rows[i].stamina, rows[i].gluttonous, rows[i].guts);
    }
}

void RaceModeManager::ShowStatus(std::size_t runner, int speed, int stamina, int gluttonous, int guts) const {
    const SceneObject& row = *statusLabels[runner];
    for (const auto& [name, value] : {std::pair("Speed", speed), {"Stamina", stamina}, {"Appetite", gluttonous}, {"Guts", guts}}) {
        row.Find(name)->GetComponent<Label>()->text(NumberText(value));
    }
}

void RaceModeManager::TutorialEnd() {
    Preferences::SetInt(kTutorialKey, 1);
    Preferences::Save();
    // CurrentMode is static and may still hold the Result of the race before.
    CurrentMode = Mode::Ready;
    StartRoutine(CountDown());
}

// 3, 2, 1, each dropping in; then "Go!", which fills the screen and so grows. Who taps while it stands starts with a dash.
Routine RaceModeManager::CountDown() {
    const auto drop = [this](std::string text, bool go) {
        countLabel->text(text);
        readyLabel->object().active(!go);
        ready->active(true);
        countLabel->object().localScale(Vec3(1));
        // The numbers start at double size and shrink, "Go!" starts at half and grows.
        Tween::ScaleFrom(countLabel->object(), go ? 0.5f : 2, {.duration = 0.5f, .curve = Curve::OutBounce});
    };
    for (int count = 3; count > 0; count--) {
        drop(std::to_string(count), false);
        SoundManager::PlaySE("TimeCountDown", true);
        co_await Seconds(1);
    }
    // For these 0.8 seconds OnTap passes the dash on to the player. The race clock starts only
    // with Run.
    CurrentMode = Mode::Go;
    drop(LocalizationCustom::Get("race go"), true);
    SoundManager::PlaySE("Star");
    co_await Seconds(0.8f);
    ready->active(false);
    CurrentMode = Mode::Run;
}

// --------------------------------------------------------------------------------------------------------------- the race

void RaceModeManager::OnStep() {
    // Runs through help, countdown and pauses too, unlike scoreTime, which counts only the race
    // itself.
    playTime += Time::delta();
    const bool running = CurrentMode == Mode::Run;
    // An open window gets the Back key first; only if none takes it does the race pause.
    if (Input::WentDown(Key::Back) && !MessageWindow::GoBack() && running) {
        StopGame();
        return;
    }
    if (running) {
        scoreTime += Time::delta();
    }
    if (CurrentMode != Mode::Stop) {
        for (const auto& hamster : hamsters) {
            hamster->Step(running);
        }
    }
    if (running) {
        CheckGoal();
    } else if (CurrentMode == Mode::Result) {
        winner->Step(false);
    }
    MoveCamera();
    ShowGauges();
}

// Hands out the places. rankingCount starts at 1 and goes up with each arrival; goleFlag keeps a
// runner from being counted twice. If two cross the line in the same step, the earlier in the list
// is placed first, so the player wins a tie.
void RaceModeManager::CheckGoal() {
    for (const auto& hamster : hamsters) {
        if (!hamster->goleFlag && hamster->x() >= kDistance) {
            // Must come before SendAction, which reads the player's ranking for the place and the
            // points.
            hamster->Finish(rankingCount++);
            if (hamster == hamsters.front()) {
                // Set before checkNewRecord, which compares this time and stores it.
                goalTime = scoreTime;
                SendAction();
                newRecordLogo->active(checkNewRecord());
                SoundManager::PlaySE("StageClear");
            }
        }
    }
    // Waits only once the player is in, so the result can't come before that. With four runners
    // rankingCount reaches 5 when all have arrived, which ends the wait early.
    goalTimer += Player().goleFlag ? Time::delta() : 0;
    if (rankingCount > int(hamsters.size()) || goalTimer > kAfterGoal) {
        ShowResult();
    }
}

void RaceModeManager::OnTap(bool down) {
    if (!down) {
        return;
    }
    // Read before Tap, which may change the answer. Only a tap during the run can count as one
    // that doesn't drive; it shakes the paw.
    const bool drives = CurrentMode != Mode::Run || Player().driven();
    if (CurrentMode != Mode::Stop && CurrentMode != Mode::Tutorial && CurrentMode != Mode::Result) {
        Player().Tap(CurrentMode == Mode::Run, CurrentMode == Mode::Go);
    }
    // Quick taps can come while the last bounce still plays, so size and angle are put back before
    // each tween.
    pawButton->localScale(Vec3(1));
    Tween::ScaleFrom(pawButton, 1.1f, {.duration = 0.1f, .curve = Curve::OutBack});
    if (!drives) {
        pawShake->localEulerAngles({0, 0, 0});
        Tween::TurnFrom(pawShake, 9, {.duration = 0.25f, .curve = Curve::OutBounce});
    }
}

void RaceModeManager::StopGame() {
    if (CurrentMode == Mode::Run) {
        CurrentMode = Mode::Stop;
        pauseWindow->Open();
    }
}
void RaceModeManager::StopFinish() {
    // While the diamond shop's window is open the race stays stopped, or it would go on behind it.
    if (CurrentMode == Mode::Stop && !diamondShopWindow->messageWindow->openFlag()) {
        CurrentMode = Mode::Run;
    }
}

// ------------------------------------------------------------------------------------------------------------- what helps

void RaceModeManager::OfferItem(int type) {
    // Once the player is in, an item could no longer change the place.
    if (CurrentMode != Mode::Run || Player().goleFlag) {
        return;
    }
    CurrentMode = Mode::Stop;                          // the race waits for the answer
    // Kept for ItemUse, which learns only from here what was offered.
    itemType = type;
    WriteKey(itemTitle, type == 1 ? "284" : "286");
    WriteKey(itemLabel, type == 1 ? "285" : "287");
    itemSprite->spriteName(type == 1 ? "race_item_1" : "race_item_2");
    itemWindow->Open();
}

void RaceModeManager::ItemUse() {
    PlayerRecord& data = SaveData::instance->data;
    // Without enough diamonds nothing is taken or given; the shop opens instead and the mode stays
    // as it is.
    if (data.diamondPoint < kItemPrice) {
        diamondShopWindow->Open(CurrencyType::Diamond);
        return;
    }
    Raise(data.diamondPoint, -kItemPrice);
    RootHumSter& player = Player();
    if (itemType == 1) {
        player.staminaCurrent = player.staminaMAX;
        staminaItem++;
    } else {
        // Doubles the base for the steps to come, and a second one doubles it again, to four
        // times. The current speed is set as well, so that it works at once.
        player.runspeed.foundationspeed *= 2;
        player.runspeed.speed = player.runspeed.foundationspeed;
        SpeedUpItem++;
    }
    SaveData::instance->Save();
}

// ------------------------------------------------------------------------------------------------------------- the result

int RaceModeManager::Points() const {
    // First place is index 0. Places beyond the list earn 0, and so does a ranking of 0, which
    // wraps round to a huge index.
    const auto place = std::size_t(Player().ranking - 1);
    return place < pointList.size() ? pointList[place] : 0;
}

void RaceModeManager::ShowResult() {
    // Ends the calls of CheckGoal, so the result is shown once.
    CurrentMode = Mode::Result;
    const int place = Player().ranking;
    rankSprite->spriteName("race_ranking_" + std::to_string(place));
    WriteKey(placeLabel, "place " + std::to_string(place));
    resultTimeLabel->text(TimeText(goalTime));
    getPointLabel->text("+" + AmountText(Points()));
    leftLabel->text(LeftText());
    retryButton->usable(RacesLeft() > 0);
    // Hurdle and bowl are put a whole course length away on either side, out of the way of the one
    // on show.
    winner->Init(-kDistance, kDistance, true);
    winner->Finish(place);
    const bool last = place == int(hamsters.size());
    winner->object().localPosition({0, last ? -18.0f : 0.0f, 0});
    rays->active(!last);
    block->active(!last);
    Show(winner->rankSprite, false);                   // the medal hangs beside it
    Show(winner->playerMark, false);
    resultWindow->Open();
}

bool RaceModeManager::checkNewRecord() {
    // An equal time is no record. There is one record for all three difficulties.
    if (Preferences::GetFloat(kRecordKey, kNoRecord) <= goalTime) {
        return false;
    }
    Preferences::SetFloat(kRecordKey, goalTime);
    Preferences::Save();
    return true;
}

void RaceModeManager::SendAction() {
    JsonManager::Create(URL::InsertUserAction_2(), {{"device_id", Global::deviceId},
                                                    {"action_category", "5"},
                                                    {"action_state01", Player().ranking},
                                                    {"action_state02", int(playTime)},
                                                    {"user_state01", staminaItem},
                                                    {"user_state02", SpeedUpItem},
                                                    {"app_ver", Post::AppVer()}})->Start();
    RaceRankingManager::SaveUserEventData(Points());
}

void RaceModeManager::SetEventData() { (RacesLeft() ? raceRedy : raceDaily)->Open(); }

void RaceModeManager::PlayRace(std::string name) { Begin(name); }
void RaceModeManager::Begin(const std::string& name) {
    // An unknown name keeps the last difficulty. It is static and so reaches the scene that is
    // loaded next.
    difficult = name == "Hard" ? 3 : name == "Normal" ? 2 : name == "Easy" ? 1 : difficult;
    SceneManager2::To("Race");
}
void RaceModeManager::Leave() { SceneManager2::To("Cage"); }

// ------------------------------------------------------------------------------------------------------------ what is seen

void RaceModeManager::MoveCamera() {
    const float start = Player().object().parent()->localPosition().x;         // of its lane
    // Stops at 0 and at 2900 - 240 = 2660, where the goal has reached half a screen from the
    // middle.
    const float x = std::clamp(start + Player().seenX(), 0.0f, kDistance - kScreen / 2);
    course->localPosition({-x, 0, 0});
    for (std::size_t i = 0; i < grounds.size(); i++) {         // they take turns
        // At x = 0 the two pictures lie at -480 and 480. From x = 480 on they lie at 480 and 1440:
        // the one left behind has moved to the front.
        grounds[i]->localPosition({kGround * (float(i) + std::floor((x + kGround / 2) / kGround) - 0.5f), grounds[i]->localPosition().y, 0});
    }
}

void RaceModeManager::ShowGauges() {
    for (std::size_t i = 0; i < hamsters.size(); i++) {
        // Who runs on past the goal stays at the end of the small view.
        const float way = std::clamp(hamsters[i]->seenX() / kDistance, 0.0f, 1.0f);
        positionObjects[i]->localPosition({kMapLeft + kMapWidth * way, positionObjects[i]->localPosition().y, 0});
    }
    const RootHumSter& player = Player();
    staminaGauge->fillAmount(player.staminaCurrent / player.staminaMAX);
    const float wanted = player.runspeed.timer < 1 ? 1 : 0.2f, now = speedSprite->fillAmount();
    // At most 0.05 a step, so the way from 0.2 to full takes 16 steps.
    speedSprite->fillAmount(std::clamp(wanted, now - 0.05f, now + 0.05f));
    pawSprite->color(CurrentMode == Mode::Run && !player.driven() ? kIdle : Color{1, 1, 1, 1});
    // The clock stands still for the player at the goal, though scoreTime runs on for the others.
    timeLabel->text(TimeText(player.goleFlag ? goalTime : scoreTime));
}
