#include "town/FurnitureManager.h"

#include "data/SaveData.h"
#include "engine/Area.h"
#include "engine/Numbers.h"
#include "engine/WorldSprite.h"
#include "net/AtlasList.h"
#include "town/ExtensionManager.h"
#include "town/StationaryMove.h"

COMPONENT(FurnitureManager)

void FurnitureManager::SetSprite(ORMAccessMst::BuildingCategory category, int number) {
    buildingCategory = category;
    itemNo = number;
}

void FurnitureManager::SetUseItem() {
    userItem = SaveData::instance->oRMAccess->GetDataItemOne(itemType, itemNo, identityNo);
    SetMstBuilding();
}

void FurnitureManager::SetMstBuilding() {
    mstBuilding = SaveData::instance->GetMstBuilding(buildingCategory, itemNo);
    if (!mstBuilding) {
        return;
    }
    const float size1 = float(mstBuilding->size1), size2 = float(mstBuilding->size2);
    sizeOffset = {(size1 - size2) / 4, (size1 + size2 - 2) / 4};
    if (const AtlasRef atlas = AtlasList::GetBuildingAtlas(mstBuilding); atlas && spriteRenderer) {
        spriteRenderer->picture(atlas->Find("building_" + NumberText(itemNo)));
        // Every picture ends 20 below the footprint's nearest corner.
        const float below = 20 + (size1 + size2) * FloorManager::TileHeight / 4;
        spriteRenderer->object().localPosition({0, spriteRenderer->size().y / 2 - below, 0});
    }
    if (Area* ground = GetComponent<Area>()) {
        constexpr float smaller = 0.875f;            // neighbours don't touch
        const Vec2 along{FloorManager::TileWidth / 4 * smaller, FloorManager::TileHeight / 4 * smaller};
        const float sum = size1 + size2, difference = size1 - size2;
        ground->points = {{difference * along.x, sum * along.y}, {sum * along.x, difference * along.y},
                          {-difference * along.x, -sum * along.y}, {-sum * along.x, -difference * along.y}};
        object().layer = int(mstBuilding->bottom == 1 ? Layer::BuildingPileUp
                             : mstBuilding->entry     ? Layer::BuildingAnimal
                                                      : Layer::Building);
    }
}

void FurnitureManager::UpdatePositionFromDatabase() {
    if (!userItem) {
        return;
    }
    if (userItem->state08 == 1 && animationParent) {
        sizeOffset.x = -sizeOffset.x;
        const Vec3 scale = animationParent->localScale();
        animationParent->localScale({-scale.x, scale.y, scale.z});
    }
    const Vec3 tile = StationaryMove::Snap({float(userItem->state01), float(userItem->state02), 0});
    const Vec2 offset = sizeOffset * Vec2(FloorManager::TileWidth, FloorManager::TileHeight);
    object().localPosition(tile + Vec3(offset, 0));
    StationaryMove::TileCheck(object(), {spriteRenderer}, false, mstBuilding && mstBuilding->bottom == 1);
}
