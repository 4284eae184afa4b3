// Nine missions of the town, and a tenth for having collected them. Whoever lets the player do such a thing calls AddMissionProgress.
// Collected cards turn over and show a part of one picture. Nothing begins them anew.
//
// Their progress stands in SaveData::cityMissionList: a number for each, and behind them the bits of those that were collected.
#pragma once

#include "data/RewardCategory.h"
#include "data/SaveDataTypes.h"
#include "engine/Component.h"

class GetWindow;
class Label;
class MessageWindow;
class Sprite;

class CityMissionManager : public Component {
public:
    using MissionType = CityMissionType;
    struct CityMission {
        MissionType id;
        int needCount;
        RewardCategory rewardCategory;
        int rewardItem, rewardVolume;
        const char* picture;
    };
    static const CityMission* GetCityMission(MissionType type);          // none for None and Received
    static int Progress(MissionType type);
    static bool CheckReceive(MissionType type);                          // its reward was received
    static void AddMissionProgress(MissionType type, int count = 1);     // counts from when the list was opened first
    static bool Receive(MissionType type);                               // pays once; false: not ready, or paid before

    void Open();
    void OpenDetail(std::string number);
    void GetReward();
    void RotateItem();                           // the card that was collected last turns over
    void CloseAllClear();

    // Set in the scene.
    Link<MessageWindow> listWindow, detailWindow, allClearWindow;
    Link<GetWindow> rewardWindow;
    std::vector<Link<SceneObject>> cards;        // each a MissionCard
    Link<Sprite> missionSprite, rewardSprite;
    Link<Label> countLabel, rewardLabel, allLabel;
    Link<Sprite> countMeter, allMeter;
    Link<SceneObject> button, photo;             // the photo: all nine together
    Link<SceneObject> rotateFilter;              // nothing can be tapped while a card turns

    FIELDS(CityMissionManager, listWindow, detailWindow, allClearWindow, rewardWindow, cards, missionSprite, rewardSprite, countLabel, rewardLabel, allLabel,
           countMeter, allMeter, button, photo, rotateFilter)
    CALLS(CityMissionManager, Open, OpenDetail, GetReward, RotateItem, CloseAllClear)

    void OnStart() override { SetNotice(); }

private:
    static void SetNotice();
    void ShowCards();
    void ShowCard(MissionType type, bool turned);
    void CheckAllClear();
    void ShowReward(MissionType type);
    Routine Turn(MissionType type);
    MissionType current = MissionType::None, turning = MissionType::None;
};
