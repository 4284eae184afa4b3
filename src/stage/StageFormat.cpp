/*
 * Turns the texts of a stage record into a StageFormat and derives its star world variant. Create
 * pairs the first sixteen texts with members through kNumbers and takes the seventeenth as the
 * board; CreateArray cuts a long list into such records.
 */
#include "stage/StageFormat.h"

#include "engine/Numbers.h"
#include "util/Debug.h"

namespace {
constexpr int StageFormat::* kNumbers[] = {
    &StageFormat::blockColorTotal, &StageFormat::touchTotal, &StageFormat::scoreTotal, &StageFormat::star1,
    &StageFormat::star2, &StageFormat::timeTotal, &StageFormat::clearBlockExistTotal, &StageFormat::clearBlockA,
    &StageFormat::clearBlockB, &StageFormat::clearBlockC, &StageFormat::releaseColor1, &StageFormat::releaseColor2,
    &StageFormat::releaseColor3, &StageFormat::releaseColor4, &StageFormat::releaseColor5, &StageFormat::releaseColor6};
// The board is the one value outside the table, so the table must hold 16 of the 17.
static_assert(std::size(kNumbers) == StageFormat::Total - 1);
}

std::shared_ptr<const StageFormat> StageFormat::Create(int stageId, std::span<const std::string> data) {
    auto fail = [stageId](const std::string& why) {
        Debug::LogError("StageFormat Error : StageId = " + NumberText(stageId) + "\n" + why);
        return nullptr;
    };
    if (data.size() < Total) {
        return fail(NumberText(int(data.size())) + " values");
    }
    auto stage = std::make_shared<StageFormat>();
    stage->stageId = stageId;
    for (std::size_t i = 0; i < std::size(kNumbers); i++) {
        auto number = ReadInt(data[i]);
        if (!number) {
            return fail("no number: " + data[i]);
        }
        (*stage).*kNumbers[i] = *number;
    }
    stage->blocks = data[Total - 1];
    return stage;
}

std::vector<std::shared_ptr<const StageFormat>> StageFormat::CreateArray(int startStageId,
                                                                         std::span<const std::string> data) {
    std::vector<std::shared_ptr<const StageFormat>> stages;
    for (; data.size() >= Total; data = data.subspan(Total)) {
        // A bad record stays in the list as null, so the ids after it don't shift. 40 texts from
        // id 101 on give stages 101 and 102; the last 6 are dropped.
        stages.push_back(Create(startStageId + int(stages.size()), data.first(Total)));
    }
    return stages;
}

StageFormat StageFormat::Harder() const {
    StageFormat harder = *this;
    // Whole division: 20 moves lose 3 and leave 17, 5 lose none, and 0 stays 0, so no limit
    // remains no limit. Limits of its own replace moves and star marks below, but not the time.
    harder.touchTotal -= touchTotal / 6;
    harder.timeTotal -= timeTotal / 6;
    if (starWorld.touchTotal > 0) {
        harder.touchTotal = starWorld.touchTotal;
        harder.star1 = starWorld.star1;
        harder.star2 = starWorld.star2;
    }
    return harder;
}
