#include "app/ScreenHelpers.h"

#include "engine/Camera.h"
#include "engine/Collider.h"
#include "engine/Label.h"

COMPONENT(WorldToScreenQuilObject)
COMPONENT(UIViewportCustom)
COMPONENT(WorldToScreenObject)
COMPONENT(LabelEraseNewLine)

void WorldToScreenObject::OnLateStep() {
    if (target) {
        const Vec2 place = Picking::ToScreen(*target);
        object().position({place.x + offset.x, place.y + offset.y, offset.z});
    }
}

void LabelEraseNewLine::OnStep() {
    if (Label* label = GetComponent<Label>(); label && label->text().find('\n') != std::string::npos) {
        std::string text = label->text();
        std::erase(text, '\n');
        label->text(text);
    }
}

void WorldToScreenQuilObject::OnLateStep() {
    if (target) {
        const Vec3 place = Picking::ToWorld(object(), Picking::ToScreen(*target));
        object().position({place.x + offset.x, place.y + offset.y, offset.z});
    }
}

void UIViewportCustom::OnLateStep() {
    Camera* camera = GetComponent<Camera>();
    if (camera && topLeft && bottomRight) {
        const Vec2 from = Picking::ToScreen(*topLeft), to = Picking::ToScreen(*bottomRight);
        camera->viewport = {from.x / kScreenWidth, to.y / kScreenHeight, (to.x - from.x) / kScreenWidth,
                            (from.y - to.y) / kScreenHeight};
        camera->size = fullSize * camera->viewport.height;
    }
}
