/*
 * Sells one good at a time: Open shows what the public fields describe, OnStep keeps the price up
 * to date, and a click pays and grants. BuyStart and BuyStartDirectDiamond both ask IsWanted, then
 * CheckCurrency, then call Take, which subtracts the price and runs the call lists. itemType
 * guards this path: Max means that nothing is on offer, and both a finished sale and a seller who
 * has nothing left set it. The fields must be filled in before Open.
 */
#include "shop/BuyDiamondWindow.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "app/TouchMessage.h"
#include "data/Amount.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "net/DiamondShop.h"
#include "shop/BuyCheckWindow.h"
#include "shop/BuyDiamondButton.h"
#include "shop/Grants.h"

COMPONENT(BuyDiamondWindow)

namespace {
constexpr int kPictureSize = 104;

// A good without a picture of its own looks like the reward that it grants.
void ShowGood(Sprite& sprite, const BuyDiamondButton::Item& good) {
    // Tried in this order: the atlas "normal", "itemAtlas", the look of the reward, and at last
    // the shop's icon, so that a good without any picture still shows something.
    PictureRef picture = FindPicture("normal/" + good.itemSpriteName);
    picture = picture ? picture : FindPicture("itemAtlas/" + good.itemSpriteName);
    if (picture) {
        sprite.picture(picture);
    } else if (BuyDiamondWindow::SetSpriteName(sprite, good.category, good.addNum); !sprite.hasPicture()) {
        sprite.picture(FindPicture("kit/icon_shop"));
    }
    sprite.FitInto(kPictureSize);
}
// Free play and free strokes cost what the server says now.
void Reprice(const Link<Label>& label, CatalogueItem itemType, const char* before, int price, bool diamond, int time) {
    // Runs in each step, so the label's text is built only while it can be seen. Whole minutes are
    // shown: 3600 gives 60, and 90 gives 1.
    BuyDiamondButton::UpdatePrice(itemType, price, diamond);
    BuyDiamondButton::itemList[std::size_t(itemType)].addNum = time;
    if (label && label->object().activeInHierarchy()) {
        label->text(LocalizationCustom::Get(before) + NumberText(time / 60) + LocalizationCustom::Get("269"));
    }
}
}

void BuyDiamondWindow::OnStart() { ShowMarks(); }

void BuyDiamondWindow::OnStep() {
    if (window && window->openFlag() && IsWanted()) {
        ShowPrice();
    }
    using D = DiamondShop;
    // Outside the condition above, so the catalogue gets these prices even while the window is
    // closed.
    Reprice(stageFreeLabel, ItemType::StageFree, "267", D::FreeStagePrice(), D::FreeStagePriceTypeDiamond(),
            D::FreeStageTime());
    Reprice(strokeFreeLabel, ItemType::StrokeFree, "268", D::FreeStrokePrice(), D::FreeStrokePriceTypeDiamond(),
            D::FreeStrokeTime());
}

bool BuyDiamondWindow::IsWanted() {
    // Without a seller the price is fixed, and only Max means no.
    if (itemType == ItemType::Max || !seller) {
        return itemType != ItemType::Max;
    }
    const std::optional<Offer> offer = seller();
    if (!offer) {
        // Cleared before closing, so a tap while the window goes away buys nothing.
        itemType = ItemType::Max;
        Close();
        return false;
    }
    // Only price and currency follow the seller; title, text and picture stay as they were when
    // the window opened.
    itemPrise = offer->itemPrice;
    currency = offer->currency;
    return true;
}

void BuyDiamondWindow::ShowPrice() {
    Write(diamondText, "x" + AmountText(itemPrise));
    ShowPicture(currencySprite, currency == CurrencyType::Coin ? "coin" : "diamond");
    ShowMarks();
}

// A price of nothing is a word, not a number.
void BuyDiamondWindow::ShowMarks() {
    Show(freeSprite, itemPrise == 0);
    if (diamondText) {
        // The number is hidden only if freeSprite can stand in for it; without that picture a free
        // good reads "x0".
        diamondText->object().active(!freeSprite || itemPrise != 0);
    }
    for (const auto& mark : saleAnimeList) {
        Show(mark, stageFreeFlag && DiamondShop::HeartSale());
    }
    Show(saleAnime, saleFlag);
}

void BuyDiamondWindow::Open() {
    if (window) {
        window->Open();
    }
    Write(title, titleText.empty() ? LocalizationCustom::Get("shop") : titleText);
    Write(text, textText);
    Write(text2, LocalizationCustom::Get("650"));
    if (itemSprite) {
        ShowGood(*itemSprite, BuyDiamondButton::GetItem(itemType));
    }
    ShowPrice();

    const PlayerRecord& data = SaveData::instance->data;
    const bool stageFree = stageFreeFlag && stageFreeButton && DiamondShop::FreeStage() && data.stageFreeTimer <= 0;
    const bool strokeFree = strokeFreeFlag && strokeFreeButton && DiamondShop::FreeStroke() && data.strokeFreeTimer <= 0;
    Show(stageFreeButton, stageFree && !strokeFree);
    Show(strokeFreeButton, strokeFree && !stageFree);
    if (yesButton) {
        // Remembered once, at the first opening. The code below may move the button to x = 0, and
        // reading the place again later would take that for its default.
        if (yesButtonPosDefault == Vec3(0, 0, 0)) {
            yesButtonPosDefault = yesButton->localPosition();
        }
        const bool offer = stageFree || strokeFree;
        Vec3 place = yesButtonPosDefault;
        place.x = offer ? place.x : 0;
        yesButton->localPosition(place);
        yesButton->active(!offer);
    }
}

void BuyDiamondWindow::Close() {
    if (window) {
        window->CloseWhenOpened();
    }
}

void BuyDiamondWindow::OnClick() {
    if (directFlag) {
        BuyStartDirectDiamond();
    } else {
        BuyStart();
    }
}

void BuyDiamondWindow::BuyStart() {
    // Checked here as well as in OnClick, because the scene can call BuyStart directly.
    if (directFlag) {
        BuyStartDirectDiamond();
    } else if (IsWanted() && CheckCurrency(true, currency, itemPrise)) {
        Take();
    }
}

void BuyDiamondWindow::Take() {
    // If the seller takes the price, subtracting it here too would charge twice. Otherwise it goes
    // before the grant, whose log expects the balance after payment.
    if (!sellerTakesPrice) {
        Raise(Grants::Balance(currency), -itemPrise);
    }
    BuySuccessDirect();
}

void BuyDiamondWindow::BuyStartDirectDiamond() {
    if (!IsWanted()) {
        return;
    }
    if (CheckCurrency(false, currency, itemPrise)) {
        // Only a lack of coins leads on, by pressing the coin button for the player; a lack of
        // diamonds does nothing here.
        Take();
    } else if (TouchMessage* coins = coinButton ? coinButton->GetComponent<TouchMessage>() : nullptr;
               coins && currency == CurrencyType::Coin) {
        coins->OnClickExecute();
    }
}

void BuyDiamondWindow::BuySuccessDirect() {
    // The lists run while itemType still names the good, and the grant comes before what follows a
    // purchase.
    buySccessMethodList.Run();
    buyCloseMethodList.Run();
    itemType = ItemType::Max;              // sold: a second tap finds nothing on offer
    Close();
    SoundManager::PlaySE("BuyShop");
}

bool BuyDiamondWindow::CheckCurrency(bool shopOpen, CurrencyType asked, int price) {
    // A currency that is neither coins nor diamonds can't pay, not even a price of 0. A balance
    // equal to the price is enough.
    const bool known = asked == CurrencyType::Coin || asked == CurrencyType::Diamond;
    if (known && Grants::Balance(asked) >= price) {
        return true;
    }
    if (shopOpen && checkWindow) {
        checkWindow->Open(asked);
    }
    return false;
}
bool BuyDiamondWindow::CheckCurrency(bool shopOpen, ItemType good) {
    // Checks the catalogue's price, not the one that a seller has put into itemPrise.
    return CheckCurrency(shopOpen, BuyDiamondButton::GetCurrencyType(good), BuyDiamondButton::GetPrice(good));
}
