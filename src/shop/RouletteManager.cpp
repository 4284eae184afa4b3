#include "shop/RouletteManager.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Tween.h"
#include "net/DiamondShop.h"
#include "net/JsonOperation.h"
#include "net/URL.h"
#include "room/CageWindowManager.h"
#include "shop/BuyCheckWindow.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/WeightedDraw.h"
#include "town/CityMissionManager.h"

#include <cmath>
#include <map>

COMPONENT(RouletteManager)

using namespace Velmora::Scenic::WWW::Json;

namespace {
PlayerRecord& Player() { return SaveData::instance->data; }
}

void RouletteManager::LoadRoulettePurrloft() {
    JsonManager::Create(URL::LoadGaccaList(), [](JsonOperation& reply) {
        if (const auto list = reply.GetJson<LoadRouletteList>(); list && !list->gacca_list.empty()) {
            roulette_list = list->gacca_list;
        }
    }, nullptr, nullptr, {{"device_id", Global::deviceId}})->Start();
}

// A group of the list for each slice; of its pieces one is drawn.
void RouletteManager::CreateTarget() {
    std::map<int, std::vector<const Category*>> groups;
    for (const Category& row : roulette_list) {
        if (row.gacca_id == DiamondShop::PurrloftRouletteGaccaId && row.piece_id > 0) {
            groups[row.piece_id].push_back(&row);
        }
    }
    slices.clear();
    for (const auto& [id, rows] : groups) {
        std::vector<int> weights;
        for (const Category* row : rows) {
            weights.push_back(row->piece_weight);
        }
        const Category& row = *rows[std::size_t(std::max(WeightedDraw(weights), 0))];
        if (slices.size() < targetList.size()) {
            slices.push_back({rows[0]->weight, {RewardCategory(row.e_cat), row.e_id, std::max(row.e_vol, 1)}});
        }
    }
    for (std::size_t i = 0; i < slices.size(); i++) {
        const ObtainedItem& prize = slices[i].prize;
        BuyDiamondWindow::SetSpriteName(*targetList[i], prize.category, prize.id);
        targetList[i]->FitInto(prize.volume > 1 ? 46 : 62);
        targetList[i]->object().Find("Number")->GetComponent<Label>()->text(prize.volume > 1 ? NumberText(prize.volume) : "");
    }
}

void RouletteManager::Open() {
    CageWindowManager::CancelFunctionStatic();
    board->localEulerAngles({0, 0, 0});
    CreateTarget();
    if (slices.size() == targetList.size()) {
        window->Open();
    }
}

int RouletteManager::WaitPrice() {
    const int shorter = std::max(DiamondShop::PurrloftRouletteShorter(), 1);
    return int(std::ceil(Player().rouletteVideoTimer / shorter));
}

void RouletteManager::OnStep() {
    if (!SaveData::instance) {
        return;
    }
    Show(opener, DiamondShop::PurrloftRouletteActive && !roulette_list.empty());
    const int rest = int(std::ceil(Player().rouletteVideoTimer));
    startButton->active(!AnimationNow && rest <= 0);
    shorterButton->active(!AnimationNow && rest > 0);
    shorterPayNumLabel->text(NumberText(WaitPrice()));
    timeLabel->text(AnimationNow ? "" : rest > 0 ? LocalizationCustom::Get("next spin") + " " + SaveData::TimeConvertToString(rest) : LocalizationCustom::Get("i run you win"));
    const float angle = board->writtenEulerAngles().z;
    for (const auto& target : targetList) {
        target->object().localEulerAngles({0, 0, -angle});                 // always upright
    }
}

void RouletteManager::ClickOk() {
    const int price = WaitPrice();
    if (AnimationNow || price <= 0) {
        return;
    }
    if (Player().diamondPoint < price) {
        buyCheckWindow->Open(CurrencyType::Diamond);
        return;
    }
    Player().diamondPoint -= price;
    Player().rouletteVideoTimer = 0;
    SaveData::instance->Save();
}

void RouletteManager::TouchStart() {
    std::vector<int> weights;
    for (const Slice& slice : slices) {
        weights.push_back(slice.weight);
    }
    const int won = WeightedDraw(weights);
    if (AnimationNow || Player().rouletteVideoTimer > 0 || won < 0) {
        return;
    }
    const ObtainedItem& prize = slices[std::size_t(won)].prize;
    Player().rouletteVideoTimer = DiamondShop::PurrloftRouletteTime();
    CityMissionManager::AddMissionProgress(CityMissionManager::MissionType::PlayRoulette);
    BuyDiamondWindow::GetItem(prize.category, prize.id, prize.volume);     // stores the wait, too
    StartRoutine(Spin(won));
}

Routine RouletteManager::Spin(int slice) {
    constexpr int turns = 5;
    AnimationNow = true;
    SoundManager::PlaySE("Gacha");
    const float angle = 360.0f * turns + 360.0f * float(slice) / float(slices.size());
    co_await Tween::TurnTo(board, angle, {.duration = 3.2f, .curve = Curve::OutQuart});
    AnimationNow = false;
    if (const auto obtained = CageWindowManager::Window<GetWindow>()) {
        obtained->Open({slices[std::size_t(slice)].prize});
    }
    board->localEulerAngles({0, 0, std::fmod(angle, 360.0f)});
}
