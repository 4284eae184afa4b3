#include "room/GearSetting.h"

#include "app/SceneParts.h"
#include "engine/Button.h"
#include "engine/Curve.h"
#include "engine/Numbers.h"
#include "engine/Time.h"
#include "room/HeaderButton.h"

#include <cmath>
#include <numbers>

COMPONENT(GearSetting)

namespace {
// Where the signs stand round the gear, from its left to below it. What the first rings can't take stands in the last one.
struct Ring {
    int signs;
    float radius;
};
constexpr Ring kRings[] = {{3, 116}, {4, 197}, {4, 277}};

Vec3 PlaceOf(int sign, int all) {
    const Ring* ring = kRings;
    for (; ring + 1 < std::end(kRings) && sign >= ring->signs; ring++) {
        sign -= ring->signs;
        all -= ring->signs;
    }
    constexpr float from = 182, to = 265;        // degrees from the right, against the clock
    const int signs = ring + 1 < std::end(kRings) ? ring->signs : std::max(ring->signs, all);
    const float angle = Lerp(from, to, float(sign) / float(signs - 1)) * std::numbers::pi_v<float> / 180;
    return {ring->radius * std::cos(angle), ring->radius * std::sin(angle), 0};
}
}

void GearSetting::OnStart() {
    gear->active(ShowSigns() > 0);
    fan->active(true);                           // its badges count from now on
    fan->active(false);
    Place();
}

int GearSetting::ShowSigns() {
    const HeaderButton::Now now = HeaderButton::Now::Read();
    shown.clear();
    for (const Link<HeaderButton>& sign : signs->GetComponentsBelow<HeaderButton>(true)) {
        sign->Refresh(now);
        if (sign->object().active()) {
            shown.emplace_back(sign->object());
        }
    }
    return int(shown.size());
}

bool GearSetting::Open() {
    SetOpen(!openFlag);
    return openFlag;
}
void GearSetting::SetOpen(bool open) {
    if (open && alpha == 0) {
        ShowSigns();
    }
    openFlag = open;
    Show(fillter, open || alpha > 0);            // until the fan has gone
}

void GearSetting::OnStep() {
    if (alpha == float(openFlag)) {
        return;
    }
    const float change = Time::delta() / gearTime;
    alpha = std::clamp(alpha + (openFlag ? change : -change), 0.0f, 1.0f);
    Show(fillter, alpha > 0);
    Place();
}

void GearSetting::Place() {
    fan->active(alpha > 0);
    Show(openFace, alpha < 0.5f);
    Show(closeFace, alpha >= 0.5f);
    for (const Link<SceneObject>& face : {openFace, closeFace}) {
        face->localEulerAngles({0, 0, 180 * alpha});
    }
    const float turned = Eased(Curve::OutQuad, alpha);
    fan->children().front()->localEulerAngles({0, 0, 90 * (1 - turned)});
    constexpr float latest = 0.4f;               // when the last sign begins to pop up
    const bool ready = openFlag && alpha > 0.7f; // before, and while they fold up, they lie on one another
    for (int i = 0; i < int(shown.size()); i++) {
        const float begins = latest * float(i) / float(std::max<std::size_t>(shown.size() - 1, 1));
        const float out = Eased(Curve::OutBack, (alpha - begins) / (1 - latest));
        shown[std::size_t(i)]->localPosition(PlaceOf(i, int(shown.size())) * out);
        shown[std::size_t(i)]->localScale({out, out, 1});
        shown[std::size_t(i)]->GetComponent<Button>()->usable(ready);
    }
}
