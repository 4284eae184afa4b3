#include "room/CityCamera.h"

#include "engine/Camera.h"
#include "engine/Collider.h"
#include "engine/Input.h"
#include "engine/Time.h"
#include "util/Ease.h"

#include <algorithm>
#include <cmath>

COMPONENT(CityCamera)

namespace {
constexpr float kMovedHeight = 1, kZoomedBelow = 0.75f;        // where the pivot stands after a move, and below a target

Vec3 Turned(Vec3 way, float degrees) {                         // about the vertical
    const float sine = std::sin(glm::radians(degrees)), cosine = std::cos(glm::radians(degrees));
    return {way.x * cosine + way.z * sine, way.y, way.z * cosine - way.x * sine};
}
// Both fingers, unless one has just gone.
const Touch* Pair() {
    const auto& touches = Input::touches();
    const bool ended = touches.size() >= 2 && (touches[0].phase == TouchPhase::Ended || touches[1].phase == TouchPhase::Ended);
    return touches.size() >= 2 && !ended ? touches.data() : nullptr;
}
bool Begins(const Touch* pair) { return pair[0].phase == TouchPhase::Began || pair[1].phase == TouchPhase::Began; }
}

float CityCamera::Flight::Step() {
    time += Time::delta();
    return ended() ? to : Ease::OutQuart(from, to, time);
}

void CityCamera::OnStep() {
    Move();
    UpdateMoveRate();
    Resize();
    Rotate();
    Glide();
    SetRotX();
    Apply();
}

// ------------------------------------------------------------------------------------------------------------ the view

Vec3 CityCamera::cameraPosition() const {
    const float tilt = glm::radians(rotX);
    return object().position() + Turned(Vec3(0, std::sin(tilt), -std::cos(tilt)) * cameraLength, object().localEulerAngles().y);
}

std::optional<Vec3> CityCamera::GetHitPosition() const {
    const float tilt = glm::radians(rotX), turn = object().localEulerAngles().y;
    const Vec3 ahead(0, -std::sin(tilt), std::cos(tilt)), up(0, std::cos(tilt), std::sin(tilt)), right(1, 0, 0);
    const Vec2 place = (Input::pointer() / Vec2(kScreenWidth, kScreenHeight) * 2.0f - 1.0f) * Vec2(kScreenWidth / kScreenHeight, 1);
    Vec3 from = cameraPosition(), way = ahead;
    if (isMoveObject) {
        const Vec2 beside = place * (cameraLength * 0.8f);
        from += Turned(right * beside.x + up * beside.y, turn);
    } else {
        const Vec2 beside = place * std::tan(glm::radians(fieldOfView) / 2);
        way += right * beside.x + up * beside.y;
    }
    way = Turned(way, turn);
    if (way.y >= 0) {
        return std::nullopt;
    }
    return from - way * (from.y / way.y);
}

void CityCamera::SetRotX() {
    const float far = std::clamp((cameraLength - lengthLimit.x) / (lengthLimit.y - lengthLimit.x), 0.0f, 1.0f);
    rotX = Ease::Linear(Ease::Linear(rotXLimit.x, rotXLimit.y, far), 90.0f, moveRate);
}

void CityCamera::Apply() {
    if (!mainCamera) {
        return;
    }
    const float tilt = glm::radians(rotX);
    mainCamera->object().localEulerAngles({rotX, 0, 0});
    mainCamera->object().localPosition(Vec3(0, std::sin(tilt), -std::cos(tilt)) * cameraLength);
    if (isMoveObject) {
        mainCamera->size = cameraLength * 0.8f;
    }
}

void CityCamera::SetMoveObject(bool isMove) {
    if (isMove != isMoveObject) {
        isMoveObject = isMove;
        moveRateCount = 0;
    }
}
void CityCamera::UpdateMoveRate() {
    moveRateCount += Time::delta();
    moveRate = Ease::Linear(moveRate, isMoveObject ? 1.0f : 0.0f, 2 * moveRateCount);
}

// ---------------------------------------------------------------------------------------------------------- the fingers

void CityCamera::Shift(Vec3 way) { object().position(object().position() + Vec3(way.x, 0, way.z)); }

void CityCamera::Move() {
    if (twist || Input::touches().size() >= 2) {               // the finger that stays takes hold anew
        grabbed.reset();
        inertia = {0, 0, 0};
        return;
    }
    const bool down = Input::pointerWentDown(), up = Input::pointerWentUp();
    if (down) {
        travel.reset();
        inertia = {0, 0, 0};
        fromWidget = Picking::OverWidget(Input::pointer());
        grabbed = GetHitPosition();
    } else if (up || Input::pointerHeld()) {
        travel.reset();
        const auto hit = fromWidget || fromWidgetBefore ? std::nullopt : GetHitPosition();
        if (hit) {
            const Vec3 way = *hit - grabbed.value_or(*hit);
            grabbed = grabbed.value_or(*hit);
            if (up) {
                inertia = way / Time::delta() * flickSpeed;
            } else {
                Shift(-way);
            }
        }
        fromWidget = fromWidget && !up;
    } else if (inertia != Vec3(0, 0, 0)) {
        Shift(-inertia * Time::delta());
        const float speed = glm::length(inertia), left = speed - linearDrag * Time::delta();
        inertia = left > 0 ? inertia * (left / speed) : Vec3(0, 0, 0);
    }
    fromWidgetBefore = fromWidget;
}

void CityCamera::Resize() {
    const Touch* pair = Pair();
    if (!pair) {
        return;
    }
    const float distance = glm::length((pair[0].place - pair[1].place) / Vec2(kScreenWidth, kScreenHeight));
    if (Begins(pair)) {
        pinchDistance = distance;
        pinchLength = cameraLength;
    } else {
        constexpr float each = 25;                             // for a whole screen
        zoom.reset();
        cameraLength = std::clamp(pinchLength - each * (distance - pinchDistance), lengthLimit.x, lengthLimit.y);
    }
}

void CityCamera::Rotate() {
    const Touch* pair = Pair();
    if (!pair) {
        twist.reset();
        return;
    }
    const Vec2 now = pair[0].place - pair[1].place, before = Begins(pair) ? now : twist.value_or(now);
    const float turn = glm::degrees(std::atan2(now.x * before.y - now.y * before.x, glm::dot(now, before)));
    object().localEulerAngles(object().localEulerAngles() - Vec3(0, turn, 0));
    twist = now;
}

// ---------------------------------------------------------------------------------------------------------- its own ways

void CityCamera::StartMove(Vec3 target) { travel = Travel{object().position(), {target.x, kMovedHeight, target.z}}; }

void CityCamera::StartZoom(Vec3 target) {
    lengthBefore = cameraLength;
    zoom = Flight{cameraLength, lengthLimit.x};
    height = Flight{object().position().y, target.y - kZoomedBelow};
}
void CityCamera::ReturnZoom() {
    if (lengthBefore > 0) {
        zoom = Flight{cameraLength, lengthBefore};
        height = Flight{object().position().y, kMovedHeight};
    }
}

void CityCamera::Glide() {
    if (travel) {
        travel->time += Time::delta();
        object().position(Ease::OutQuart(travel->from, travel->to, travel->time));
        if (travel->time >= 1) {
            travel.reset();
            if (finishMoveAction) {
                finishMoveAction();
            }
        }
    }
    if (zoom) {
        cameraLength = zoom->Step();
        if (zoom->ended()) {
            zoom.reset();
        }
    }
    if (height) {
        const Vec3 place = object().position();
        object().position({place.x, height->Step(), place.z});
        if (height->ended()) {
            height.reset();
        }
    }
}
