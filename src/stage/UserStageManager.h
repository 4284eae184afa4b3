// The list of the stages that players have made and posted, in two columns.
#pragma once

#include "engine/Component.h"

class UserStage;

class UserStageManager : public Component {
public:
    struct StageData {
        int id = 0, user_id = 0, play_count = 0, star3 = 0, star2 = 0, star1 = 0, good = 0;
        std::string user_name, stage_data;
        FIELDS(StageData, id, user_id, user_name, play_count, star3, star2, star1, good, stage_data)
    };
    struct StageDataList {
        std::vector<StageData> stageList;
        FIELDS(StageDataList, stageList)
    };

    void LoadUserStage();                        // asks the server for them anew
    std::vector<Link<UserStage>> stageList;      // the entries

    // Set in the scene.
    Link<UserStage> stageBase;                   // copied: the first stands there, the second mirrored beside it
    float OffsetY = 260;                         // from row to row
    FIELDS(UserStageManager, stageList, stageBase, OffsetY)
    CALLS(UserStageManager, LoadUserStage)

    void OnStart() override { LoadUserStage(); }

private:
    void Clear();
    void Show(const StageDataList& reply);
};
