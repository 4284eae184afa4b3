// The train of the plaza. Who rides in it has news: says something now and then, and when tapped tells more, with a link
// and a present that every player gets once. Some rows decorate the train instead.
#pragma once

#include "engine/Component.h"
#include "social/ParadiseStatus.h"

class Label;
class MessageWindow;
class ParadiseTextItem;
class Sprite;
class WorldSprite;

class ParadiseTrainManager : public Component {
public:
    using MstParadiseTrainDto = ::MstParadiseTrainDto;
    static constexpr int MaxNum = 4;

    void Initialize(const std::vector<MstParadiseTrainDto>& list);
    void ClickPassenger(const std::string& seat);            // "1" to "4"
    void ClickUrlButton();

    std::vector<MstParadiseTrainDto> paradiseTrainList;      // who rides, by seats

    // Set in the scene.
    std::vector<Link<WorldSprite>> passengerRenderers;       // a seat is the object above
    std::vector<Link<ParadiseTextItem>> commentItemList;     // what each of them says
    Link<SceneObject> firstAnnivObject, balloonObject, confettiObject, catDaysObject;
    Link<MessageWindow> window;
    Link<Label> titleLabel, buttonLabel, rewardLabel;
    Link<SceneObject> urlButton;
    Link<Sprite> rewardSprite, dialogSprite;
    FIELDS(ParadiseTrainManager, passengerRenderers, commentItemList, firstAnnivObject, balloonObject, confettiObject,
           catDaysObject, window, titleLabel, buttonLabel, rewardLabel, urlButton, rewardSprite, dialogSprite)
    CALLS(ParadiseTrainManager, ClickPassenger, ClickUrlButton)

    void OnStep() override;

private:
    void Seat(const MstParadiseTrainDto& row);
    bool RewardWaits(const MstParadiseTrainDto& row) const;
    void Log(int action, int rewardType, int rewardVolume) const;

    std::vector<float> commentCountList;                     // seconds until each of them talks again
    MstParadiseTrainDto currentMst;                          // of the open window
};
