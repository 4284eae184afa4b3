// Makes the placed things of the home out of the player's inventory.
#pragma once

#include "data/ORMAccess.h"
#include "data/ORMAccessMst.h"

class FurnitureManager;

class CreateFurniture : public Component {
public:
    void Init();                                     // by the home scene's controller, after the floors

    // As many pieces of this type stand in the home as the home's level allows. Only care furniture and kitchens count.
    static bool CheckLimit(ORMAccessMst::BuildingCategory buildingCategory, int type);

    Link<FurnitureManager> buildingBase, treeBase, decorationBase, goodsBase;    // hidden templates

    FIELDS(CreateFurniture, buildingBase, treeBase, decorationBase, goodsBase)

private:
    using Category = ORMAccess::CategoryType;
    using BuildingCategory = ORMAccessMst::BuildingCategory;
    int CreateFurnitureFromCategory(Category categoryType, BuildingCategory buildingCategory);
    void Create(BuildingCategory buildingCategory, int itemNo, int identityNo, Category categoryType);
    Link<FurnitureManager> GetFurnitureManagerBase(BuildingCategory buildingCategory) const;
};
