// The player's records, and 45 trophies for hours of play, logins and cleared stages. Nothing is given here.
#pragma once

#include "engine/Component.h"

class Label;
class MessageWindow;
class Tabs;

class RecordManager : public Component {
public:
    static std::string TimeText(double seconds);         // "1.02:03:04"

    void Open();
    void SwitchTab(std::string tab);                     // "Record", "Trophy"
    void Tell(std::string trophy);                       // what it is for; from 0 to 44

    // Set in the scene.
    Link<MessageWindow> window;
    Link<Tabs> tabs;
    Link<SceneObject> recordWindow, trophyWindow;
    std::vector<Link<Label>> values;                     // time, logins, stages, endless score
    std::vector<Link<SceneObject>> titles, planks;       // three planks of five for each kind
    Link<SceneObject> says;
    Link<Label> whatLabel, wordLabel;

    FIELDS(RecordManager, window, tabs, recordWindow, trophyWindow, values, titles, planks, says, whatLabel, wordLabel)
    CALLS(RecordManager, Open, SwitchTab, Tell)

    void OnStep() override;

private:
    void ShowTrophies();
    float sayTime = 0;
};
