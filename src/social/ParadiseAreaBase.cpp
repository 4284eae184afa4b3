/*
 * Keeps the state of a facility and the list of cats in it. Initialize shows either a template or
 * the model of the level; StartUse then hands out a free place and calls the kind's
 * StartAnimation, and FinishUse undoes that. StartUserUse and FinishUserUse wrap these for the
 * player's cat, with isUse as their shared flag.
 */
#include "social/ParadiseAreaBase.h"

#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/WorldSprite.h"
#include "social/ParadiseCatManager.h"
#include "social/ParadiseManager.h"

#include <algorithm>

COMPONENT(ParadiseAreaBase)

bool ParadiseAreaBase::Initialize(const ParadiseBuildingStatus& status, DateTime serverTime,
                                  const Link<SceneObject>& construction, const Link<SceneObject>& lock) {
    buildingStatus = status;
    isLock = status.level <= 0;
    isConstruct = !isLock && status.FinishDatetime() > serverTime;
    if (!IsOpen()) {
        SetLevelActive(0);
        if (const Link<SceneObject>& site = isLock ? lock : construction) {
            SceneObject& made = site->Copy(&object());
            made.localPosition({0, 0, 0});
            made.GetComponent<WorldSprite>()->sortingOrder(SortingOrder());
            made.active(true);
        }
        return isConstruct;
    }
    // OfLevel reads row level - 1, so an open facility needs at least level 1. With three models,
    // level 5 becomes 3. This must precede the kind's own Initialize, which may already use the
    // level.
    buildingStatus.level = std::max(std::min(status.level, int(levelObjects.size())), 1);
    SetLevelActive(level());
    Initialize();
    return false;
}

void ParadiseAreaBase::SetLevelActive(int level) {
    // Level 0 matches no model, so it hides them all.
    for (std::size_t i = 0; i < levelObjects.size(); i++) {
        levelObjects[i]->active(int(i) + 1 == level);
    }
}

void ParadiseAreaBase::Click() { paradiseManager->ClickAreaObject(*this); }

bool ParadiseAreaBase::CheckUse(const ParadiseCatManager& cat) const {
    return std::ranges::any_of(useCatList, [&](const auto& other) { return other->networkId == cat.networkId; });
}
bool ParadiseAreaBase::ContainsIndex(int index) const {
    return std::ranges::any_of(useCatList, [&](const auto& other) { return other->areaIndex == index; });
}
int ParadiseAreaBase::GetEmptyNum() const { return IsOpen() ? OfLevel(catNums) - int(useCatList.size()) : 0; }

void ParadiseAreaBase::StartUse(ParadiseCatManager& cat) {
    if (GetEmptyNum() <= 0 || CheckUse(cat)) {
        return;
    }
    int index = Random::Range(0, OfLevel(catNums));
    // GetEmptyNum was above 0, so a free index exists and the loop can end. With places 0 and 2 of
    // four taken, it draws until 1 or 3 comes.
    while (ContainsIndex(index)) {
        index = Random::Range(0, OfLevel(catNums));
    }
    // Set before StartAnimation, because the kinds work out the cat's position from it.
    cat.areaIndex = index;
    cat.careFlag = true;
    useCatList.emplace_back(cat);
    StartAnimation(cat);
}
void ParadiseAreaBase::StartUserUse(ParadiseCatManager& cat) {
    if (!isUse && GetEmptyNum() > 0) {
        isUse = true;
        StartUse(cat);
    }
}
void ParadiseAreaBase::FinishUse(ParadiseCatManager& cat) {
    cat.careFlag = cat.useAreaSortingOrder = false;
    std::erase_if(useCatList, [&](const auto& other) { return other == &cat; });
    FinishAnimation(cat);
}
void ParadiseAreaBase::FinishUserUse(ParadiseCatManager& cat) {
    // The exchange clears the flag while reading it, so a second call does nothing.
    if (std::exchange(isUse, false)) {
        FinishUse(cat);
    }
}

// Tenths of the height, as in ParadiseCatManager::SetSortingOrder, so both can be compared: y -437
// gives 43.
int ParadiseAreaBase::SortingOrder() const { return RoundToInt(-object().localPosition().y) / 10; }
void ParadiseAreaBase::OrderByArea(ParadiseCatManager& cat) const {
    cat.useAreaSortingOrder = true;
    cat.areaSortingOrder = SortingOrder();
}
