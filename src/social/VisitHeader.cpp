#include "social/VisitHeader.h"

#include "app/Errand.h"
#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "app/SceneParts.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Input.h"
#include "engine/Numbers.h"
#include "engine/Tween.h"
#include "net/Deal.h"
#include "net/URL.h"
#include "social/CityData.h"
#include "social/FriendManager.h"
#include "social/PopularityFloorItem.h"
#include "social/PostManager.h"
#include "social/ShowroomManager.h"
#include "social/StampShopWindow.h"
#include "town/ExtensionManager.h"

#include <algorithm>

COMPONENT(VisitHeader)

using Velmora::Scenic::WWW::Json::URL;

namespace {
struct Voted {
    int friendId = 0, otherOS = 0;
    FIELDS(Voted, friendId, otherOS)
};
const Deal<Voted, VoteFloorJson> kVote("vote", URL::VoteFloor2, [](const Voted&, VoteFloorJson&) {}, DealBase::Twice::Harmless, DealBase::Counts::Latest);
}

void VisitHeader::OnStart() {
    object().active(PostManager::VisitMode && PostManager::FriendCityData);
    if (!object().active()) {
        return;
    }
    const CityData& home = *PostManager::FriendCityData;
    visitUserNameLabel->text(
        LocalizationCustom::Format("home of", LocalizationCustom::LocalizeType::Normal, {home.GetUserName()}));
    commentLabel->text(home.GetUserComment());
    if (!home.catExtra.empty()) {
        portrait->spriteName("face_" + NumberText(home.catExtra[0].catNo));
    }
}

// The greeting goes with the first touch, and comes again when it is asked for.
void VisitHeader::OnStep() {
    if (Input::pointerWentUp() && !std::exchange(touched, true) && commentOpen) {
        ToggleComment();
    }
    const auto offer = [](const Link<SceneObject>& button, const Link<Label>& reward, int worth) {
        Show(button, worth >= 0);
        if (reward) {
            reward->object().parent()->active(worth > 0);
            reward->text("x" + NumberText(worth));
        }
    };
    Show(addFriendButton, !PostManager::IsFriend);
    offer(evaluationButton, evaluationReward, PostManager::VoteRewardNum);
    offer(stampButton, stampReward, PostManager::SendStampRewardNum);
}
void VisitHeader::ToggleComment() {
    commentOpen = !commentOpen;
    Tween::ScaleTo(comment, commentOpen ? 1.0f : 0.0f, {.duration = 0.25f, .curve = commentOpen ? Curve::OutBack : Curve::InCubic});
}

void VisitHeader::ReturnMyHome() {
    if (SceneManager2::instance && SceneManager2::instance->isLeaving()) {
        return;
    }
    FriendManager::StrokeAnimal(PostManager::UserId, PostManager::OtherOS);
    PostManager::UserId = 0;
    PostManager::VisitMode = false;
    SceneManager2::To(ShowroomManager::WayBack());
}

// ---------------------------------------------------------------------------------------------------------------- the vote

void VisitHeader::ChangeVoteMode() {
    constexpr float below = -170;
    PostManager::VoteMode = !PostManager::VoteMode;
    Tween::MoveTo(footer, Axes::Y(PostManager::VoteMode ? below : 0), {.duration = 0.3f, .curve = Curve::OutQuart});
    Tween::MoveTo(voteBar, Axes::Y(PostManager::VoteMode ? 0 : below), {.duration = 0.3f, .curve = Curve::OutQuart});
    if (ExtensionManager::Instance) {
        ExtensionManager::Instance->AskForFloor(
            PostManager::VoteMode ? [self = Link<VisitHeader>(*this)](int floor) { self->SelectVoteFloor(floor); }
                                  : std::function<void(int)>());
    }
}

void VisitHeader::SelectVoteFloor(int floorId) {
    voteFloorId = floorId;
    const std::vector<int> open = SaveData::instance->GetExtensionFloorList(true);
    for (const Link<PopularityFloorItem>& item : popularityFloorItems) {
        item->SetInfo(std::ranges::find(open, item->floorId) != open.end(), item->floorId == floorId);
    }
    popularityWindow->Open();
}

void VisitHeader::VoteFloor() {
    const Voted voted{PostManager::UserId, PostManager::OtherOS};
    const FormFields form{{"deviceId", Global::deviceId}, {"friendId", voted.friendId}, {"otherOS", voted.otherOS}, {"floorId", voteFloorId}};
    kVote.Ask(form, voted, [self = Link<VisitHeader>(*this), errand = Errand::Begin()](const VoteFloorJson&, bool) {
        StampShopWindow::Forget();               // it tells of friend points, too
        if (!self) {
            return;
        }
        Write(self->voteRewardLabel, PostManager::VoteRewardNum > 0 ? "x" + NumberText(PostManager::VoteRewardNum) : "");
        PostManager::VoteRewardNum = -1;
        if (errand.End()) {
            self->popularityWindow->CloseWhenOpened();
            self->finishVoteWindow->Open();
            if (PostManager::VoteMode) {
                self->ChangeVoteMode();
            }
        }
    });
}
