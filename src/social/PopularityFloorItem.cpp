#include "social/PopularityFloorItem.h"

#include "app/SceneParts.h"

#include <algorithm>

COMPONENT(PopularityFloorItem)

void PopularityFloorItem::SetInfo(bool open, int rank) {
    Show(selectObject, rank > 0);
    Show(notOpenObject, !open);
    if (rank > 0 && flagObject) {
        flagObject->localScale(Vec3(1.0f / float(rank)));
    }
}

std::vector<int> VoteFloorJson::Ranks(const std::vector<int>& floors, const std::vector<int>& open) const {
    const int shown = open.size() > 3 ? 2 : 1;
    std::vector<VoteFloorDto> sorted = voteFloor;
    std::ranges::sort(sorted, {}, [](const VoteFloorDto& votes) { return std::pair(-votes.voteCount, votes.floorId); });
    std::vector<int> ranks;
    for (const int floor : floors) {
        int rank = 1, place = 0;
        for (std::size_t i = 0; i < sorted.size(); i++) {
            rank += i > 0 && sorted[i].voteCount < sorted[i - 1].voteCount;
            if (sorted[i].floorId == floor) {
                place = sorted[i].voteCount > 0 ? rank : 0;
                break;
            }
        }
        ranks.push_back(place <= shown && std::ranges::find(open, floor) != open.end() ? place : 0);
    }
    return ranks;
}
