/*
 * Dresses the room from its list of pieces: default pictures are set first, then each interior
 * piece starts a load whose callback puts its own picture in place. The setters take a null
 * picture as well, and then wall and floor fall back to a packaged one, while fence and paintings
 * show nothing.
 */
#include "event/EventTutorialInterior.h"

#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/WorldSprite.h"
#include "event/EventTutorialManager.h"

COMPONENT(EventTutorialInterior)

namespace {
PictureRef Packaged(const std::string& name) { return Resources::Load<PictureRef>(Interior::Folder + name); }
void ShowBelow(const SceneObject& parent, const PictureRef& picture) {
    for (const Link<WorldSprite>& part : parent.GetComponentsBelow<WorldSprite>(true)) {
        part->picture(picture);
    }
}
}

void EventTutorialInterior::SetWall(const PictureRef& picture) { ShowBelow(*wallParent, picture ? picture : Packaged("building_233")); }
void EventTutorialInterior::SetFloor(const PictureRef& picture) { floorRenderer->picture(picture ? picture : Packaged("building_234")); }
void EventTutorialInterior::SetFence(const PictureRef& picture) { ShowBelow(*fenceParent, picture); }
void EventTutorialInterior::SetPainting(int place, const PictureRef& picture, const PictureRef& frame) {
    paintingRenderers[std::size_t(place)]->picture(picture);
    // A frame goes only with a picture, so an empty place doesn't show a bare frame.
    paintingFrameRenderers[std::size_t(place)]->picture(picture ? frame : nullptr);
}

void EventTutorialInterior::Initialize(const std::vector<MstEventRoomDto>& room) {
    // Done before any load starts, so a kind of piece that the list lacks, or whose picture is
    // still on its way, has a defined look.
    SetWall(nullptr);
    SetFloor(nullptr);
    SetFence(nullptr);
    for (int place = 0; place < paintingNum; place++) {
        SetPainting(place, nullptr, nullptr);
    }
    for (const MstEventRoomDto& one : room) {
        const Mst_Building* building = SaveData::instance->GetMstBuilding(ORMAccessMst::BuildingCategory::interior, one.item_id);
        const std::string name = Interior::PictureName(one.item_id);
        switch (building ? InteriorType(building->type) : InteriorType{}) {
        case InteriorType::Wallpaper: wallLoader.Load(name, [this](const PictureRef& picture) { SetWall(picture); }); break;
        case InteriorType::Floor: floorLoader.Load(name, [this](const PictureRef& picture) { SetFloor(picture); }); break;
        case InteriorType::Fence: fenceLoader.Load(name, [this](const PictureRef& picture) { SetFence(picture); }); break;
        case InteriorType::Painting:
            // The data counts places from 1, the renderers from 0: x = 4 is index 3, while x = 0
            // or 5 is skipped and never reaches the arrays.
            if (const int place = one.x - 1; place >= 0 && place < paintingNum) {
                paintingLoader[std::size_t(place)].Load(name, [this, place, color = building->color](const PictureRef& picture) {
                    SetPainting(place, picture, Packaged("painting_" + NumberText(color)));
                });
            }
            break;
        }
    }
}
