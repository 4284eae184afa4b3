/*
 * Lays out a tile for each coin pack and trades diamonds for coins. OpenConfirmationWindow
 * remembers the tile in question, BuyCoin() takes it back out on a yes, and BuyCoin(pack) makes
 * the trade, saves it and reports it.
 */
#include "shop/CoinShop.h"

#include "app/MessageWindow.h"
#include "app/SoundManager.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "shop/BuyCheckWindow.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/DiamondShopItem.h"
#include "shop/Grants.h"

COMPONENT(CoinShop)

void CoinShop::OnStart() {
    if (!CoinShopItemBase) {
        return;
    }
    SceneObject& base = CoinShopItemBase->object();
    // The template is shown while it is copied and hidden again after the loop, so only the copies
    // remain visible.
    base.active(true);
    const Vec3 first = base.localPosition();
    for (int i = 0; i < int(coinInfoList.size()); i++) {
        SceneObject& tile = base.Copy();
        tile.name = "CoinShopItem_" + NumberText(i + 1);
        // Column is i % 2 and row is i / 2 in whole numbers: tile 3 sits 202 to the right of the
        // first and 205 below it.
        tile.localPosition(first + Vec3(float(i % 2) * DistanceX, float(i / 2) * -DistanceY, 0));
        DiamondShopItem& item = *tile.GetComponent<DiamondShopItem>();
        item.coinShop = *this;
        item.Show(coinInfoList[std::size_t(i)]);
    }
    base.active(false);
}

void CoinShop::OpenConfirmationWindow(DiamondShopItem& tile) {
    if (!confirmationWindow) {
        return;
    }
    currentDiamondShopItem = tile;
    if (confirmedItem) {
        confirmedItem->Show(*tile.diamondInfo);
    }
    confirmationWindow->Open();
}

void CoinShop::BuyCoin() {
    // The exchange empties the link before anything is bought, so a second yes finds no tile and
    // buys nothing.
    if (const Link<DiamondShopItem> tile = std::exchange(currentDiamondShopItem, {}); tile && tile->diamondInfo) {
        BuyCoin(*tile->diamondInfo);
    }
}

void CoinShop::BuyCoin(const DiamondInfo& pack) {
    PlayerRecord& data = SaveData::instance->data;
    // valueJP is the price in diamonds. Too few leave the record untouched; exactly enough will
    // do.
    if (data.diamondPoint < pack.valueJP) {
        if (buyCheckWindow) {
            buyCheckWindow->Open(CurrencyType::Diamond);
        }
        return;
    }
    // Noted before the trade, since the report at the end needs the amounts from before and after.
    const int diamonds = data.diamondPoint, coins = data.coinNum;
    Grants::Raise(data.diamondPoint, -pack.valueJP);
    Grants::Raise(data.coinNum, pack.num);
    SaveData::instance->Save();
    if (buySuccessWindow) {
        buySuccessWindow->text(LocalizationCustom::Get("638"));
        buySuccessWindow->Open();
    }
    if (confirmationWindow) {
        confirmationWindow->CloseWhenOpened();
    }
    BuyDiamondWindow::SendUserItemsData({.category = int(RewardCategory::Coin), .id = int(BuyDiamondWindow::ItemId::Buy), .count = pack.num,
                                         .before = coins, .after = data.coinNum, .money = pack.valueJP, .moneyBefore = diamonds,
                                         .moneyAfter = data.diamondPoint});
    SoundManager::PlaySE("CashExchange");
}
