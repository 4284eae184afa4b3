#include "social/ShowroomFloor.h"

#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/WorldSprite.h"
#include "net/AtlasList.h"
#include "net/URL.h"
#include "social/FloorLayout.h"
#include "social/ShowroomManager.h"
#include "town/FloorManager.h"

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
    const int owner = std::max(room.iconId, 1);
    AddCat(owner, {0, -100}, 1.5f);
    for (const Vec2 place : {Vec2(-210, -60), Vec2(200, -80)}) {
        AddCat(int(Random::Look(1, 30.99f)), place, 1);
    }
}

void ShowroomFloor::CreateFurniture(const std::string& data, Vec2 middle) {
    for (const FloorLayout::Entry& entry : FloorLayout::Read(data)) {
        const Mst_Building* building = SaveData::instance->GetMstBuilding(entry.itemId);
        const AtlasRef atlas = building ? AtlasList::GetBuildingAtlas(building) : nullptr;
        if (!atlas) {
            continue;
        }
        const float along = float(building->size1 - building->size2) / 4 * (entry.mirrored == 1 ? -1 : 1);
        const float size = float(building->size1 + building->size2);
        const Vec2 place = Vec2(float(entry.x), float(entry.y)) - middle +
                           Vec2(along * FloorManager::TileWidth, (size - 2) / 4 * FloorManager::TileHeight);
        if (std::abs(place.x) > FloorManager::Width / 2 || std::abs(place.y) > FloorManager::Height / 2) {
            continue;                            // on none of its tiles
        }
        SceneObject& made = piece->object().Copy();
        WorldSprite& sprite = *made.GetComponent<WorldSprite>();
        sprite.picture(atlas->Find("building_" + NumberText(entry.itemId)));
        sprite.flip(entry.mirrored == 1);
        sprite.sortingOrder(piece->sortingOrder() - int(place.y) - (building->bottom == 1 ? 500 : 0));
        const float below = 20 + size * FloorManager::TileHeight / 4;          // as at home
        made.localPosition({place.x, place.y + sprite.size().y / 2 - below, 0});
        made.active(true);
    }
}

void ShowroomFloor::CreateInterior(const std::string& data) {
    using Sprites = std::vector<Link<WorldSprite>>;
    const Sprites floor = {floorSpriteRenderer};
    bool fenced = false;
    for (const FloorLayout::Entry& entry : FloorLayout::Read(data)) {
        const Mst_Building* building = SaveData::instance->GetMstBuilding(entry.itemId);
        const auto type = building ? InteriorType(building->type) : InteriorType::Painting;
        const Sprites* shown = type == InteriorType::Wallpaper ? &wallSpriteRenderers
                               : type == InteriorType::Floor   ? &floor
                               : type == InteriorType::Fence   ? &fenceSpriteRenderers
                                                               : nullptr;
        if (!shown) {
            continue;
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

void ShowroomFloor::AddCat(int catNo, Vec2 place, float size) {
    static const int frames[] = {1, 4, 10, 23};                // stands, purrs, sleeps, scratches
    SceneObject& made = cat->object().Copy();
    WorldSprite& sprite = *made.GetComponent<WorldSprite>();
    made.localPosition({place.x, place.y, 0});
    made.localScale(Vec3(size * (size == 1 && Random::Look(0, 1) < 0.5f ? -1.0f : 1.0f), size, 1));
    sprite.sortingOrder(cat->sortingOrder() - int(place.y));
    made.active(true);
    catLoaders.emplace_back(Velmora::Scenic::WWW::Json::URL::AssetBundle(), SpriteLoader::AssetBundleVersion, sprite);
    catLoaders.back().Load(catNo, size == 1 ? frames[int(Random::Look(0, 3.99f))] : 4);
}

void ShowroomFloor::TapFloor() {
    if (showroomManager) {
        showroomManager->SetUserInfo(userShowroomDto);
    }
}
