// What an animal needs after a while, and what answers it: toys, a dish, furniture that cares for it. One that has got nothing
// for days falls ill, and lies there until it gets medicine.
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/WorldSprite.h"
#include "net/DiamondShop.h"
#include "room/CageManager.h"
#include "room/CageWindowManager.h"
#include "room/CatManager.h"
#include "room/CityTutorial.h"
#include "room/FeelingBubble.h"
#include "room/FeelingCheckWindow.h"
#include "room/PlayThing.h"
#include "social/PostManager.h"
#include "town/CityLevelUpManager.h"
#include "town/FurnitureManager.h"
#include "town/TrainingLevelManager.h"

#include <algorithm>

using enum CatManager::MotionType;

namespace {
// By the type of the furniture: a stand with a toy, the bowl, the tower, the scratching post, the bath.
struct Answer {
    int careType;
    FeelingType need;
};
constexpr Answer kAnswers[] = {{2, FeelingType::Wheel}, {3, FeelingType::Food},  {3, FeelingType::Water},
                               {4, FeelingType::Wheel}, {5, FeelingType::Wheel}, {6, FeelingType::Water}};
}

bool CatManager::Answers(int careType, FeelingType need) {
    return std::ranges::any_of(kAnswers, [&](const Answer& answer) { return answer.careType == careType && answer.need == need; });
}

void CatManager::UpdateFeeling() {
    if (!fukidasiSprite || !cageManager) {
        return;
    }
    const bool own = !visitorFlag && !PostManager::Visiting() && SaveData::instance;
    feelingType = own ? SaveData::instance->GetFeelingType(catNo, identityNo) : FeelingType::None;
    const bool shown = feelingType != FeelingType::None && !careFlag && !catchFlag && !CityTutorial::Tutorial;
    if (shown) {
        feelingSprite->picture(FindPicture("Sprite/Feeling/ham_feeling_" + NumberText(int(feelingType))));
    }
    fukidasiSprite->object().active(shown);
    if (shown && feelingType == FeelingType::Disease && motionType != FeatherToy) {
        if (motionType != GiveUp) {
            ChangeMotion(GiveUp);
        }
        motionTimer = 0;                             // it doesn't get up by itself
    }
}

// A sick cat wants medicine in place of strokes. And where nothing in the home gives what a cat needs, it says so, but not often.
bool CatManager::AskForHelp() {
    if (feelingType == FeelingType::Disease) {
        FeelingBubble::SellMedicine(*this);
        return true;
    }
    const auto notice = CageWindowManager::Window<FeelingCheckWindow>();
    if (feelingType == FeelingType::None || PlayThing::Gives(feelingType) || FeelingBubble::WhatHelps(feelingType) || !notice || CheckHaveItemCount <= 0 ||
        CityTutorial::Tutorial || CageWindowManager::HandsFull()) {
        return false;
    }
    CheckHaveItemCount--;
    notice->OpenWindow(feelingType);
    return true;
}

void CatManager::AnswerFeeling(FeelingType need) {
    if (need == FeelingType::None || feelingType != need) {
        return;
    }
    const auto [exp, coins] = DiamondShop::FeelingExpAndCoin();
    if (const auto& home = CageWindowManager::Instance; exp > 0 && home && home->cityLevelUpManager) {
        home->cityLevelUpManager->AddExp(exp, gainTime);
    }
    if (coins > 0 && TrainingLevelManager::GiveCoin(coins, false)) {
        ShowGain("normal/coin", "+" + AmountText(coins));
    }
    feelingType = FeelingType::None;
    SaveData::instance->ResetFeelingTime(catNo, identityNo);
    SaveData::instance->Save();
}

void CatManager::UseMedicine() {
    feelingType = FeelingType::None;
    SaveData::instance->ResetFeelingTime(catNo, identityNo);
    ChangeMotion(Medicine);
}
