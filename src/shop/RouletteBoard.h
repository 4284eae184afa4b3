// The face of a wheel of prizes: eight slices that turn. What it stops at is drawn, given and stored before it turns; then it waits
// for a touch and shows it. RouletteManager and CollectionRoulette say what is on it, and what a turn costs.
#pragma once

#include "shop/RouletteList.h"

class AnimalSpriteAnime;
class SceneObject;

class RouletteBoard : public Component {
public:
    void CreateTarget(PrizeGroups prizes, bool hide);          // hide: cats and stamps stay a secret until it stops
    bool empty() const { return groups.groups.empty(); }
    struct Won {
        RouletteList row;
        int piece, chance;                       // its place in the group; in thousandths
    };
    Won Draw();                                  // not of an empty one. It can be turned then
    void TouchStart();                           // turns, if something was drawn
    bool waits() const { return ready; }         // for the touch

    // Set in the scene.
    Link<SceneObject> board;
    std::vector<Link<Sprite>> targetList;        // what the slices show, clockwise from the top; each has a "Number"
    Link<AnimalSpriteAnime> cat;                 // who turns it
    Link<Label> bubble;
    Link<SceneObject> close;                     // not before the prize was seen
    FIELDS(RouletteBoard, board, targetList, cat, bubble, close)
    CALLS(RouletteBoard, TouchStart)

    void OnStep() override;
    void OnDisable() override;

private:
    void ShowSlice(std::size_t slice, const RouletteList& row, bool hide);
    void Run(bool fast);
    Routine Spin();
    PrizeGroups groups{{}, 0, nullptr};
    std::size_t prizeNo = 0;                     // the slice that was won
    ObtainedItem prize;
    bool ready = false, hidden = false;
};
