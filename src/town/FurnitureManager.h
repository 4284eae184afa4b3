// One placed thing of the home: shows its row of the inventory at its place, and what it works on. CreateFurniture makes
// them out of the rows, StationaryMove moves them.
//
// Others find them in the lists of CreateFurniture, and read itemNo, identityNo, mstBuilding, userItem (its row) and
// buildingItem (its work, shared with SaveData, which counts the time down).
#pragma once

#include "data/ORMAccess.h"
#include "data/ORMAccessMst.h"
#include "data/SaveDataTypes.h"

class StationaryMove;
class WorldSprite;

class FurnitureManager : public Component {
public:
    // What takes ground, by the layer of its area: cats walk round the second one, others may stand on the last one.
    enum class Layer { Building = 11, BuildingAnimal = 12, Animal = 13, BuildingPileUp = 16 };
    using BuildingCategory = ORMAccessMst::BuildingCategory;

    // ---- in this order, for a thing out of the inventory
    void SetSprite(BuildingCategory category, int itemNo);
    // Binds the row and the work by itemNo and identityNo; a friend's are given. With `addBuildingItem` the work begins to be
    // counted: the row has just been placed.
    void SetUseItem(bool addBuildingItem = false, const Tbl_User_Item* friendUserItem = nullptr);
    void SetMstBuilding();                           // alone: a new thing, which has no row before it is put down
    void UpdatePositionFromDatabase();

    // ---- what is stored
    void UpdatePositionDatabase();
    void SaveReverce();
    void UpdateUseFlag(ORMAccess::UseFlagType useFlag);
    void UpdateOrInsertDataItem(ORMAccess::UseFlagType useFlag);

    // ---- how it stands
    void UpdateReverce();                            // mirrors it; nothing is stored
    bool mirrored() const;
    Vec3 WayFromTile() const;                        // from the middle of the tile that is stored to its own place
    bool MayPutAway() const;                         // it isn't being built, and cares for no cat
    void ForceBoxWork();                             // into the box, whatever it does
    void ShowLanding();                              // it has been put down

    // ---- fingers
    void FurnitureTap();
    void PlaySound() const;

    ORMAccess::CategoryType itemType = ORMAccess::CategoryType::Max;
    int itemNo = 1, identityNo = 0;
    std::optional<Tbl_User_Item> userItem;
    BuildingCategory buildingCategory = BuildingCategory::building;
    const Mst_Building* mstBuilding = nullptr;       // none: there is no such thing
    std::shared_ptr<BuildingItem> buildingItem;
    float size1 = 1, size2 = 1;                      // tiles along both ways
    Vec2 sizeOffset{0, 0};                           // from the tile that is stored to the footprint's middle, in tiles
    bool visitMode = false;                          // somebody else's: nothing is stored

    // ---- set in the scene
    Link<StationaryMove> stationaryMove;
    Link<SceneObject> animationParent;               // what is mirrored
    Link<WorldSprite> spriteRenderer;

    FIELDS(FurnitureManager, stationaryMove, itemType, itemNo, identityNo, animationParent, spriteRenderer)

    void OnStep() override;

private:
    int FloorId() const;
    void ShowPicture();
};
