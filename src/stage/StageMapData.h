// Where things stand on the pages of the world map, from their middle, as the content builder has reckoned it.
#pragma once

#include "engine/Reflect.h"

struct StageMapData {
    static constexpr float PageHeight = 800;
    static constexpr float Nearness = 0.01f;     // z of a unit of height: what stands lower is in front

    struct Scenery {
        std::string picture;
        Vec2 at{0, 0};
        float scale = 1;
        bool flip = false;
        FIELDS(Scenery, picture, at, scale, flip)
    };
    struct Page {
        std::string picture;                     // the ground with its road
        std::vector<Vec2> stages;
        std::vector<Scenery> scenery;            // those further back first
        FIELDS(Page, picture, stages, scenery)
    };
    std::vector<Page> pages;                     // the lands, which come again and again
    FIELDS(StageMapData, pages)

    static const StageMapData& Get();
};
