#include "room/CageManager.h"

#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "engine/Camera.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/World.h"
#include "room/CatManager.h"
#include "room/TouchMove.h"
#include "town/CreateFurniture.h"
#include "town/ExtensionManager.h"
#include "town/StationaryMove.h"

#include <algorithm>

COMPONENT(CageManager, wakeOrder = 10)

std::vector<Tbl_User_Item> CageManager::GetCageCats(int cageNo) {
    std::vector<Tbl_User_Item> cats;
    if (SaveData::instance) {
        std::ranges::copy_if(SaveData::instance->tbl_user_catList, std::back_inserter(cats),
                             [cageNo](const Tbl_User_Item& cat) { return cat.use_flag == cageNo; });
    }
    return cats;
}

std::vector<Tbl_User_Item> CageManager::GetCageCatsShuffle(int cageNo) {
    std::vector<Tbl_User_Item> left = GetCageCats(cageNo), cats;
    while (!left.empty()) {
        const auto drawn = left.begin() + Random::Range(0, int(left.size()));
        cats.push_back(*drawn);
        left.erase(drawn);
    }
    return cats;
}

int CageManager::GetEquipEffectId(const std::vector<Tbl_User_Item>& effects, int catId, int identityNo) {
    const auto worn = std::ranges::find_if(effects, [&](const Tbl_User_Item& effect) {
        return effect.state01 == catId && effect.state02 == identityNo;
    });
    return worn == effects.end() ? 0 : worn->item_id;
}

// -------------------------------------------------------------------------------------------------------- scene start

void CageManager::OnEnable() {
    if (std::exchange(initialize, true)) {
        return;
    }
    SaveData::instance->LoadUserCat();
    extensionManager->CreateInstance();
    CreateCat();
    createFurniture->Init();
    messageWindowList = World::FindComponents<MessageWindow>(true);
}

// A touch belongs to a button for the step in which it is told.
void CageManager::OnLateStep() { StationaryMove::TouchMessage = false; }

// One actor for each kind of cat, hidden while nobody lives in it, so that cats can move in and out later.
void CageManager::CreateCat() {
    catNum = 0;
    catList.clear();
    const std::vector<Tbl_User_Item> cats = GetCageCats(cageNo);
    const std::vector<Tbl_User_Item> effects =
        SaveData::instance->oRMAccess->GetDataItemList(ORMAccess::CategoryType::CatEffect);
    catBase->object().active(false);
    std::size_t row = 0;
    for (int n = 0; n < CatManager::CatMax(); n++) {
        const bool lives = row < cats.size() && cats[row].item_id >= 1 && cats[row].item_id <= CatManager::CatMax();
        const Tbl_User_Item cat = lives ? cats[row++] : Tbl_User_Item();
        CatManager& actor = CreateActor("Cat" + NumberText(cat.item_id), cat.item_id, cat.state03);
        actor.scale(cat.state05 == 2 ? CatManager::BabyScale : 1);
        actor.SetCityLove(cat.state06);
        if (const int effect = GetEquipEffectId(effects, cat.item_id, cat.state03); effect && lives) {
            actor.SetCatEffect(effect);
        }
        catList.emplace_back(actor);
        if (lives && CheckCatCapacity(n)) {
            actor.object().active(true);
            actor.ChangeMotionRandom();          // they live on while the player is away
            catNum++;
        }
    }
    CreateNeighbours();
}

void CageManager::CreateNeighbours() {
    std::vector<Tbl_User_Item> guests = GetCageCats(int(ORMAccess::UseFlagType::Get));
    for (int kind : neighbours) {
        if (catNum + int(guests.size()) < company && !SaveData::instance->CheckHaveCat(kind)) {
            guests.push_back({.item_id = kind, .state03 = -1});
        }
    }
    for (const Tbl_User_Item& guest : guests) {
        CatManager& actor = CreateActor("Neighbour" + NumberText(guest.item_id), guest.item_id, guest.state03);
        neighbourList.emplace_back(actor);
        actor.object().active(true);
        actor.ChangeMotionRandom();
    }
}

CatManager& CageManager::CreateActor(const std::string& name, int catNo, int identityNo) {
    SceneObject& made = catBase->object().Copy();
    made.name = name;
    made.localPosition(GetRandomPosition());
    auto& actor = *made.GetComponent<CatManager>();
    actor.catNo = catNo;
    actor.identityNo = identityNo;
    return actor;
}

bool CageManager::CheckCatCapacity(int n) const { return n < SaveData::instance->GetCatCapacity(); }

Vec3 CageManager::GetRandomPosition() {
    // Where the player sees it, and apart from the other cats: while such a place is found soon.
    constexpr float apart = 150;
    const std::vector<Link<CatManager>> others = GetCatManagerList();
    Vec3 place = catBase->object().localPosition();
    constexpr int draws = 10000;                 // a player without a floor must not wait for one
    for (int draw = 0, tries = 0; draw < draws; draw++) {
        place.x = Random::Range(-1400.0f, 1400.0f);
        place.y = Random::Range(-800.0f, 800.0f);
        if (!extensionManager->IsCheckInsideFloor(place)) {
            continue;
        }
        const bool crowded = std::ranges::any_of(others, [&](const Link<CatManager>& other) {
            const Vec3 way = other->object().localPosition() - place;
            return other->object().active() && std::hypot(way.x, way.y * 1.4f) < apart;
        });
        if ((IsSeen(place) && !crowded) || ++tries > 40) {
            return place;
        }
    }
    return catBase->object().localPosition();
}

bool CageManager::IsSeen(Vec3 place) const {
    constexpr Rect middle{0.12f, 0.2f, 0.76f, 0.55f};
    return middle.Contains(touchMove->camera->WorldToViewport(catBase->object().parent()->TransformPoint(place)));
}

// ----------------------------------------------------------------------------------------------------------- questions

std::vector<Link<CatManager>> CageManager::GetCatManagerList() const {
    std::vector<Link<CatManager>> all = catList;
    all.insert(all.end(), neighbourList.begin(), neighbourList.end());
    return all;
}
Link<CatManager> CageManager::GetCatManager(int catNo, int identityNo) const {
    const auto found = std::ranges::find_if(catList, [&](const Link<CatManager>& cat) {
        return cat->catNo == catNo && cat->identityNo == identityNo;
    });
    return found == catList.end() ? nullptr : *found;
}

bool CageManager::CheckWindowOpen() const {
    return std::ranges::any_of(messageWindowList, [](const Link<MessageWindow>& window) {
        return window && window->denieTouchFlag && window->enabled() && window->GetWindowActiveInHierarchy();
    });
}
bool CageManager::CheckCatsCatch() const {
    return std::ranges::any_of(GetCatManagerList(), [](const Link<CatManager>& cat) {
        return cat && cat->object().activeInHierarchy() && cat->catchFlag;
    });
}

void CageManager::DoubleTouch(Vec3 touchPos) {
    std::vector<Link<CatManager>> free = GetCatManagerList();
    std::erase_if(free, [](const Link<CatManager>& cat) {
        return !cat || !cat->object().activeInHierarchy() || !cat->CheckDoubleTouchCome();
    });
    if (!free.empty()) {
        free[std::size_t(Random::Range(0, int(free.size())))]->SetTouchVelocity(touchPos, true);
    }
}
