// What dresses the rooms and has a place of its own: one wallpaper for the home; a floor, a fence and paintings for each
// floor.
#pragma once

#include "data/UserItems.h"
#include "net/AssetResourcesLoader.h"

struct Mst_Building;

enum class InteriorType { Wallpaper = 1, Floor, Fence, Painting };

struct Interior {
    static constexpr const char* Folder = "Sprite/Interior/";
    static std::string PictureName(int buildingId);

    InteriorRow row;
    const Mst_Building* building;
    bool Is(InteriorType type) const;

    // All that is in use there, of the player or of the friend who is being visited.
    static std::vector<Interior> On(int floorId);
};

// Brings the pictures of one place; the latest one asked for is shown.
struct InteriorLoader : AssetResourcesLoader<PictureRef> {
    InteriorLoader();
};
