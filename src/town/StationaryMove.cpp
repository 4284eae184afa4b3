#include "town/StationaryMove.h"

#include "engine/Numbers.h"
#include "engine/WorldSprite.h"
#include "town/ExtensionManager.h"

bool StationaryMove::GetSortingOrder(Vec3 localPos, int& sortingOrder, int& posOrder) {
    const int row = RoundToInt(-localPos.y);
    posOrder = row / 10;
    const ExtensionManager* floors = ExtensionManager::Instance.get();
    if (!floors || floors->floorManagers.empty()) {
        sortingOrder = posOrder;
        return false;
    }
    sortingOrder = row;
    if (const Link<FloorManager> floor = floors->FloorAt(localPos, 5)) {
        sortingOrder += 500 * floor->floorId;
    }
    return true;
}

void StationaryMove::TileCheck(SceneObject& thing, const std::vector<Link<WorldSprite>>& spriteRendererList,
                               bool catchFlag, bool bottom) {
    int order = 0, posOrder = 0;
    GetSortingOrder(thing.localPosition(), order, posOrder);
    const int under = bottom ? 500 : 0;
    for (const Link<WorldSprite>& sprite : spriteRendererList) {
        if (sprite) {
            sprite->sortingOrder(order - under);
        }
    }
    const Vec3 place = thing.localPosition();
    thing.localPosition({place.x, place.y, catchFlag ? -2500 : -10 * posOrder + under});
}

Vec3 StationaryMove::Snap(Vec3 localPos) {
    // Along the two ways that the tiles run, their middles lie at halves. Both signs are treated alike.
    const float x = std::abs(localPos.x) / FloorManager::TileWidth, y = std::abs(localPos.y) / FloorManager::TileHeight;
    const float along = std::floor(x + y) + 0.5f, across = std::floor(x - y) + 0.5f;
    return {std::copysign((along + across) / 2 * FloorManager::TileWidth, localPos.x),
            std::copysign((along - across) / 2 * FloorManager::TileHeight, localPos.y), localPos.z};
}
