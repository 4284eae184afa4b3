// Stands on a button in the world: a drag that begins there pulls the view, which TouchMove does, and is no tap.
#pragma once

#include "engine/Component.h"

class PullsView : public Component {
public:
    void OnDrag(Vec2) {}
    FIELDS(PullsView)
    CALLS(PullsView, OnDrag)
};
