#include "room/RoomLessons.h"

#include "app/Spotlight.h"
#include "app/Tabs.h"
#include "data/CatNames.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Preferences.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "net/DiamondShop.h"
#include "room/AnimalSelectWindow.h"
#include "room/CageManager.h"
#include "room/CageWindowManager.h"
#include "room/CityTutorial.h"
#include "room/CouplingCheckWindow.h"
#include "room/DressUp.h"
#include "room/Header.h"
#include "room/TourGuide.h"
#include "social/PostManager.h"
#include "town/TrainingLevelManager.h"

#include <algorithm>
#include <array>

COMPONENT(RoomLessons)

namespace {
constexpr const char *kCat = "CatTutorialFlagKey", *kDress = "DressTutorialFlagKey", *kDream = "MixTutorialFlagKey";

// The first thing to wear that the player has, of the head's, the clothes' or the face's.
struct Thing {
    int type = -1, no = 0;
};
Thing FirstThing() {
    const SaveData& save = *SaveData::instance;
    for (int type = 0; type < int(DressUp::Type::Max); type++) {
        for (int no = 1; no <= DressUp::GetTypeMaxNum(DressUp::Type(type)); no++) {
            if (save.GetDress(DressUp::Type(type), no) != 0) {
                return {type, no};
            }
        }
    }
    return {};
}

bool AnyCat(bool (*is)(const CatRow&)) { return std::ranges::any_of(SaveData::instance->tbl_user_catList, is); }
// Any second cat of a kind: who has raised one in the baby room needs no lesson about kittens either.
bool Born(const CatRow& cat) { return cat.identityNo != 0; }
// Two that love the player fully, and a player who is far enough.
bool MayDream() {
    const auto header = CageWindowManager::Window<Header>();
    return header && header->CheckLevel(CouplingCheckWindow::needLevel, false) &&
           std::ranges::count_if(SaveData::instance->tbl_user_catList, CouplingCheckWindow::MayPair) >= 2;
}
}

bool RoomLessons::CatTutorialFlag() { return Preferences::GetInt(kCat) == 1; }
int RoomLessons::DressUpTutorialFlag() { return Preferences::GetInt(kDress); }

// ----------------------------------------------------------------------------------------------------------- the lessons

const RoomLessons::Lesson RoomLessons::lessons[] = {
    {kCat, 1, [] { return true; }, [] { return CageManager::catNum > 0; }, &RoomLessons::WayIntoTheRoom, "618"},
    {kDress, -1, [] { return TrainingLevelManager::ChangeLevelNum() >= DiamondShop::DressUpUnlockLevel(); },
     [] { return SaveData::instance->GetDressUseNum() > 0; }, &RoomLessons::WayToDressing, "665", true},
    {kDream, 1, [] { return AnyCat(CouplingCheckWindow::Dreams) || MayDream(); }, [] { return AnyCat(Born); }, &RoomLessons::WayToTheDreamers, ""},
};

std::vector<RoomLessons::Hint> RoomLessons::WayIntoTheRoom() {
    return {{2, "", "Cat/Frame/Content/Home"}, {1, "612", "Cats/Frame/Content/Cards/Grid/Cat1"}, {0, "611", "Footer/Tiles/Cats"}};
}

std::vector<RoomLessons::Hint> RoomLessons::WayToDressing() {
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
    return {chosen ? Hint{6, "664", "Dressing/Room/Things/" + std::string(thing.no % 2 ? "Upper" : "Lower") + "/Thing" + NumberText(thing.no)}
                   : Hint{5, "663", std::string("Dressing/Room/Tabs/") + tabs[std::size_t(thing.type)]},
            {4, "662", "Menu/Place/Fan/Signs/Dress up"},
            {2, "", "Capsules/Frame/Close"},
            {3, "661", "Menu/Place/Gear"}};
}

// A card that is held shows its cat, whose heart looks for a second one.
std::vector<RoomLessons::Hint> RoomLessons::WayToADream() {
    std::vector<Hint> way{{8, "122", "Sweethearts/Choice/Frame/Content/Sweet dreams"}, {7, "121", "Cat/Frame/Content/Pair up"}};
    const auto list = CageWindowManager::Window<AnimalSelectWindow>();
    for (const CatRow& cat : SaveData::instance->tbl_user_catList) {
        if (list && CouplingCheckWindow::MayPair(cat) && !list->IsInPair(cat)) {
            way.push_back({list->couplingFlag ? 6 : 5, list->couplingFlag ? "121" : "316", "Cats/Frame/Content/Cards/Grid/" + CardOf(cat)});
        }
    }
    way.push_back({0, "120", "Footer/Tiles/Cats"});
    return way;
}

std::vector<RoomLessons::Hint> RoomLessons::WayToTheDreamers() {
    if (!AnyCat(CouplingCheckWindow::Dreams)) {
        return WayToADream();
    }
    const auto& cats = SaveData::instance->tbl_user_catList;
    const auto sleeper = std::ranges::find_if(cats, CouplingCheckWindow::Dreams);
    const std::string card = sleeper == cats.end() ? "" : "Cats/Frame/Content/Cards/Grid/" + CardOf(*sleeper);
    return {{9, "", "Sweethearts/Frame/Content/Wake up"}, {8, "123", card}, {0, "120", "Footer/Tiles/Cats"}};
}

// --------------------------------------------------------------------------------------------------------------- teaching

// The first kitten may be woken for nothing.
void RoomLessons::OnStart() {
    if (!PostManager::Visiting() && AnyCat(Born)) {
        SaveData::instance->data.couplingFree = 1;
    }
}

void RoomLessons::OnStep() {
    constexpr float looks = 0.25f, says = 6, praise = 3;
    if (!CityTutorial::Guides || CityTutorial::Tutorial || PostManager::Visiting()) {
        return;
    }
    time += Time::delta();
    if (praises) {
        if (time > praise) {
            End();
        }
        return;
    }
    if ((untilNext -= Time::delta()) <= 0) {
        untilNext = looks;
        Look();
    }
    if (shown.step >= 0) {
        guide->Point(shown.text, TourGuide::Find({shown.widget}), 0);
        if (time > says) {
            guide->Quiet();
        }
    }
}

void RoomLessons::Look() {
    if (!lesson) {
        const auto next = std::ranges::find_if(lessons, [](const Lesson& one) { return Preferences::GetInt(one.flag) != one.over && one.needed(); });
        if (next == std::end(lessons)) {
            return;
        }
        lesson = next;
    }
    if (!lesson->needed()) {                             // it can wait
        Show({});
        lesson = nullptr;
        return;
    }
    if (lesson->learned()) {
        if (shown.step < 0 || !*lesson->praise) {        // who can do it needs no lesson
            End();
            return;
        }
        Show({});
        guide->Tell(lesson->praise, false);
        praises = true;
        return;
    }
    const std::vector<Hint> way = lesson->way();
    const auto next = std::ranges::find_if(way, [](const Hint& hint) {
        const auto target = TourGuide::Find({hint.widget});
        return target && TourGuide::CanBeTouched(*target);
    });
    if (const Hint hint = next == way.end() ? Hint() : *next; hint.step != shown.step) {
        Show(hint);
    }
}

void RoomLessons::Show(const Hint& hint) {
    shown = hint;
    time = 0;
    guide->Hide();
    guide->spotlight->LetAllThrough();
    guide->canBeLeft = false;
    if (hint.step >= 0 && lesson->countsSteps) {
        Preferences::SetInt(lesson->flag, hint.step);
    }
}

void RoomLessons::End() {
    Show({});
    Preferences::SetInt(lesson->flag, lesson->over);
    lesson = nullptr;
    praises = false;
}
