// Somebody's room, built again out of what they wrote down of it, with their cat and some guests.
#pragma once

#include "social/ShowroomData.h"
#include "town/Interiors.h"

class EditPolygonColliderCity;
class ShowroomCat;
class ShowroomManager;
class WorldSprite;

class ShowroomFloor : public Component {
public:
    void Initialize(ShowroomManager& manager, const UserShowroomDto& room);
    void TapFloor();

    // ---- set in the scene
    Link<WorldSprite> floorSpriteRenderer;
    std::vector<Link<WorldSprite>> wallSpriteRenderers, fenceSpriteRenderers;
    std::vector<Link<WorldSprite>> paintings, frames;          // by their places on the walls
    Link<EditPolygonColliderCity> piece;         // templates
    Link<ShowroomCat> cat;

    FIELDS(ShowroomFloor, floorSpriteRenderer, wallSpriteRenderers, fenceSpriteRenderers, paintings, frames, piece, cat)
    CALLS(ShowroomFloor, TapFloor)

private:
    void CreateFurniture(const std::string& data, Vec2 middle);
    void CreateInterior(const std::string& data);
    ShowroomCat& AddCat(int catNo, Vec2 place);
    Link<ShowroomManager> showroomManager;
    UserShowroomDto userShowroomDto;
    std::vector<std::shared_ptr<InteriorLoader>> loaders;
};
