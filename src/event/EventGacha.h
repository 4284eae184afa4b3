// The event's machine. Now and then a kitchen that hands over the event's dish brings it: flowers as a present, or the chance to
// cook several of the dish at once, in that kitchen.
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
    void Return();                                             // after a start, if the player had to leave before the answer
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
    void Draw();
    const Mst_Item* Flower() const;                            // that was drawn; none: it is something else
    Routine UpdateDrawGacha();

    Link<FurnitureManager> currentFurniture;
    std::optional<MstEventLottery> drawn;
    bool drawing = false;
};
