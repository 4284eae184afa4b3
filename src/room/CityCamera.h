// A view of the town from above at a slant, for a scene whose ground is the plane of x and z. It stands on a pivot on the ground:
// one finger draws the ground along and flings it, two come closer or turn the view. While a thing is moved, it looks straight
// down. No scene has one yet.
#pragma once

#include "engine/Component.h"

#include <functional>
#include <optional>

class Camera;

class [[maybe_unused]] CityCamera : public Component {
public:
    void SetMoveObject(bool isMove);             // a thing is being moved
    void StartMove(Vec3 target);                 // glides there, in a second; a press stops it
    void SetFinishMoveAction(std::function<void()> action) { finishMoveAction = std::move(action); }
    void StartZoom(Vec3 target);                 // as close as it gets, in a second; a pinch stops it
    void ReturnZoom();                           // to where the last zoom began

    std::optional<Vec3> GetHitPosition() const;  // the ground below the finger; none above the horizon
    Vec3 cameraPosition() const;

    // ---- set in the scene
    Link<Camera> mainCamera;                     // below this object
    float cameraLength = 10;                     // from the pivot
    float rotX = 45;                             // degrees; follows from the length
    float fieldOfView = 60;                      // degrees, from top to bottom
    Vec2 rotXLimit{32.5f, 80}, lengthLimit{50, 200};           // nearest and farthest
    float flickSpeed = 1, linearDrag = 1000;     // of a fling; units per second, each second
    FIELDS(CityCamera, mainCamera, cameraLength, rotX, fieldOfView, rotXLimit, lengthLimit, flickSpeed, linearDrag)

    void OnStep() override;

private:
    void Move();
    void UpdateMoveRate();
    void Resize();
    void Rotate();
    void Glide();
    void SetRotX();
    void Apply();
    void Shift(Vec3 way);                        // along the ground

    struct Flight {                              // of one value, in a second
        float from, to, time = 0;
        float Step();
        bool ended() const { return time >= 1; }
    };
    struct Travel {
        Vec3 from, to;
        float time = 0;
    };
    std::optional<Travel> travel;
    std::optional<Flight> zoom, height;
    float lengthBefore = 0;                      // the last zoom

    std::optional<Vec3> grabbed;                 // the ground that a finger holds
    Vec3 inertia{0, 0, 0};
    bool fromWidget = false, fromWidgetBefore = false;         // the press began on one
    float pinchLength = 0, pinchDistance = 0;    // as the pinch began
    std::optional<Vec2> twist;                   // from the second finger to the first
    bool isMoveObject = false;
    float moveRate = 0, moveRateCount = 0;
    std::function<void()> finishMoveAction;
};
