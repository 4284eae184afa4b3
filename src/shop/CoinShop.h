// The coin exchange: packs of coins for diamonds, a tile each. The template "CoinExchange" brings it with its windows.
#pragma once

#include "engine/Component.h"
#include "net/DiamondShop.h"

class BuyCheckWindow;
class DiamondShopItem;
class MessageWindow;

class CoinShop : public Component {
public:
    // What is on offer. The server's settings may replace it; rewards name a pack by its place.
    inline static std::vector<DiamondInfo>& coinInfoList = DiamondShop::CoinPacks;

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
