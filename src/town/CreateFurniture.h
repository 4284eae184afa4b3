// Makes the placed things of the home: out of the player's rows, or, during a visit, out of the friend's.
//
// The shop and the item box hand a new thing to the player's finger:
//
//     class ShopItem : public PlacingOrigin { … };              town/StationaryMove.h; a component that outlives the placing
//     createFurniture->Create(*building, identityNo, *this);    in hand now, in the middle of the view
//     createFurniture->Create(*building, identityNo, *this, place);        … or beside the one that was just put down
//
// `identityNo` tells copies apart: that of the row in the box, or for a new thing what MainManager::GetIdentityNoWithUseFlagSell
// says, since the row of a sold one is used again. When it is put down, Placed is asked to pay; then the row is stored as placed.
#pragma once

#include "data/ORMAccess.h"
#include "data/ORMAccessMst.h"

class FurnitureManager;
class Label;
class PlacingOrigin;
class StationaryMove;

class CreateFurniture : public Component {
public:
    using Category = ORMAccess::CategoryType;
    using BuildingCategory = ORMAccessMst::BuildingCategory;
    using Things = std::vector<Link<FurnitureManager>>;

    inline static Link<CreateFurniture> Instance;    // of the home scene
    void Init();                                     // by the home scene's controller, after the floors
    Link<FurnitureManager> Create(const Mst_Building& building, int identityNo, PlacingOrigin& origin,
                                  std::optional<Vec3> prevPos = {});
    static Category RowsOf(BuildingCategory buildingCategory) { return Category(int(buildingCategory) + 2); }
    static BuildingCategory KindOf(Category rows) { return BuildingCategory(int(rows) - 2); }

    // ---- what stands in the home that is shown; a thing in hand that has no row yet isn't there
    inline static Things buildingList, makerList, decorationList, goodsList;       // care furniture; kitchens and planters
    static void AddFurnitureNum(BuildingCategory buildingCategory, int add, const Link<FurnitureManager>& thing);

    // As many pieces of this type stand in the player's home as its level allows. Only care furniture and makers count.
    static bool CheckLimit(BuildingCategory buildingCategory, int type);
    static void SetLimitLabel(const std::vector<Link<Label>>& labels);             // "2/3" for each type of care furniture

    // ---- set in the scene: hidden templates
    Link<FurnitureManager> buildingBase, treeBase, decorationBase, goodsBase;
    FIELDS(CreateFurniture, buildingBase, treeBase, decorationBase, goodsBase)

private:
    static Things* ListOf(BuildingCategory buildingCategory);
    void Create(const PlacedRow& row, bool ofFriend);
    Link<FurnitureManager> Make(BuildingCategory buildingCategory, int itemNo, int identityNo);
    static void PutBeside(StationaryMove& thing, Vec3 place);
    static Routine CreateFriends(Link<CreateFurniture> self, std::vector<PlacedRow> rows);
    Link<FurnitureManager> GetFurnitureManagerBase(BuildingCategory buildingCategory) const;
};
