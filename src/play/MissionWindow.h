// Tells the goals of the stage in pictures and words, for two seconds before the first move.
#pragma once

#include "engine/Component.h"

class BlockManager;
class GoalRow;
class MessageWindow;
class StageModeManager;

class MissionWindow : public Component {
public:
    void Open();                                   // a stage that teaches tells them later

    // ---- set in the scene
    Link<MessageWindow> window;
    Link<GoalRow> goals;
    Link<BlockManager> blockManager;
    Link<StageModeManager> stageModeManager;

    FIELDS(MissionWindow, window, goals, blockManager, stageModeManager)

private:
    std::string Text() const;
    Routine Tell();
    static constexpr float closeTime = 2;
};
