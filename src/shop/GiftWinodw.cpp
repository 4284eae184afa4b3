#include "shop/GiftWinodw.h"

#include "app/MessageWindow.h"
#include "app/SoundManager.h"
#include "app/Tabs.h"
#include "app/UINotice.h"
#include "data/Amount.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Json.h"
#include "engine/World.h"
#include "net/Deal.h"
#include "net/URL.h"
#include "net/UserStatus.h"
#include "room/CageWindowManager.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/PrizeRow.h"

#include <algorithm>

COMPONENT(GiftWinodw)

static const bool kForgets = UserStatus::SignIn([](bool) { GiftWinodw::Forget(); });

using namespace Velmora::Scenic::WWW::Json;

namespace {
const Deal<GiftWinodw::Present, GiftWinodw::Data> kPresent("present", URL::RequestPresentItem, GiftWinodw::Given, DealBase::Twice::Harmless);

bool Holds(const std::vector<int>& list, int id) { return std::ranges::count(list, id) > 0; }
}

void GiftWinodw::OnStart() {
    if (Global::deviceId.empty()) {              // the server doesn't know this player yet
        return;
    }
    constexpr int older = 1000;                  // where versions before this one noted what they had asked for
    ORMAccess& rows = *SaveData::instance->oRMAccess;
    if (const std::string text = rows.GetDataStr(older).Data; !text.empty()) {
        std::vector<Present> asked;
        FromJson(Json::Parse(text), asked);
        rows.StoreStr(older, "", true);
        std::ranges::for_each(asked, Take);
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
    if (historyShown != history) {
        list->Forget();
    }
    historyShown = history;
    list->Load<Data>(history ? URL::RequestPresentHistory() : URL::RequestPresentList(), {{"device_id", Global::deviceId}}, [=, this](const Data& answer) {
        presents = answer.present_list;
        if (!history) {
            KeepAsked();
        }
        std::erase_if(presents, [](const Present& present) { return !IsAmount(present.elementVolume); });
        ShowRows(history);
        if (!history) {
            UINotice::SetNotice(UINoticeType::Present, int(presents.size()));
        }
    });
}

// What was taken without an answer has left the server's list, but hasn't come: its row stays, and can be tapped again.
void GiftWinodw::KeepAsked() {
    for (const Present& asked : kPresent.Unanswered()) {
        if (std::ranges::count(presents, asked.id, &Present::id) == 0) {
            presents.insert(std::ranges::find_if(presents, [&](const Present& other) { return other.id > asked.id; }), asked);
        }
    }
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
    if (!Holds(taken, present.id)) {
        kPresent.Ask({{"device_id", Global::deviceId}, {"present_id", present.id}}, present, {}, [](const std::string& error) {
            if (auto window = World::FindComponent<GiftWinodw>(true); window && !error.empty()) {
                window->Ask(window->historyShown);             // what isn't given any more is not in the list either
            }
        });
    }
}

void GiftWinodw::Given(const Present& present, Data&) {
    taken.push_back(present.id);
    SoundManager::PlaySE("GetDiamond");
    BuyDiamondWindow::GetItem(RewardCategory(present.presentType), present.elementId, present.elementVolume);
    UINotice::SetNotice(UINoticeType::Present, std::max(UINotice::GetNotice(UINoticeType::Present) - 1, 0));
    if (auto window = World::FindComponent<GiftWinodw>(true)) {
        window->Refresh();
    }
}
