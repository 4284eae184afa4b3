#include "shop/SaleManager.h"

#include "app/MessageWindow.h"
#include "app/OpenWindows.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "app/UpdateWindow.h"
#include "data/Amount.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "engine/World.h"
#include "net/JsonOperation.h"
#include "net/URL.h"
#include "room/CageWindowManager.h"
#include "room/WindowQueue.h"
#include "shop/BuyDiamondButton.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/Grants.h"
#include "shop/Offers.h"
#include "social/PostManager.h"
#include "stage/WorldManager.h"

#include <algorithm>
#include <set>

COMPONENT(SaleManager)

using namespace Velmora::Scenic::WWW::Json;
using Category = ORMAccess::CategoryType;

namespace {
constexpr int kVersion = 109;                        // of the offers that this game understands
constexpr Color kInk{0.29f, 0.204f, 0.149f}, kLastHour{0.867f, 0.396f, 0.322f};
bool AtHome() { return World::activeScene() == "Cage"; }
}

// ------------------------------------------------------------------------------------------------------------ the list

// Until the server has answered, the offer of its latest answer goes on; a new one waits for it.
void SaleManager::OnStart() {
    if (SaveData::instance && !PostManager::Visiting()) {      // else it is a board without a player
        Pick();
        sale = sale && Runs(*sale) ? sale : std::nullopt;
        LoadMstSaleList();
    }
    ShowOffer();
}

void SaleManager::LoadMstSaleList() {
    Ask<MstSaleList>(*this, URL::LoadMstSale(), {{"device_id", Global::deviceId}},
                     [this](const MstSaleList& list) {
                         OpenWindows::WhenShut(*this, [this, list, came = Clock::realSeconds()] { LoadMstSaleListSuccess(list, came); });
                     },
                     [this] { OpenWindows::WhenShut(*this, [this] { CloseSale(); }); });
}

void SaleManager::LoadMstSaleListSuccess(const MstSaleList& list, double came) {
    SaveData& save = *SaveData::instance;
    if (!list.mstSaleList.empty()) {
        save.mstSaleList = list.mstSaleList;
    }
    save.userInsertTime = DateTime::Parse(list.insertTime);
    save.serverNowTime = DateTime::Parse(list.nowTime);
    versionList = list.versionList;
    arrived = came;
    Check();
}

std::vector<ObtainedItem> SaleManager::ReadItems(const std::string& itemInfo) {
    std::vector<ObtainedItem> items;
    for (const std::string& piece : Split(itemInfo, ",")) {
        const std::vector<std::string> parts = Split(piece, "_");
        if (parts.size() < 3 || std::any_of(parts.begin(), parts.begin() + 3, [](const auto& part) { return part.empty(); })) {
            continue;
        }
        const auto category = ReadInt(parts[0]), id = ReadInt(parts[1]), count = ReadInt(parts[2]);
        if (category || id || count) {
            items.push_back({RewardCategory(category.value_or(0)), id.value_or(0), count.value_or(0)});
        }
    }
    return items;
}

int SaleManager::Discount(int before, int after) {
    return before >= 1 ? int((std::int64_t(before) - after) * 100 / before) : 0;
}

// ------------------------------------------------------------------------------------------------- which offer, for whom

void SaleManager::Check() {
    Pick();
    const bool first = sale && Begin(*sale);
    ShowOffer();
    if (sale && sale->forcing == 1 && first && !AssetBundleLoadManager::CheckUpdateVersion(versionList)) {
        WindowQueue::Open(WindowQueue::Turn::Offer, *this, [this] { OpenSale(); });
    }
}

void SaleManager::Pick() {
    constexpr int finished = 30;                     // the guided first play
    sale.reset();
    SaveData& save = *SaveData::instance;
    if (save.data.tutorial >= finished) {
        const auto found = std::ranges::find_if(save.mstSaleList, [this](const Mst_Sale& offer) { return Suits(offer); });
        if (found != save.mstSaleList.end()) {
            sale = *found;
        }
    }
}

bool SaleManager::Runs(const Mst_Sale& offer) {
    SaveData& save = *SaveData::instance;
    return save.oRMAccess->Find<SaleRow>(offer.id) && (offer.sale_time <= 0 || save.GetSaleRestTime(offer.id));
}

// True for one that the player has never seen.
bool SaleManager::Begin(const Mst_Sale& offer) {
    SaveData& save = *SaveData::instance;
    bool first = !save.oRMAccess->Find<SaleRow>(offer.id);
    if (offer.sale_time > 0 && !save.GetSaleRestTime(offer.id)) {
        first = save.CheckAndAddSaleRestTime(offer.id, identityNo, float(offer.sale_time));
    }
    const SaleRestTime* timer = save.GetSaleRestTime(offer.id);
    SaveUserSale(offer, false, true, false, timer ? int(timer->restTime) : 0);
    return first;
}

bool SaleManager::Suits(const Mst_Sale& offer) {
    const std::pair<int, int> conditions[] = {{offer.conditions_1, offer.conditions_1_num},
                                              {offer.conditions_2, offer.conditions_2_num},
                                              {offer.conditions_3, offer.conditions_3_num}};
    if (!IsAmount(offer.after) || !std::ranges::all_of(ReadItems(offer.item_info), Offers::CanBeGiven)) {
        return false;
    }
    if (offer.need_ver > kVersion || (offer.scene == 1 && !AtHome()) || (offer.scene == 2 && World::activeScene() != "Stage")) {
        return false;
    }
    if (offer.sale_time <= 0 && DateTime::Parse(offer.end_time) <= SaveData::instance->serverNowTime) {
        return false;                                // the server's list may hold some that are over
    }
    if (offer.loop > 0 && std::ranges::none_of(conditions, [](const auto& one) { return one.first == LoginNum1; })) {
        return false;
    }
    const auto row = SaveData::instance->oRMAccess->Find<SaleRow>(offer.id);
    if (offer.loop == 0) {
        const SaleRestTime* timer = SaveData::instance->GetSaleRestTime(offer.id);
        if ((row && (row->bought > 0 || row->restTime < 0)) || (timer && timer->restTime < 0)) {
            return false;                            // bought, or over
        }
    }
    identityNo = 0;
    const int loopNum = std::max(0, (row ? std::max(0, row->run) : 0) - 1);
    return std::ranges::all_of(conditions,
                               [&](const auto& one) { return CheckConditions(one.first, one.second, offer.loop, loopNum); });
}

bool SaleManager::CheckConditions(int condition, int number, int loopDay, int loopNum) {
    SaveData& save = *SaveData::instance;
    const PlayerRecord& data = save.data;
    const bool japan = Lowercase(Global::country) == "jp";
    switch (condition) {
    case LoginNum1: {
        const int days = (save.serverNowTime - save.userInsertTime).days();
        if (loopDay <= 0) {
            return days == number;
        }
        identityNo = (days - number) / loopDay + 1;
        return days >= number + loopDay * loopNum && (days - number) % loopDay == 0;
    }
    case LoginNum2: return data.totalLoginDay >= number;
    case LoginNum3: return data.continueLoginTotal >= number;
    case UserLevel: return save.GetCurrentLevelNum() >= number;
    case StageNo: return int(WorldManager::GetStageStars(WorldManager::Mode::Normal)->size()) >= number - 1;
    case JPOnly: return japan;
    case NotJPOnly: return !japan;
    case NotExtension: return data.extension == 0;
    case Extension: return data.extension > 0;
    case AnimalCapacity: return save.GetCatCapacity() >= number;
    case PlayTime: return data.playTime >= number;
    default: return true;
    }
}

// ----------------------------------------------------------------------------------------------------- button and window

void SaleManager::ShowOffer() {
    Show(saleButton, sale.has_value());
    restText = "";
    if (!sale) {
        return;
    }
    Write(beforeLabel, AmountText(sale->before));
    Write(afterLabel, AmountText(sale->after));
    Write(offLabel, "-" + NumberText(Discount(sale->before, sale->after)) + "%");
    ShowPicture(saleImage, sale->sales_img < 2 ? "bt_sale" : "bt_sale_" + NumberText(sale->sales_img));
    const SaleRestTime* timer = SaveData::instance->GetSaleRestTime(sale->id);
    const double left = timer ? timer->restTime : 0;
    restTime = left > 0 ? left : (DateTime::Parse(sale->end_time) - SaveData::instance->serverNowTime).totalSeconds();
    since = left > 0 ? Clock::realSeconds() : arrived;
    itemInfoList = ReadItems(sale->item_info);
    UpdateRestTime();
}

// Up to three side by side, joined by a plus; more of them small, in two rows and without their names.
void SaleManager::ShowItems() {
    std::vector<ObtainedItem> items = itemInfoList;
    std::erase_if(items, [](const ObtainedItem& item) {
        return BuyDiamondWindow::GetItemNameCity(item.category, item.id).empty();
    });
    const std::size_t shown = items.size();
    const bool small = shown > 3;
    while (itemList.size() < shown) {
        itemList.emplace_back(itemList.front()->object().Copy().GetComponent<GetItem>());
    }
    const std::size_t columns = small ? (shown + 1) / 2 : shown;
    const float step = small ? std::min(118.0f, 380 / float(columns)) : 132, middle = 58;
    for (std::size_t i = 0; i < itemList.size(); i++) {
        SceneObject& tile = itemList[i]->object();
        tile.active(i < shown);
        if (i >= shown) {
            continue;
        }
        const std::size_t row = i / columns, inRow = std::min(columns, shown - row * columns);
        const float x = step * (float(i % columns) - float(inRow - 1) / 2);
        tile.localPosition({x, small ? middle + (row == 0 ? 36.0f : -42.0f) : middle, 0});
        tile.localScale(small ? Vec3(0.7f, 0.7f, 1) : Vec3(1, 1, 1));
        itemList[i]->Initialize(items[i]);
        Show(itemList[i]->nameLabel, !small);
        if (i < plusList.size()) {
            plusList[i]->localPosition({x + step / 2, plusList[i]->localPosition().y, 0});
        }
    }
    for (std::size_t i = 0; i < plusList.size(); i++) {
        Show(plusList[i], !small && i + 1 < shown);
    }
}

void SaleManager::OnStep() {
    if (sale) {
        UpdateRestTime();
    }
}

// By the clock: what passes while the game sleeps counts, too.
void SaleManager::UpdateRestTime() {
    const double left = restTime - (Clock::realSeconds() - since);
    if (left <= 0) {
        if (SaleRestTime* timer = SaveData::instance->GetSaleRestTime(sale->id)) {
            timer->restTime = 0;                     // its own clock may be late
        }
        CloseSale();
        LoadMstSaleList();                           // perhaps there is another one
        return;
    }
    const TimeSpan span = TimeSpan::Seconds(left);
    restText = span.days() > 0
                   ? NumberText(span.days()) + LocalizationCustom::Get("143")
                   : NumberText(span.hours(), 2) + ":" + NumberText(span.minutes(), 2) + ":" + NumberText(span.seconds(), 2);
    Write(restTimeLabel, restText);
    restTimeLabel->color(left < 3600 ? kLastHour : kInk);
    Write(restTimeButtonLabel, restText);
}

void SaleManager::OpenSale() {
    if (!sale) {
        return;
    }
    if (AssetBundleLoadManager::CheckUpdateVersion(versionList)) {
        UpdateWindow::Open();
        return;
    }
    CageWindowManager::CancelFunctionStatic();
    const std::string own = LocalizationCustom::Japanese() ? sale->title_jp : sale->title_en;
    Write(titleLabel, own.empty() ? LocalizationCustom::Get("744") : own);
    ShowItems();
    messageWindow->Open();
    if (!std::exchange(dialogOpen, true)) {
        SaveUserSale(*sale, false, false, true, 0);
    }
}

void SaleManager::CloseSale() {
    sale.reset();
    restText = "";
    messageWindow->CloseWhenOpened();
    Show(saleButton, false);
}

// ------------------------------------------------------------------------------------------------------------- the purchase

void SaleManager::Give(const ObtainedItem& item) {
    const int amount = Offers::AmountOf(item);
    if (item.category == RewardCategory::DressUpGacha) {       // its number says which one it is
        BuyDiamondWindow::GetItem(item.category, item.id, amount);
        return;
    }
    for (int copy = 0; copy < (Offers::IsPiece(item.category) ? amount : 1); copy++) {
        if (item.category == RewardCategory::Collection) {
            BuyDiamondWindow::GetItem(item.category, item.id, 1);
        } else {
            buyDiamondButtonDummy->AddItem(item.category, Offers::IsNamed(item.category) ? item.id : amount, true, false, amount);
        }
    }
}

void SaleManager::Buy() {
    if (!sale || !buyDiamondButtonDummy->buyDiamondWindow->CheckCurrency(true, CurrencyType::Diamond, sale->after)) {
        return;
    }
    SaveData& save = *SaveData::instance;
    const Mst_Sale bought = *std::exchange(sale, std::nullopt);      // a second tap finds nothing on offer
    const int price = bought.after;
    Raise(save.data.diamondPoint, -price);
    std::array<int, 3> categories{};
    bool cat = false;
    for (std::size_t i = 0; i < itemInfoList.size(); i++) {
        const ObtainedItem& item = itemInfoList[i];
        Give(item);
        cat |= item.category == RewardCategory::Cat;
        if (i < categories.size()) {
            categories[i] = int(item.category);
        }
    }
    SaveUserSale(bought, true, false, false, 0);
    save.RemoveSaleRestTime(bought.id, true);
    save.Save();
    BuyDiamondWindow::SendUserItemsData({.category = int(RewardCategory::Sale), .type = bought.id, .count = categories[0], .before = categories[1],
                                         .after = categories[2], .money = price, .moneyBefore = save.data.diamondPoint + price,
                                         .moneyAfter = save.data.diamondPoint});
    SoundManager::PlaySE("BuyShop");
    if (cat && AtHome()) {
        save.LoadUserCat();
    }
    CloseSale();
    successWindow->Open(itemInfoList);
}

void SaleManager::SaveUserSale(const Mst_Sale& offer, bool buy, bool button, bool dialog, int saleTime) {
    ORMAccess& rows = *SaveData::instance->oRMAccess;
    const int scene = AtHome() ? 1 : 2;
    if (auto row = rows.Find<SaleRow>(offer.id)) {
        row->price = offer.after;
        row->scene = scene;
        row->bought = buy ? std::max(0, row->bought) + 1 : row->bought;
        row->buttonSeen += button;
        row->windowSeen += dialog;
        rows.UpdateDataItemOrder(ToUserItem(*row));
        return;
    }
    rows.Insert(SaleRow{.id = offer.id, .run = identityNo, .restTime = saleTime, .maxTime = saleTime, .price = offer.after,
                        .scene = scene, .bought = buy, .buttonSeen = button, .windowSeen = dialog});
}
