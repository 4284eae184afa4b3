#include "social/ShowroomFloor.h"

#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/WorldSprite.h"
#include "net/AtlasList.h"
#include "social/FloorLayout.h"
#include "social/ShowroomCat.h"
#include "social/ShowroomManager.h"
#include "town/EditPolygonColliderCity.h"
#include "town/FloorManager.h"
#include "town/FurnitureManager.h"

COMPONENT(ShowroomFloor)

void ShowroomFloor::Initialize(ShowroomManager& manager, const UserShowroomDto& room) {
    showroomManager = manager;
    userShowroomDto = room;
    const auto middle = FloorLayout::GetFloorPosition(room.floorId);
    if (!middle) {
        return;
    }
    for (const std::string* data : {&room.building, &room.decoration, &room.maker, &room.goods}) {
        CreateFurniture(*data, *middle);
    }
    CreateInterior(room.interior);
    ShowroomCat& owner = AddCat(std::max(room.iconId, 1), {0, -100});
    owner.scale(1.4f);
    owner.SetVisitorInfo(room.userName);
    for (const Vec2 place : {Vec2(-210, -60), Vec2(200, -80)}) {
        AddCat(manager.NextGuest(), place);
    }
}

void ShowroomFloor::CreateFurniture(const std::string& data, Vec2 middle) {
    for (const FloorLayout::Entry& entry : FloorLayout::Read(data)) {
        const Mst_Building* building = SaveData::instance->GetMstBuilding(entry.itemId);
        const PictureRef picture = AtlasList::BuildingPicture(building);
        if (!picture) {
            continue;
        }
        const float along = float(building->size1 - building->size2) / 4 * (entry.mirrored == 1 ? -1 : 1);
        const float size = float(building->size1 + building->size2);
        const Vec2 place = Vec2(float(entry.x), float(entry.y)) - middle +
                           Vec2(along * FloorManager::TileWidth, (size - 2) / 4 * FloorManager::TileHeight);
        if (std::abs(place.x) > FloorManager::Width / 2 || std::abs(place.y) > FloorManager::Height / 2) {
            continue;                            // on none of its tiles
        }
        using Layer = FurnitureManager::Layer;
        const bool mirrored = entry.mirrored == 1, rug = building->bottom == 1;
        SceneObject& made = piece->object().Copy();
        made.localPosition(Vec3(place, 0));
        made.GetComponent<EditPolygonColliderCity>()->Set(mirrored ? Vec2(building->size2, building->size1) : Vec2(building->size1, building->size2));
        made.layer = int(rug ? Layer::BuildingPileUp : building->entry ? Layer::BuildingAnimal : Layer::Building);
        WorldSprite& sprite = *made.GetComponentBelow<WorldSprite>(true);
        sprite.picture(picture);
        sprite.flip(mirrored);
        sprite.sortingOrder(-int(place.y) - (rug ? 500 : 0));
        const float below = 20 + size * FloorManager::TileHeight / 4;          // as at home
        sprite.object().localPosition({0, sprite.size().y / 2 - below, 0});
        made.active(true);
    }
}

void ShowroomFloor::CreateInterior(const std::string& data) {
    using Sprites = std::vector<Link<WorldSprite>>;
    const Sprites floor = {floorSpriteRenderer};
    bool fenced = false;
    for (const FloorLayout::Entry& entry : FloorLayout::Read(data)) {
        const Mst_Building* building = SaveData::instance->GetMstBuilding(entry.itemId);
        if (!building) {
            continue;
        }
        const auto type = InteriorType(building->type);
        const bool hangs = type == InteriorType::Painting && entry.y >= 0 && entry.y < int(paintings.size());
        const Sprites painting = hangs ? Sprites{paintings[std::size_t(entry.y)]} : Sprites();
        const Sprites* shown = type == InteriorType::Wallpaper ? &wallSpriteRenderers
                               : type == InteriorType::Floor   ? &floor
                               : type == InteriorType::Fence   ? &fenceSpriteRenderers
                                                               : &painting;
        if (hangs) {
            frames[std::size_t(entry.y)]->picture(Resources::Load<PictureRef>(Interior::Folder + ("painting_" + NumberText(building->color))));
        }
        fenced |= type == InteriorType::Fence;
        loaders.push_back(std::make_shared<InteriorLoader>());
        loaders.back()->Load(Interior::PictureName(entry.itemId), [sprites = *shown](const PictureRef& picture) {
            for (const Link<WorldSprite>& sprite : sprites) {
                if (sprite && picture) {
                    sprite->picture(picture);
                }
            }
        });
    }
    for (const Link<WorldSprite>& fence : fenceSpriteRenderers) {
        fence->object().active(fenced);
    }
}

ShowroomCat& ShowroomFloor::AddCat(int catNo, Vec2 place) {
    SceneObject& made = cat->object().Copy();
    made.localPosition(Vec3(place, 0));
    auto& actor = *made.GetComponent<ShowroomCat>();
    actor.catNo = std::clamp(catNo, 1, std::max(CatManager::CatMax(), 1));
    actor.identityNo = -1;
    made.active(true);
    return actor;
}

void ShowroomFloor::TapFloor() {
    if (showroomManager) {
        showroomManager->SetUserInfo(userShowroomDto);
    }
}
