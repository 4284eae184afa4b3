/*
 * Tells the player which currency is short, and for coins leads on to the window that sells them.
 * SetCurrencyType fills the picture and texts and must run before Open, which only shows the
 * window. During a stage the banner is taken away until the coin window closes.
 */
#include "shop/BuyCheckWindow.h"

#include "ads/BannerAdBalance.h"
#include "app/MessageWindow.h"
#include "data/LocalizationCustom.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "engine/World.h"
#include "play/StageModeManager.h"

COMPONENT(BuyCheckWindow)

void BuyCheckWindow::SetCurrencyType(CurrencyType currency) {
    currencyType = currency;
    const bool coins = currency == CurrencyType::Coin;
    if (sprite) {
        sprite->spriteName(coins ? "shop_icon_coin_1" : "shop_icon_diamond_1");
    }
    if (label) {
        label->text(LocalizationCustom::Get("645") + LocalizationCustom::Get(coins ? "85" : "49") +
                    LocalizationCustom::Get("646"));
    }
    if (hint) {
        hint->text(LocalizationCustom::Get(coins ? "coins for diamonds" : "ways to diamonds"));
    }
}

void BuyCheckWindow::Open() {
    if (messageWindow) {
        messageWindow->Open();
    }
}

void BuyCheckWindow::ClickCheckWindow() {
    // For diamonds the button does nothing.
    if (currencyType != CurrencyType::Coin) {
        return;
    }
    if (!coinShopWindow) {
        return;
    }
    coinShopWindow->Open();
    // A StageModeManager exists only in some scenes; without one the banner is left alone. The
    // coin window is opened first, as MakeRoom waits for it to close.
    if (World::FindComponent<StageModeManager>()) {
        StartRoutine(MakeRoom());
    }
}

// Without the banner, as long as the packs of coins are shown.
Routine BuyCheckWindow::MakeRoom() {
    StageModeManager::StageAdForceHide = BannerAdBalance::ForceHide;
    BannerAdBalance::SetBanner(false);
    co_await coinShopWindow->Closed();
    StageModeManager::SetBannerActive();
}
