// The hunt for the yarn: what a captain and his rival say to each other before some stages and after them. Lines slide in, one
// below the other; the board is off meanwhile. A touch anywhere brings the next line, and who wants to play skips it all. Whoever shows a
// talk adds to finishCallMethods what comes after it, then opens it.
#pragma once

#include "engine/Component.h"

class BlockManager;
class Button;
class Label;
class Sprite;

class TalkEventIndex : public Component {              // one line
public:
    Link<Sprite> card, faceSprite;                     // the face stands on a card
    Link<Label> talkLabel;
    Link<Button> okButton;
    FIELDS(TalkEventIndex, card, faceSprite, talkLabel, okButton)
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

    // The current stage's, before it or after it is won; none: nobody says anything then.
    static const EventData* Find(bool clearEventFlag);
    static TalkEvent* Of(const Link<SceneObject>& object) { return object ? object->GetComponent<TalkEvent>() : nullptr; }
    static bool IsNew();                               // nobody has been told how this stage begins. Asked once
    void Open(bool clearEventFlag);                    // if there is none, the end comes at once
    void Next();                                       // a touch anywhere
    bool Skip();                                       // to the end. False: there is no talk
    std::vector<std::function<void()>> finishCallMethods;      // at the end, once

    // ---- set in the scene
    Link<BlockManager> blockManager;
    Link<TalkEventIndex> indexOriginal;
    Link<SceneObject> column;                          // moves up when there are many lines
    Link<SceneObject> captain;                         // on the rug
    Link<Sprite> guest;                                // opposite: whoever spoke last

    FIELDS(TalkEvent, blockManager, indexOriginal, column, captain, guest)
    CALLS(TalkEvent, Open, Next, Skip)

    void OnStep() override;

private:
    void CreateIndex(int indexNumber);
    void Hop(int face);
    void Finish();

    static constexpr float indexSpanY = 120;
    const EventData* eventData = nullptr;
    std::vector<Link<TalkEventIndex>> indexList;
    int currentIndex = -1;
};
