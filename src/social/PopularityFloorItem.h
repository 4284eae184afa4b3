// A room in the picture of all floors: where votes are counted, or given.
#pragma once

#include "engine/Component.h"

class PopularityFloorItem : public Component {
public:
    void SetInfo(bool open, int rank);           // rank 1 has the largest flag; 0: none

    int floorId = 0;
    Link<SceneObject> selectObject, flagObject, notOpenObject;

    FIELDS(PopularityFloorItem, floorId, selectObject, flagObject, notOpenObject)
};

// Votes for the rooms of one home.
struct VoteFloorDto {
    int floorId = 0, voteCount = 0;
    FIELDS(VoteFloorDto, floorId, voteCount)
};
struct VoteFloorJson {
    std::vector<VoteFloorDto> voteFloor;
    FIELDS(VoteFloorJson, voteFloor)

    // The places of these floors, in their order: as many votes, the same place. 0: none of the places that are shown.
    std::vector<int> Ranks(const std::vector<int>& floors, const std::vector<int>& open) const;
};
