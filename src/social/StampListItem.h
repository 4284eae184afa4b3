// A stamp that somebody has sent.
#pragma once

#include "engine/Component.h"
#include "social/StampData.h"

class FriendManager;
class Label;
class StampLoader;

class StampListItem : public Component {
public:
    void Initialize(FriendManager& manager, const StampDataDto& stamp, DateTime now, int place);
    static std::string Age(TimeSpan age);        // "5 min ago"

    // ---- buttons
    void ClickVisit();
    void AddFriend();
    void ClickReply();

    Link<Label> timeLabel, nameLabel, rewardLabel;
    Link<Sprite> iconSprite, iconBack;
    Link<SceneObject> addButtonObject, noVisitObject, replyButton, replyReward, answered;
    Link<StampLoader> stampParent;

    FIELDS(StampListItem, timeLabel, nameLabel, rewardLabel, iconSprite, iconBack, addButtonObject, noVisitObject, replyButton,
           replyReward, answered, stampParent)
    CALLS(StampListItem, ClickVisit, AddFriend, ClickReply)

private:
    Link<FriendManager> friendManager;
    StampDataDto stampDataDto;
};
