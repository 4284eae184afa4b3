// Everything of the home that the player can pick up and move carries one: placed things and toys. A finger that rests on it
// picks it up; it follows from tile to tile, and stays in hand until the bar for placing (SelectBuilding) ends the move.
//
// A new thing is in hand as soon as CreateFurniture has made it. It is paid for when it is put down: see PlacingOrigin.
//
// How all things and cats stand before one another is told here, too.
#pragma once

#include "app/TouchMessage.h"
#include "engine/Input.h"

#include <functional>

class CageManager;
class Collider;
class EditPolygonColliderCity;
class FurnitureManager;
class WorldSprite;

// Where a new thing comes from: a tile of the shop, an entry of the item box. Nothing is paid, and nothing leaves the box,
// before the thing stands. All that Placed does, and the new row, are one change of the player's data.
class PlacingOrigin : public Component {
public:
    // It is about to be put down: pays, or takes it out of the box. False: that can't be; it stays in hand. The row is made
    // or changed after this (as `Cage1`, at its place), and the thing is counted.
    virtual bool Placed(FurnitureManager& thing) = 0;
    virtual void PlacingEnded(Vec3 place) = 0;       // it stands there: hand out the next one, or open the window again
    virtual void PlacingCancelled() = 0;             // it is gone, and nothing was paid
};

class StationaryMove : public Component {
public:
    inline static Link<StationaryMove> NowStationaryMove;    // the one thing in hand, or none
    inline static bool& TouchMessage = ::TouchMessage::Touched;    // this touch belongs to a button: nothing in the room may take it

    // ---- how things stand (StationaryMoveTiles.cpp)
    // The order of drawing: whole floors before one another, on a floor the lower before the higher. False while there are
    // no floors; then both are coarse.
    static bool GetSortingOrder(Vec3 localPos, int& sortingOrder, int& posOrder);
    // Gives an object and its sprites their depth. Flat things lie under all that stands.
    static void TileCheck(SceneObject& thing, const std::vector<Link<WorldSprite>>& spriteRendererList, bool catchFlag,
                          bool bottom = false);
    static Vec3 Snap(Vec3 localPos);                         // the nearest point of the lattice: the middle of a tile
    // The same for this one. With `snap` its place is that of its stored tile, and it goes from there to where it stands.
    void TileCheck(bool snap);
    int furnitureSortingOrder = 0;                           // of its first sprite
    void SetSpriterendererList(const std::vector<Link<WorldSprite>>& list);        // adds them
    void InitTile(float size1, float size2);                 // the tiles under it, once
    enum class Ground { Free, Taken, Outside };
    Ground CheckGround();                                    // looks at each tile, and colours it while it is in hand

    // ---- the ends of a move
    void SetStationary();                                    // picks it up
    void FinishWork();                                       // puts it down here; nothing happens while a tile is taken
    void CancelWork();                                       // back to where it was, or to where it came from
    void BoxWork();                                          // into the item box
    void ReverseWork();                                      // mirrors it
    void InitStationary();                                   // lets go without storing anything

    // ---- where a toy may go: half the room's width and height, less a gap above and below
    enum CollisionType { None = 0, Up = 1, Down = 2, Left = 4, Right = 8 };
    void InitWall(float x, float y, float topGap, float underGap);
    int CheckCollisionWall();                                // brings it back inside; the sides that it has touched

    // ---- fingers
    void TouchEventDown();
    void TouchEventMove();
    void TouchEventStationary();
    void TouchEventUp();
    bool catchFlag = false;                                  // in hand

    // ---- of toys, set by whoever owns them: places in the room
    std::function<void(Vec3)> catchAction, throwAction, stopAction;

    Link<PlacingOrigin> origin;                              // of a new thing
    bool bottom = false;                                     // lies flat on the floor

    // ---- set in the scene
    Link<CageManager> cageManager;
    Link<FurnitureManager> furnitureManager;                 // none: a toy
    Link<Collider> boxCollider;
    Link<EditPolygonColliderCity> editPolygonColliderCity;   // the ground that it takes
    Link<WorldSprite> tile;                                  // hidden: one tile under it
    Link<SceneObject> moveParent;                            // shown while it is in hand …
    Link<SceneObject> lift;                                  // … and this floats then
    std::vector<Link<WorldSprite>> spriteRendererList;
    bool throwFlag = false, notCatch = false, nonWall = false;
    float wallXLeftGap = 0, wallXRightGap = 0;

    FIELDS(StationaryMove, cageManager, furnitureManager, boxCollider, editPolygonColliderCity, tile, moveParent, lift,
           spriteRendererList, throwFlag, notCatch, nonWall, wallXLeftGap, wallXRightGap, bottom)
    CALLS(StationaryMove, TouchEventDown, TouchEventMove, TouchEventStationary, TouchEventUp)

    void OnStart() override;
    void OnStep() override;

private:
    bool MayCatch() const;
    void Grab();
    void Drag();
    void BeginThrow();
    void Throw();
    void ShowHeld(bool held);
    void ShowTaken();

    std::vector<Link<WorldSprite>> tileList;
    Finger finger;                                           // that came down on it
    float count = 0;                                         // seconds that it has rested there
    bool touchMoveFlag = false, visitMode = false;
    bool takenShown = false;
    Vec3 grabbedAt{0, 0, 0};                                 // from the finger to its place
    Vec3 catchObjectPos{0, 0, 0};                            // where it stood …
    bool catchMirrored = false;                              // … and how
    float wallX = 0, wallY = 0, wallYTopGap = 0, wallYUnderGap = 0;

    std::vector<Vec3> deltaPositionList;                     // its last movements
    Vec3 velocity{0, 0, 0};
    float throwTimer = 0;
};
