#include "play/Foreground.h"

#include "engine/Panel.h"

void Foreground::Raise(const Link<SceneObject>& object, int depth) {
    if (object && !object->GetComponent<Panel>()) {
        auto& panel = object->AddComponent<Panel>();
        panel.depth(depth);
        panels.emplace_back(&panel);
    }
}
void Foreground::Lower() {
    for (const auto& panel : std::exchange(panels, {})) {
        if (panel) {
            panel->object().RemoveComponent(*panel);
        }
    }
}
