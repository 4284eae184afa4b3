// What a play brings beside stars: coins, the stage's cat, a treasure, a recipe, a place for one more cat.
// Grant… and Pay… give it when the play is decided, and once, however often they are asked; Get… and Show… tell of it at the end.
#pragma once

#include "data/MasterRows.h"
#include "data/Mst_Cat.h"
#include "play/StagePart.h"

class UnlockManager;

class StageRewards : public StagePart {
public:
    std::optional<Mst_Cat> mst_cat;                    // that this stage can bring
    bool specialCatFlag = false;                       // it comes without a condition
    Link<MessageWindow> specialCatWindow;              // which says so before the first move

    void PayCoins();                                   // what is due by now and wasn't paid yet
    void ShowCoins();
    static int GetCityCoin(int row, int stageNo, int newStars);        // for the stage, for the home's level, for new stars
    void GrantCat();
    void GetCat();
    void GrantTreasure();
    void GetTreasure();
    void GrantStageItem();
    void CheckGetCityItem();
    void CheckItemGet();
    static void ClearPlusChancePoint();
    static bool CheckConditionAll(const Mst_Cat& cat, const std::vector<int>& compared);
    static bool CheckCondition(int pattern, int value, const std::vector<int>& compared);
    static void InitMstCat(std::optional<Mst_Cat>& cat, int stageNumber);
    void InitSpecialCat();                             // sometimes a rare one watches and may come along
    void OpenItemGetWindow(const std::string& spriteName, const std::string& name, const std::string& text, int count);
    void OfferVideo();
    void AdCmGetCoin();                                // more for a video
    void AdCmWindowClose();

    // ---- set in the scene
    Link<Sprite> coinCard;                             // behind the rows of coins
    std::vector<Link<SceneObject>> getCoinObjectList;
    std::vector<Link<Label>> getCoinLabelList;
    Link<Sprite> specialCatIcon;
    Link<Label> specialCatTitle, specialCatDes;
    Link<MessageWindow> itemGetWindow, getStageItemWidnow, adCmWindow;
    Link<Sprite> getItemSprite, getStageItemSprite, getStageItemKitchenSprite;
    Link<Label> getItemName, getItemNum, getPowerLabel, getStageItemNameLabel, getStageItemLabel, adCmParcentText,
        adCmTitleLabel, adCmCoinLabel;
    Link<SceneObject> adCmButton, adCmCat, adCmParcent, adCmDiamond;
    Link<UnlockManager> unlockManager;

    FIELDS(StageRewards, totalCoinCity, specialCatWindow, specialCatIcon, specialCatTitle, specialCatDes, coinCard, getCoinObjectList, getCoinLabelList, itemGetWindow,
           getStageItemWidnow, adCmWindow, getItemSprite, getStageItemSprite, getStageItemKitchenSprite, getItemName,
           getItemNum, getPowerLabel, getStageItemNameLabel, getStageItemLabel, adCmParcentText, adCmTitleLabel,
           adCmCoinLabel, adCmButton, adCmCat, adCmParcent, adCmDiamond, unlockManager)
    CALLS(StageRewards, AdCmGetCoin, AdCmWindowClose)

    void Begin() override;

private:
    void GetDiamond();

    int totalCoinCity = 0, adCmCoinNum = 0, paid = 0;
    std::vector<int> coinRows;
    bool newCat = false, getItem = false;
    bool adDisp = false, adCmGet = false, adCmDiamondGet = false;
    std::optional<StageModeManager::StageTreasureItem> treasure;       // to be told
    std::optional<Mst_Stage_Item> newStageItem;
};
