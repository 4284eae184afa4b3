#include "town/FurnitureManager.h"

#include "app/SoundManager.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Numbers.h"
#include "engine/Tween.h"
#include "engine/WorldSprite.h"
#include "net/AtlasList.h"
#include "net/URL.h"
#include "room/CatManager.h"
#include "social/PostManager.h"
#include "town/EditPolygonColliderCity.h"
#include "town/ExtensionManager.h"
#include "town/FurnitureAnimation.h"
#include "town/StationaryMove.h"

#include <algorithm>

COMPONENT(FurnitureManager)

using UseFlag = ORMAccess::UseFlagType;

namespace {
ORMAccess& Rows() { return *SaveData::instance->oRMAccess; }
void Mirror(SceneObject& object) {
    const Vec3 scale = object.localScale();
    object.localScale({-scale.x, scale.y, scale.z});
}
}

FurnitureManager::FurnitureManager()
    : plantLoader(Velmora::Scenic::WWW::Json::URL::AssetBundle(), "Animation/"),
      furnitureLoader(Velmora::Scenic::WWW::Json::URL::AssetBundle(), "Animation/"),
      flagLoader(Velmora::Scenic::WWW::Json::URL::AssetBundle(), "Sprite/Flag/") {}

// ------------------------------------------------------------------------------------------------------------- binding

void FurnitureManager::SetSprite(BuildingCategory category, int number) {
    buildingCategory = category;
    itemNo = number;
}

void FurnitureManager::SetUseItem(bool addBuildingItem, const PlacedRow* friendUserItem) {
    if (friendUserItem) {
        userItem = *friendUserItem;
        buildingItem = std::make_shared<BuildingItem>(itemType, userItem->id, userItem->identityNo, userItem->restTime,
                                                      userItem->createNo, userItem->catIdentityNo);
    } else {
        userItem = Rows().Find<PlacedRow>(itemNo, identityNo, itemType);
        if (addBuildingItem && userItem) {
            SaveData::instance->AddBuildingItem(itemType, userItem->id, userItem->identityNo, userItem->restTime,
                                                userItem->createNo, userItem->catIdentityNo);
        }
        buildingItem = SaveData::instance->GetBuildingItem(itemType, itemNo, identityNo);
    }
    if (!mstBuilding) {
        SetMstBuilding();
    }
}

void FurnitureManager::SetMstBuilding() {
    visitMode = PostManager::Visiting();
    mstBuilding = SaveData::instance->GetMstBuilding(buildingCategory, itemNo);
    if (!mstBuilding) {
        return;
    }
    size1 = float(mstBuilding->size1);
    size2 = float(mstBuilding->size2);
    sizeOffset = {(size1 - size2) / 4, (size1 + size2 - 2) / 4};
    ShowPicture();
    if (stationaryMove) {
        stationaryMove->bottom = mstBuilding->bottom != 0;
        if (const auto ground = stationaryMove->editPolygonColliderCity) {
            ground->Set({size1, size2});
            ground->object().layer = int(mstBuilding->bottom == 1 ? Layer::BuildingPileUp
                                         : mstBuilding->entry     ? Layer::BuildingAnimal
                                                                  : Layer::Building);
        }
        stationaryMove->InitTile(size1, size2);
    }
}

void FurnitureManager::ShowPicture(PictureRef picture) {
    if (!AtlasList::GetBuildingAtlas(mstBuilding) || !spriteRenderer) {
        return;
    }
    spriteRenderer->picture(picture ? picture : AtlasList::BuildingPicture(mstBuilding));
    // Every picture ends 20 below the footprint's nearest corner.
    const float below = 20 + (size1 + size2) * FloorManager::TileHeight / 4;
    const float middle = spriteRenderer->size().y / 2 - below;
    spriteRenderer->object().localPosition({0, middle, 0});
    if (stationaryMove && stationaryMove->boxCollider) {
        stationaryMove->boxCollider->center = {0, middle, 0};
        stationaryMove->boxCollider->size = Vec3(spriteRenderer->size(), 0);
    }
    if (flag) {
        constexpr float usual = 110;
        const float high = kind() == Kind::Kitchen ? 50 : 14;        // the dish stands below it
        flag->localPosition({0, std::max(usual, middle + spriteRenderer->size().y / 2 + high), flag->localPosition().z});
    }
}

// --------------------------------------------------------------------------------------------------------------- its place

int FurnitureManager::FloorId() const {
    const ExtensionManager* floors = ExtensionManager::Instance.get();
    if (!floors) {
        return 0;
    }
    const Vec3 place = object().localPosition();
    Link<FloorManager> floor = floors->FloorAt(place);
    if (!floor) {
        floor = floors->FloorAt(place, 5);           // its middle lies on the line between two floors
    }
    return floor ? floor->floorId : 0;
}

void FurnitureManager::UpdatePositionFromDatabase() {
    if (!userItem) {
        return;
    }
    if (userItem->mirrored != mirrored()) {
        UpdateReverce();
    }
    object().localPosition({float(userItem->x), float(userItem->y), object().localPosition().z});
    if (const int floor = visitMode || userItem->floor != 0 ? 0 : FloorId()) {
        Rows().Set(*userItem, &PlacedRow::floor, floor);
    }
}

void FurnitureManager::UpdatePositionDatabase() {
    if (visitMode || !userItem) {
        return;
    }
    const Vec3 tile = object().localPosition() - WayFromTile();
    userItem->x = int(tile.x);
    userItem->y = int(tile.y);
    userItem->lastUse = UserItemLastUse::Use;
    userItem->floor = FloorId();
    Rows().UpdatePosition(itemType, itemNo, identityNo, Vec2(tile), userItem->lastUse, userItem->floor);
}

Vec3 FurnitureManager::WayFromTile() const {
    return {sizeOffset.x * FloorManager::TileWidth, sizeOffset.y * FloorManager::TileHeight, 0};
}

bool FurnitureManager::mirrored() const { return animationParent && animationParent->localScale().x < 0; }

void FurnitureManager::UpdateReverce() {
    if (!animationParent) {
        return;
    }
    Mirror(*animationParent);
    sizeOffset.x = -sizeOffset.x;
    if (stationaryMove && stationaryMove->editPolygonColliderCity) {
        Mirror(stationaryMove->editPolygonColliderCity->object());
    }
}
void FurnitureManager::SaveReverce() {
    if (visitMode || !userItem) {
        return;
    }
    Rows().Set(*userItem, &PlacedRow::mirrored, mirrored());
}

void FurnitureManager::UpdateUseFlag(UseFlag useFlag) {
    Rows().UpdateDataItem(itemType, itemNo, identityNo, useFlag);
    if (userItem) {
        userItem->use = useFlag;
    }
}
void FurnitureManager::UpdateOrInsertDataItem(UseFlag useFlag) {
    Rows().UpdateOrInsertDataItem(itemType, itemNo, identityNo, useFlag);
}

// ------------------------------------------------------------------------------------------------------------------ the rest

bool FurnitureManager::MayPutAway() const {
    const bool cares = buildingCategory == BuildingCategory::building && buildingItem && buildingItem->createNo > 0;
    return !cares && !(userItem && userItem->use == UseFlag::Building);
}

void FurnitureManager::ForceBoxWork() {
    if (careCat) {
        careCat->FinishCare(*this, true);
        Work(0, 0, 0);
    }
    stationaryMove->BoxWork();
}

void FurnitureManager::ShowLanding() {
    const bool moves = furnitureAnimation && furnitureAnimation->picture;
    if (const Link<WorldSprite> shown = moves ? furnitureAnimation->picture : spriteRenderer) {
        SceneObject& drops = shown->object();
        drops.localScale({1, 1, 1});
        Tween::ScaleFrom(drops, Vec2(1.1f, 0.88f), {.duration = 0.45f, .curve = Curve::OutBack, .delay = 0.14f});
    }
}

void FurnitureManager::PlaySound() const {
    static constexpr const char* sounds[] = {"", "Do", "Re", "Mi", "Fa", "Sol", "La", "Si", "Do_High", "Piano", "Piano",
                                             "MusicBox", "Santa", "Clock", "BigStuffedToy", "SantaCatDoll", "OrangeCatDoll"};
    if (!mstBuilding) {
        return;
    }
    const int id = mstBuilding->sound_id;
    if (!mstBuilding->sound_name.empty()) {
        SoundManager::PlaySE(mstBuilding->sound_name, true);
    } else if (id > 0 && id < int(std::size(sounds))) {
        SoundManager::PlaySE(sounds[id], true);
    }
}

void FurnitureManager::OnStep() {
    // A floor, a wall or a room for the vote is being chosen: things are in nobody's way.
    const bool open = !ExtensionManager::IsChoosing() && !PostManager::VoteMode;
    if (stationaryMove && stationaryMove->boxCollider) {
        stationaryMove->boxCollider->enabled(open);
    }
    ShowWork();
}
