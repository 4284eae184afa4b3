// One placed thing of the home: shows its row of the inventory at its place. CreateFurniture makes them.
#pragma once

#include "data/ORMAccess.h"
#include "data/ORMAccessMst.h"

class WorldSprite;

class FurnitureManager : public Component {
public:
    // What stands on the ground, by layer: cats walk round the second one, others may stand on the last one.
    enum class Layer { Building = 11, BuildingAnimal = 12, Animal = 13, BuildingPileUp = 16 };

    // In this order, for a thing out of the inventory.
    void SetSprite(ORMAccessMst::BuildingCategory category, int itemNo);
    void SetUseItem();                               // binds the rows by itemNo and identityNo
    void UpdatePositionFromDatabase();

    ORMAccess::CategoryType itemType = ORMAccess::CategoryType::Max;
    int itemNo = 1, identityNo = 0;
    std::optional<Tbl_User_Item> userItem;
    ORMAccessMst::BuildingCategory buildingCategory = ORMAccessMst::BuildingCategory::building;
    const Mst_Building* mstBuilding = nullptr;       // none: there is no such thing
    Vec2 sizeOffset{0, 0};                           // from the tile that is stored to the footprint's middle, in tiles

    Link<SceneObject> animationParent;               // what is mirrored
    Link<WorldSprite> spriteRenderer;

    FIELDS(FurnitureManager, itemType, itemNo, identityNo, animationParent, spriteRenderer)

private:
    void SetMstBuilding();
};
