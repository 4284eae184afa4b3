/*
 * Brings floors, painting slots, sale signs and camera limits in line with the saved list of owned
 * floors, and answers whether a point lies on owned ground. Set does the first part; it runs at
 * the start, and OnStep repeats it when the list or the level differs from what Set last noted.
 * The tests for points rely on the floors it has initialized, so the first of them calls it if
 * that has not happened yet.
 */
#include "town/ExtensionManager.h"

#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/WorldSprite.h"
#include "room/TouchMove.h"
#include "shop/BuyDiamondButton.h"
#include "social/PostManager.h"

#include <algorithm>

COMPONENT(ExtensionManager)

void ExtensionManager::Set() {
    SaveData* save = SaveData::instance.get();
    const std::string floors = save ? save->GetExtensionFloor(PostManager::VisitMode) : "";
    // Without a list isInit stays false, so IsCheckInsideFloor tries again later.
    if (floors.empty()) {
        return;
    }
    isInit = true;
    prevExtension = floors;
    const bool visit = PostManager::VisitMode;
    const std::vector<int> owned = save->GetExtensionFloorList(visit);
    const Mst_User_Level* level = save->GetLevel().currentLevel;
    prevLevel = save->GetCurrentLevelNum();
    const int count = int(owned.size());
    // A price of 0 means the level does not allow another floor. With three owned, an extended_lv
    // of 3 gives GetPrice(3), 2000 coins; an extended_lv of 2 gives 0.
    const int price = level && level->extended_lv >= count ? GetPrice(count) : 0;
    for (const auto& floor : floorManagers) {
        floor->Initialize(owned);
    }
    for (const auto& slot : wallPaintingManagers) {
        slot->Initialize(owned);
    }
    // Needs a loop of its own: the neighbours' ownership is only known once all floors are
    // initialized.
    for (const auto& floor : floorManagers) {
        floor->ShowOffer(!visit && !floor->isRelease() && HasOwnedNeighbour(floor->floorId), price);
    }
    LimitCamera();
}

void ExtensionManager::LimitCamera(const FloorManager* beside) {
    if (!touchMove || floorManagers.empty()) {
        return;
    }
    Vec3 least = floorManagers[0]->object().localPosition(), most = least;
    for (const auto& floor : floorManagers) {
        if (floor->isRelease() || floor.get() == beside) {
            least = glm::min(least, floor->object().localPosition());
            most = glm::max(most, floor->object().localPosition());
        }
    }
    constexpr float above = 870, below = 690, sides = 790, sheet = 280;          // under which the ground would lie
    // The order is top, bottom, right, left. A single floor at 0, 0 gives 870, -690, 790 and -790;
    // with a floor to look at, the bottom sinks to -970.
    touchMove->SetMoveLimit(most.y + above, least.y - below - (beside ? sheet : 0), most.x + sides, least.x - sides);
}

void ExtensionManager::OnStart() {
    Set();
    SetWall();
}

void ExtensionManager::OnStep() {
    SaveData* save = SaveData::instance.get();
    const bool leaves = SceneManager2::instance && SceneManager2::instance->isLeaving();         // to a home with other floors
    if (save && !leaves && (save->GetExtensionFloor(PostManager::VisitMode) != prevExtension ||
                            save->GetCurrentLevelNum() != prevLevel)) {
        Set();
    }
}

Link<FloorManager> ExtensionManager::FloorAt(Vec3 localPos, float wider) const {
    const auto found = std::ranges::find_if(floorManagers, [&](const auto& floor) { return floor->Holds(localPos, wider); });
    return found == floorManagers.end() ? nullptr : *found;
}

bool ExtensionManager::IsCheckInsideFloor(Vec3 localPos) {
    if (!isInit) {
        Set();
    }
    return std::ranges::any_of(floorManagers, [&](const Link<FloorManager>& floor) {
        return floor->isRelease() && floor->Holds(localPos, -FloorManager::Buffer);
    });
}

bool ExtensionManager::IsGround(Vec3 localPos) {
    constexpr float line = 1, edge = FloorManager::Buffer + line;    // no floor holds the line to its neighbour
    // In the seam between two floors the point itself fails the stricter test. It counts as ground
    // if a step to each of the four sides lands on an owned floor; beside the meadow one of these
    // steps misses.
    const auto owned = [&](float right, float up) {
        const Link<FloorManager> floor = FloorAt(localPos + Vec3(right, up, 0), line);
        return floor && floor->isRelease();
    };
    return IsCheckInsideFloor(localPos) || (owned(-edge, 0) && owned(edge, 0) && owned(0, edge) && owned(0, -edge));
}

bool ExtensionManager::HittestPointPolygon(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Vec3 p) {
    // The sign tells on which side of the line the point lies. Inside, all four agree, whichever
    // way round the corners are given.
    const auto side = [p](Vec3 from, Vec3 to) {
        return (to.x - from.x) * (p.y - to.y) - (to.y - from.y) * (p.x - to.x);
    };
    const float sides[] = {side(d, a), side(a, b), side(b, c), side(c, d)};
    return std::ranges::all_of(sides, [](float s) { return s > 0; }) ||
           std::ranges::all_of(sides, [](float s) { return s < 0; });
}
