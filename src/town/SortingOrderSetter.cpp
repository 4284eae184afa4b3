#include "town/SortingOrderSetter.h"

#include "engine/Numbers.h"
#include "engine/WorldSprite.h"
#include "town/StationaryMove.h"

COMPONENT(SortingOrderSetter)
COMPONENT(SortingOrderSetterCage)

void SortingOrderSetter::OnEnable() { Set(RoundToInt(-Place().y) / 10); }

void SortingOrderSetterCage::OnEnable() {
    StartRoutine([this]() -> Routine {
        int order = 0, coarse = 0;
        while (!StationaryMove::GetSortingOrder(Place(), order, coarse)) {
            co_await NextFrame();
        }
        Set(order);
    });
}

Vec3 SortingOrderSetter::Place() const { return parent->InverseTransformPoint(object().position()); }

void SortingOrderSetter::Set(int sortingOrder) const {
    const auto all = spriteRenderers.empty() ? object().GetComponentsBelow<WorldSprite>(true) : spriteRenderers;
    for (const auto& sprite : all) {
        if (sprite) {
            sprite->sortingOrder(sortingOrder);
        }
    }
}
