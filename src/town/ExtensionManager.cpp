#include "town/ExtensionManager.h"

#include "data/SaveData.h"
#include "engine/WorldSprite.h"
#include "room/TouchMove.h"
#include "social/PostManager.h"

#include <glm/common.hpp>

#include <algorithm>

COMPONENT(ExtensionManager)

void ExtensionManager::Set() {
    SaveData* save = SaveData::instance.get();
    const std::string floors = save ? save->GetExtensionFloor(PostManager::VisitMode) : "";
    if (floors.empty()) {
        return;
    }
    isInit = true;
    prevExtension = floors;
    const std::vector<int> owned = save->GetExtensionFloorList(PostManager::VisitMode);
    Vec3 least{0, 0, 0}, most{0, 0, 0};
    for (std::size_t i = 0; i < floorManagers.size(); i++) {
        FloorManager& floor = *floorManagers[i];
        floor.Initialize(owned);
        const Vec3 place = floor.object().localPosition();
        if (i == 0) {
            least = most = place;
        } else if (floor.isRelease()) {
            least = glm::min(least, place);
            most = glm::max(most, place);
        }
    }
    if (touchMove && !floorManagers.empty()) {
        constexpr float above = 870, below = 690, beside = 790;
        touchMove->SetMoveLimit(most.y + above, least.y - below, most.x + beside, least.x - beside);
    }
}

void ExtensionManager::OnStart() {
    Set();
    SetWall();
}

void ExtensionManager::OnStep() {
    const SaveData* save = SaveData::instance.get();
    if (save && save->GetExtensionFloor(PostManager::VisitMode) != prevExtension) {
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

bool ExtensionManager::HittestPointPolygon(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Vec3 p) {
    const auto side = [p](Vec3 from, Vec3 to) {
        return (to.x - from.x) * (p.y - to.y) - (to.y - from.y) * (p.x - to.x);
    };
    const float sides[] = {side(d, a), side(a, b), side(b, c), side(c, d)};
    return std::ranges::all_of(sides, [](float s) { return s > 0; }) ||
           std::ranges::all_of(sides, [](float s) { return s < 0; });
}

// ----------------------------------------------------------------------------------------------------------- the walls

void ExtensionManager::SetWall() {
    for (const Interior& interior : Interior::On(0)) {
        if (interior.Is(InteriorType::Wallpaper)) {
            ShowWall(interior.row.item_id);
        }
    }
}

void ExtensionManager::ShowWall(int buildingId) {
    wallLoader.Load(Interior::PictureName(buildingId), [this](const PictureRef& picture) {
        for (const auto& wall : wallParent->GetComponentsBelow<WorldSprite>(true)) {
            wall->picture(picture);
        }
    });
}
