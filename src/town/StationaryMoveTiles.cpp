// The lattice of tiles that all things stand on, and their depth.
#include "engine/Area.h"
#include "engine/Geometry.h"
#include "engine/Numbers.h"
#include "engine/WorldSprite.h"
#include "town/EditPolygonColliderCity.h"
#include "town/ExtensionManager.h"
#include "town/FurnitureManager.h"
#include "town/StationaryMove.h"

#include <algorithm>

namespace {
constexpr Vec2 kTile{FloorManager::TileWidth, FloorManager::TileHeight};
constexpr int kAboveAll = 10000;                 // what is in hand is drawn over all that stands
}

// Counts downward from the parent's origin, so a lower place gets a larger order and is drawn over
// a higher one. At y = -237 on the floor with floorId 2, row is 237, posOrder is 23 and
// sortingOrder is 237 + 2 * 500 = 1237.
bool StationaryMove::GetSortingOrder(Vec3 localPos, int& sortingOrder, int& posOrder) {
    const int row = RoundToInt(-localPos.y);
    posOrder = row / 10;
    const ExtensionManager* floors = ExtensionManager::Instance.get();
    if (!floors || floors->floorManagers.empty()) {
        sortingOrder = posOrder;
        return false;
    }
    sortingOrder = row;
    // A place on no floor keeps the bare row, and the result is still true.
    if (const Link<FloorManager> floor = floors->FloorAt(localPos, 5)) {
        sortingOrder += 500 * floor->floorId;
    }
    return true;
}

void StationaryMove::TileCheck(SceneObject& thing, const std::vector<Link<WorldSprite>>& spriteRendererList,
                               bool catchFlag, bool bottom) {
    int order = 0, posOrder = 0;
    GetSortingOrder(thing.localPosition(), order, posOrder);
    // Flat things move back by 500 in both measures: with order 237 and posOrder 23 a standing
    // thing gets 237 and z = -230, a flat one -263 and z = 270.
    const int under = bottom ? 500 : 0;
    for (const Link<WorldSprite>& sprite : spriteRendererList) {
        if (sprite) {
            sprite->sortingOrder(order - under);
        }
    }
    const Vec3 place = thing.localPosition();
    constexpr float inHand = -5000;              // before all that stands, and before its flags and bubbles
    // In hand, the fixed depth replaces the computed one, so flat things come to the front as
    // well.
    thing.localPosition({place.x, place.y, catchFlag ? inHand : float(-10 * posOrder + under)});
}

Vec3 StationaryMove::Snap(Vec3 localPos) {
    // Along the two ways that the tiles run, their middles lie at halves. Both signs are treated alike.
    const float x = std::abs(localPos.x) / kTile.x, y = std::abs(localPos.y) / kTile.y;
    // The difference can be negative, so floor is needed and not a cast. For x = 0.2 and y = 0.5
    // tiles, the sum 0.7 gives 0.5 and the difference -0.3 gives -0.5, which leads to the middle
    // (0, 0.5); a cast would make the second one 0.5 too.
    const float along = std::floor(x + y) + 0.5f, across = std::floor(x - y) + 0.5f;
    const Vec2 place = Vec2(along + across, along - across) / 2.0f * kTile;
    return {localPos.x < 0 ? -place.x : place.x, localPos.y < 0 ? -place.y : place.y, localPos.z};
}

void StationaryMove::TileCheck(bool snap) {
    if (snap) {
        const Vec2 offset = furnitureManager ? furnitureManager->sizeOffset * kTile : Vec2(0, 0);
        // The offset comes after the rounding, so a thing of several tiles need not stand on the
        // middle of one.
        object().localPosition(Snap(object().localPosition()) + Vec3(offset, 0));
    }
    TileCheck(object(), spriteRendererList, catchFlag, bottom);
    // The call above has just set each order afresh, so the addition doesn't pile up when this
    // runs again and again.
    for (const Link<WorldSprite>& sprite : spriteRendererList) {
        if (sprite && catchFlag) {
            sprite->sortingOrder(sprite->sortingOrder() + kAboveAll);
        }
    }
    // Links may be empty, so the first living sprite counts. The tiles go two below it and so stay
    // under the thing.
    const auto first = std::ranges::find_if(spriteRendererList, [](const auto& sprite) { return bool(sprite); });
    furnitureSortingOrder = first == spriteRendererList.end() ? 0 : (*first)->sortingOrder();
    for (const Link<WorldSprite>& one : tileList) {
        one->sortingOrder(furnitureSortingOrder - 2);
    }
}

void StationaryMove::SetSpriterendererList(const std::vector<Link<WorldSprite>>& list) {
    std::erase_if(spriteRendererList, [](const Link<WorldSprite>& sprite) { return !sprite; });
    // Doubles are not sifted out. Hand over each sprite once, or it is raised by kAboveAll once
    // for each entry while in hand.
    spriteRendererList.insert(spriteRendererList.end(), list.begin(), list.end());
}

// ------------------------------------------------------------------------------------------------ the tiles under a thing

void StationaryMove::InitTile(float size1, float size2) {
    // A size below 1 makes no tiles, and then a later call may still make them.
    if (!tile || !tileList.empty()) {
        return;
    }
    tile->object().active(false);
    for (int i = 0; i < int(size1); i++) {
        for (int j = 0; j < int(size2); j++) {
            SceneObject& made = tile->object().Copy();
            // Spreads the tiles evenly around the thing's own place. For 2 by 1 they lie at (0.25,
            // 0.25) and (-0.25, -0.25) tile sizes.
            made.localPosition({((size1 - size2) / 4 - float(i - j) / 2) * kTile.x,
                                ((size1 + size2 - 2) / 4 - float(i + j) / 2) * kTile.y, 0});
            tileList.emplace_back(made.GetComponent<WorldSprite>());
        }
    }
}

StationaryMove::Ground StationaryMove::CheckGround() {
    using Layer = FurnitureManager::Layer;
    const Area* ground = editPolygonColliderCity ? editPolygonColliderCity->GetComponent<Area>() : nullptr;
    const ExtensionManager* floors = ExtensionManager::Instance.get();
    if (!ground || !floors) {
        return Ground::Free;
    }
    // What lies flat and what stands may share a tile; two of a kind may not.
    std::vector<std::vector<Vec2>> others;
    // This finds the neighbours by the whole ground; the tile middles decide below. An overlap
    // that covers no middle takes nothing.
    for (const Link<Area>& other : bottom ? ground->Overlapping({int(Layer::BuildingPileUp)})
                                          : ground->Overlapping({int(Layer::Building), int(Layer::BuildingAnimal)})) {
        others.push_back(other->Corners());
    }
    Ground all = Ground::Free;
    for (const Link<WorldSprite>& one : tileList) {
        const Vec3 middle = one->object().position();
        // Floors are looked up in the parent's coordinates, as in GetSortingOrder, while the
        // corners are compared with the world position.
        const Link<FloorManager> floor = floors->FloorAt(object().parent()->InverseTransformPoint(middle));
        const bool outside = !floor || !floor->isRelease();
        const bool taken = std::ranges::any_of(others, [&](const std::vector<Vec2>& other) {
            return Geometry::Inside(other, Vec2(middle));
        });
        one->spriteName(outside || taken ? "tile_taken" : "tile_free");
        // Outside outweighs Taken, whichever comes first: taken, outside, taken gives Outside. The
        // loop runs on to the end because each tile needs its colour.
        all = outside ? Ground::Outside : taken && all == Ground::Free ? Ground::Taken : all;
    }
    return all;
}
