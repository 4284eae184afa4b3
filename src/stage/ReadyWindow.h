// Before a stage: shows which one comes, and starts it. For now it starts it at once.
#pragma once

#include "engine/Component.h"

class StageModeManager;

class ReadyWindow : public Component {
public:
    inline static int SameStage = 0;                   // the stage to show next; 0: the newest
    static int GetNewStage();                          // the first that isn't cleared, at most the last

    void Play();
    void BackCage();

    Link<StageModeManager> stageModeManager;
    Link<SceneObject> stageObject;                     // the board and all that belongs to it, hidden until Play

    void OnStart() override;

    FIELDS(ReadyWindow, stageModeManager, stageObject)
    CALLS(ReadyWindow, Play, BackCage)
};
