// A stage that another player has made, as an entry of the list of such stages: who made it, and its board in small.
#pragma once

#include "engine/Component.h"
#include "stage/StageFormat.h"

class CreateBlock;
class Label;
class StageSelectManager;

class UserStage : public Component {
public:
    MEMBER_ENUM(DataOffset, BlockColorTotal, TouchTotal, ScoreTotal, Star1, Star2, TimeTotal, ClearBlockExistTotal, ClearBlockA,
                ClearBlockB, ClearBlockC, ReleaseColor1, ReleaseColor2, ReleaseColor3, ReleaseColor4, ReleaseColor5, ReleaseColor6,
                Blocks, Total)

    static bool IsWhole(const std::string& data);          // a stage that can be played
    void Init();                                           // shows what `data` and `userName` say
    std::string Get(DataOffset offset) const;
    void Play();                                           // opens the map's window for it

    std::string data, userName;                            // its record, as it was sent; who made it
    int id = 0;

    // Set in the scene.
    Link<Label> producerNameLabel;
    Link<CreateBlock> blockBase;                           // copied for each cell, so far apart:
    float blockOffsetX = 17, blockOffsetY = 17;
    Link<StageSelectManager> stageSelectManager;

    FIELDS(UserStage, data, userName, id, producerNameLabel, blockBase, blockOffsetX, blockOffsetY, stageSelectManager)
    CALLS(UserStage, Play)

private:
    void blockArrangement();
    std::vector<std::string> stagedata;
};
