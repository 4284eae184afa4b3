#include "town/CreateFurniture.h"

#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "net/Resources.h"
#include "town/FurnitureManager.h"

COMPONENT(CreateFurniture)

namespace {
bool IsPlaced(const Tbl_User_Item& row) {
    using Use = ORMAccess::UseFlagType;
    return row.use_flag == int(Use::Cage1) || row.use_flag == int(Use::Building);
}
}

void CreateFurniture::Init() {
    CreateFurnitureFromCategory(Category::Building, BuildingCategory::building);
    CreateFurnitureFromCategory(Category::Maker, BuildingCategory::maker);
    CreateFurnitureFromCategory(Category::Goods, BuildingCategory::goods);
    CreateFurnitureFromCategory(Category::Decoration, BuildingCategory::decoration);
    Resources::CleanCache();
    for (const auto& base : {buildingBase, treeBase, decorationBase, goodsBase}) {
        if (base) {
            base->object().active(false);
        }
    }
}

int CreateFurniture::CreateFurnitureFromCategory(Category categoryType, BuildingCategory buildingCategory) {
    int created = 0;
    for (const Tbl_User_Item& row : SaveData::instance->oRMAccess->GetDataItemList(categoryType)) {
        if (IsPlaced(row)) {
            Create(buildingCategory, row.item_id, row.state03, categoryType);
            created++;
        }
    }
    return created;
}

void CreateFurniture::Create(BuildingCategory buildingCategory, int itemNo, int identityNo, Category categoryType) {
    const Link<FurnitureManager> base = GetFurnitureManagerBase(buildingCategory);
    if (!base) {
        return;
    }
    SceneObject& made = base->object().Copy();
    made.name = ToText(buildingCategory) + NumberText(itemNo) + "_" + NumberText(identityNo);
    auto& furniture = *made.GetComponent<FurnitureManager>();
    furniture.itemType = categoryType;
    furniture.SetSprite(buildingCategory, itemNo);
    made.active(true);
    furniture.identityNo = identityNo;
    furniture.SetUseItem();
    if (!furniture.mstBuilding) {
        made.Destroy();
        return;
    }
    furniture.UpdatePositionFromDatabase();
}

bool CreateFurniture::CheckLimit(BuildingCategory buildingCategory, int type) {
    if (buildingCategory == BuildingCategory::decoration || buildingCategory == BuildingCategory::interior) {
        return false;
    }
    SaveData& save = *SaveData::instance;
    const Mst_User_Level* level = save.GetLevel().currentLevel;
    if (!level) {
        return true;
    }
    if (buildingCategory != BuildingCategory::building && buildingCategory != BuildingCategory::maker) {
        return false;
    }
    int placed = 0;
    for (const Tbl_User_Item& row : save.oRMAccess->GetDataItemList(Category(int(buildingCategory) + 2))) {
        const Mst_Building* building = save.GetMstBuilding(buildingCategory, row.item_id);
        placed += IsPlaced(row) && building && building->type == type;
    }
    return placed > level->extended_lv;
}

Link<FurnitureManager> CreateFurniture::GetFurnitureManagerBase(BuildingCategory buildingCategory) const {
    switch (buildingCategory) {
    case BuildingCategory::building: return buildingBase;
    case BuildingCategory::maker: return treeBase;
    case BuildingCategory::decoration: return decorationBase;
    case BuildingCategory::goods: return goodsBase;
    default: return nullptr;
    }
}
