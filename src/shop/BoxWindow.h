// "My things": all that the player owns, three on a plank. Things in the box are put up from here, one copy after another, or
// sold for a fifth of their price; walls, floors, fences and paintings go through ExtensionManager.
#pragma once

#include "data/RewardCategory.h"
#include "shop/BoxItem.h"
#include "town/StationaryMove.h"

class Label;
class MessageWindow;
class RecycledRows;
class Slider;
class TabItem;
class TypeTabs;

class BoxWindow : public PlacingOrigin {
public:
    static constexpr float saleRate = 0.2f;
    static bool CheckSale(const Mst_Building* building);
    static int GetSaleMoney(const Mst_Building* building, int copies);

    void Open();                                     // as it was left
    void SetTab(RewardCategory category, int kind);  // on that kind, to put something up
    void OpenShelf(int category);                    // a tab was tapped
    void SetMode(const std::string& value);          // "0" puts up, "1" sells
    void Create();                                   // the list anew
    void Choose(const BoxThing& thing);              // a thing was tapped

    // ---- selling
    void UpdateSaleSlider();
    void OneLess() { ChangeSaleNum(-1); }
    void OneMore() { ChangeSaleNum(1); }
    void OpenSaleConfirmation();
    void SaleBuilding();
    void EndSale();

    // ---- of the placing
    bool Placed(FurnitureManager&) override { return true; }
    void PlacingEnded(Vec3 place) override;
    void PlacingCancelled() override;

    // ---- set in the scene
    Link<MessageWindow> messageWindow, limitWindow, saleVolumeWindow, saleConfirmationWindow;
    std::vector<Link<TabItem>> tabItemList;
    Link<TypeTabs> typeTabs;
    Link<RecycledRows> rows;
    Link<SceneObject> placementMode, saleMode;       // the two buttons as they look when chosen
    Link<SceneObject> noItemObject;
    Link<Slider> saleSlider;
    Link<Sprite> buildingSprite;
    Link<Label> buildingNameLabel, saleNumLabel, buildingPriceLabel;

    FIELDS(BoxWindow, messageWindow, limitWindow, saleVolumeWindow, saleConfirmationWindow, tabItemList, typeTabs, rows,
           placementMode, saleMode, noItemObject, saleSlider, buildingSprite, buildingNameLabel, saleNumLabel,
           buildingPriceLabel)
    CALLS(BoxWindow, Open, OpenShelf, SetMode, Create, UpdateSaleSlider, OneLess, OneMore, OpenSaleConfirmation, SaleBuilding,
          EndSale)

private:
    std::vector<BoxThing> Things() const;
    std::vector<BoxThing> Buildings() const;
    std::vector<BoxThing> Items() const;
    bool PutUp(const Mst_Building& building, std::optional<Vec3> beside);
    void Refuse(const char* key);
    Routine Return();
    void ChangeSaleNum(int by);
    void SetSaleInfo();

    bool isPlacement = true;
    RewardCategory baseCategory = RewardCategory::Building;
    std::vector<BoxThing> things;
    const Mst_Building* placed = nullptr;            // what is being put up, one after another
    const Mst_Building* saleBuilding = nullptr;
    int saleNum = 0, saleNumMax = 0;
};
