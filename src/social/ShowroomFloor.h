// Somebody's room, built again out of what they wrote down of it, with their cat and some guests.
#pragma once

#include "room/SpriteLoader.h"
#include "social/ShowroomData.h"
#include "town/Interiors.h"

class ShowroomManager;
class WorldSprite;

class ShowroomFloor : public Component {
public:
    void Initialize(ShowroomManager& manager, const UserShowroomDto& room);
    void TapFloor();

    // ---- set in the scene
    Link<WorldSprite> floorSpriteRenderer;
    std::vector<Link<WorldSprite>> wallSpriteRenderers, fenceSpriteRenderers;
    Link<WorldSprite> piece, cat;                // templates

    FIELDS(ShowroomFloor, floorSpriteRenderer, wallSpriteRenderers, fenceSpriteRenderers, piece, cat)
    CALLS(ShowroomFloor, TapFloor)

private:
    void CreateFurniture(const std::string& data, Vec2 middle);
    void CreateInterior(const std::string& data);
    void AddCat(int catNo, Vec2 place, float size);
    Link<ShowroomManager> showroomManager;
    UserShowroomDto userShowroomDto;
    std::vector<std::shared_ptr<InteriorLoader>> loaders;
    std::vector<SpriteLoader> catLoaders;
};
