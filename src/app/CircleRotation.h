// A carousel: its items stand on an ellipse seen from the front, a drag turns it, and it comes to rest with an item in front. An item
// whose object is hidden leaves its place to the others.
//
//     { "name": "Events", "Collider": { "size": [200, 90] }, "CircleRotation": { "itemList": ["Weekly", "Battle"] }, "children": [
//         { "name": "Weekly", "Panel": {}, "CircleRotationItem": {}, "Sprite": {…}, "Collider": {}, "Button": {…} }, … ] }
#pragma once

#include "engine/Component.h"

class CircleRotationItem;
class Sprite;

class CircleRotation : public Component {
public:
    // ---- set in the scene
    std::vector<Link<CircleRotationItem>> itemList;
    float width = 50, height = 15;               // half of the ellipse's
    float speed = 0.01f, autoSpeed = 0.05f;      // radians: for a unit of the drag, and for a frame of turning on alone
    float scaleMin = 0.5f, grayMin = 0.5f, alphaMin = 0.5f;    // of an item at the very back
    float forgiveAngle = 0.1f;                   // the share of a step that still turns back
    Link<Sprite> plate;                          // behind the items and as wide as they are; left out: none
    Link<SceneObject> arrows;                    // shown while there is something to turn to; left out: none
    int depth = 11;                              // of the panel at the back; the front one has ten more

    // ---- for its owner
    int setAngleFromIndex = -1;                  // that item comes to the front with the next frame
    bool onlyMode = false;                       // only one stands there, and nothing turns
    int onlyIndex = -1;
    float angle = 0;

    FIELDS(CircleRotation, itemList, width, height, speed, autoSpeed, scaleMin, grayMin, alphaMin, forgiveAngle, plate, arrows, depth, setAngleFromIndex, onlyMode,
           onlyIndex, angle)
    CALLS(CircleRotation, OnPress, OnDrag, Turn)

    void OnPress(bool down);
    void OnDrag(Vec2 movement);
    void Turn(const std::string& items);         // so many on; "-1": back
    void OnStep() override;

private:
    std::vector<CircleRotationItem*> Usable() const;
    void ShowPlate(int items) const;
    void Place(CircleRotationItem& item, float turn) const;
    void TurnOn(float step);                     // to where it rests
    void Wrap();
    bool drag = false, resting = true, chosen = false;
    float target = 0, movePower = 0;             // movePower: how far the last drag went
};

// One of its items, on a panel of its own.
class CircleRotationItem : public Component {
public:
    FIELDS(CircleRotationItem)
    CALLS(CircleRotationItem, OnPress, OnDrag)
    void OnPress(bool down);                     // both go on to the carousel
    void OnDrag(Vec2 movement);
};
