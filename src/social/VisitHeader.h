// In somebody else's home: whose it is, what they say to guests, what a guest can do for them, and the way back.
#pragma once

#include "engine/Component.h"

class Label;
class MessageWindow;
class PopularityFloorItem;
class Sprite;

class VisitHeader : public Component {
public:
    void ReturnMyHome();
    void ToggleComment();                        // folds what they say away, or unfolds it

    // ---- a vote for one of the rooms
    void ChangeVoteMode();                       // begins to choose one, or gives it up
    void SelectVoteFloor(int floorId);
    void VoteFloor();

    Link<Label> visitUserNameLabel, commentLabel;
    Link<Sprite> portrait;                       // one of the cats
    Link<SceneObject> comment;
    Link<SceneObject> addFriendButton, evaluationButton, stampButton;    // each goes when it is done
    Link<Label> evaluationReward, stampReward;   // what it brings; each on a note of its own
    Link<SceneObject> footer, voteBar;           // they take turns at the lower edge
    Link<MessageWindow> popularityWindow, finishVoteWindow;
    std::vector<Link<PopularityFloorItem>> popularityFloorItems;
    Link<Label> voteRewardLabel;

    FIELDS(VisitHeader, visitUserNameLabel, commentLabel, portrait, comment, addFriendButton, evaluationButton, stampButton,
           evaluationReward, stampReward, footer, voteBar, popularityWindow, finishVoteWindow, popularityFloorItems,
           voteRewardLabel)
    CALLS(VisitHeader, ReturnMyHome, ToggleComment, ChangeVoteMode, VoteFloor)

    void OnStart() override;
    void OnStep() override;

private:
    bool commentOpen = true, touched = false;
    int voteFloorId = 0;
};
