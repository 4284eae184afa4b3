// The bar for placing: while a thing is in hand (StationaryMove::NowStationaryMove), it offers to put it down here, to take
// the move back, to mirror it and to put it away. Until then a lattice lies on the owned floors.
#pragma once

#include "app/BarSlide.h"
#include "engine/Component.h"

class Button;
class Camera;
class Collider;
class Label;
class Panel;
class WorldSprite;

class SelectBuilding : public Component {
public:
    // The buttons. Each does nothing without a thing in hand.
    void BuildingMoveFinish();
    void BuildingMoveCancel();
    void BuildingBox();
    void BuildingReverse();
    static void BuindlingMoveCancelCode();

    inline static bool ObjectDown = false;           // it is low on the screen: the bar makes way

    // ---- set in the scene
    Link<Panel> panel;                               // its place at the start is where it rests; the other one is (0, 0)
    Link<Label> label;                               // what it is, or why it can't stand here
    Link<Collider> finishCollider, cancelCollider, boxCollider, reverceCollider;
    Link<SceneObject> gridContent;
    std::vector<Link<WorldSprite>> grids;            // of floor 1, 2 …
    FIELDS(SelectBuilding, panel, label, finishCollider, cancelCollider, boxCollider, reverceCollider, gridContent, grids)
    CALLS(SelectBuilding, BuildingMoveFinish, BuildingMoveCancel, BuildingBox, BuildingReverse)

    void OnStart() override;
    void OnStep() override;

private:
    void ShowThing();
    void ShowGrid(bool moving);
    Vec3 defaultPos{0, 0, 0};
    BarSlide slide;
    float gridTimer = 0;
};
