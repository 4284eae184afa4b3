#include "shop/RouletteManager.h"

#include "ads/AdmobVideoMediationManager.h"
#include "ads/OrvidAdsButton.h"
#include "app/AndroidBackButtonCustom.h"
#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "app/OpenWindows.h"
#include "app/SceneParts.h"
#include "app/UnderWay.h"
#include "data/Amount.h"
#include "data/Global.h"
#include "data/Need.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "net/DiamondShop.h"
#include "net/Service.h"
#include "net/URL.h"
#include "net/Unanswered.h"
#include "room/CageWindowManager.h"
#include "room/CityTutorial.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/PriceQuestion.h"
#include "shop/RouletteBoard.h"
#include "town/CityMissionManager.h"

#include <cmath>

COMPONENT(RouletteManager)

static bool Turns() { return RouletteManager::AnimationNow; }
static const bool kTakesBackKey = AndroidBackButtonCustom::SignIn(Turns), kIsUnderWay = UnderWay::SignIn(Turns);
static const bool kLoads = MainManager::SignIn(MainManager::Moment::StartRoulette, RouletteManager::LoadRoulettePurrloft);

using namespace Velmora::Scenic::WWW::Json;

namespace {
PlayerRecord& Player() { return SaveData::instance->data; }
}

void RouletteManager::LoadRoulettePurrloft() {
    Ask<LoadRouletteList>(URL::LoadGaccaList(), {{"device_id", Global::deviceId}}, [](const LoadRouletteList& list) {
        if (!list.gacca_list.empty()) {
            OpenWindows::WhenShut([prizes = list.gacca_list] { roulette_list = prizes; });       // a price of a wheel is among them
        }
    }, [] { Unanswered::Keep(LoadRoulettePurrloft); });
}

bool RouletteManager::RouletteVideoActive() {
    constexpr int fromLevel = Need::HomeLevel(3);
    const Mst_User_Level* level = SaveData::instance ? SaveData::instance->GetLevel().currentLevel : nullptr;
    return DiamondShop::PurrloftRouletteActive && !roulette_list.empty() && !CityTutorial::Tutorial && level && level->id >= fromLevel;
}

PrizeGroups RouletteManager::Prizes() {
    return {roulette_list, DiamondShop::PurrloftRouletteGaccaId, [](const RouletteList& row) {
        constexpr int mostRare = 109;            // rarer ones are for the machines
        return row.piece_id < 1 || row.rare > mostRare || (RewardCategory(row.e_cat) == RewardCategory::Cat && SaveData::instance->CheckHaveCat(row.e_id));
    }};
}

void RouletteManager::Open() {
    CageWindowManager::CancelFunctionStatic();
    if (board->Offer(Prizes, false)) {
        window->Open();
        CityTutorial::OpenPaperTutorialStatic(CityTutorial::PaperTutorialType::Roulette);
    }
}

// ---------------------------------------------------------------------------------------------------------------- the wait

int RouletteManager::WaitPrice() {
    const int shorter = std::max(DiamondShop::PurrloftRouletteShorter(), 1);
    return int(std::ceil(Player().rouletteVideoTimer / shorter));
}

void RouletteManager::OnStep() {
    if (!SaveData::instance) {
        return;
    }
    Show(opener, RouletteVideoActive());
    if (!window->GetWindowActiveInHierarchy()) {
        return;
    }
    const int rest = int(std::ceil(Player().rouletteVideoTimer));
    startButton->active(!AnimationNow && rest <= 0);
    shorterButton->active(!AnimationNow && rest > 0 && Player().rouletteVideoShorter == 0);
    shorterPayNumLabel->text(NumberText(WaitPrice()));
    constexpr float below = -368, above = -275;          // where friends can be told, that button stands below
    timeLabel->object().localPosition({0, board->shareButton->active() ? above : below, 0});
    timeLabel->text(AnimationNow ? "" : rest > 0 ? LocalizationCustom::Get("next spin") + " " + SaveData::TimeConvertToString(rest) : LocalizationCustom::Get("watch a film"));
}

bool RouletteManager::CanShorten() { return !AnimationNow && WaitPrice() > 0 && Player().rouletteVideoShorter == 0; }

void RouletteManager::AskShorter() {
    AskPrice(*buyDiamondWindow, CatalogueItem::CollectionGacha, []() -> std::optional<BuyDiamondWindow::Offer> {
        return CanShorten() ? std::optional(BuyDiamondWindow::Offer{.title = "538", .text = "spin now", .itemPrice = WaitPrice()}) : std::nullopt;
    }, object(), "ClickOk");
}

// The wait after the next turn can't be bought off.
void RouletteManager::ClickOk() {
    constexpr int pause = 2;
    const int price = WaitPrice(), rest = int(Player().rouletteVideoTimer);
    if (!CanShorten() || !buyDiamondWindow->CheckCurrency(true, CurrencyType::Diamond, price)) {
        return;
    }
    Raise(Player().diamondPoint, -price);
    Player().rouletteVideoTimer = 0;
    Player().rouletteVideoShorter = pause;
    SaveData::instance->Save();
    const int left = Player().diamondPoint;
    BuyDiamondWindow::SendUserItemsData({.category = -1, .id = int(BuyDiamondWindow::ItemId::VideoRouletteShorter), .count = rest, .money = price,
                                         .moneyBefore = left + price, .moneyAfter = left});
}

// ---------------------------------------------------------------------------------------------------------------- the turn

void RouletteManager::TouchStart() {
    if (AnimationNow || OrvidAdsButton::VideoPlaying || Player().rouletteVideoTimer > 0) {
        return;
    }
    if (!AdmobVideoMediationManager::Ready()) {
        noFilmWindow->Open();
        return;
    }
    OrvidAdsButton::VideoPlaying = true;
    AdmobVideoMediationManager::Show([self = Link<RouletteManager>(*this)](bool rewarded) {
        OrvidAdsButton::VideoPlaying = false;
        if (rewarded) {
            Service::InsertUserAction({{"action_state01", Player().chancePoint}, {"action_state02", Player().diamondPoint}, {"action_category", "107"}});
        }
        if (self && rewarded) {
            self->OrvidAdsResult();
        }
    });
}
void RouletteManager::OrvidAdsResult() {
    if (!AnimationNow && !board->empty()) {
        Player().rouletteVideoShorter = std::max(Player().rouletteVideoShorter - 1, 0);
        GetItem();
    }
}

// Given and stored before it turns.
void RouletteManager::GetItem() {
    const RouletteList row = board->Draw().row;
    const ObtainedItem prize = row.prize();
    Player().rouletteVideoTimer = DiamondShop::PurrloftRouletteTime();
    CityMissionManager::AddMissionProgress(CityMissionManager::MissionType::PlayRoulette);
    const int total = BuyDiamondWindow::GetItem(prize.category, prize.id, prize.volume);
    BuyDiamondWindow::SendUserItemsData({.category = row.e_cat, .id = int(BuyDiamondWindow::ItemId::VideoRoulette), .type = row.e_id,
                                         .count = row.e_vol, .before = total - row.e_vol, .after = total, .money = row.id, .moneyBefore = row.weight,
                                         .moneyAfter = Player().diamondPoint});
}

void RouletteManager::TwitterSuccsess() {
    if (board->TellFriends()) {
        GetItem();
    }
}
