// Walls, floor, fence and paintings of the event's small room. What can't be had is replaced by what everybody has.
#pragma once

#include "town/Interiors.h"

#include <array>

class WorldSprite;
struct MstEventRoomDto;

class EventTutorialInterior : public Component {
public:
    static constexpr int paintingNum = 4;
    void Initialize(const std::vector<MstEventRoomDto>& room);

    // ---- set in the scene
    Link<SceneObject> wallParent, fenceParent;       // all pictures below them show the wall, the fence
    Link<WorldSprite> floorRenderer;
    std::vector<Link<WorldSprite>> paintingRenderers, paintingFrameRenderers;      // by place
    FIELDS(EventTutorialInterior, wallParent, fenceParent, floorRenderer, paintingRenderers, paintingFrameRenderers)

private:
    void SetWall(const PictureRef& picture);
    void SetFloor(const PictureRef& picture);
    void SetFence(const PictureRef& picture);
    void SetPainting(int place, const PictureRef& picture, const PictureRef& frame);

    InteriorLoader wallLoader, floorLoader, fenceLoader;
    std::array<InteriorLoader, paintingNum> paintingLoader;
};
