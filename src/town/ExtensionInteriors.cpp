// Placing interiors and taking them away: a mode of the home in which arrows show where, a tap shows how it would look, and
// the bar SelectInterior ends it.
#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "engine/Camera.h"
#include "engine/WorldSprite.h"
#include "room/TouchMove.h"
#include "shop/ShopPurchase.h"
#include "town/CreateFurniture.h"
#include "town/ExtensionManager.h"
#include "town/FurnitureManager.h"

using UseFlag = ORMAccess::UseFlagType;

namespace {
// The row itself stays, found by its id and number; only its place is emptied. The Get flag is
// what ClickOKInSecond looks for when it needs a spare floor.
void PutIntoBox(const Interior& interior) {
    SaveData::instance->oRMAccess->UpdateInteriorData(interior.row.id, interior.row.identityNo, 0, UseFlag::Get, 0);
}
}

// ------------------------------------------------------------------------------------------------------- the wallpaper

void ExtensionManager::SetWall() {
    for (const Interior& interior : Interior::On(0)) {
        if (interior.Is(InteriorType::Wallpaper)) {
            ShowWall(interior.row.id);
        }
    }
}

// Only the sprites change and nothing is stored, so this serves the stored wallpaper as well as a
// trial one, which CancelInterior replaces again through SetWall.
void ExtensionManager::ShowWall(int buildingId) {
    wallLoader.Load(Interior::PictureName(buildingId), [this](const PictureRef& picture) {
        for (const auto& wall : wallParent->GetComponentsBelow<WorldSprite>(true)) {
            wall->picture(picture);
        }
    });
}

// ---------------------------------------------------------------------------------------------------------- the mode

void ExtensionManager::SetInterior(const InteriorRow& row) {
    if (const Mst_Building* building =
            SaveData::instance->GetMstBuilding(ORMAccessMst::BuildingCategory::interior, row.id)) {
        SetInterior(InteriorType(building->type), building, row.identityNo);
    }
}
void ExtensionManager::SetInterior(const Mst_Building& building, int identityId, ShopPurchase& purchase) {
    // The mode begins before the purchase is noted: beginning it cancels the mode before, which
    // would otherwise call off this new purchase and forget it.
    SetInterior(InteriorType(building.type), &building, identityId);
    currentShopItem = purchase;
}
void ExtensionManager::TakeAwayInterior(InteriorType type) { SetInterior(type, nullptr, 0); }

void ExtensionManager::SetInterior(InteriorType type, const Mst_Building* building, int identityId) {
    // Comes before the new type is stored, since CancelInterior reads the old one to know whether
    // the wallpaper must be put back.
    CancelModes();
    currentType = type;
    currentInteriorData = building;
    currentIdentityId = identityId;
    // Wallpaper has just one place, so FinishInterior may run at once; the other types wait for a
    // tap on a floor or slot.
    IsInteriorSelected = type == InteriorType::Wallpaper;
    SelectInterior = true;
    if (type == InteriorType::Wallpaper) {
        ShowWall(building->id);
        touchMove->SetZoomOut(0, 0, touchMove->camera->object().localPosition().z);
        return;
    }
    if (type == InteriorType::Painting) {
        SetPaintingArrow(true);
    } else {
        SetFloorArrow(true);
    }
    SeeOwnedFloors();
}

// Takes the average of the owned floors' places: two at x 0 and 200 give 100. With none owned the
// sum stays zero and is not divided. The z is the camera's own, so its depth is kept.
Vec3 ExtensionManager::MiddleOfFloors() const {
    Vec3 sum{0, 0, 0};
    int owned = 0;
    for (const auto& floor : floorManagers) {
        if (floor->isRelease()) {
            sum += floor->object().localPosition();
            owned++;
        }
    }
    const Vec3 middle = owned > 0 ? sum / float(owned) : sum;
    return {middle.x, middle.y, touchMove->camera->object().localPosition().z};
}
void ExtensionManager::SeeOwnedFloors() {
    const Vec3 middle = MiddleOfFloors();
    touchMove->SetZoomOut(middle.x, middle.y, middle.z);
}

void ExtensionManager::SetFloorArrow(bool active) {
    for (const auto& floor : floorManagers) {
        floor->SetArrowObject(active && floor->isRelease());
    }
}
// An empty function ends the asking: the arrows go and the camera looks back. The member is
// tested, not the parameter, which has been moved from.
void ExtensionManager::AskForFloor(std::function<void(int floorId)> chosen) {
    floorAsked = std::move(chosen);
    SetFloorArrow(bool(floorAsked));
    floorAsked ? touchMove->LookAt(MiddleOfFloors(), touchMove->maxSize) : TouchMove::LookBack();
}
void ExtensionManager::SetPaintingArrow(bool active) {
    for (const auto& slot : wallPaintingManagers) {
        slot->SetArrowObject(active && slot->isRelease());
    }
}

void ExtensionManager::SelectInteriorFloor(FloorManager& floor) {
    IsInteriorSelected = true;
    // The floor tapped before gets its old look back first, so that only one floor shows the
    // trial. Nothing is stored until FinishInterior.
    if (currentFloorManager) {
        currentFloorManager->ResetSprite();
    }
    // The -1 stands for no fence, for when one is being taken away. Other types change the floor
    // only if there is something to lay.
    if (currentType == InteriorType::Fence) {
        floor.SetFenceSprite(currentInteriorData ? currentInteriorData->id : -1);
    } else if (currentInteriorData) {
        floor.SetFloorSprite(currentInteriorData->id);
    }
    currentFloorManager = floor;
}

void ExtensionManager::SelectWallPainting(WallPaintingManager& slot) {
    IsInteriorSelected = true;
    if (currentWallPaintingManager) {
        currentWallPaintingManager->ResetSprite();
    }
    slot.SetPaintingSprite(currentInteriorData);
    currentWallPaintingManager = slot;
}

std::string ExtensionManager::InteriorQuestion() const {
    // Clearing is asked about first, because currentInteriorData keeps its value after a mode ends
    // and could pick the wrong text. The list is indexed by InteriorType, so its order must follow
    // the values of that enum.
    constexpr const char* questions[] = {"", "walls question", "floor question", "fence question", "hang where"};
    return LocalizationCustom::Get(IsRemoveFloorInterior  ? "put all away"
                                   : !currentInteriorData ? "put away which"
                                                          : questions[int(currentType)]);
}

// What was there goes into the box.
void ExtensionManager::FinishInterior() {
    if (!SelectInterior || !IsInteriorSelected) {
        return;
    }
    if (currentShopItem) {                           // as with furniture, its number may have been taken meanwhile
        MainManager::GetIdentityNoWithUseFlagSell(ORMAccess::CategoryType::Interior, currentInteriorData->id, currentIdentityId);
        // Payment comes before any row is changed here. If it fails, the method leaves without
        // EndInterior and the mode goes on.
        if (!currentShopItem->BuySuccess()) {
            return;                                  // the coins have gone
        }
    }
    // IsInteriorSelected guarantees that the slot or floor read here has been set. A painting for
    // index 1 of floor 3 is stored as just that; fences and floors have index 0, wallpaper has
    // floor 0 as well.
    const bool painting = currentType == InteriorType::Painting, wall = currentType == InteriorType::Wallpaper;
    const int floorId = wall ? 0 : painting ? currentWallPaintingManager->floorId : currentFloorManager->floorId;
    const int index = painting ? currentWallPaintingManager->floorIndex : 0;
    for (const Interior& interior : Interior::On(floorId)) {
        // Type and slot must both match, so that a new fence leaves the floor's covering and its
        // paintings alone.
        if (interior.Is(currentType) && interior.row.slot == index) {
            PutIntoBox(interior);
        }
    }
    if (currentInteriorData) {
        SaveData::instance->oRMAccess->UpdateInteriorData(currentInteriorData->id, currentIdentityId, floorId, UseFlag::Cage1,
                                                          index);
    }
    EndInterior();
}

void ExtensionManager::CancelInterior() {
    if (!SelectInterior) {
        return;
    }
    if (currentType == InteriorType::Wallpaper) {
        SetWall();
    }
    if (currentFloorManager) {
        currentFloorManager->ResetSprite();
    }
    if (currentWallPaintingManager) {
        currentWallPaintingManager->ResetSprite();
    }
    // Kept aside because EndInterior clears the member. BuyCancel runs last, when the mode is
    // already over, so a CancelInterior that came from there would return at once.
    const Link<ShopPurchase> purchase = currentShopItem;
    EndInterior();
    if (purchase) {
        purchase->BuyCancel();
    }
}

void ExtensionManager::EndInterior() {
    SetFloorArrow(false);
    SetPaintingArrow(false);
    IsInteriorSelected = false;
    SelectInterior = false;
    currentFloorManager = nullptr;
    currentWallPaintingManager = nullptr;
    currentShopItem = nullptr;
    TouchMove::LookBack();
}

// ------------------------------------------------------------------------------------------------------- clearing a floor

void ExtensionManager::SetRemoveFloorInterior() {
    CancelModes();
    SetFloorArrow(true);
    IsRemoveFloorInterior = true;
    SeeOwnedFloors();
}

void ExtensionManager::SelectRemoveInteriorFloor(FloorManager& floor) {
    currentFloorManager = floor;
    removeFirst->Open();
}

void ExtensionManager::ClickOKInFirst() {
    removeFirst->CloseWhenOpened();
    removeSecond->Open();
}

void ExtensionManager::ClickOKInSecond() {
    constexpr int plain = 234;                   // the floor that everybody has
    // CancelRemove clears both at the end, so a repeated yes does nothing.
    if (!IsRemoveFloorInterior || !currentFloorManager) {
        return;
    }
    FloorManager& floor = *currentFloorManager;
    ORMAccess& rows = *SaveData::instance->oRMAccess;
    // Boxing comes first, so that a plain floor that lay here is itself among the free ones
    // searched next.
    for (const Interior& interior : Interior::On(floor.floorId)) {
        PutIntoBox(interior);
    }
    for (const InteriorRow& row : rows.List<InteriorRow>()) {
        if (row.id == plain && row.use == UserItemUse::Get) {
            rows.UpdateInteriorData(plain, row.identityNo, floor.floorId, UseFlag::Cage1, 0);
            break;
        }
    }
    floor.SetFenceSprite(-1);
    floor.SetFloorSprite(plain);
    for (auto* list : {&CreateFurniture::buildingList, &CreateFurniture::makerList, &CreateFurniture::decorationList,
                       &CreateFurniture::goodsList}) {
        const CreateFurniture::Things things = *list;            // each that goes leaves the list
        for (const auto& thing : things) {
            if (thing && thing->userItem && thing->userItem->floor == floor.floorId) {
                thing->ForceBoxWork();
            }
        }
    }
    for (const auto& slot : wallPaintingManagers) {
        slot->ResetSprite();
    }
    CancelRemove();
}

// Serves as the way out after clearing and for giving up: before the second yes nothing has been
// changed, so there is nothing to restore.
void ExtensionManager::CancelRemove() {
    removeFirst->CloseWhenOpened();
    removeSecond->CloseWhenOpened();
    SetFloorArrow(false);
    IsRemoveFloorInterior = false;
    currentFloorManager = nullptr;
    TouchMove::LookBack();
}

void ExtensionManager::CancelModesStatic() {
    if (Instance) {
        Instance->CancelModes();
    }
}
// CancelInterior tests its own flag; CancelRemove does not, and would hide arrows and move the
// camera with no clearing under way. A question from AskForFloor is not ended here.
void ExtensionManager::CancelModes() {
    CancelInterior();
    if (IsRemoveFloorInterior) {
        CancelRemove();
    }
}
