// The hunt for the yarn: what a captain and his rival say to each other before some stages and after them. Lines slide in, one
// below the other; the board is off meanwhile. Whoever shows a talk adds to finishCallMethods what comes after it, then opens it.
#pragma once

#include "engine/Component.h"

class BlockManager;
class Button;
class Label;
class Sprite;

class TalkEventIndex : public Component {              // one line
public:
    Link<Sprite> faceSprite;
    Link<Label> talkLabel;
    Link<Button> okButton;
    FIELDS(TalkEventIndex, faceSprite, talkLabel, okButton)
};

class TalkEvent : public Component {
public:
    struct EventData {
        int stageNumber = -1;
        bool clearEventFlag = false;                   // after the stage is won
        std::vector<int> faces;                        // who speaks, by line: 0 is the player's captain
        std::vector<std::string> talks;                // keys of what they say
    };
    static const std::vector<EventData>& eventDatas();

    void Open(bool clearEventFlag);                    // of the current stage; if it has none, the end comes at once
    void Next();                                       // the button of the newest line
    std::vector<std::function<void()>> finishCallMethods;      // at the end, once

    // ---- set in the scene
    Link<BlockManager> blockManager;
    Link<TalkEventIndex> indexOriginal;
    Link<SceneObject> column;                          // moves up when there are many lines
    Link<Sprite> guest;                                // on the rug, opposite the captain

    FIELDS(TalkEvent, blockManager, indexOriginal, column, guest)
    CALLS(TalkEvent, Open, Next)

    void OnStep() override;

private:
    void CreateIndex(int indexNumber);
    void Finish();

    static constexpr float indexSpanY = 120;
    const EventData* eventData = nullptr;
    std::vector<Link<TalkEventIndex>> indexList;
    int currentIndex = -1;
};
