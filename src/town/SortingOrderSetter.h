// Draws what stands lower on a floor in front of what stands higher, each time when it is shown.
#pragma once

#include "engine/Component.h"

class WorldSprite;

class [[maybe_unused]] SortingOrderSetter : public Component {
public:
    std::vector<Link<WorldSprite>> spriteRenderers;            // none: all on this object and below
    Link<SceneObject> parent;                                  // the floor

    void OnEnable() override;
    FIELDS(SortingOrderSetter, spriteRenderers, parent)

protected:
    Vec3 Place() const;
    void Set(int sortingOrder) const;
};

// The same among the home's floors; it waits until they are there.
class [[maybe_unused]] SortingOrderSetterCage : public SortingOrderSetter {
public:
    void OnEnable() override;
    FIELDS(SortingOrderSetterCage)
};
