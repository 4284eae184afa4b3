// The event's machine. Now and then a kitchen that hands over the event's dish brings it: flowers as a present, or the chance to
// cook several of the dish at once, in that kitchen. What it still owes waits in the player's record: a turn until its knob was turned,
// and dishes until the stove is lit for them. Who leaves before that finds it at the next coming home; who says no for want of flowers, when
// these are there.
#pragma once

#include "engine/Component.h"
#include "event/MstEvent.h"

#include <optional>

class FurnitureManager;
class Label;
class MessageWindow;
class Sprite;
struct Mst_Item;

class EventGacha : public Component {
public:
    void Delivered(const Link<FurnitureManager>& kitchen);     // the machine comes, or it doesn't
    void Return();                                             // at each coming home, if it owes something
    void OpenStartGacha();
    void StartGachaAnimation();                                // its button

    // ---- set in the scene
    Link<MessageWindow> startGachaWindow, resultPresentWindow;
    Link<SceneObject> machine, turner, capsule, animationFilter;       // the last takes all touches meanwhile
    Link<Sprite> presentSprite;
    Link<Label> presentTitleLabel, presentNumLabel;
    FIELDS(EventGacha, startGachaWindow, resultPresentWindow, machine, turner, capsule, animationFilter, presentSprite, presentTitleLabel, presentNumLabel)
    CALLS(EventGacha, OpenStartGacha, StartGachaAnimation)

private:
    struct Debt {
        int event = 0, kitchen = 0, copy = 0;
        int dishes = 0;                                        // 0: a turn
        bool refused = false;                                  // for want of flowers
        bool operator==(const Debt&) const = default;
        FIELDS(Debt, event, kitchen, copy, dishes, refused)
    };
    static std::vector<Debt> Debts();                          // of the event that runs
    static void Replace(const Debt& old, std::optional<Debt> now);         // to be stored with what it brings
    static Link<FurnitureManager> KitchenOf(const Debt& debt);             // while there is nothing on its stove
    static bool IsDue(const Debt& debt);
    static void OpenOrder(const Debt& dishes);
    static void Answer(const Debt& dishes, bool cooks);
    void Draw(const Debt& turn);
    Routine UpdateDrawGacha(Debt turn);

    Debt current;                                              // whose knob is to be turned
    bool drawing = false;
};
