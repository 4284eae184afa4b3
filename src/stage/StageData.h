// The stages of the main world, and the boards that are no stage of a world. WorldManager answers which of them is played.
#pragma once

#include "stage/StageFormat.h"

#include <memory>
#include <string>
#include <vector>

class StageData {
public:
    // The shipped stages, then the delivered ones over them, by id. Stage n of the main world stands at place n - 1.
    inline static std::vector<std::shared_ptr<const StageFormat>> StageFormatData;
    static void Load();
    inline static std::vector<std::shared_ptr<const StageFormat>> DifficultStageData;       // the same boards in the star world
    static int stageTotal() { return int(StageFormatData.size()); }

    inline static int stageNumber = -1, worldNumber = -1;      // of the main world, from 1; set through WorldManager
    inline static int difficultStageNumber = -1;               // of the star world

    // ---- what is played, as others ask for it; StageModeManager::SetKind says it
    [[maybe_unused]] static bool EndlessEventFlag();           // an endless event board
    [[maybe_unused]] static bool OldMapEventFlag();            // a stage of the built-in event world
    static bool NotUpdateFlag();                               // the main world's progress stays as it is

    // ---- boards that are no stage of a world: seventeen texts each, as StageFormat takes them
    inline static std::vector<std::string> endlessEventStageData, CreateEventStageData, TryStageData;
    static void SetEventStageData(int colors, int seconds, int height, int width);
    static void SetCreateStageData(const std::string& record);     // a player's own stage
    [[maybe_unused]] static void SetTryStageData(const std::string& record);    // one that is tried out

    // ---- scripted colours of the stages that teach
    struct TutorialStageData {
        int stageNo;
        std::vector<int> FirstColor;       // of each cell of the first board, row after row
        std::vector<int> NextColor;        // of what falls next, row after row
    };
    static const std::vector<TutorialStageData> tutorialStageData;
    static int InitTutorialStageData(int stageNo);                 // its place there; -1 when it has no script
    static std::vector<int> GetTutorialStageData(int index);       // its NextColor, to be used up
};
