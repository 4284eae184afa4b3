// How the hamster race is played, page after page, before the first one.
#pragma once

#include "engine/Component.h"

class Label;
class MessageWindow;
class RaceModeManager;

class RaceTutorial : public Component {
public:
    void HelpOpen();
    void NextHelp();                                   // the last page ends it

    // ---- set in the scene
    Link<MessageWindow> firstWindow;
    Link<Label> helpLabel;
    std::vector<Link<SceneObject>> helpList;           // a picture for each page; its text is "race help 1" …
    Link<RaceModeManager> raceModeManager;

    FIELDS(RaceTutorial, firstWindow, helpLabel, helpList, raceModeManager, helpid)
    CALLS(RaceTutorial, HelpOpen, NextHelp)

private:
    void ShowPage();
    int helpid = 0;
};
