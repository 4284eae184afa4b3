// Offers for a while: the server's list, the first one that is meant for this player, its button with the time that is left,
// and its window. Each scene that offers something has one.
#pragma once

#include "data/Mst_Sale.h"
#include "engine/Clock.h"
#include "net/AssetBundleLoadManager.h"
#include "shop/GetWindow.h"

class BuyDiamondButton;

class SaleManager : public Component {
public:
    enum ConditionsType {
        LoginNum1 = 1, LoginNum2, LoginNum3, UserLevel, StageNo, JPOnly = 9, NotJPOnly, NotExtension, Extension, AnimalCapacity,
        PlayTime
    };

    void LoadMstSaleList();
    void Check();                                    // picks the offer and shows its button
    void OpenSale();
    void CloseSale();
    void Buy();                                      // pays, gives and stores all of it in one step

    static std::vector<ObtainedItem> ReadItems(const std::string& itemInfo);
    static int Discount(int before, int after);      // whole per cent
    static std::string RestTime() { return restText; }           // of the offer that runs; "": there is none

    // ---- set in the scene
    Link<MessageWindow> messageWindow;
    Link<GetWindow> successWindow;
    Link<SceneObject> saleButton;                    // where the scene has one of its own; the home's is a HeaderButton
    Link<Sprite> saleImage;
    Link<BuyDiamondButton> buyDiamondButtonDummy;    // grants
    Link<Label> titleLabel, restTimeButtonLabel, restTimeLabel, beforeLabel, afterLabel, offLabel;
    std::vector<Link<GetItem>> itemList;             // places for what is in it
    std::vector<Link<SceneObject>> plusList;         // between them

    FIELDS(SaleManager, messageWindow, successWindow, saleButton, saleImage, buyDiamondButtonDummy, titleLabel,
           restTimeButtonLabel, restTimeLabel, beforeLabel, afterLabel, offLabel, itemList, plusList)
    CALLS(SaleManager, LoadMstSaleList, Check, OpenSale, CloseSale, Buy)

    void OnStart() override;
    void OnStep() override;

private:
    struct MstSaleList {
        std::vector<Mst_Sale> mstSaleList;
        std::string insertTime, nowTime;
        std::vector<AssetBundleLoadManager::VersionDto> versionList;
        FIELDS(MstSaleList, mstSaleList, insertTime, nowTime, versionList)
    };
    void LoadMstSaleListSuccess(const MstSaleList& list, double came);
    void Pick();
    static bool Runs(const Mst_Sale& offer);
    bool Begin(const Mst_Sale& offer);
    bool Suits(const Mst_Sale& offer);
    bool CheckConditions(int condition, int number, int loopDay, int loopNum);
    void ShowOffer();
    void ShowItems();
    void UpdateRestTime();
    void Give(const ObtainedItem& item);
    void SaveUserSale(const Mst_Sale& offer, bool buy, bool button, bool dialog, int saleTime);

    std::optional<Mst_Sale> sale;
    std::vector<ObtainedItem> itemInfoList;
    inline static std::vector<AssetBundleLoadManager::VersionDto> versionList;
    inline static double arrived = 0;                // when the latest list came, by the seconds since the start
    double restTime = 0, since = 0;                  // the seconds that were left, and when
    int identityNo = 0;                              // how often it has come
    bool dialogOpen = false;
    inline static std::string restText;
};
