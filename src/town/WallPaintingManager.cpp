/*
 * Shows the painting that hangs at one place of one floor, and answers taps on it. Initialize
 * learns whether the floor is released, ResetSprite looks for the matching interior, and
 * SetPaintingSprite loads its picture and frame. SetArrowObject switches the choosing of a place
 * on and off, and this decides what Click does.
 */
#include "town/WallPaintingManager.h"

#include "app/SceneParts.h"
#include "data/Mst_Building.h"
#include "engine/Numbers.h"
#include "engine/TweenComponents.h"
#include "engine/WorldSprite.h"
#include "room/CageWindowManager.h"
#include "shop/BoxWindow.h"
#include "social/PostManager.h"
#include "town/ExtensionManager.h"

#include <algorithm>

COMPONENT(WallPaintingManager)

void WallPaintingManager::Initialize(const std::vector<int>& releaseId) {
    released = std::ranges::find(releaseId, floorId) != releaseId.end();
    ResetSprite();
}

void WallPaintingManager::ResetSprite() {
    const Mst_Building* painting = nullptr;
    if (released) {
        for (const Interior& interior : Interior::On(floorId)) {
            // The loop doesn't stop at a match, so the last one counts if several share the slot.
            // On a floor not released, painting stays null and the wall is emptied.
            painting = interior.Is(InteriorType::Painting) && interior.row.slot == floorIndex ? interior.building : painting;
        }
    }
    SetPaintingSprite(painting);
}

void WallPaintingManager::SetPaintingSprite(const Mst_Building* painting) {
    if (!painting) {
        paintingLoader.Forget();
        paintingRenderer->picture(nullptr);
        frameRenderer->picture(nullptr);
        return;
    }
    const std::string frame = "Sprite/Interior/painting_" + NumberText(painting->color);
    // The name of the frame is copied into the callback, since the local string may be gone when
    // the picture arrives.
    paintingLoader.Load(Interior::PictureName(painting->id), [this, frame](const PictureRef& picture) {
        paintingRenderer->picture(picture);
        // No frame without a picture. Click relies on this when it asks the frame whether
        // something hangs here.
        frameRenderer->picture(picture ? Resources::Load<PictureRef>(frame) : nullptr);
    });
}

void WallPaintingManager::SetArrowObject(bool active) {
    choosing = active;
    Show(baseObject, active);
    Show(arrowObject, active);
    if (active) {
        arrowObject->Restart();
    }
    // Cats and things that stand before it don't keep the finger off.
    constexpr float front = -4000, back = 9000;
    const Vec3 place = touch->localPosition();
    touch->localPosition({place.x, place.y, active ? front : back});
}

void WallPaintingManager::Click() {
    if (PostManager::Visiting()) {
        return;
    }
    // Choosing comes first, so an empty place can be picked too.
    if (choosing) {
        extensionManager->SelectWallPainting(*this);
    } else if (const auto box = CageWindowManager::Window<BoxWindow>(); box && frameRenderer->hasPicture() && !CageWindowManager::HandsFull()) {
        // Outside choosing, a tap on an empty wall or with full hands does nothing.
        box->SetTab(RewardCategory::Interior, int(InteriorType::Painting));
    }
}
