// The face of a wheel of prizes: eight slices that turn, and show what the next turn gives. What it stops at is drawn, given and stored
// before it turns; then it waits for a touch and shows it. Who tells friends about a prize turns once more, for things to wear.
// RouletteManager and CollectionRoulette say what is on it, and what a turn costs.
#pragma once

#include "room/Counts.h"
#include "shop/RouletteList.h"

class AnimalSpriteAnime;
class SceneObject;

class RouletteBoard : public Component {
public:
    using Prizes = PrizeGroups (*)();
    // Before its window opens. They are asked for anew after each turn, for what was won may be among them. hide: cats and stamps stay a
    // secret until it stops. False: there are none.
    bool Offer(Prizes prizes, bool hide);
    bool TellFriends();                          // false: there is nothing to tell
    bool empty() const { return groups.groups.empty(); }
    struct Won {
        RouletteList row;
        int piece, chance;                       // its place in the group; in thousandths
    };
    Won Draw();                                  // not of an empty one. It can be turned then
    void TouchStart();                           // turns, if something was drawn. Once more: it stops at once
    void Change3D();                             // seen from above, or lying like a table

    // Set in the scene.
    Link<SceneObject> board;
    Link<SceneObject> table;                     // on which it turns
    Link<SceneObject> pointer, finger;           // the paw that comes down to its edge, and what of it flicks
    float board3DRot = 50, finger3DPos = -58;    // how far the table tips over, and the paw comes down to it
    std::vector<Link<Sprite>> targetList;        // what the slices show, clockwise from the top; each has a "Number"
    Link<AnimalSpriteAnime> cat;                 // who turns it
    Link<Label> bubble;
    Link<SceneObject> shareButton;
    std::vector<Link<SceneObject>> ways;         // that lead elsewhere: not before the prize was seen
    FIELDS(RouletteBoard, board, table, pointer, finger, board3DRot, finger3DPos, targetList, cat, bubble, shareButton, ways)
    CALLS(RouletteBoard, TouchStart, Change3D)

    void OnStep() override;
    void OnLateStep() override;
    void OnDisable() override;

private:
    void Fill(bool forFriends);
    void FallTween();                            // the prizes drop into their places
    bool Hides() const { return secret && !friends; }
    void ShowSlice(std::size_t slice, const RouletteList& row);
    float SliceWidth() const { return 360.0f / float(targetList.size()); }
    Routine Spin();
    void PassPointer();
    Prizes usual = nullptr;
    PrizeGroups groups{{}, 0, nullptr};
    std::size_t prizeNo = 0, targetNo = 0;       // the slice that was won; the one at the pointer
    float stopsAt = 0;
    ObtainedItem prize;
    Surprise surprise;
    bool share = false, friends = false;         // there is a prize to tell about; it turns for having told
    bool ready = false, secret = false, spinning = false, skipped = false, board3DFlag = false;
};
