#include "town/Interiors.h"

#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "net/URL.h"

std::string Interior::PictureName(int buildingId) { return "building_" + NumberText(buildingId); }
bool Interior::Is(InteriorType type) const { return building->type == int(type); }

std::vector<Interior> Interior::On(int floorId) {
    SaveData& save = *SaveData::instance;
    std::vector<Interior> found;
    for (Tbl_User_Item& row : save.oRMAccess->GetInteriorDataList(floorId)) {
        if (const Mst_Building* building = save.GetMstBuilding(ORMAccessMst::BuildingCategory::interior, row.item_id)) {
            found.push_back({std::move(row), building});
        }
    }
    return found;
}

InteriorLoader::InteriorLoader() : AssetResourcesLoader(Velmora::Scenic::WWW::Json::URL::AssetBundle(), Interior::Folder) {}
