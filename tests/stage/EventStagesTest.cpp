// The stages of the event world can be read, whichever table is in force.
#include "Game.h"
#include "stage/Event1StageData.h"
#include "stage/StageFormat.h"

TEST(EventStages, TheChosenTableHoldsWholeRecords) {
    for (auto [number, total] : {std::pair(0, 30), {2, 50}, {-1, 30}, {5, 30}}) {
        Event1StageData::EventDataNo = number;
        EXPECT_EQ(Event1StageData::stageTotal(), total);
        for (const auto& stage : StageFormat::CreateArray(1, Event1StageData::GetEventData())) {
            EXPECT_TRUE(stage);
        }
    }
}
