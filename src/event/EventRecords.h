// What the server tells about the events that rank their players. The kinds write some members differently; a reply has
// one spelling of each, and the functions find it.
#pragma once

#include "engine/Reflect.h"

#include <optional>
#include <string>
#include <vector>

struct EventInfoDto {
    int eventId = 0;
    std::string eventName, eventNameEn;
    int rankingType02 = 0;                             // 0 the best score counts, 1 a map of stages, 2 all scores together; of a rival: his least score
    int rankingType03 = 0;                             // the map's number; how far a rival's score may be above the least
    int eventState01 = 9, eventState02 = 9;            // the board's height and width
    int eventState03 = 60, eventState04 = 5;           // seconds, colours
    std::string ttlStartDatetime, ttlEndDatetime, ttlStartDatetimeEn, ttlEndDatetimeEn;
    std::optional<std::string> description01, description02, description03, description01En, description02En, description03En;
    int activeFlag = 0;                                // above 0: it runs
    FIELDS(EventInfoDto, eventId, eventName, eventNameEn, rankingType02, rankingType03, eventState01, eventState02, eventState03,
           eventState04, ttlStartDatetime, ttlEndDatetime, ttlStartDatetimeEn, ttlEndDatetimeEn, description01, description02,
           description03, description01En, description02En, description03En, activeFlag)
};

struct EventInformation {
    std::optional<EventInfoDto> eventInfoBean, eventInfoBean2, EventInfoBean, EventInfoBean2;
    int maxScore = 0, maxScore2 = 0, eventUserValue01 = 0;     // the player's score: of the week and the race, against a rival, on the stages
    int isTtlStart = 0, isSunday = 0;                  // it can be played; a balloon may say so
    int rivalId = 0, rivalScore = 0, rivalCatId = 0, rivalBedId = 0;
    std::string rivalName, marketURL;
    FIELDS(EventInformation, eventInfoBean, eventInfoBean2, EventInfoBean, EventInfoBean2, maxScore, maxScore2, eventUserValue01,
           isTtlStart, isSunday, rivalId, rivalScore, rivalCatId, rivalBedId, rivalName, marketURL)

    const EventInfoDto* event() const {
        for (const auto* one : {&eventInfoBean, &EventInfoBean, &eventInfoBean2, &EventInfoBean2}) {
            if (*one) {
                return &**one;
            }
        }
        return nullptr;
    }
};

struct EventRewardDto {
    int id = 0, rankingStatus01 = 0;                   // -1: its picture is a secret
    int ptNeededStart = 0, ptNeededEnd = 0;            // the places, or the stages, that bring it
    int presentCatId = 0, presentId = 0, presentVolume = 0;
    std::string description, descriptionEn;
    FIELDS(EventRewardDto, id, rankingStatus01, ptNeededStart, ptNeededEnd, presentCatId, presentId, presentVolume, description,
           descriptionEn)
};
struct EventReward {
    std::vector<EventRewardDto> eventRewardList, EventRewardBeanList;
    FIELDS(EventReward, eventRewardList, EventRewardBeanList)
    const std::vector<EventRewardDto>& list() const { return eventRewardList.empty() ? EventRewardBeanList : eventRewardList; }
};

struct EventUserRank {
    int userRank = 0, userValue = 0, userValue2 = 0;
    std::string userName, countryCode, updateDatetime;
    FIELDS(EventUserRank, userRank, userValue, userValue2, userName, countryCode, updateDatetime)
};
struct RankListEvent {
    std::optional<EventUserRank> selfRankDto, SelfUserRankDto;         // none: not ranked
    std::vector<EventUserRank> eventRankList, EventUserRankDtoList;
    FIELDS(RankListEvent, selfRankDto, SelfUserRankDto, eventRankList, EventUserRankDtoList)
    const std::optional<EventUserRank>& self() const { return selfRankDto ? selfRankDto : SelfUserRankDto; }
    const std::vector<EventUserRank>& list() const { return eventRankList.empty() ? EventUserRankDtoList : eventRankList; }
};
