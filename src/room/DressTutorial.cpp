/*
 * Looks four times a second for the next thing the player can touch on the way to dressing the
 * hamster, and has the guide point at it. Hints lists the way with its end first, Next takes the
 * first entry whose target can be touched now, and OnStep shows it and stores its step in
 * Preferences. Once something is worn, Praise closes the tutorial, or it ends without a word if no
 * hint has been shown since the start.
 */
#include "room/DressTutorial.h"

#include "app/Spotlight.h"
#include "app/Tabs.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Preferences.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "net/DiamondShop.h"
#include "room/CityTutorial.h"
#include "room/DressUp.h"
#include "room/TourGuide.h"
#include "social/PostManager.h"
#include "town/TrainingLevelManager.h"

#include <array>

COMPONENT(DressTutorial)

namespace {
constexpr const char* kFlag = "DressTutorialFlagKey";
// Hints use the steps 0 to 6, so neither value can be mistaken for one. As kPraise is stored too,
// a restart during the closing words tells them again.
constexpr int kOver = -1, kPraise = 7;

// The first thing that the player has, of the head's, the clothes' or the face's.
struct Thing {
    int type = -1, no = 0;
};
Thing FirstThing() {
    const SaveData& save = *SaveData::instance;
    for (int type = 0; type < int(DressUp::Type::Max); type++) {
        for (int no = 1; no <= DressUp::GetTypeMaxNum(DressUp::Type(type)); no++) {
            // A worn thing has a count below 0, so the test is for anything but 0.
            if (save.GetDress(DressUp::Type(type), no) != 0) {
                return {type, no};
            }
        }
    }
    return {};
}
}

int DressTutorial::DressUpTutorialFlag() { return Preferences::GetInt(kFlag); }
void DressTutorial::DressUpTutorialFlag(int step) { Preferences::SetInt(kFlag, step); }

// The way, its end first.
std::vector<DressTutorial::Hint> DressTutorial::Hints() {
    if (SaveData::instance->data.gachaFree == 0) {
        return {{1, "660", "Capsules/Frame/Dress/Button"}, {0, "659", "Header/Right/Capsules"}};
    }
    const Thing thing = FirstThing();
    if (thing.type < 0) {
        return {};
    }
    constexpr std::array tabs{"Head", "Clothes", "Face"};
    const SceneObject* row = World::Find("Dressing/Room/Tabs");
    const bool chosen = row && row->GetComponent<Tabs>()->chosen() == thing.type;
    // Odd numbers hang in the upper row: thing 3 is looked for at Upper/Thing3, the name that
    // DressUpWindow gives its copy.
    return {chosen ? Hint{6, "664", "Dressing/Room/Things/" + std::string(thing.no % 2 ? "Upper" : "Lower") + "/Thing" + NumberText(thing.no)}
                   : Hint{5, "663", std::string("Dressing/Room/Tabs/") + tabs[std::size_t(thing.type)]},
            {4, "662", "Menu/Place/Fan/Signs/Dress up"},
            {2, "", "Capsules/Frame/Close"},
            {3, "661", "Menu/Place/Gear"}};
}

DressTutorial::Hint DressTutorial::Next() {
    for (const Hint& hint : Hints()) {
        if (const auto target = TourGuide::Find({hint.widget}); target && TourGuide::CanBeTouched(*target)) {
            return hint;
        }
    }
    return {};
}

void DressTutorial::OnStep() {
    constexpr float looks = 0.25f, says = 6;
    const int step = DressUpTutorialFlag();
    if (step == kOver || CityTutorial::Tutorial || PostManager::Visiting()) {
        return;
    }
    time += Time::delta();
    if (step == kPraise) {
        Praise();
        return;
    }
    if ((untilNext -= Time::delta()) <= 0) {
        untilNext = looks;
        if (TrainingLevelManager::ChangeLevelNum() < DiamondShop::DressUpUnlockLevel()) {
            return;
        }
        if (SaveData::instance->GetDressUseNum() > 0) {  // who wears something knows the way
            DressUpTutorialFlag(shown.step >= 0 ? kPraise : kOver);
            guide->Hide();
            // Praise speaks in the one frame where time is no more than a single delta, so it has
            // to start from 0.
            time = 0;
            return;
        }
        if (const Hint next = Next(); next.step != shown.step) {
            shown = next;
            time = 0;
            guide->Hide();
            guide->spotlight->LetAllThrough();
            guide->canBeLeft = false;
            // A step of -1 must not be stored: it equals kOver and would end the tutorial for
            // good.
            if (next.step >= 0) {
                DressUpTutorialFlag(next.step);
            }
        }
    }
    if (shown.step >= 0) {
        guide->Point(shown.text, TourGuide::Find({shown.widget}), 0);
        time > says ? guide->Quiet() : void();
    }
}

void DressTutorial::Praise() {
    constexpr float says = 3;
    if (time <= Time::delta()) {
        guide->Tell("665", false);
    } else if (time > says) {
        guide->Hide();
        DressUpTutorialFlag(kOver);
    }
}
