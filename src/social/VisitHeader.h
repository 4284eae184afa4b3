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
    void ToggleComment();

    // ---- a vote for one of the rooms
    void ChangeVoteMode();                       // begins to choose one, or gives it up
    void SelectVoteFloor(int floorId);
    void SelectVoteFloor(const std::string& floorId);          // of the arrow over it
    void VoteFloor();

    Link<Label> visitUserNameLabel, commentLabel;
    Link<Sprite> portrait;                       // one of the cats
    Link<SceneObject> comment;
    Link<SceneObject> addFriendButton, evaluationButton, stampButton;    // each goes when it is done
    Link<Label> evaluationReward, stampReward;   // what it brings; each on a note of its own
    Link<SceneObject> footer, voteBar;           // they take turns at the lower edge
    Link<SceneObject> arrow;                     // the template of those over the rooms
    Link<MessageWindow> popularityWindow, finishVoteWindow;
    std::vector<Link<PopularityFloorItem>> popularityFloorItems;
    Link<Label> voteRewardLabel;

    FIELDS(VisitHeader, visitUserNameLabel, commentLabel, portrait, comment, addFriendButton, evaluationButton, stampButton,
           evaluationReward, stampReward, footer, voteBar, arrow, popularityWindow, finishVoteWindow, popularityFloorItems,
           voteRewardLabel)
    CALLS(VisitHeader, ReturnMyHome, ToggleComment, ChangeVoteMode, SelectVoteFloor, VoteFloor)

    void OnStart() override;
    void OnStep() override;

private:
    void ShowArrows();
    std::vector<Link<SceneObject>> arrows;
    int voteFloorId = 0;
    bool isConnect = false;
};
