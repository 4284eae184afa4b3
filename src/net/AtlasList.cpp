#include "net/AtlasList.h"

#include "data/MasterRows.h"
#include "data/Mst_Building.h"
#include "data/Mst_Cat.h"
#include "data/Mst_Item.h"
#include "engine/Numbers.h"

#include <map>

namespace {
std::map<std::string, AtlasRef> downloaded;

AtlasRef Find(const char* kind, int number, const AtlasRef& otherwise) {
    const auto found = downloaded.find(kind + NumberText(number));
    return found == downloaded.end() ? otherwise : found->second;
}
template <class Row> AtlasRef Find(const Row* row, const char* kind, const char* builtIn) {
    return row ? Find(kind, row->atlas, FindAtlas(builtIn)) : nullptr;
}
}

AtlasRef AtlasList::GetBuildingAtlas(const Mst_Building* row) {
    if (!row || row->id < 0) {
        return nullptr;
    }
    if (row->atlas > 0) {
        return Find("buildingatlas_", row->atlas, nullptr);
    }
    return FindAtlas(row->id <= 300 ? "shopAtlas" : row->id <= 726 ? "shop2Atlas" : "shop3Atlas");
}
AtlasRef AtlasList::GetItemAtlas(const Mst_Item* row) { return Find(row, "itematlas_", "itemAtlas"); }
AtlasRef AtlasList::GetCatEffectAtlas(const Mst_Cat_Effect* row) { return Find(row, "effectatlas_", "paradiseAtlas"); }
AtlasRef AtlasList::GetCatAtlas(const Mst_Cat* row) { return Find(row, "catatlas_", "backgroundAtlas"); }

PictureRef AtlasList::ItemPicture(const Mst_Item* row) {
    return row ? GetItemAtlas(row)->Find("item_" + NumberText(row->id)) : nullptr;
}

PictureRef AtlasList::BuildingPicture(const Mst_Building* row) {
    const AtlasRef atlas = GetBuildingAtlas(row);
    return atlas ? atlas->Find("building_" + NumberText(row->id)) : nullptr;
}

void AtlasList::SetServerAtlas(const std::string& name, AtlasRef atlas) {
    for (const char* kind : {"itematlas_", "buildingatlas_", "effectatlas_", "catatlas_"}) {
        if (atlas && name.starts_with(kind)) {
            downloaded[name] = atlas;
        }
    }
}
