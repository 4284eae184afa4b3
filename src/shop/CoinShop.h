// The coin exchange: packs of coins for diamonds, a tile each. The template "CoinExchange" brings it with its windows.
#pragma once

#include "engine/Component.h"

class BuyCheckWindow;
class DiamondShopItem;
class MessageWindow;

struct DiamondInfo {
    int valueJP = 0;                             // the price in diamonds
    int num = 0;                                 // the coins
    std::string descriptionJP, descriptionEN;    // a label for Japan and one for elsewhere
    std::string itemSpriteName;
    int index = 0;
    bool saleFlag = false;
};

class CoinShop : public Component {
public:
    // What is on offer. The server's settings may replace it; rewards name a pack by its place.
    inline static std::vector<DiamondInfo> coinInfoList = {
        {25, 5000, "+0%", "+0%", "shop_icon_coin_1"},      {50, 10500, "+5%", "+5%", "shop_icon_coin_2"},
        {105, 22500, "+7%", "+7%", "shop_icon_coin_3"},    {230, 51000, "+11%", "+11%", "shop_icon_coin_4"},
        {500, 115000, "+15%", "+15%", "shop_icon_coin_5"}, {1000, 250000, "+25%", "+25%", "shop_icon_coin_6"},
    };

    void OpenConfirmationWindow(DiamondShopItem& tile);
    void BuyCoin();                              // yes: the pack that was asked about, once
    void BuyCoin(const DiamondInfo& pack);       // takes the diamonds and gives the coins, or says that they don't suffice

    // Set in the scene.
    Link<DiamondShopItem> CoinShopItemBase;      // the first tile; the others are copies, two in a row
    Link<DiamondShopItem> confirmedItem;         // shows the pack in the question, too
    Link<MessageWindow> confirmationWindow, buySuccessWindow;
    Link<BuyCheckWindow> buyCheckWindow;

    void OnStart() override;

    FIELDS(CoinShop, CoinShopItemBase, confirmedItem, confirmationWindow, buySuccessWindow, buyCheckWindow)
    CALLS(CoinShop, BuyCoin)

private:
    static constexpr float DistanceX = 202, DistanceY = 205;
    Link<DiamondShopItem> currentDiamondShopItem;      // the question is about this one
};
