#include "town/Interiors.h"

#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "net/URL.h"
#include "room/HomeRows.h"

std::string Interior::PictureName(int buildingId) { return "building_" + NumberText(buildingId); }
bool Interior::Is(InteriorType type) const { return building->type == int(type); }

std::vector<Interior> Interior::On(int floorId) {
    std::vector<Interior> found;
    for (const InteriorRow& row : HomeRows::List<InteriorRow>()) {
        const Mst_Building* building =
            SaveData::instance->GetMstBuilding(ORMAccessMst::BuildingCategory::interior, row.id);
        if (building && row.use == UserItemUse::Cage1 && row.floor == floorId) {
            found.push_back({row, building});
        }
    }
    return found;
}

InteriorLoader::InteriorLoader() : AssetResourcesLoader(Velmora::Scenic::WWW::Json::URL::AssetBundle(), Interior::Folder) {}
