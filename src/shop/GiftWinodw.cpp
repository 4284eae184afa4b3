#include "shop/GiftWinodw.h"

#include "app/MessageWindow.h"
#include "app/SoundManager.h"
#include "app/Tabs.h"
#include "app/UINotice.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Json.h"
#include "engine/World.h"
#include "net/JsonOperation.h"
#include "net/URL.h"
#include "room/CageWindowManager.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/PrizeRow.h"

#include <algorithm>

COMPONENT(GiftWinodw)

using namespace Velmora::Scenic::WWW::Json;

namespace {
// Where those that were asked for stand among the player's stored texts, far from the keys of the record.
constexpr int kAsked = 1000;
using Presents = std::vector<GiftWinodw::Present>;

void Note(const Presents& asked) { SaveData::instance->oRMAccess->StoreStr(kAsked, asked.empty() ? "" : WriteValue(asked).Write(), true); }
bool Holds(const std::vector<int>& list, int id) { return std::ranges::count(list, id) > 0; }
}

// They are stored with the player's state, so that a present leaves this list in the very change that brings it: whenever the game
// ends, it was given or is asked for again. The server says yes as often as it is asked.
Presents GiftWinodw::Asked() {
    Presents asked;
    if (const std::string text = SaveData::instance->oRMAccess->GetDataStr(kAsked).Data; !text.empty()) {
        FromJson(Json::Parse(text), asked);
    }
    return asked;
}

void GiftWinodw::OnStart() {
    if (Global::deviceId.empty()) {              // the server doesn't know this player yet
        return;
    }
    for (const Present& lost : Asked()) {
        Take(lost);
    }
    GetList();
}

void GiftWinodw::ClickOpenButton() {
    CageWindowManager::CancelFunctionStatic();
    GetList();
    messageWindow->Open();
}
void GiftWinodw::GetList() { Ask(false); }
void GiftWinodw::GetHistory() { Ask(true); }

void GiftWinodw::Ask(bool history) {
    tabs->chosen(history);
    const std::string what = history ? "history" : "presents";
    if (historyShown != history) {
        list->Forget();
    }
    historyShown = history;
    if (!list->Ask(what)) {
        return;
    }
    JsonManager::Create(history ? URL::RequestPresentHistory() : URL::RequestPresentList(), [=, this](JsonOperation& reply) {
        const auto data = reply.GetJson<Data>();
        if (!data || !list->Awaits(what)) {
            return data ? void() : list->Fail(what);           // another tab was asked for since
        }
        presents = data->present_list;
        ShowRows(history);
        if (!history) {
            UINotice::SetNotice(UINoticeType::Present, int(presents.size()));
        }
    }, [=, this](JsonOperation&) { list->Fail(what); }, nullptr, {{"device_id", Global::deviceId}})->Start(*this);
}

void GiftWinodw::ShowRows(bool history) {
    list->Show(int(presents.size()), [this, history](SceneObject& object, int index) {
        const Present& present = presents[std::size_t(index)];
        const bool done = history || Holds(taken, present.id);
        PrizeRow& row = *object.GetComponent<PrizeRow>();
        row.Show({RewardCategory(present.presentType), present.elementId, present.elementVolume}, present.userMessage,
                 (history ? present.presentGetTime : present.insertDatetime).substr(0, 10),
                 done ? PrizeRow::State::Done : PrizeRow::State::Ready);
        row.take = [present] { Take(present); };
    });
}
void GiftWinodw::Refresh() {
    if (!historyShown && list->count() > 0) {
        ShowRows(false);
    }
}

void GiftWinodw::Take(const Present& present) {
    static std::vector<int> underWay;
    if (Holds(underWay, present.id) || Holds(taken, present.id)) {
        return;
    }
    underWay.push_back(present.id);
    Presents asked = Asked();
    if (std::ranges::none_of(asked, [&](const Present& one) { return one.id == present.id; })) {
        asked.push_back(present);
        Note(asked);
        SaveData::instance->oRMAccess->Commit();           // before the server hears of it
    }
    JsonManager::Create(URL::RequestPresentItem(), [present](JsonOperation& reply) {
        const auto data = reply.GetJson<Data>();
        Answered(present, data && data->error.empty());
    }, nullptr, [present](JsonOperation&) { std::erase(underWay, present.id); },
    {{"device_id", Global::deviceId}, {"present_id", present.id}})->Start();
}

// The server has decided.
void GiftWinodw::Answered(const Present& present, bool given) {
    Presents asked = Asked();
    std::erase_if(asked, [&](const Present& one) { return one.id == present.id; });
    Note(asked);
    taken.push_back(present.id);
    if (given) {
        SoundManager::PlaySE("GetDiamond");
        BuyDiamondWindow::GetItem(RewardCategory(present.presentType), present.elementId, present.elementVolume);
    }
    UINotice::SetNotice(UINoticeType::Present, std::max(UINotice::GetNotice(UINoticeType::Present) - 1, 0));
    if (auto window = World::FindComponent<GiftWinodw>(true)) {
        window->Refresh();
    }
}
