/*
 * OpenStampSend notes the receiver and the callback, opens the window and loads the stamps, after
 * which CreateStampList chooses the first one. Each choice runs through ClickStampItem, which
 * keeps `currentStamp`, the large picture, the button and the check marks in step. SendStamp asks
 * the server, and its answer updates the visit, calls back whoever opened the window, and then
 * closes it and shows the reward.
 */
#include "social/SendStampManager.h"

#include "app/Errand.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Button.h"
#include "net/Deal.h"
#include "net/URL.h"
#include "social/CityData.h"
#include "social/PostManager.h"
#include "social/StampItem.h"
#include "social/StampLoader.h"
#include "social/StampShopWindow.h"
#include "town/CityMissionManager.h"

COMPONENT(SendStampManager)

using Velmora::Scenic::WWW::Json::URL;

static const Deal<Nothing, FriendInfoJson> kStamp("sent stamp", URL::SendStamp3, [](const Nothing&, FriendInfoJson&) {
    CityMissionManager::AddMissionProgress(CityMissionManager::MissionType::SendStamp);
}, DealBase::Twice::Harmless);

void SendStampManager::ClickHeaderStampButton() {
    // Does nothing when no friend's city is there.
    if (PostManager::FriendCityData) {
        OpenStampSend(PostManager::UserId, PostManager::OtherOS, PostManager::FriendCityData->GetUserName(), nullptr);
    }
}

void SendStampManager::OpenStampSend(int friendId, int otherOS, const std::string& friendName, Finish finish) {
    const PlayerRecord& player = SaveData::instance->data;
    const auto text = [](const char* key, const std::string& name) {
        return LocalizationCustom::Format(key, LocalizationCustom::LocalizeType::Normal, {name});
    };
    replyUserId = friendId;
    replyOtherOS = otherOS;
    finishSendAction = std::move(finish);
    WriteName(receiveUserLabel, text("send to", friendName));
    WriteName(sendUserLabel, text("sent from", PlayerName(player.userName)));
    ShowFace(favoriteIcon, std::max(player.favoriteAnimalId, 1));
    sendStampWindow->Open();
    // Clears the choice of the last opening, in the member and in the picture alike.
    stampParent->Load(currentStamp = 0);
    sendButton->usable(false);                   // until one is chosen
    // The list comes by callback, so the window can be open before there is anything to choose.
    StampShopWindow::LoadStamps(*list, [this] { CreateStampList(); });
}

void SendStampManager::CreateStampList() {
    stamps = StampShopWindow::GetSendable();
    // Id 0 when there are no stamps: the button then stays off.
    ClickStampItem(stamps.empty() ? 0 : stamps[0].id);
}

void SendStampManager::ClickStampItem(int stampId) {
    currentStamp = stampId;
    sendButton->usable(stampId > 0);
    stampParent->Load(stampId);
    // Runs through the whole list again so that the check leaves the old cell and appears on the
    // new one. Each cell's click leads back here with its id.
    list->Show(int(stamps.size()), [this](SceneObject& cell, int place) {
        const StampDto& stamp = stamps[std::size_t(place)];
        StampItem& item = *cell.GetComponent<StampItem>();
        item.InitializeList(stamp, [this](int id) { ClickStampItem(id); });
        item.SetCheck(stamp.id == currentStamp);
    });
}

void SendStampManager::SendStamp() {
    if (currentStamp <= 0) {
        return;
    }
    // Receiver and callback are copied, because another OpenStampSend may overwrite the members
    // before the answer comes. The link to this manager lets the answer notice that it is gone.
    const auto sent = [self = Link<SendStampManager>(*this), userId = replyUserId, otherOS = replyOtherOS,
                       finish = finishSendAction, errand = Errand::Begin()](const FriendInfoJson& answer, bool) {
        // Only a stamp to the player who is being visited when the answer arrives counts for the
        // visit; a reply to somebody else leaves it alone.
        if (userId == PostManager::UserId && otherOS == PostManager::OtherOS) {
            PostManager::SendStampRewardNum = -1;              // one for each visit
        }
        StampShopWindow::Forget();               // the friend points have changed
        // Comes before the errand is ended, so the callback doesn't depend on what End returns.
        if (self && finish) {
            finish(answer.visitedFlag == 1, answer.receiveReward);
        }
        if (errand.End()) {
            self->sendStampWindow->CloseWhenOpened();
            // An answer without points closes the window and shows no reward.
            if (answer.friendPoint > 0) {
                Write(self->stampRewardLabel, "x" + NumberText(answer.friendPoint));
                self->stampRewardWindow->Open();
            }
        }
    };
    kStamp.Ask({{"deviceId", Global::deviceId}, {"friendId", replyUserId}, {"otherOS", replyOtherOS}, {"stampId", currentStamp}}, {}, sent);
}

void SendStampManager::ClickStampShopButton() {
    // The shop's callback rebuilds the list, which also moves the choice back to the first stamp.
    stampShopWindow->Open([this] { CreateStampList(); });
}
