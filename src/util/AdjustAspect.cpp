/*
 * Computes a centred viewport that keeps a camera's proportions, and applies it on enabling, or in
 * each step too when `always` is set.
 */
#include "util/AdjustAspect.h"

#include "util/Debug.h"

#include <algorithm>

COMPONENT(Vm::AdjustAspect)

namespace Vm {
Rect AdjustAspect::Viewport(Vec2 screen, float width, float height) {
    float wanted = std::min(width, height) / std::max(width, height);
    float given = std::min(screen.x, screen.y) / std::max(screen.x, screen.y);
    // Both ratios are short side over long side. For 9 by 16 on a screen of 600 by 1000, 0.5625 is
    // below 0.6, so the height is full, the width is 562.5 / 600 = 0.9375, and 0.03125 stays free
    // on either side.
    bool fullHeight = wanted > given ? screen.x > screen.y : width < height;
    Vec2 view = fullHeight ? Vec2(screen.y / height * width / screen.x, 1) : Vec2(1, screen.x / width * height / screen.y);
    return {(1 - view.x) / 2, (1 - view.y) / 2, view.x, view.y};
}

void AdjustAspect::Adjust(Camera& camera, float width, float height) {
    camera.viewport = Viewport({kScreenWidth, kScreenHeight}, width, height);
}

void AdjustAspect::OnEnable() {
    if (!target) {
        target = GetComponent<Camera>();
    }
    if (!target) {
        Debug::Log("cameraが設定されていません。");
        return;
    }
    Adjust(*target, width, height);
}
void AdjustAspect::OnStep() {
    if (always && target) {
        Adjust(*target, width, height);
    }
}
}
