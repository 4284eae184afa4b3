// One of the things that stand beside the map's road: a mill whose sails turn, a boat that bobs, a sheep that hops when it
// is tapped. Which thing moves how is a table in the .cpp.
#pragma once

#include "engine/Component.h"
#include "stage/StageMapData.h"

class Collider;
class Sprite;

class MapScenery : public Component {
public:
    void Init(const StageMapData::Scenery& thing);

    Link<Sprite> sprite;
    Link<Collider> touch;

    FIELDS(MapScenery, sprite, touch)
    CALLS(MapScenery, OnClick)

    void OnStep() override;
    void OnClick();                              // it hops

private:
    const struct SceneryMotion* motion = nullptr;
    float time = 0, hop = 0;                     // hop: seconds until it stands again
};
