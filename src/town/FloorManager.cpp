#include "town/FloorManager.h"

#include "app/SceneParts.h"
#include "engine/Collider.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Screen.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/TweenComponents.h"
#include "engine/WorldSprite.h"
#include "room/CityTutorial.h"
#include "room/Header.h"
#include "social/PostManager.h"
#include "town/ExtensionManager.h"

#include <algorithm>

COMPONENT(FloorManager)

constexpr int kPlain = 234;                      // the floor that lies where there is no other: the player may have sold all

int FloorManager::Row(int floorId) {
    int row = 1;
    while (row * (row + 1) / 2 < floorId) {
        row++;
    }
    return row;
}

bool FloorManager::Holds(Vec3 point, float wider) const {
    const Vec3 middle = object().localPosition();
    const Vec3 x{Width / 2 + wider, 0, 0}, y{0, Height / 2 + wider, 0};
    return ExtensionManager::HittestPointPolygon(middle - x, middle + y, middle + x, middle - y, point);
}

void FloorManager::Initialize(const std::vector<int>& releaseId) {
    const auto owned = [&](int id) { return std::ranges::find(releaseId, id) != releaseId.end(); };
    released = owned(floorId);
    for (const auto& part : stairs) {
        Show(part, released);
    }
    for (const auto& part : stepCollider) {
        Show(part, !released);
    }
    Show(floorCollider, !released);
    const int row = Row(floorId);
    Show(stairFenceL, !released || !owned(floorId - row));
    Show(stairFenceR, !released || !owned(floorId - row + 1));
    if (released) {
        ResetSprite();
    } else {
        SetFenceSprite(0);
    }
}

void FloorManager::ShowOffer(bool next, int price) {
    Show(plot, next);
    Show(meadow, !released && !next);
    Show(sign, next && price > 0);
    Write(priceLabel, AmountText(price));
}

void FloorManager::ShowSign(bool shown) { Show(sign, shown); }

void FloorManager::TapFloorExtension() {
    if (!released && !CityTutorial::Tutorial && !PostManager::Visiting()) {
        extensionManager->OpenExtensionWindow(*this);
    }
}

void FloorManager::SetWarningText(const std::string& text) {
    Write(warningLabel, text);
    Show(warningLabel, true);
    warningCount = 0;
}

void FloorManager::OnStep() {
    if (warningCount < 0 || !warningLabel) {
        return;
    }
    constexpr float comes = 0.5f, stays = 1, goes = 0.5f;
    const auto share = [this](float from, float seconds) { return std::clamp((warningCount - from) / seconds, 0.0f, 1.0f); };
    const float in = share(0, comes), out = share(comes + stays, goes);
    PlaceWarning(warningBottom * (1 - in) + warningTop * out);
    warningLabel->alpha(in - out);
    warningCount += Time::delta();
    if (out == 1) {
        Show(warningLabel, false);
        warningCount = -1;
    }
}

// Over the middle of the ground, or as near to it as it can be seen: the player may have touched a corner.
void FloorManager::PlaceWarning(float height) {
    constexpr float header = 100, footer = 176;      // with the cat that looks over it
    const Vec2 size = warningLabel->printedSize() + Vec2(2 * warningLabel->edge());
    const Vec2 low = Picking::ToScreen(object(), {-size.x / 2, height - size.y / 2, 0}), high = Picking::ToScreen(object(), {size.x / 2, height + size.y / 2, 0});
    const Rect screen = Screen::visible();
    const float up = std::max(screen.y + footer - low.y, 0.0f) - std::max(high.y - (screen.y + screen.height - header), 0.0f);
    const float aside = Header::Aside({low.x, low.y + up, high.x - low.x, high.y - low.y}, screen.x + screen.width / 2);
    const Vec3 place = Picking::ToLocal(object(), (low + high) / 2.0f + Vec2(aside, up));
    warningLabel->object().localPosition({place.x, place.y, 0});
}

void FloorManager::DropIn() {
    constexpr float high = 60;
    for (const auto& part : stairs) {
        Tween::MoveFrom(part, Axes::Y(part->localPosition().y + high), {.duration = 0.6f, .curve = Curve::OutBounce});
    }
}

void FloorManager::SetArrowObject(bool active) {
    Show(interiorCollider, active);
    Show(arrowObject, active);
    if (active) {
        arrowObject->Restart();
    }
}

void FloorManager::TapInteriorCollider() {
    if (released && extensionManager->floorAsked) {
        const auto chosen = extensionManager->floorAsked;      // it may ask for no more
        chosen(floorId);
        return;
    }
    if (!released || PostManager::Visiting()) {
        return;
    }
    if (ExtensionManager::SelectInterior) {
        extensionManager->SelectInteriorFloor(*this);
    } else if (ExtensionManager::IsRemoveFloorInterior) {
        extensionManager->SelectRemoveInteriorFloor(*this);
    }
}

void FloorManager::ResetSprite() {
    int fence = 0, floor = kPlain;
    for (const Interior& interior : Interior::On(floorId)) {
        if (interior.Is(InteriorType::Fence)) {
            fence = interior.row.id;
        } else if (interior.Is(InteriorType::Floor)) {
            floor = interior.row.id;
        }
    }
    SetFloorSprite(floor);
    SetFenceSprite(fence);
}

void FloorManager::SetFloorSprite(int buildingId) {
    floorLoader.Load(Interior::PictureName(buildingId), [this](const PictureRef& picture) {
        floorSprite->picture(picture ? picture : Resources::Load<PictureRef>(Interior::Folder + Interior::PictureName(kPlain)));
    });
}

void FloorManager::SetFenceSprite(int buildingId) {
    const auto show = [this](const PictureRef& picture) {
        for (const auto& fence : fenceSprite) {
            fence->picture(picture);
        }
    };
    if (buildingId > 0) {
        fenceLoader.Load(Interior::PictureName(buildingId), show);
    } else {
        fenceLoader.Forget();
        show(nullptr);
    }
}
