// The player's records, and 45 trophies for hours of play, logins and cleared stages. Nothing is given here.
#pragma once

#include "engine/Component.h"

class Label;
class MessageWindow;
class RecycledRows;
class Tabs;

class RecordManager : public Component {
public:
    static std::string TimeText(double seconds);         // "1.02:03:04"

    void Open();
    void SwitchTab(std::string tab);                     // "Record", "Trophy"

    // Set in the scene.
    Link<MessageWindow> window;
    Link<Tabs> tabs;
    Link<SceneObject> recordWindow, trophyWindow;
    std::vector<Link<Label>> values;                     // time, logins, stages, endless score
    Link<RecycledRows> trophies;                         // five on a plank

    FIELDS(RecordManager, window, tabs, recordWindow, trophyWindow, values, trophies)
    CALLS(RecordManager, Open, SwitchTab)

    void OnStep() override;
};
