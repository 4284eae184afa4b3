// From the last move to the result: flowers go into their box, cats celebrate and set off special blocks with the moves
// that are left, and the rest of the moves turns into points.
#include "play/StageModeManager.h"

#include "app/MainManager.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "engine/Label.h"
#include "engine/Particles.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "play/Score.h"
#include "puzzle/BlockManager.h"
#include "room/CageManager.h"

namespace {
using Motion = CatManager::MotionType;

constexpr float FlowerMoveTime = 0.75f, FlowerScaleTime = 0.35f;
constexpr const char *FlowerBoxNonName = "flower_box_1", *FlowerBoxFullName = "flower_box_2",
                     *ColorFlowerBoxFullName = "flower_box_3";
constexpr float kBoxComesFrom = 200;
constexpr int kFlowerDepth = 30;
constexpr float ClearLogoAnimeTime = 0.8f;             // that the logo stays
constexpr int kCountedOneByOne = 5;
}

// ------------------------------------------------------------------------------------------------------------- flowers

void StageModeManager::FlowerAnimation() {
    clearFlowerAnimeFlag = true;
    blockManager->swapEndFlag = true;
    blockManager->stopFlag = false;
    ShowPicture(flowerBox, FlowerBoxNonName);
    flowerList = blockManager->GetFlowerBlock();
}

void StageModeManager::UpdateClearFlower() {
    if (resultFlag && std::exchange(clearFlowerAnimeFlag, false)) {
        CheckFlowerBlock();
    }
}

void StageModeManager::CheckFlowerBlock() {
    if (flowerList.empty() || !flowerBox) {
        Show(flowerBox, false);
        CatOrNormalAnime();
        return;
    }
    Block& flower = *flowerList.front();
    flower.sprite->depth(kFlowerDepth);
    Show(flower.bonusParticle, false);
    Show(flower.background, false);
    SceneObject& box = flowerBox->object();
    Vec3 way = flower.object().InverseTransformPoint(box.position());
    if (!box.active()) {
        Vec3 place = box.localPosition();
        box.localPosition(place - Vec3(kBoxComesFrom, 0, 0));
        box.active(true);
        Tween::MoveTo(box, Axes(place), {.duration = FlowerMoveTime / 2, .curve = Curve::OutBack});
    }
    Tween::MoveTo(flower.moveObject, Axes(way.x, way.y),
                  {.duration = FlowerMoveTime, .curve = Curve::InBack, .then = {this, &StageModeManager::FlowerMoveEnd}});
}

void StageModeManager::FlowerMoveEnd() {
    Link<Block> flower = flowerList.front();
    flowerList.erase(flowerList.begin());
    Tween::ScaleTo(flower->moveObject, 0, {.duration = FlowerScaleTime, .curve = Curve::InBack,
                                           .then = {this, &StageModeManager::FlowerScaleEnd}});
    Tween::TurnTo(flower->moveObject, 360, {.duration = FlowerScaleTime, .curve = Curve::Linear});
}

void StageModeManager::FlowerScaleEnd() {
    clearFlowerAnimeFlag = true;
    if (flowerBoxParticle) {
        flowerBoxParticle->Stop();
        flowerBoxParticle->Play();
    }
    ShowPicture(flowerBox, ColorFlower ? ColorFlowerBoxFullName : FlowerBoxFullName);
}

// ---------------------------------------------------------------------------------------------------------------- cats

void StageModeManager::CatOrNormalAnime() {
    if (MainManager::instance && MainManager::instance->catFlag && !CheckEvent()) {
        CatAnimation();
    } else {
        plusNum = kCountedOneByOne;
        PlusScoreAnimation();
    }
}

void StageModeManager::CatAnimation() {
    blockManager->swapEndFlag = true;
    blockManager->stopFlag = false;
    clearAnimeFlag = true;
    Show(catObject, false);
    SetCatClearLogo();
}

void StageModeManager::SetCatClearLogo() {
    if (std::exchange(clearLogoFlag, true) || !catClearLogo || !clearCatObject) {
        return;
    }
    clearLogoAnimeFlag = true;
    Show(clearCatObject, true);
    Show(catClearLogo, true);
    const auto cats = CageManager::GetCageCatsShuffle(0);
    for (std::size_t i = 0; i < clearCatIconList.size(); i++) {
        if (!clearCatIconList[i]) {
            continue;
        }
        CatManager& slot = *clearCatIconList[i];
        slot.object().active(i < cats.size());
        if (i >= cats.size()) {
            continue;
        }
        slot.ChangeCatCage(&cats[i]);
        slot.SetDefaultScale();
        catExist = true;
        const float delay = 0.1f * float(i);
        Tween::ScaleFrom(slot.catSprite->object(), 0, {.curve = Curve::OutBounce, .delay = delay});
        Tween::MoveFrom(slot.object(), Axes(0, 0), {.curve = Curve::OutBack, .delay = delay});
    }
    catClearLogo->object().localScale(Vec3(0));
    Tween::ScaleTo(catClearLogo->object(), 1,
                   {.duration = 0.8f, .curve = Curve::OutBounce, .delay = catExist ? 0.4f : 0,
                    .then = {this, &StageModeManager::CatClearLogoTweenEnd}});
}

void StageModeManager::CatClearLogoTweenEnd() {
    clearLogoAnimeTimer = catExist ? ClearLogoAnimeTime : ClearLogoAnimeTime / 4;
}

void StageModeManager::UpdateClear() {
    if (resultFlag && clearLogoAnimeTimer > 0) {
        clearLogoAnimeTimer -= Time::delta();
        if (clearLogoAnimeTimer <= 0) {
            clearLogoAnimeFlag = false;
            Show(clearCatObject, false);
            Show(catObject, true);                     // one of them stays
        }
    } else if (resultFlag && clearAnimeFlag && !clearLogoAnimeFlag) {
        CheckSpecialBlock();
    }
}

bool StageModeManager::CheckCatEatEnd() const {
    return !catIcon || !(catIcon->motionType == Motion::Eat || catIcon->motionType == Motion::TouchWalk ||
                         catIcon->motionType == Motion::TouchRun);
}

// One frame of the cat's turns: it runs to special blocks and sets them off, a move each time.
void StageModeManager::CheckSpecialBlock() {
    if (!blockManager->CheckFree(true)) {
        return;
    }
    if (restTouch() > 0 && explosionNum > 0) {
        blockList = blockManager->GetNotExplosionSpecialBlock();
        if (!blockList.empty() && catEat) {
            if (!CheckCatEatEnd()) {
                return;
            }
            for (const auto& target : std::exchange(targetBlock, {})) {
                target->ReleaseTweenStart();
            }
            restTouch(restTouch() - 1);
            explosionNum--;
            SetExplosionAnime();
            catEat = false;
            return;
        }
        if (!blockList.empty()) {
            for (int i = 0; i < SpecialCreateNum && !blockList.empty(); i++) {
                auto drawn = blockList.begin() + Random::Range(0, int(blockList.size()));
                targetBlock.push_back(*drawn);
                if (catIcon) {
                    catIcon->SetTouchVelocity((*drawn)->object().position(), false);
                }
                blockList.erase(drawn);
            }
            catEat = true;
            return;
        }
        bool made = blockManager->SetSpecialBlock();
        made |= blockManager->SetSpecialBlock();
        if (made) {
            return;
        }
    }
    clearAnimeFlag = false;
    PlusScoreAnimation();
}

// What the cat does once it is there: eats, is stroked, falls asleep.
void StageModeManager::SetExplosionAnime() {
    constexpr Motion kTurns[] = {Motion::Sleep, Motion::Stroke, Motion::Eat};
    if (!catIcon || explosionNum < 1 || explosionNum > int(std::size(kTurns))) {
        return;
    }
    const Motion next = kTurns[explosionNum - 1];
    for (Motion way : {Motion::TouchWalk, Motion::TouchRun}) {
        catIcon->catMotion[std::size_t(way)].nextMotionType = next;
    }
    catIcon->catMotion[std::size_t(next)].motionTime = 0.75f;
}

// ------------------------------------------------------------------------------------------------- moves become points

void StageModeManager::PlusScoreAnimation() {
    if (restTouch() > 0) {
        int moves = plusNum > 0 ? 1 : restTouch();
        plusNum = std::max(plusNum - 1, 0);
        score->currentValue += moves * PlusPoint;
        restTouch(restTouch() - moves);
        SoundManager::PlaySE("RestTouchBonus");
        Show(scoreParticle, true);
        if (scoreParticle) {
            scoreParticle->Play();
        }
        if (plusScoreLabel) {
            SceneObject& label = plusScoreLabel->object();
            plusScoreLabel->text("+" + std::to_string(moves * PlusPoint));
            label.localScale(defaultScale * 2.0f);
            label.active(true);
            Tween::ScaleTo(label, Axes(defaultScale.x, defaultScale.y),
                           {.duration = 0.5f, .curve = Curve::OutBounce,
                            .then = {this, &StageModeManager::PlusScoreAnimation}});
            return;
        }
        PlusScoreAnimation();
        return;
    }
    Show(scoreParticle, false);
    Show(plusScoreLabel, false);
    if (!CheckEvent()) {
        OpenClear();
    } else if (eventContinueFlag || BattleFlag || GuildFlag) {
        SetTimeUp("OpenClear");
    } else {
        ContinueAnimation();
    }
}

void StageModeManager::SetClearLogo() {
    if (std::exchange(clearLogoFlag, true) || !catClearLogo) {
        return;
    }
    SceneObject& logo = catClearLogo->object();
    logo.active(true);
    Vec3 half = logo.localScale() * 0.5f;
    logo.localScale(half);
    Tween::ScaleTo(logo, Axes(half * 2.5f), {.duration = 0.8f, .curve = Curve::OutBounce,
                                             .then = {this, &StageModeManager::ClearLogoTweenEnd}});
}
void StageModeManager::ClearLogoTweenEnd() { Show(catClearLogo, false); }
