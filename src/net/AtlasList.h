// The atlas in which the picture of a master row stands. Rows of the game itself have theirs in built-in atlases; those
// that came with the server's data name a downloaded one by its number, which may not have arrived yet.
#pragma once

#include "engine/Picture.h"

struct Mst_Building;
struct Mst_Cat;
struct Mst_Cat_Effect;
struct Mst_Item;

class AtlasList {
public:
    static AtlasRef GetBuildingAtlas(const Mst_Building* row);       // none while a downloaded one is missing
    static AtlasRef GetItemAtlas(const Mst_Item* row);               // the built-in one until then, and so the next two
    static AtlasRef GetCatEffectAtlas(const Mst_Cat_Effect* row);
    static AtlasRef GetCatAtlas(const Mst_Cat* row);
    static PictureRef ItemPicture(const Mst_Item* row);              // none without a row
    static PictureRef BuildingPicture(const Mst_Building* row);

    // "itematlas_3" and its like are known from here on, a newer one in place of the older. Others are ignored.
    static void SetServerAtlas(const std::string& name, AtlasRef atlas);
};
