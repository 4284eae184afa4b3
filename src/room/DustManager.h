// A heap of dust on the floor. A finger that touches it or slides over it sweeps it away. CageManager lays it out.
#pragma once

#include "engine/Component.h"

class CageManager;
class Collider;

class DustManager : public Component {
public:
    void TouchEventDown() { DustDestroy(); }
    void TouchEventMove() { DustDestroy(); }

    Link<Collider> boxCollider;                      // its size is that of the heap
    Link<CageManager> cageManager;

    FIELDS(DustManager, boxCollider, cageManager)
    CALLS(DustManager, TouchEventDown, TouchEventMove)

private:
    void DustDestroy();
};
