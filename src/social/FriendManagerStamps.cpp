// The stamps that friends have sent, and the answers to them.
#include "social/FriendManager.h"

#include "data/Global.h"
#include "net/Post.h"
#include "net/URL.h"
#include "social/SendStampManager.h"
#include "social/StampListItem.h"

using Velmora::Scenic::WWW::Json::Post;
using Velmora::Scenic::WWW::Json::URL;

int StampDataDto::GetStampId() const { return needVer > Post::AppVerCode || stampId < 2 ? 1 : stampId; }

void FriendManager::OpenStampList() {
    Turn(Page::Stamps);
    stampList->Load<StampDataJo>(URL::GetStampData2(), {{"deviceId", Global::deviceId}}, [this](const StampDataJo& answer) {
        stamps = answer;
        stampList->Show(int(stamps.stampData.size()), [this](SceneObject& row, int place) {
            row.GetComponent<StampListItem>()->Initialize(*this, stamps.stampData[std::size_t(place)], stamps.now, place);
        });
    });
}

void FriendManager::ReplyStamp(int friendId, int otherOS, const std::string& friendName) {
    sendStampManager->OpenStampSend(friendId, otherOS, friendName, [this, friendId, otherOS](bool rewarded, int friendPoint) {
        FinishSendReply(friendId, otherOS, rewarded, friendPoint);
    });
}

void FriendManager::FinishSendReply(int friendId, int otherOS, bool rewarded, int friendPoint) {
    SetFriendPoint(friendPoint);
    for (StampDataDto& stamp : stamps.stampData) {
        if (stamp.sendUserId == friendId && stamp.otherOS == otherOS) {
            stamp.reply = -1;
        } else if (!rewarded && stamp.reply > 0) {             // no answer pays any more today
            stamp.reply = 0;
        }
    }
    stampList->Refresh();
}
