#include "shop/GachaTest.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Tween.h"
#include "net/DiamondShop.h"
#include "room/CageWindowManager.h"
#include "shop/BuyCheckWindow.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/Grants.h"
#include "shop/WeightedDraw.h"

COMPONENT(GachaTest)

namespace {
using Piece = RewardCategory;
constexpr int kHamster = 300, kPicture = 210; // how large a prize is shown
constexpr int kCollectionPrice = 300, kDressPrice = 15;

PlayerRecord& Player() { return SaveData::instance->data; }

struct Group {
    int gacha, weight;
    RewardCategory category;
    std::vector<std::pair<int, int>> pieces;     // their ids and weights
    int rare;
    ObtainedItem instead{};                      // once the player has it
};
const std::vector<Group>& Groups() {
    static const std::vector<Group> groups = [] {
        const auto each = [](int first, int last) {
            std::vector<std::pair<int, int>> pieces;
            for (int id = first; id <= last; id++) {
                pieces.push_back({id, 1});
            }
            return pieces;
        };
        std::vector<std::pair<int, int>> fifth = each(25, 28), seventh = each(29, 32);
        fifth.push_back({19, 1});
        seventh.push_back({20, 1});
        return std::vector<Group>{
            {1, 10, Piece::Collection, {{5, 30}, {6, 25}, {7, 15}, {8, 10}, {21, 10}, {22, 10}}, 2},
            {1, 20, Piece::Collection, {{15, 15}, {16, 10}, {17, 10}, {18, 10}, {14, 35}, {23, 10}, {24, 10}}, 2},
            {1, 14, Piece::Collection, fifth, 2},
            {1, 10, Piece::Collection, seventh, 2},
            {1, 1, Piece::Cat, {{38, 1}}, 4, {Piece::Diamond, 0, 10}},
            {1, 20, Piece::Collection, each(1, 4), 2},
            {1, 15, Piece::Collection, {{9, 30}, {10, 25}, {11, 15}, {12, 10}, {13, 5}}, 2},
            {1, 10, Piece::Collection, each(33, 44), 2},
            // The id is the kind of dress, head, clothes or face; the pieces are its numbers.
            {3, 33, Piece::DressUpGacha, each(1, 15), 3},
            {3, 33, Piece::DressUpGacha, each(101, 115), 4},
            {3, 33, Piece::DressUpGacha, each(201, 215), 2},
            {3, 1, Piece::Cat, {{50, 1}}, 4}};
    }();
    return groups;
}
const char* kDressPictures[] = {"head_", "clothes_", "face_"};
}

std::vector<GachaTest::Category> GachaTest::CreateTarget(int gacha) {
    std::vector<Category> groups;
    for (const Group& group : Groups()) {
        if (group.gacha != gacha) {
            continue;
        }
        Category made{group.weight, {}, {}, group.rare};
        for (const auto& [id, weight] : group.pieces) {
            if (group.category == Piece::Cat && SaveData::instance->CheckHaveCat(id)) {
                continue;
            }
            made.pieces.push_back(group.category == Piece::DressUpGacha ? ObtainedItem{group.category, id / 100, id % 100}
                                                                        : ObtainedItem{group.category, id, 1});
            made.pieceWeights.push_back(weight);
        }
        if (made.pieces.empty() && group.instead.volume > 0 && group.instead.category != Piece::None) {
            made.pieces.push_back(group.instead);
            made.pieceWeights.push_back(1);
        }
        if (!made.pieces.empty()) {
            groups.push_back(std::move(made));
        }
    }
    return groups;
}

GachaTest::Price GachaTest::PriceOf(int gacha) {
    const bool dress = gacha == GachaIDDressUp;
    const bool free = dress ? Player().gachaFree == 0 : DiamondShop::CollectionGachaTime() > 0 && Player().collectionGachaTimer <= 0;
    const bool ticket = !free && (dress ? Player().dressGachaTicket : Player().collectionGachaTicket) > 0;
    return {free, ticket, dress ? CurrencyType::Diamond : CurrencyType::Coin, free || ticket ? 0 : dress ? kDressPrice : kCollectionPrice};
}

// ------------------------------------------------------------------------------------------------------------- the machine

void GachaTest::OpenCollectionRouletteWindow() {
    CageWindowManager::CancelFunctionStatic();
    prizeScreen->active(false);
    OnStep();
    messageWindow->Open();
}
void GachaTest::OnStep() {
    TicketUseCollection = PriceOf(GachaIDCollection).ticket;
    TicketUseDress = PriceOf(GachaIDDressUp).ticket;
    ShowPrice(*collectionCard, GachaIDCollection);
    ShowPrice(*dressCard, GachaIDDressUp);
}
void GachaTest::ShowPrice(const SceneObject& card, int gacha) {
    const Price price = PriceOf(gacha);
    const bool dress = gacha == GachaIDDressUp;
    Sprite& icon = *card.Find("Button/Icon")->GetComponent<Sprite>();
    icon.object().active(!price.free);
    icon.picture(FindPicture(price.ticket ? dress ? "normal/ticket_dress" : "normal/ticket_collection"
                             : price.currency == CurrencyType::Diamond ? "kit/diamond" : "kit/coin"));
    card.Find("Button")->GetComponent<Sprite>()->spriteName(price.free ? "button_coral" : "button_sun");
    card.Find("Button/Label")->GetComponent<Label>()->text(
        price.free     ? LocalizationCustom::Get("free draw")
        : price.ticket ? "x" + NumberText(dress ? Player().dressGachaTicket : Player().collectionGachaTicket)
                       : NumberText(price.amount));
}

void GachaTest::TouchStart(int gacha) {
    const std::vector<Category> groups = CreateTarget(gacha);
    const Price price = PriceOf(gacha);
    if (turning || groups.empty()) {
        return;
    }
    if (Grants::Balance(price.currency) < price.amount) {
        buyCheckWindow->Open(price.currency);
        return;
    }
    std::vector<int> weights;
    for (const Category& group : groups) {
        weights.push_back(group.weight);
    }
    const Category& group = groups[std::size_t(std::max(WeightedDraw(weights), 0))];
    const ObtainedItem item = group.pieces[std::size_t(std::max(WeightedDraw(group.pieceWeights), 0))];
    const auto& pieces = SaveData::instance->collectionNumList;
    const bool isNew = item.category == Piece::Collection     ? item.id <= int(pieces.size()) && pieces[std::size_t(item.id - 1)] < 1
                       : item.category == Piece::DressUpGacha ? SaveData::instance->GetDress(DressType(item.id), item.volume) == 0
                                                              : item.category == Piece::Cat;

    // Paid, drawn and given are stored together: by the grant.
    Grants::Balance(price.currency) -= price.amount;
    if (gacha == GachaIDDressUp) {
        Player().dressGachaTicket -= price.ticket;
    } else {
        Player().collectionGachaTicket -= price.ticket;
        Player().collectionGachaTimer = price.free ? DiamondShop::CollectionGachaTime() : Player().collectionGachaTimer;
    }
    const int total = BuyDiamondWindow::GetItem(item.category, item.id, item.volume);
    using Id = BuyDiamondWindow::ItemId;
    BuyDiamondWindow::SendUserItemsData(int(item.category), int(gacha == GachaIDDressUp ? Id::DressUpGacha : Id::CollectionRoulette), item.id,
                                        item.volume, total, price.currency == CurrencyType::Coin ? 1 : 21, 0, group.weight * 10, price.amount);
    ShowPrize(item, isNew);
    StartRoutine(Turn());
}

void GachaTest::ShowPrize(const ObtainedItem& item, bool isNew) {
    const bool dress = item.category == Piece::DressUpGacha;
    if (dress) {
        itemSprite->picture(FindPicture("hamster/" + std::string(kDressPictures[item.id]) + NumberText(item.volume) + "_1"));
    } else {
        BuyDiamondWindow::SetSpriteName(*itemSprite, item.category, item.id);
    }
    itemSprite->FitInto(dress ? kHamster : kPicture);
    wearer->object().active(dress);
    const std::string name = item.category == Piece::Collection ? LocalizationCustom::Get("album stamps")
                                                                : BuyDiamondWindow::GetItemNameCity(item.category, item.id);
    itemName->text(name);
    itemNum->text(!dress && item.volume > 1 ? "x" + NumberText(item.volume) : "");
    newMark->active(isNew);
}

Routine GachaTest::Turn() {
    turning = true;
    skipped = false;
    finish->active(false);
    SoundManager::PlaySE("Gacha");
    co_await Tween::TurnTo(turner, -360, {.duration = 0.5f, .curve = Curve::OutQuad});
    turner->localEulerAngles({0, 0, 0});
    capsule->active(true);
    co_await Tween::MoveFrom(capsule, capsule->localPosition() + Vec3(0, 60, 0), {.duration = 0.35f, .curve = Curve::OutBounce});
    float waited = 0;
    co_await Until([this, &waited] { return skipped || (waited += 1.0f / 60) > 0.5f; });
    capsule->active(false);
    prizeScreen->active(true);
    Tween::MoveFrom(lid, Vec3(0, 20, 0), {.duration = 0.5f, .curve = Curve::OutBack});
    Tween::TurnFrom(lid, 0, {.duration = 0.5f, .curve = Curve::OutBack});
    co_await Tween::ScaleFrom(prize, 0.1f, {.duration = 0.6f, .curve = Curve::OutBounce});
    finish->active(true);
    turning = false;
}

void GachaTest::FinishGachaAnimation() { prizeScreen->active(false); }
