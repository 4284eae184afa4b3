// The stages of the built-in event world: tables of records, seventeen texts each, as StageFormat::CreateArray takes them.
#pragma once

#include <memory>
#include <string>
#include <vector>

struct EventRewardDto;
struct StageFormat;

class Event1StageData {
public:
    inline static int worldNumber = -1, stageNumber = -1;
    inline static int EventDataNo = 0;                 // the table in force; the event managers choose it
    static constexpr int EventNo = 7;

    static const std::vector<std::string>& GetEventData();
    [[maybe_unused]] static int stageTotal();
    static std::vector<std::shared_ptr<const StageFormat>>& Stages();      // of the table in force

    static const EventRewardDto* Treasure(int stage);  // that the event has put there; none: nothing
    static void NoteTreasure(int stage);               // the next play brings it, if it is of this world and the first clear
};
