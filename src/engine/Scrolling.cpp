#include "engine/Scrolling.h"

#include <glm/geometric.hpp>

#include <algorithm>
#include <cmath>

COMPONENT(Scrolling)
COMPONENT(DragArea)

void Scrolling::Stop() {
    speed = dragged = turned = {0, 0};
    springing = false;
    finger = Finger();
}

bool Scrolling::Hold() {
    bool caught = speed != Vec2(0, 0);
    Stop();
    finger = Input::finger();
    return caught;
}

Vec2 Scrolling::Along(Vec2 way) const { return {horizontal ? way.x : 0, vertical ? way.y : 0}; }

void Scrolling::Drag(Vec2 movement) {
    if (finger && finger != Input::finger()) {          // a later one has taken it
        return;
    }
    movement = Along(movement);
    Vec2 beyond = Along(Beyond());
    for (int axis = 0; axis < 2; axis++) {
        if (beyond[axis] * movement[axis] < 0) {        // further out: it follows less and less
            constexpr float reach = 60;
            movement[axis] *= 0.5f / (1 + std::abs(beyond[axis]) / reach);
        }
    }
    dragged += movement;
    MoveContent(movement);
}

void Scrolling::LetGo() {
    if (!finger || finger == Input::finger()) {
        finger = Finger();
        springing = true;
    }
}

void Scrolling::Turn(Vec2 notches) {
    constexpr float perNotch = 80;
    if (!finger) {
        notches.x -= vertical ? 0 : notches.y;          // most mice have one wheel
        turned -= Along(notches * perNotch);
        speed = {0, 0};
    }
}
void Scrolling::FollowWheel() {
    constexpr float share = 0.3f, rest = 1;
    const Vec2 movement = glm::length(turned) < rest ? turned : turned * share;
    MoveContent(movement);
    turned -= movement;
    const Vec2 beyond = Along(Beyond());
    if (beyond != Vec2(0, 0)) {
        MoveContent(beyond);
        turned = {0, 0};
    }
}

void Scrolling::OnStep() {
    if (finger) {
        speed = speed * 0.4f + dragged * 0.6f;          // of the last few steps: a finger that rests leaves none
        dragged = {0, 0};
        return;
    }
    if (turned != Vec2(0, 0)) {
        FollowWheel();
        return;
    }
    if (!moving()) {
        return;
    }
    constexpr float slowest = 0.3f, back = 0.2f, nothing = 0.01f;
    Vec2 beyond = Along(Beyond());
    for (int axis = 0; axis < 2; axis++) {
        beyond[axis] = std::abs(beyond[axis]) < nothing ? 0 : beyond[axis];
        speed[axis] *= beyond[axis] != 0 ? 0.6f : glide;
        if (std::abs(speed[axis]) < slowest) {
            speed[axis] = 0;
        }
    }
    Vec2 movement = speed;
    for (int axis = 0; axis < 2; axis++) {
        movement[axis] += std::abs(beyond[axis]) < slowest ? beyond[axis] : beyond[axis] * back;
    }
    springing = beyond != Vec2(0, 0);
    if (movement != Vec2(0, 0)) {
        MoveContent(movement);
    }
}
