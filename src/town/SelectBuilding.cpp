#include "town/SelectBuilding.h"

#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Camera.h"
#include "engine/Collider.h"
#include "engine/Panel.h"
#include "engine/Time.h"
#include "engine/WorldSprite.h"
#include "room/CityTutorial.h"
#include "social/PostManager.h"
#include "town/FurnitureManager.h"
#include "town/StationaryMove.h"

#include <algorithm>

COMPONENT(SelectBuilding)

namespace {
constexpr Color kInk{0.29f, 0.2f, 0.15f}, kRefusal{0.79f, 0.27f, 0.24f};
Link<StationaryMove>& Held() { return StationaryMove::NowStationaryMove; }
}

void SelectBuilding::BuildingMoveFinish() {
    if (Held()) {
        Held()->FinishWork();
    }
}
void SelectBuilding::BuildingMoveCancel() { BuindlingMoveCancelCode(); }
void SelectBuilding::BuindlingMoveCancelCode() {
    if (Held()) {
        Held()->CancelWork();
    }
}
void SelectBuilding::BuildingBox() {
    if (Held()) {
        Held()->BoxWork();
    }
}
void SelectBuilding::BuildingReverse() {
    if (Held()) {
        Held()->ReverseWork();
    }
}

void SelectBuilding::OnStart() { defaultPos = panel->object().localPosition(); }

void SelectBuilding::OnStep() {
    constexpr float underLimit = 0.4f;
    const bool moving = Held() && Held()->furnitureManager;              // a toy needs no bar
    ObjectDown = false;
    if (moving) {
        const Camera* camera = Camera::Of(Held()->object());
        ObjectDown = camera && camera->WorldToViewport(Held()->object().position()).y <= underLimit;
        ShowThing();
    }
    panel->alpha = slide.Step(panel->object(), moving, ObjectDown ? Vec3(0, 0, 0) : defaultPos, 200);
    ShowGrid(moving);
}

void SelectBuilding::ShowThing() {
    using Ground = StationaryMove::Ground;
    const Link<FurnitureManager> thing = Held()->furnitureManager;
    const Ground ground = Held()->CheckGround();
    const bool guided = CityTutorial::Tutorial;      // it shall stand here
    finishCollider->enabled(ground == Ground::Free);
    cancelCollider->enabled(!guided);
    boxCollider->enabled(!guided && thing && thing->MayPutAway());
    reverceCollider->enabled(!guided && thing && thing->mstBuilding && thing->mstBuilding->reverce != 0);
    using Text = LocalizationCustom;
    label->color(ground == Ground::Free ? kInk : kRefusal);
    label->text(ground == Ground::Taken     ? Text::Get("place taken")
                : ground == Ground::Outside ? Text::Get("place outside")
                : thing && thing->mstBuilding
                    ? thing->mstBuilding->GetName(Text::LocalizeType::Normal)
                    : "");
}

// It glows and fades on the floors that the player owns.
void SelectBuilding::ShowGrid(bool moving) {
    if (!gridContent) {
        return;
    }
    if (!gridContent->active()) {
        gridTimer = 0;
    }
    gridContent->active(moving);
    if (!moving) {
        return;
    }
    constexpr float period = 3;
    gridTimer = std::fmod(gridTimer + Time::delta(), period);
    const float glow = 1 - std::abs(gridTimer / period * 2 - 1);
    const std::vector<int> owned = SaveData::instance->GetExtensionFloorList(PostManager::Visiting());
    for (std::size_t i = 0; i < grids.size(); i++) {
        if (grids[i]) {
            grids[i]->alpha(std::ranges::count(owned, int(i) + 1) > 0 ? glow : 0);
        }
    }
}
