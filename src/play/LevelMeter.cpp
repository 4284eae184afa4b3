/*
 * Keeps two ratios, the one drawn and the one aimed at. Init sets both from the save data,
 * AddHaveStar moves the aim and sets a speed, and OnStep closes the gap until they are equal
 * again. Reaching the highest level cuts this short through LevelMaxCheck, which draws the final
 * state and calls back itself.
 */
#include "play/LevelMeter.h"

#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/Particles.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "social/PostManager.h"
#include "stage/WorldManager.h"

COMPONENT(LevelMeter)

void LevelMeter::OnStart() {
    if (PostManager::VisitMode) {
        object().active(false);
    } else if (!notStart) {
        Init();
    }
}

void LevelMeter::Init() {
    const SaveData& player = *SaveData::instance;
    maxStart = player.levelMax;
    level = player.data.level;
    haveStar = haveStarPlus = needStar = -1;
    ratio = maxStart ? 1 : 0;
    if (!maxStart && player.currentLevel && player.nextLevel) {
        haveStar = haveStarPlus = WorldManager::getStageStarsNumAll() - player.currentLevel->star;
        needStar = player.nextLevel->star - player.currentLevel->star;
        // Two levels with the same star count would divide by zero, so the bar stays empty then.
        ratio = needStar > 0 ? float(haveStar) / float(needStar) : 0;
    }
    ratioPlus = ratio;
    Write(levelMaxLabel, maxStart ? "MAX" : "");
    Show();
}

void LevelMeter::Show() {
    Write(levelNumLabel, std::to_string(level));
    if (levelMeter) {
        levelMeter->fillAmount(ratio);
    }
}

void LevelMeter::AddHaveStar(int add) {
    if (maxStart && LevelMaxCheck()) {
        return;
    }
    // A bar that nobody sees never fills, and one without a next level has nowhere to go.
    if (add <= 0 || needStar <= 0 || !activeAndEnabled()) {
        callMethod.Run();
        return;
    }
    haveStarPlus += add;
    ratioPlus = float(haveStarPlus) / float(needStar);
    // With 3 of 10 stars and 9 added, the aim goes from 0.3 to 1.2, so the speed is 0.9 / 45 =
    // 0.02 a step.
    ratioSpeed = (ratioPlus - ratio) / RatioFrame;
}

void LevelMeter::OnStep() {
    if (ratio == ratioPlus) {
        return;
    }
    ratio += ratioSpeed * Time::scale;
    // The aim drops along with the bar, so what is left over fills the next level: 1.2 becomes
    // 0.2.
    if (ratio >= 1) {
        ratio -= 1;
        ratioPlus -= 1;
        level = SaveData::instance->data.level;
        if (heartParticle) {
            heartParticle->object().active(true);
            heartParticle->Play();
        }
        // Init has made both ratios equal and the call has been made, so going on would call a
        // second time.
        if (LevelMaxCheck()) {
            return;
        }
    }
    const bool full = ratioPlus <= ratio;
    // Setting the exact aim makes the test at the top of OnStep hold from now on, so the call
    // comes once per filling.
    ratio = full ? ratioPlus : ratio;
    Show();
    if (full) {
        callMethod.Run();
    }
}

bool LevelMeter::LevelMaxCheck() {
    if (!SaveData::instance->levelMax) {
        return false;
    }
    Init();
    callMethod.Run();
    return true;
}
