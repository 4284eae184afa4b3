/*
 * Moves one runner along the course and draws it. Tap only changes speed, stamina, the bowl or
 * jumpFlag; Step then works out what follows, in the order speed, hurdle, bowl, jump, stamina, and
 * ShowPose draws the result. These parts work together through pose: the speed is 0 in poses other
 * than Run, and Eat leaves Hurdle and GiveUp alone while their cause lasts. Rivals take the same
 * steps, with Random in place of taps. Init sets the course before the first step, and after
 * Finish only the looks go on.
 */
#include "event/RootHumSter.h"

#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/SaveData.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "room/DressUp.h"

#include <array>
#include <cmath>
#include <numbers>

COMPONENT(RootHumSter)

namespace {
constexpr float kSprint = 2.5f, kStartDash = 5, kSprintTime = 1;
constexpr float kAskFrom = 60, kTakeOff = 50, kStumble = 80;        // units before and after the hurdle
constexpr float kJumpTime = 1.5f, kJumpWay = 300, kStumbleTime = 3;
constexpr float kBowl = 40, kGoal = 2990;
constexpr float kFresh = 0.6f, kTired = 0.2f, kDrain = 0.04f;
constexpr float kTapCost = 5, kBreath = 0.02f, kTapBite = 10;
constexpr float kRecovery = 0.07f, kRivalRecovery = 0.35f;          // of the most, a second
}

// ------------------------------------------------------------------------------------------------------------- its speed

void RunSpeed::Step(int guts, bool stands) {
    timer += Time::delta();
    if (timer > kSprintTime) {
        speed = foundationspeed;
    }
    // A tired runner is slowed according to guts: 0 gives half the speed, 50 gives 1 / 1.5 or two
    // thirds, 100 the full speed.
    currentspeed = stands ? 0 : staminaFlag == 1 ? speed / (2 - float(guts) / 100) : speed;
}

// ------------------------------------------------------------------------------------------------------------- the start

void RootHumSter::Init(float hurdle, float food, bool dressed) {
    hurdleX = hurdle;
    foodX = food;
    hurdleobj->localPosition({hurdle, 0, 0});
    foodobj->localPosition({food, -8, 0});
    jumpFlag = cpuFlag && Random::Range(0, 100) < 10 * cpuLevel;
    staminaCurrent = staminaMAX;
    playerMark->active(!cpuFlag);
    if (dressed) {
        SetDress();
    }
    ShowPose();
}

void RootHumSter::SetDress() {
    // The order must be that of DressType, and with three entries here and in worn, dressList
    // can't be longer than three. A rival without rivalData wears what the player wears.
    const std::array<int, 3> rival = rivalData ? std::array{rivalData->head_item, rivalData->clothes_item, rivalData->face_item}
                                               : std::array{0, 0, 0};
    for (std::size_t type = 0; type < dressList.size(); type++) {
        ChangeDressItemNo(DressType(type), cpuFlag && rivalData ? rival[type] : SaveData::instance->GetUseDress(DressType(type)));
    }
}

bool RootHumSter::ChangeDressItemNo(DressType part, int item) {
    const bool exists = DressUp::PutOn(part, item, dressList, hands);
    if (exists) {
        worn[std::size_t(part)] = item;
    }
    return exists;
}

void RootHumSter::Try(const std::string& part, int way) {
    const DressType type = DressType(ReadInt(part).value_or(int(DressType::Max)));
    if (const int kinds = DressUp::GetTypeMaxNum(type) + 1; kinds > 1) {
        ChangeDressItemNo(type, (worn[std::size_t(type)] + way + kinds) % kinds);
    }
}

// -------------------------------------------------------------------------------------------------------------- each step

void RootHumSter::Step(bool running) {
    if (goleFlag) {
        strideTimer += Time::delta();
        ShowPose();
        return;
    }
    runspeed.currentspeed = 0;
    if (running) {
        runspeed.Step(guts, pose != Pose::Run);
        object().localPosition({x() + runspeed.currentspeed, 0, 0});
        MeetHurdle();
        Eat();
        Jump();
        Tire();
    }
    strideTimer += runspeed.currentspeed * Time::delta();
    ShowPose();
}

// A balloon asks for the jump just before the hurdle. Who doesn't answer runs into it.
void RootHumSter::MeetHurdle() {
    // With the hurdle at 1000 the balloon is up from 940 to 1000. Only a runner that has been
    // asked can miss, in the first step beyond 1000.
    const bool near = x() >= hurdleX - kAskFrom && x() <= hurdleX;
    if (!jumpFlag && near) {
        asked = true;
    } else if (asked && !jumpFlag && !near && !missFlag && x() > hurdleX) {
        asked = false;
        missFlag = true;
        Pop("race miss");
    }
    // A tap at 940 only sets jumpFlag: the leap waits until 1000 is reached, and the 50 units
    // leave room for the long steps of a sprint.
    if (jumpFlag && pose != Pose::Hurdle && x() >= hurdleX && x() <= hurdleX + kTakeOff) {
        pose = Pose::Hurdle;
        PlayOnce("Hurdle");
        animationTime = 0;
        asked = false;
    }
    // After a miss it runs on to 80 units behind the hurdle and then stays there for 3 seconds.
    if (missFlag && x() >= hurdleX + kStumble) {
        hurdleobj->active(false);
        pose = Pose::GiveUp;
        missTime += Time::delta();
        if (missTime > kStumbleTime) {
            missFlag = false;
            pose = Pose::Run;
        }
    }
}

void RootHumSter::Jump() {
    if (pose != Pose::Hurdle) {
        return;
    }
    animationTime += Time::delta();
    if (animationTime >= kJumpTime) {
        pose = Pose::Run;
        jumpFlag = false;
        hurdleX = -kJumpWay;                           // it lies behind
        // x stood still all through the leap while seenX ran ahead, so the whole way is added at
        // the landing: from 1002 to 1302.
        object().localPosition({x() + kJumpWay, 0, 0});
    }
}

void RootHumSter::Eat() {
    if (pose == Pose::Hurdle || missFlag || runspeed.staminaFlag == 2) {
        return;
    }
    if (eatNum <= 0 || x() < foodX + kBowl) {
        pose = Pose::Run;
        return;
    }
    pose = Pose::Eat;
    PlayOnce("EatFood");
    // Only whole hundreds count: gluttonous 250 makes 1 + 2 = 3 a step. A rival of level 5 takes
    // twice as much when the draw is below 10.
    const int bite = 1 + gluttonous / 100;
    const bool twice = cpuFlag && Random::Range(0, 100) < 2 * cpuLevel;
    eatNum -= float(twice ? 2 * bite : bite);
    if (eatNum <= 0) {
        pose = Pose::Run;
    }
}

void RootHumSter::Tire() {
    if (pose == Pose::Hurdle) {
        return;
    }
    int& flag = runspeed.staminaFlag;
    if (flag == 2) {
        runspeed.timer = 2;                            // no sprint lasts
        // With a most of 100, a staminaRecover of 1 and no guts, the player gains 7 a second and
        // needs about 14 seconds from 0 to 100; a rival gains 35 and needs about 3.
        staminaCurrent += staminaMAX * staminaRecover * (cpuFlag ? kRivalRecovery : kRecovery) * Time::delta() * float(1 + guts / 100);
        if (staminaCurrent < staminaMAX * staminaRecover) {
            pose = Pose::GiveUp;
            return;
        }
        // Needed because the rule at the end keeps the old flag in its middle range, where a
        // staminaRecover of 0.5 would leave the runner.
        flag = 0;
        pose = Pose::Run;
    }
    if (pose != Pose::Eat) {
        staminaCurrent = std::max(staminaCurrent - kDrain * runspeed.currentspeed, 0.0f);
    }
    const float ratio = staminaCurrent / staminaMAX;
    // Fresh above 0.6, tired from 0.2 down, exhausted at 0. In between the flag stays as it was,
    // so a fresh runner slows down only at 0.2.
    flag = ratio > kFresh ? 0 : ratio > kTired ? flag : ratio > 0 ? 1 : 2;
}

// --------------------------------------------------------------------------------------------------------------- a finger

bool RootHumSter::driven() const { return pose == Pose::Run && !missFlag && !goleFlag; }

void RootHumSter::Tap(bool running, bool start) {
    // Only the first tap with start makes the dash, and it costs no stamina. Further ones are
    // taken like other taps, which cost some while the race isn't on.
    if (start && !std::exchange(startDashFlag, true)) {
        runspeed.speed *= kStartDash;
        runspeed.timer = 0;
        return;
    }
    if (!running) {
        staminaCurrent -= runspeed.staminaFlag == 2 ? 0 : kTapCost;        // too early
        return;
    }
    if (goleFlag) {
        return;
    }
    if (x() >= hurdleX - kAskFrom && x() <= hurdleX) {             // here taps do nothing else
        jumpFlag = true;
        asked = false;
        Pop("race good");
    } else if (pose == Pose::Eat) {
        eatNum -= kTapBite;
    } else {
        // A new sprint begins only when the last has run out. A tap within the second just sets
        // the timer back, so it also keeps up the faster start dash.
        if (runspeed.timer > kSprintTime) {
            runspeed.speed = kSprint * runspeed.foundationspeed;
            Pop("race fight");
        }
        runspeed.timer = 0;
        const bool exhausted = runspeed.staminaFlag == 2;
        // A tap costs 5, but an exhausted runner gets breath from it: 2 if the most is 100.
        staminaCurrent = std::clamp(staminaCurrent + (exhausted ? kBreath * staminaMAX : -kTapCost), 0.0f, staminaMAX);
    }
}

void RootHumSter::Finish(int place) {
    goleFlag = true;
    ranking = place;
    asked = false;
    object().localPosition({kGoal, 0, 0});
    rankSprite->spriteName("race_ranking_" + std::to_string(place));
    rankSprite->object().active(true);
    Tween::ScaleFrom(rankSprite->object(), 0, {.duration = 0.4f, .curve = Curve::OutBack});
}

// -------------------------------------------------------------------------------------------------------------- its looks

float RootHumSter::seenX() const { return x() + (pose == Pose::Hurdle ? kJumpWay * animationTime / kJumpTime : 0); }

void RootHumSter::ShowPose() {
    constexpr float kPi = std::numbers::pi_v<float>, kStride = 0.12f;
    const bool apart = std::fmod(strideTimer, 2 * kStride) < kStride;
    const bool sits = pose == Pose::GiveUp && !goleFlag, eats = pose == Pose::Eat;
    const std::string frame = pose == Pose::Run && apart ? "_1" : "_2";
    // Must be asked before the new picture is set: the change from _2 to _1 is one stride and
    // gives one sound.
    if (apart && pose == Pose::Run && fur->spriteName().ends_with("_2")) {
        PlayOnce("Wheel");
    }
    fur->spriteName("runner_" + std::to_string(color) + frame);
    hands->spriteName("runner_hands" + frame);

    // seenX() - x() carries the body through the leap while the object stays; at the landing it
    // falls to 0 as x grows by the same 300.
    Vec3 place{seenX() - x(), apart ? 2.0f : 7.0f, 0};
    float turn = -7;
    if (pose == Pose::Hurdle) {
        place.y = 90 * std::sin(kPi * animationTime / kJumpTime);
        turn = 12 - 24 * animationTime / kJumpTime;
    } else if (eats) {
        // The nodding follows what is left in the bowl, so bigger bites nod faster.
        place.y = 3 * std::sin(eatNum * 0.2f);
        turn = -14 + 5 * std::sin(eatNum * 0.2f);
    } else if (sits) {
        place.y = -4;
        turn = 24;
    } else if (goleFlag) {                             // 1 jumps, 2 sways, 3 stands, 4 sits down
        place.y = ranking == 1 ? 26 * std::abs(std::sin(strideTimer * 6)) : 2;
        turn = ranking == 2 ? 8 * std::sin(strideTimer * 5) : ranking == 4 ? 24 : 0;
    }
    body->localPosition(place);
    body->localEulerAngles({0, 0, turn});

    const float ratio = staminaCurrent / staminaMAX;
    sweat->active(!goleFlag && (ratio <= kTired || runspeed.staminaFlag == 2));
    dust->active(runspeed.currentspeed > runspeed.foundationspeed * 1.2f);
    hukidashi->active(asked && !cpuFlag);
    hukidashi2_2->active(!cpuFlag && runspeed.staminaFlag == 2 && !goleFlag);
    food->object().active(eatNum > 0);
    food->spriteName(eatNum > 600 ? "food_1_1" : eatNum > 300 ? "food_1_2" : "food_1_3");
}

// Of the player's own hamster. One that still sounds isn't begun again: its length is the pace.
void RootHumSter::PlayOnce(const char* sound) const {
    if (!cpuFlag && !goleFlag) {
        SoundManager::PlaySE(sound, true);
    }
}

void RootHumSter::Pop(const char* text) {
    if (cpuFlag) {
        return;
    }
    const std::string_view said = text;
    if (said != "race fight") {
        SoundManager::PlaySE(said == "race miss" ? "Cry" : "Star");
    }
    animationLabel->text(LocalizationCustom::Get(text));
    SceneObject& label = animationLabel->object();
    label.active(true);
    // The last text was left at 70, so it starts from 37 again.
    label.localPosition({132, 37, 0});
    animationLabel->alpha(1);
    Tween::MoveTo(label, Axes::Y(70), {.duration = 0.7f, .curve = Curve::OutQuad, .then = {this, [this] { animationLabel->object().active(false); }}});
}
