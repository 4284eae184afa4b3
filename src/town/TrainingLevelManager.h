// The training level, which grows with the town's experience, and its stamina.
#pragma once

class TrainingLevelManager {
public:
    static int ChangeLevelNum();          // from 1
    inline static bool Video = false;     // a video paid for the stamina
};
