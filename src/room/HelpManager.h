// Help in pictures, a page at a time: the pictures say it without words. A paper may have several topics with a tab each; each
// remembers its page.
#pragma once

#include "engine/Component.h"
#include "engine/Preferences.h"

class Label;
class MessageWindow;
class ResourcesBytesLoader;
class Sprite;

class HelpManager : public Component {
public:
    struct HelpStatus {
        std::string spriteName = "Sprite69";     // the text key of what stands before the number of its pictures
        int paperMin = 1, paperMax = 8, paperNo = -1;
        std::vector<int> papers;                 // if only some of them, in this order
        Link<SceneObject> tabOn, tabOff;         // how its tab looks while it is shown, and while another one is
        FIELDS(HelpStatus, spriteName, paperMin, paperMax, paperNo, tabOn, tabOff)
    };

    // The help has been read once: at home, and in a stage.
    [[maybe_unused]] static bool HelpFlag() { return Preferences::GetInt("HelpFlagKey") == 1; }
    static bool PuzzleHelpFlag() { return Preferences::GetInt("PuzzleHelpFlagKey") == 1; }

    void OpenHelp();
    void EndPaper();
    void NextPaper() { Turn(1); }
    void PrevPaper() { Turn(-1); }
    [[maybe_unused]] void ChangeHelp(std::string stringIndex);    // to another topic

    // Set in the scene.
    std::vector<HelpStatus> helpStatusList;
    int statusIndex = 0;
    Link<MessageWindow> window;
    Link<Sprite> card;                           // ends below the page where there is no other one
    Link<ResourcesBytesLoader> page, leaving;    // the page shown, and the one that slides away
    Link<SceneObject> prevPaperButton, nextPaperButton, paperFooter;
    Link<SceneObject> endObject;                 // in place of the next one on the last page
    Link<SceneObject> flagEndObject;             // a mark until the help of a stage has been read
    Link<Label> pageIndexLabel, subject;

    FIELDS(HelpManager, helpStatusList, statusIndex, window, card, page, leaving, prevPaperButton, nextPaperButton, paperFooter, endObject, flagEndObject,
           pageIndexLabel, subject)
    CALLS(HelpManager, OpenHelp, EndPaper, NextPaper, PrevPaper, ChangeHelp)

    void OnStart() override;

private:
    HelpStatus& HelpStatusNow() { return helpStatusList.at(std::size_t(statusIndex)); }
    std::vector<int> Papers();
    void Turn(int pages);
    void ShowPage();
};

// A finger that pulls sideways turns pages.
class PageSwipe : public Component {
public:
    CallList next, previous;
    FIELDS(PageSwipe, next, previous)
    CALLS(PageSwipe, OnPress, OnDrag)
    void OnPress(bool down);
    void OnDrag(Vec2 movement) { way += movement.x; }

private:
    float way = 0;
};
