// What the server says about the plaza that all players share.
#pragma once

#include "engine/Clock.h"
#include "net/JsonController.h"

#include <string>
#include <vector>

struct ParadiseBuildingStatus {
    int id = 0;                                  // of the facility, 1 to 8
    int level = 0;                               // 0: not built yet
    std::string finishDatetime;                  // until then it is under construction
    FIELDS(ParadiseBuildingStatus, id, level, finishDatetime)

    DateTime FinishDatetime() const { return DateTime::Parse(finishDatetime); }
};

// A passenger of the train, who has something to tell; or a decoration for it.
struct MstParadiseTrainDto {
    int id = 0;
    int reward_id = 0, reward_volume = 0;        // given once: 0 coins, 1 diamonds, 2 what the server gives
    std::string image;                           // the passenger's picture
    std::string comment_jp, comment_en, title_jp, title_en, button_jp, button_en, url_android, url_ios;
    int need_ver = 0;                            // of the app
    FIELDS(MstParadiseTrainDto, id, reward_id, reward_volume, image, comment_jp, comment_en, title_jp, title_en, button_jp,
           button_en, url_android, url_ios, need_ver)

    std::string GetComment() const { return InTheirLanguage(comment_jp, comment_en); }
    std::string GetTitle() const { return InTheirLanguage(title_jp, title_en); }
    std::string GetButton() const { return InTheirLanguage(button_jp, button_en); }

private:
    static std::string InTheirLanguage(const std::string& japanese, const std::string& english);
};

struct ParadiseStatusJson : Vm::Json::JsonBase {
    int pointId = 0;                             // of the goal that all gather points for
    std::vector<ParadiseBuildingStatus> buildingStatusList;
    int point = 0, limit = 0, levelUp = 0;       // gathered; as far as the gauge goes; the goal
    int nextBuilding = 0;                        // what the goal builds
    int rewardType = 0, rewardVolume = 0;        // for today's visit
    std::vector<MstParadiseTrainDto> paradiseTrain;
    FIELDS(ParadiseStatusJson, pointId, buildingStatusList, point, limit, levelUp, nextBuilding, rewardType, rewardVolume,
           paradiseTrain)
};
