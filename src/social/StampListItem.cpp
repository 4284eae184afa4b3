#include "social/StampListItem.h"

#include "app/SceneParts.h"
#include "engine/Numbers.h"
#include "social/FriendManager.h"
#include "social/PostManager.h"
#include "social/StampLoader.h"

COMPONENT(StampListItem)

void StampListItem::Initialize(FriendManager& manager, const StampDataDto& stamp, DateTime now, int place) {
    friendManager = manager;
    stampDataDto = stamp;
    WriteName(nameLabel, stamp.GetFriendName());
    Write(timeLabel, Age(now - stamp.insertDatetime));
    ShowFace(iconSprite, stamp.GetIconId());
    ShowCard(iconBack, place);
    stampParent->Load(stamp.GetStampId());
    Show(addButtonObject, stamp.isFriend != 1);
    Show(noVisitObject, stamp.isVisit != 1);
    Show(replyButton, stamp.reply >= 0);
    Show(answered, stamp.reply < 0);
    Show(replyReward, stamp.reply > 0);
    Write(rewardLabel, "x" + NumberText(stamp.reply));
}

std::string StampListItem::Age(TimeSpan age) {
    const auto text = [](const char* key) { return LocalizationCustom::Get(key); };
    if (age.days() >= 99) {
        return text("906") + "99" + text("905");
    }
    if (age.days() >= 1) {
        return NumberText(age.days()) + text("904");
    }
    if (age.hours() >= 1) {
        return NumberText(age.hours()) + text("903");
    }
    return NumberText(std::max(1, age.minutes())) + text("902");
}

void StampListItem::ClickVisit() {
    PostManager::VisitFromUserId(stampDataDto.sendUserId, stampDataDto.otherOS, PostManager::WindowType::Friend);
}
void StampListItem::AddFriend() {
    if (friendManager) {
        friendManager->AddStampFriend(stampDataDto.sendUserId, stampDataDto.otherOS);
    }
}
void StampListItem::ClickReply() {
    if (friendManager) {
        friendManager->ReplyStamp(stampDataDto.sendUserId, stampDataDto.otherOS, stampDataDto.GetFriendName());
    }
}
