// A row in the list of an event's presents: one for a number of dishes, or all that a range of places brings.
#pragma once

#include "engine/Component.h"
#include "event/MstEvent.h"

class Label;
class Sprite;

class EventRewardItem : public Component {
public:
    void InitializeCollect(const MstEventReward& reward, bool isReceived, int eventItemId);
    void InitializeRanking(std::vector<MstEventReward> rewards, int upperRank);       // its first place

    // ---- set in the scene
    Link<Sprite> eventItemSprite, rewardSprite;
    Link<Label> needLabel, rewardLabel;
    Link<SceneObject> receivedObject;
    std::string selectColor = "ffffff", otherColor = "ffffff";        // of the present that is shown now, and of the others
    FIELDS(EventRewardItem, eventItemSprite, rewardSprite, needLabel, rewardLabel, receivedObject, selectColor, otherColor)

private:
    std::string Line(const MstEventReward& reward, const std::string& color) const;
    void ShowPicture(const MstEventReward& reward) const;
    void SetRankingReward() const;
    Routine UpdateRewardInfo();

    std::vector<MstEventReward> eventReward;
    std::size_t rewardIdx = 0;
};
