#include "event/EventManager.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "data/Amount.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Time.h"
#include "event/EventGacha.h"
#include "event/EventTutorialManager.h"
#include "event/EventVisitor.h"
#include "net/AtlasList.h"
#include "net/Post.h"
#include "net/URL.h"
#include "shop/BuyDiamondWindow.h"

#include <algorithm>

COMPONENT(EventManager)

using namespace Velmora::Scenic::WWW::Json;

namespace {
DateTime serverTime, deviceTime;                       // when it was heard, by either clock
SaveData::Data& Player() { return SaveData::instance->data; }
}

// By the phone's clock since then: who sets it an hour on has an hour less of the event.
DateTime EventManager::Now() {
    return serverTime.isNever() ? Clock::Now() : serverTime + (Clock::Now() - deviceTime);
}
void EventManager::Now(DateTime time) {
    serverTime = time;
    deviceTime = Clock::Now();
}

bool EventManager::IsActive() { return mstEvent && mstEvent->EndDatetime() > Now(); }
bool EventManager::IsReceive() { return mstEvent && mstEvent->ReceiveDatetime() > Now(); }
bool EventManager::ChangedSince(DateTime then) {
    const auto passed = [&](DateTime moment) { return then < moment && moment <= Now(); };
    return mstEvent && (passed(mstEvent->EndDatetime()) || passed(mstEvent->ReceiveDatetime()));
}
bool EventManager::IsFinishTutorial() {
    constexpr int finished = 1;
    return !mstEvent || (Player().eventTutorialId == mstEvent->id && Player().eventTutorialPhase == finished);
}

// A request that fails leaves what was known.
void EventManager::OnStart() {
    Instance = *this;
    SaveData::DrawVisitor = [] { return mstEvent ? mstEvent->GetEventVisitorOccurrenceNum() : -1; };
    Vm::Json::JsonController<MstEvent>(URL::GetEvent(), [this](MstEvent& reply) { SuccessGetEvent(reply); }, nullptr,
                                       {{"deviceId", Global::deviceId}, {"appVer", Post::AppVerCode}}, this);
}

void EventManager::SuccessGetEvent(const MstEvent& reply) {
    const DateTime time = DateTime::Parse(reply.serverDateTime);
    Now(time.isNever() ? Clock::Now() : time);         // also while nothing runs: other events go by it
    if (reply.id < 1 || reply.need_ver > Post::AppVerCode) {
        mstEvent.reset();
        return;
    }
    mstEvent = reply;
    std::erase_if(mstEvent->rewardList, [](const MstEventReward& one) { return !IsAmount(one.reward_volume); });
    if (IsActive() && Player().eventVisitorOccurrenceNum <= 0) {
        SaveData::instance->InitializeEventVisitor();
    }
    if (IsActive() && visitors) {
        visitors->CheckCreateVisitor();
        gacha->Return();
    }
    if (IsActive() || IsReceive()) {
        if (headerSprite) {
            headerSprite->picture(AtlasList::ItemPicture(SaveData::instance->GetMstItem(mstEvent->target_item)));
        }
        CheckReward();
    }
    if (IsActive() && !IsFinishTutorial()) {
        EventTutorialManager::LoadRoom();              // so that its button leads there at once
    }
}

void EventManager::CheckReward() const {
    const std::optional<Tbl_Event> row = GetEventData();
    Show(headerNotice, row && !GetNotReceivedReward(*row).empty());
}

// ------------------------------------------------------------------------------------------------------ the player's part

std::optional<Tbl_Event> EventManager::GetEventData() {
    if (!mstEvent) {
        return std::nullopt;
    }
    ORMAccess& rows = *SaveData::instance->oRMAccess;
    if (!rows.GetEventData(mstEvent->id)) {
        rows.InsertEventData(mstEvent->id);
    }
    return rows.GetEventData(mstEvent->id);
}

bool EventManager::IsReceivedReward(const std::vector<Tbl_Event::GetData>& received, int dataId) {
    const auto known = std::ranges::find(received, dataId, &Tbl_Event::GetData::rewardId);
    return known != received.end() && known->count > 0;
}

std::vector<MstEventReward> EventManager::GetNotReceivedReward(const Tbl_Event& row) {
    if (!mstEvent) {
        return {};
    }
    std::vector<MstEventReward> due = mstEvent->GetEventCollectRewardListFromCount(row.count());
    for (const Tbl_Event::GetData& received : row.LoadGetData()) {
        std::erase_if(due, [&](const MstEventReward& one) { return one.data_id == received.rewardId; });
    }
    return due;
}

std::vector<ObtainedItem> EventManager::ReceiveRewards() {
    std::vector<ObtainedItem> obtained;
    std::optional<Tbl_Event> row = GetEventData();
    if (!row) {
        return obtained;
    }
    for (const MstEventReward& one : GetNotReceivedReward(*row)) {
        row->AddGetData(one.data_id, 1);
        SaveData::instance->oRMAccess->UpdateEventData(*row);          // and what it brings, in the same change
        BuyDiamondWindow::GetItem(one.rewardCategory(), one.reward_id, one.reward_volume);
        obtained.push_back({one.rewardCategory(), one.reward_id, one.reward_volume});
    }
    if (Instance) {
        Instance->CheckReward();
    }
    return obtained;
}

void EventManager::AddProgress(const Link<FurnitureManager>& kitchen, int itemId, int volume) {
    if (!IsActive() || itemId != mstEvent->target_item) {
        return;
    }
    std::optional<Tbl_Event> row = GetEventData();
    if (!row) {
        return;
    }
    row->count(row->count() + volume);
    SaveData::instance->oRMAccess->UpdateEventData(*row);
    if (Instance) {
        Instance->CheckReward();
        Instance->gacha->Delivered(kitchen);
        Instance->visitors->Delivered();
    }
}

// --------------------------------------------------------------------------------------------------------- what is said of it

std::string EventManager::RestTime() {
    if (!IsActive() && !IsReceive()) {
        return "";
    }
    const TimeSpan rest = (IsActive() ? mstEvent->EndDatetime() : mstEvent->ReceiveDatetime()) - Now();
    const auto in = [](int count, const char* unit) { return NumberText(count) + LocalizationCustom::Get(unit, LocalizationCustom::LocalizeType::Button); };
    return rest.days() > 0 ? in(rest.days(), "143") : rest.hours() > 0 ? in(rest.hours(), "254") : in(std::max(rest.minutes(), 1), "269");
}

// Events keep one clock for all players. Other languages are told which; "Dec/29/2026" is how the game writes a day.
std::string EventManager::DateText(DateTime date, bool withTime) {
    const std::string time = withTime ? " H:mm" : "";
    return LocalizationCustom::Japanese() ? date.Text("yyy/M/d" + time) : date.Text("MMM/d/yyy" + time) + " (JST)";
}

std::string EventManager::GetRankingText(int rank) {
    return rank <= 0 ? "--" : NumberText(rank) + (rank == 1 ? "st" : rank == 2 ? "nd" : rank == 3 ? "rd" : "th");
}

std::string EventManager::ServerText(const std::string& key) {
    const std::string text = LocalizationSrv::Get(key, LocalizationCustom::LocalizeType::Normal);
    return text == key ? LocalizationCustom::Get("1006") : text;
}

void EventManager::StartTelop(std::string text, int loop) {
    if (isUseTelop || !telopWindow || topWindow->openFlag()) {
        return;
    }
    isUseTelop = true;
    telopEnds = false;
    telopLabel->text(text);
    StartRoutine(UpdateTelop(loop));
}
void EventManager::CloseTelop() { telopEnds = true; }

Routine EventManager::UpdateTelop(int loop) {
    constexpr float width = 480;
    const auto to = [this](float x) { telopLabel->object().localPosition({x, telopLabel->object().localPosition().y, 0}); };
    to(width / 2);
    co_await telopWindow->Open();
    for (float x = width / 2; loop > 0 && !telopEnds; co_await NextFrame()) {
        x -= width / telopSpeed * Time::delta();
        if (x < -width / 2 - float(telopLabel->printedSize().x)) {
            x = width / 2;
            loop--;
        }
        to(x);
    }
    co_await telopWindow->CloseWhenOpened();
    isUseTelop = false;
}
