#include "shop/CollectionRoulette.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "room/CageWindowManager.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/GachaTest.h"
#include "shop/Grants.h"
#include "shop/PriceQuestion.h"
#include "shop/RouletteBoard.h"
#include "shop/RouletteManager.h"

COMPONENT(CollectionRoulette)

namespace {
constexpr int kGacha = 1;
// The server's, if it has come.
const std::vector<RouletteList>& List() {
    const auto& list = RouletteManager::roulette_list;
    return PrizeGroups::Price(list, kGacha) ? list : PrizeGroups::CollectionWheel();
}
CurrencyType Currency() { return RewardCategory(PrizeGroups::Price(List(), kGacha)->e_cat) == RewardCategory::Coin ? CurrencyType::Coin : CurrencyType::Diamond; }
PrizeGroups Prizes() {
    return {List(), kGacha, [](const RouletteList& row) {
        const auto& pieces = SaveData::instance->collectionNumList;
        switch (RewardCategory(row.e_cat)) {
        case RewardCategory::Cat: return SaveData::instance->CheckHaveCat(row.e_id);
        case RewardCategory::Collection: return row.e_id < 1 || row.e_id > int(pieces.size()) || pieces[std::size_t(row.e_id - 1)] > 0;
        default: return false;
        }
    }};
}
}

void CollectionRoulette::OpenCollectionRouletteWindow() {
    CageWindowManager::CancelFunctionStatic();
    if (board->Offer(Prizes, true)) {
        window->Open();
    }
}

void CollectionRoulette::OnStep() {
    if (window->GetWindowActiveInHierarchy()) {
        startButton->active(!RouletteManager::AnimationNow);
        priceLabel->text(AmountText(PrizeGroups::Price(List(), kGacha)->weight));
        startButton->Find("Icon")->GetComponent<Sprite>()->spriteName(Currency() == CurrencyType::Coin ? "coin" : "diamond");
    }
}

void CollectionRoulette::TouchStart() {
    if (Currency() == CurrencyType::Coin) {
        Spin();
    } else if (!RouletteManager::AnimationNow) {               // diamonds are asked for first
        AskPrice(*buyDiamondWindow, CatalogueItem::CollectionGacha, [] {
            return std::optional(BuyDiamondWindow::Offer{.title = "523", .text = "524", .currency = Currency(), .itemPrice = PrizeGroups::Price(List(), kGacha)->weight});
        }, object(), "Spin");
    }
}

// Paid, drawn and given are stored together.
void CollectionRoulette::Spin() {
    const int price = PrizeGroups::Price(List(), kGacha)->weight;
    const CurrencyType currency = Currency();
    if (RouletteManager::AnimationNow || board->empty() || !buyDiamondWindow->CheckCurrency(true, currency, price)) {
        return;
    }
    GachaTest::Pay(RewardCategory::CollectionGacha, {.currency = currency, .amount = price});
    GetItem(price);
    board->TouchStart();
}

void CollectionRoulette::TwitterSuccsess() {
    if (board->TellFriends()) {
        GetItem(0);
    }
}

void CollectionRoulette::GetItem(int price) {
    const RouletteBoard::Won won = board->Draw();
    const ObtainedItem prize = won.row.prize();
    const int total = BuyDiamondWindow::GetItem(prize.category, prize.id, prize.volume);
    BuyDiamondWindow::SendUserItemsData({.category = won.row.e_cat, .id = int(BuyDiamondWindow::ItemId::CollectionRoulette), .type = won.row.e_id,
                                         .count = won.row.e_vol, .before = total, .after = PrizeGroups::Price(List(), kGacha)->e_cat,
                                         .money = won.row.id + won.piece, .moneyBefore = won.chance, .moneyAfter = price});
}
