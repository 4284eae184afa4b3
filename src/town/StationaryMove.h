// Moves placed things with the finger, and knows how everything on the floors stands: on the lattice of tiles, and one
// thing before another.
#pragma once

#include "engine/Component.h"

class WorldSprite;

class StationaryMove {
public:
    inline static bool TouchMessage = false;         // this touch belongs to a button: nothing in the room may take it

    // Where a thing stands in the order of drawing: whole floors before one another, on a floor the lower before the
    // higher. False while there are no floors; then both are coarse.
    static bool GetSortingOrder(Vec3 localPos, int& sortingOrder, int& posOrder);
    // Gives an object and its sprites their depth. Flat things lie under all that stands.
    static void TileCheck(SceneObject& thing, const std::vector<Link<WorldSprite>>& spriteRendererList, bool catchFlag,
                          bool bottom = false);
    // The nearest point of the lattice: the middle of a tile.
    static Vec3 Snap(Vec3 localPos);
};
