#include "shop/GachaTest.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "app/UnderWay.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/Tween.h"
#include "net/DiamondShop.h"
#include "room/CageWindowManager.h"
#include "room/CatManager.h"
#include "room/RoomLessons.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/Grants.h"
#include "shop/PriceQuestion.h"

#include <cmath>

COMPONENT(GachaTest)

namespace {
using Piece = RewardCategory;
constexpr int kHamster = 300, kPicture = 210; // how large a prize is shown
PlayerRecord& Player() { return SaveData::instance->data; }
}

PrizeGroups GachaTest::CreateTarget(int gacha) {
    return {PrizeGroups::Capsules(), gacha, [](const RouletteList& row) {
                constexpr int TutorialLimitNo = 10;      // of each kind, as long as the first thing to wear is being learned
                const bool learns = RoomLessons::DressUpTutorialFlag() > 0;
                switch (RewardCategory(row.e_cat)) {
                case Piece::Cat: return (learns && row.gacca_id == GachaIDDressUp) || SaveData::instance->CheckHaveCat(row.e_id);
                case Piece::DressUpGacha: return learns && row.e_vol > TutorialLimitNo;
                default: return false;
                }
            }};
}

GachaTest::Price GachaTest::PriceOf(int gacha) {
    const bool dress = gacha == GachaIDDressUp;
    const bool free = dress ? Player().gachaFree == 0 : DiamondShop::CollectionGachaTime() > 0 && Player().collectionGachaTimer <= 0;
    const bool ticket = !free && (dress ? Player().dressGachaTicket : Player().collectionGachaTicket) > 0;
    const RouletteList& price = *PrizeGroups::Price(PrizeGroups::Capsules(), gacha);
    return {free, ticket, RewardCategory(price.e_cat) == Piece::Diamond ? CurrencyType::Diamond : CurrencyType::Coin, free || ticket ? 0 : price.weight};
}

void GachaTest::Pay(RewardCategory machine, const Price& price) {
    using Id = BuyDiamondWindow::ItemId;
    int& balance = Grants::Balance(price.currency);
    Raise(balance, -price.amount);
    BuyDiamondWindow::SendUserItemsData({.category = int(machine), .id = int(price.currency == CurrencyType::Coin ? Id::BuyCoin : Id::Buy),
                                         .type = price.ticket, .money = price.amount, .moneyBefore = balance + price.amount, .moneyAfter = balance});
}

// ------------------------------------------------------------------------------------------------------------- the machine

void GachaTest::OpenCollectionRouletteWindow() {
    CageWindowManager::CancelFunctionStatic();
    if (!turning) {                              // else the window was shut before the prize was seen
        prizeScreen->active(false);
    }
    OnStep();
    messageWindow->Open();
}
void GachaTest::OnStep() {
    shield->active(turning);
    if (turning && !messageWindow->GetWindowActiveInHierarchy()) {
        surprise.Show();                         // the show waits for the window, the counters don't
    }
    TicketUseCollection = PriceOf(GachaIDCollection).ticket;
    TicketUseDress = PriceOf(GachaIDDressUp).ticket;
    ShowPrice(*collectionCard, GachaIDCollection);
    ShowPrice(*dressCard, GachaIDDressUp);
    const bool waits = DiamondShop::CollectionGachaTime() > 0 && Player().collectionGachaTimer > 0;
    freeTimeLabel->object().parent()->active(waits);
    if (waits) {
        freeTimeLabel->text(LocalizationCustom::Get("free again in") + " " + SaveData::TimeConvertToString(int(std::ceil(Player().collectionGachaTimer))));
    }
}
// Clothes may be drawn from the first day on, long before the dressing room opens: they wait there.
void GachaTest::ShowPrice(const SceneObject& card, int gacha) {
    const Price price = PriceOf(gacha);
    const bool dress = gacha == GachaIDDressUp;
    Sprite& icon = *card.Find("Button/Icon")->GetComponent<Sprite>();
    icon.picture(FindPicture(price.free     ? "kit/icon_gift"
                             : price.ticket ? dress ? "normal/ticket_dress" : "normal/ticket_collection"
                             : price.currency == CurrencyType::Diamond ? "kit/diamond" : "kit/coin"));
    card.Find("Button")->GetComponent<Sprite>()->spriteName(price.free ? "button_coral" : "button_sun");
    card.Find("Button/Label")->GetComponent<Label>()->text(
        price.free     ? LocalizationCustom::Get("free draw")
        : price.ticket ? "x" + NumberText(dress ? Player().dressGachaTicket : Player().collectionGachaTicket)
                       : AmountText(price.amount));
}

void GachaTest::Buy(int gacha) {
    const Price price = PriceOf(gacha);
    const bool dress = gacha == GachaIDDressUp;
    if (price.currency == CurrencyType::Coin || price.amount == 0) {
        TouchStart(gacha);
    } else if (!turning) {
        AskPrice(*buyDiamondWindow, dress ? CatalogueItem::DressUpGacha : CatalogueItem::CollectionGacha, [gacha, dress] {
            const Price now = PriceOf(gacha);    // the next free one may have come
            return std::optional(BuyDiamondWindow::Offer{.title = dress ? "dress up" : "album stamps", .text = dress ? "525" : "524",
                                                         .currency = now.currency, .itemPrice = now.amount});
        }, object(), "Bought", NumberText(gacha));
    }
}
void GachaTest::Bought(const std::string& gacha) { TouchStart(ReadInt(gacha).value_or(0)); }

void GachaTest::TouchStart(int gacha) {
    const PrizeGroups groups = CreateTarget(gacha);
    const Price price = PriceOf(gacha);
    const auto drawn = groups.Draw();
    if (turning || !drawn) {
        return;
    }
    if (!buyDiamondWindow->CheckCurrency(true, price.currency, price.amount)) {
        return;
    }
    const RouletteList& row = groups.at(*drawn);
    const ObtainedItem item = row.prize();
    const auto& pieces = SaveData::instance->collectionNumList;
    const bool isNew = item.category == Piece::Collection     ? item.id <= int(pieces.size()) && pieces[std::size_t(item.id - 1)] < 1
                       : item.category == Piece::DressUpGacha ? SaveData::instance->GetDress(DressType(item.id), item.volume) == 0
                                                              : item.category == Piece::Cat;

    // Paid, drawn and given are stored together: by the grant.
    Pay(gacha == GachaIDDressUp ? Piece::DressUpGacha : Piece::CollectionGacha, price);
    if (gacha == GachaIDDressUp) {
        Player().dressGachaTicket -= price.ticket;
    } else {
        Player().collectionGachaTicket -= price.ticket;
        Player().collectionGachaTimer = price.free ? DiamondShop::CollectionGachaTime() : Player().collectionGachaTimer;
    }
    const int total = BuyDiamondWindow::GetItem(item.category, item.id, item.volume);
    using Id = BuyDiamondWindow::ItemId;
    BuyDiamondWindow::SendUserItemsData({.category = row.e_cat, .id = int(gacha == GachaIDDressUp ? Id::DressUpGacha : Id::CollectionRoulette),
                                         .type = row.e_id, .count = row.e_vol, .before = total,
                                         .after = price.currency == CurrencyType::Coin ? 1 : 21, .money = row.id + int(drawn->piece),
                                         .moneyBefore = drawn->chance, .moneyAfter = price.amount});
    surprise.Keep(item.category, item.volume);
    ShowPrize(item, isNew);
    constexpr const char* colors[] = {"gacha_4", "gacha_4_3", "gacha_4_2", "gacha_4_1"};         // by how rare it is
    capsule->GetComponent<Sprite>()->picture(FindPicture(std::string("tabs/") + colors[std::clamp(row.rare, 1, 4) - 1]));
    StartRoutine(Turn());
}

void GachaTest::ShowPrize(const ObtainedItem& item, bool isNew) {
    const bool dress = item.category == Piece::DressUpGacha;
    SetSprite(*itemSprite, item, dress ? kHamster : kPicture);
    wearer->object().active(dress);
    itemName->text(NameOf(item));
    itemNum->text(IsCounted(item) ? "x" + AmountText(item.volume) : "");
    newMark->active(isNew);
    const auto& own = SaveData::instance->tbl_user_catList;
    const std::size_t first = own.empty() ? 0 : std::size_t(Random::Range(0, int(own.size())));
    for (std::size_t i = 0; i < cats.size(); i++) {
        cats[i]->object().active(i < own.size());
        if (i < own.size()) {
            CatManager::SetImageQuil(*cats[i], own[(first + i) % own.size()].id);
        }
    }
}

Routine GachaTest::Turn() {
    const UnderWay turn(messageWindow);
    turning = true;
    finish->active(false);
    SoundManager::PlaySE("Gacha");
    co_await Tween::TurnTo(turner, -360, {.duration = 0.5f, .curve = Curve::OutQuad});
    turner->localEulerAngles({0, 0, 0});
    capsule->active(true);
    co_await Tween::MoveFrom(capsule, capsule->localPosition() + Vec3(0, 60, 0), {.duration = 0.35f, .curve = Curve::OutBounce});
    co_await Seconds(0.5f);
    capsule->active(false);
    prizeScreen->active(true);
    surprise.Show();
    Tween::MoveFrom(lid, Vec3(0, 20, 0), {.duration = 0.5f, .curve = Curve::OutBack});
    Tween::TurnFrom(lid, 0, {.duration = 0.5f, .curve = Curve::OutBack});
    co_await Tween::ScaleFrom(prize, 0.1f, {.duration = 0.6f, .curve = Curve::OutBounce});
    finish->active(true);
    turning = false;
}

void GachaTest::FinishGachaAnimation() {
    if (!turning) {
        prizeScreen->active(false);
    }
}
