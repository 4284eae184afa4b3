#include "town/FloorManager.h"

#include "app/SceneParts.h"
#include "engine/WorldSprite.h"
#include "town/ExtensionManager.h"

#include <algorithm>

COMPONENT(FloorManager)

int FloorManager::Row(int floorId) {
    int row = 1;
    while (row * (row + 1) / 2 < floorId) {
        row++;
    }
    return row;
}

bool FloorManager::Holds(Vec3 point, float wider) const {
    const Vec3 middle = object().localPosition();
    const Vec3 x{Width / 2 + wider, 0, 0}, y{0, Height / 2 + wider, 0};
    return ExtensionManager::HittestPointPolygon(middle - x, middle + y, middle + x, middle - y, point);
}

void FloorManager::Initialize(const std::vector<int>& releaseId) {
    const auto owned = [&](int id) { return std::ranges::find(releaseId, id) != releaseId.end(); };
    released = owned(floorId);
    for (const auto& part : stairs) {
        Show(part, released);
    }
    for (const auto& part : stepCollider) {
        Show(part, !released);
    }
    Show(meadow, !released);
    const int row = Row(floorId);
    Show(stairFenceL, !released || !owned(floorId - row));
    Show(stairFenceR, !released || !owned(floorId - row + 1));
    if (released) {
        ResetSprite();
    } else {
        SetFenceSprite(0);
    }
}

void FloorManager::ResetSprite() {
    int fence = 0;
    for (const Interior& interior : Interior::On(floorId)) {
        if (interior.Is(InteriorType::Fence)) {
            fence = interior.row.item_id;
        } else if (interior.Is(InteriorType::Floor)) {
            SetFloorSprite(interior.row.item_id);
        }
    }
    SetFenceSprite(fence);
}

void FloorManager::SetFloorSprite(int buildingId) {
    floorLoader.Load(Interior::PictureName(buildingId), [this](const PictureRef& picture) {
        floorSprite->picture(picture ? picture : Resources::Load<PictureRef>("Sprite/Interior/building_234"));
    });
}

void FloorManager::SetFenceSprite(int buildingId) {
    const auto show = [this](const PictureRef& picture) {
        for (const auto& fence : fenceSprite) {
            fence->picture(picture);
        }
    };
    if (buildingId > 0) {
        fenceLoader.Load(Interior::PictureName(buildingId), show);
    } else {
        fenceLoader.Forget();
        show(nullptr);
    }
}
