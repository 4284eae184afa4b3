/*
 * Sells one good: it describes the offer to the shared purchase window, and after payment grants
 * and logs it. OpenBuyWindow registers BuySccessItem with the window, which is the way control
 * comes back. The price comes from the seller if there is one, else from the catalogue. The logs
 * work out the old balance from the present one, so the price must be taken before they run.
 */
#include "shop/BuyDiamondButton.h"

#include "app/SceneParts.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "net/DiamondShop.h"
#include "shop/GachaTest.h"
#include "shop/Grants.h"
#include "stage/Heart.h"
#include "town/TrainingLevelManager.h"

COMPONENT(BuyDiamondButton)

namespace {
// Whether a ticket or a video paid, which counts for one purchase.
bool TakeVideo(DiamondShop::HeartType kind) {
    const bool paid = DiamondShop::GetHeartTypeItemGetFlag(kind);
    if (paid) {
        DiamondShop::SetHeartTypeItemGetFlag(kind, false);
    }
    return paid;
}
// Tells the log whether something other than the price paid. For stamina and medicine asking also
// uses up the flag, so it may be asked only once per purchase; the gacha tickets are only read.
bool PaidOtherwise(CatalogueItem itemType) {
    switch (itemType) {
    case CatalogueItem::TrainingStamina: {
        const bool video = TakeVideo(DiamondShop::HeartType::Stamina);
        // Or-ed in, so a purchase without a video doesn't clear a flag that is already set.
        TrainingLevelManager::Video |= video;
        return video;
    }
    case CatalogueItem::DiseaseMedicine: return TakeVideo(DiamondShop::HeartType::Disease);
    case CatalogueItem::CollectionGacha: return GachaTest::TicketUseCollection;
    case CatalogueItem::DressUpGacha: return GachaTest::TicketUseDress;
    default: return false;
    }
}
}

void BuyDiamondButton::OnStep() {
    // Asked again at each step, as a seller may change its price. The seller isn't called if there
    // is nothing to write to, and once the offer ends the last price stays on display.
    const std::optional<Item> now = priceLabel || currencySprite ? Offered() : std::nullopt;
    if (now) {
        Write(priceLabel, AmountText(now->itemPrice));
        ShowPicture(currencySprite, now->currency == CurrencyType::Coin ? "coin" : "diamond");
    }
}

void BuyDiamondButton::OnClick() {
    // The flag holds back touches only; Sell and OpenBuyWindow work regardless.
    if (onClickFlag) {
        OpenBuyWindow();
    }
}

void BuyDiamondButton::Sell(BuyDiamondWindow::Seller now) {
    seller = std::move(now);
    OpenBuyWindow();
}

void BuyDiamondButton::OpenBuyWindow() {
    BuyDiamondWindow& window = *buyDiamondWindow;
    const std::optional<Item> offered = Offered();
    if (!offered) {
        return;
    }
    const Item& item = *offered;
    // The window asks for the offer through a link, so if the button is gone by then the answer is
    // no offer.
    window.seller = [self = Link<BuyDiamondButton>(*this)] { return self ? self->Offered() : std::nullopt; };
    window.sellerTakesPrice = false;
    window.itemType = itemType;
    // Calls left by an earlier sale would otherwise run too. The grant of this button goes in
    // first, so the calls set in the scene follow it.
    window.buySccessMethodList.Clear();
    window.buySccessMethodList.Add(object(), "BuySccessItem");
    for (const Call& call : buySccessMethodList.list()) {
        window.buySccessMethodList.Add(call);
    }
    window.titleText = LocalizationCustom::Get(item.title);
    window.textText = LocalizationCustom::Get(item.text);
    window.itemPrise = item.itemPrice;
    window.currency = item.currency;
    window.directFlag = directFlag;
    window.stageFreeFlag = stageFreeFlag;
    window.strokeFreeFlag = strokeFreeFlag;
    window.saleFlag = DiamondShop::CheckSale(itemType);
    // Everything above must be set by now, because BuyStart begins the purchase without showing
    // the window.
    if (immediateFlag) {
        window.BuyStart();
    } else {
        window.Open();
    }
}

void BuyDiamondButton::BuySccessItem() {
    BuySccessItem(itemType);
    // The grant itself doesn't store anything, so this comes after it.
    SaveData::instance->Save();
}

BuyDiamondButton::Item BuyDiamondButton::ItemOf(ItemType good) const {
    // The seller speaks only for the good of this button. If its offer has ended in the meantime,
    // the catalogue's entry is used.
    return good == itemType ? Offered().value_or(GetItem(good)) : GetItem(good);
}

void BuyDiamondButton::BuySccessItem(ItemType good) {
    const Item item = ItemOf(good);
    const int after = AddItem(item.category, item.addNum);
    if (good == ItemType::StagePlayUnlock || good == ItemType::CouplingShortening) {
        return;                                  // these log what they did themselves
    }
    const int balance = Grants::Balance(item.currency);
    const auto kind = item.currency == CurrencyType::Coin ? BuyDiamondWindow::ItemId::BuyCoin
                                                          : BuyDiamondWindow::ItemId::Buy;
    // The price is already paid here: at a price of 30 and a balance of 70, 100 is logged as
    // before. The amount owned before is likewise what AddItem returned less addNum.
    BuyDiamondWindow::SendUserItemsData({.category = int(GetItem(GetItemType(good)).category), .id = int(kind), .type = PaidOtherwise(good),
                                         .count = item.addNum, .before = after - item.addNum, .after = after, .money = item.itemPrice,
                                         .moneyBefore = balance + item.itemPrice, .moneyAfter = balance});
    if (good == ItemType::LifeUp) {
        Heart::BuyHeartAnimeFlag(true);
    }
}

void BuyDiamondButton::BuySuccessSkill(const Mst_Skill& skill, const CatRow& cat, int stateNo, bool reset,
                                       BuyDiamondWindow::ItemId itemId) {
    SaveData& save = *SaveData::instance;
    const Item& item = GetItem(itemType);
    // Only a plain purchase costs anything; other ways are logged with a price of 0.
    const int price = itemId == BuyDiamondWindow::ItemId::Buy ? item.itemPrice : 0;
    const int wait = skill.time * 60;
    // Logged before the reset below, since it records the cool time that was still left. Without
    // `reset` the log is all that happens.
    BuyDiamondWindow::SendUserItemsData({.category = int(item.category), .id = int(itemId), .type = stateNo, .count = skill.id,
                                         .before = int(save.GetSkillCoolTime(cat.id, cat.identityNo)), .after = wait, .money = price,
                                         .moneyBefore = price + save.data.diamondPoint, .moneyAfter = save.data.diamondPoint});
    if (reset) {
        save.MinusSkillCoolTimeCat(float(wait), true, cat.id, cat.identityNo);
    }
}

void BuyDiamondButton::MinusPrice() {
    // Balance gives access to the stored amount itself, which Raise lowers by a negative sum. The
    // price is the catalogue's; the seller isn't asked, and nothing is saved.
    Grants::Raise(Grants::Balance(GetCurrencyType(itemType)), -GetPrice(itemType));
}
