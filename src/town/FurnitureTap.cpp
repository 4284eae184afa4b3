// What a tap on a placed thing does: one table says it for each state of its work.
#include "app/SoundManager.h"

#include "data/Amount.h"
#include "data/SaveData.h"
#include "engine/Animator.h"
#include "engine/Camera.h"
#include "engine/Numbers.h"
#include "engine/Tween.h"
#include "engine/WorldSprite.h"
#include "event/EventManager.h"
#include "event/EventTutorialManager.h"
#include "net/AtlasList.h"
#include "room/CageManager.h"
#include "room/CageWindowManager.h"
#include "room/CareSelectWindow.h"
#include "room/CatManager.h"
#include "room/CityTutorial.h"
#include "room/TouchMove.h"
#include "shop/CollectionListWindow.h"
#include "town/CityMissionManager.h"
#include "town/FurnitureManager.h"
#include "town/HarvestEffect.h"
#include "town/OrderManager.h"
#include "town/RecipeWindow.h"
#include "town/SelectVegetables.h"
#include "town/StationaryMove.h"

#include <algorithm>

using Mission = CityMissionManager::MissionType;
using Order = OrderManager::OrderType;
using Place = CityTutorial::Place;
using EffectType = HarvestEffect::EffectType;

// In all other states a tap only makes its sound.
const FurnitureManager::TapRow FurnitureManager::taps[] = {
    {Kind::Care,    WorkState::Idle,     &FurnitureManager::ChooseCat},
    {Kind::Care,    WorkState::Finished, &FurnitureManager::CollectCare},
    {Kind::Care,    WorkState::Built,    &FurnitureManager::CompleteBuilding},
    {Kind::Kitchen, WorkState::Idle,     &FurnitureManager::ChooseRecipe},
    {Kind::Kitchen, WorkState::Finished, &FurnitureManager::CollectDish},
    {Kind::Kitchen, WorkState::Built,    &FurnitureManager::CompleteBuilding},
    {Kind::Planter, WorkState::Idle,     &FurnitureManager::ChoosePlant},
    {Kind::Planter, WorkState::Finished, &FurnitureManager::CollectPlant},
    {Kind::Planter, WorkState::Built,    &FurnitureManager::CompleteBuilding},
};

void FurnitureManager::FurnitureTap() {
    if (lookParent) {                                // it hops
        Tween::ScaleFrom(lookParent, Vec2(1.06f, 0.92f), {.duration = 0.4f, .curve = Curve::OutBack});
    }
    if (mstBuilding && mstBuilding->anim_type == 2 && buildingAnimator) {
        buildingAnimator->Play("tap", 0);
    }
    PlaySound();
    if (!MayAct() || CageWindowManager::HandsFull()) {
        return;
    }
    const auto row = std::ranges::find_if(taps, [this](const TapRow& one) { return one.kind == kind() && one.state == state(); });
    if (row != std::end(taps)) {
        (this->*row->action)();
    } else if (buildingCategory == BuildingCategory::goods) {
        SoundManager::PlaySE("TouchSound");
    }
}

void FurnitureManager::BringIntoView(float below, bool closer) const {
    if (const Link<TouchMove> view = World::FindComponent<TouchMove>()) {
        const Vec3 place = object().localPosition();
        const Vec3 goal{place.x, place.y - below, view->object().localPosition().z};
        closer ? view->LookAt(goal, view->minSize) : view->FlyTo(goal);
    }
}

void FurnitureManager::LeadTo(int catNo, int identityNo) {
    touchEventDownFurniture = *this;                 // at work, it says how long
    BringIntoView(0, false);
    if (state() != WorkState::Idle) {
        Tween::ScaleFrom(lookParent, 1.2f, {.duration = 0.6f, .curve = Curve::OutBounce, .delay = 0.5f});
    } else if (kind() == Kind::Care && CareSelectWindow::Instance) {
        CareSelectWindow::Instance->Open(*this);
        CareSelectWindow::Instance->Choose(catNo, identityNo);
    } else if (kind() == Kind::Kitchen && RecipeWindow::instance) {
        RecipeWindow::instance->Open(*this);
    } else if (kind() == Kind::Planter && SelectVegetables::Instance) {
        SelectVegetables::Instance->Open(*this);
    }
}

void FurnitureManager::TouchEventDown() {
    if (!StationaryMove::TouchMessage && !CheckTutorial() && !CageWindowManager::HandsFull()) {
        touchEventDownFurniture = *this;
    }
}

// One of an event's lesson has no row: the lesson says when it answers.
bool FurnitureManager::MayAct() const {
    return userItem ? !visitMode && !CheckTutorial() : EventTutorialManager::CanFurnitureTap(*this);
}
bool FurnitureManager::WindowIsOpen() const {
    const Link<CageManager>& home = stationaryMove->cageManager;
    return home ? home->CheckWindowOpen() : EventTutorialManager::CheckWindowOpen();
}

// While the player is shown round, only the thing that the step is about answers.
bool FurnitureManager::CheckTutorial() const {
    if (!CityTutorial::Tutorial) {
        return false;
    }
    const int step = SaveData::instance->data.tutorial;
    switch (kind()) {
    case Kind::Care: return mstBuilding->type != 1 || step != int(Place::FinishCare);
    case Kind::Kitchen: return step != int(Place::TapKitchen);
    case Kind::Planter: return step != int(Place::TapPlanter) && step != int(Place::CollectPansy);
    default: return true;
    }
}

void FurnitureManager::Sow(const Mst_Item& plant) {
    if (!visitMode && userItem && kind() == Kind::Planter && state() == WorkState::Idle && plant.type == mstBuilding->color) {
        StartPlant(plant);
        SoundManager::PlaySE("CropPlanting");
        SelectVegetables::CancelStatic();
    }
}

// ----------------------------------------------------------------------------------------------------- something begins

void FurnitureManager::ChooseCat() {
    if (CareSelectWindow::Instance && !WindowIsOpen()) {
        CareSelectWindow::Instance->Open(*this);
        SoundManager::PlaySE("TouchSound");
    }
}
void FurnitureManager::ChooseRecipe() {
    if (RecipeWindow::instance && !WindowIsOpen()) {
        RecipeWindow::instance->Open(*this);
        CityTutorial::SetData(Place::CookingHelp, false);
        EventTutorialManager::NextPhaseStatic();
        SoundManager::PlaySE("TouchSound");
    }
}
void FurnitureManager::ChoosePlant() {
    if (SelectVegetables::Instance && !WindowIsOpen()) {
        SelectVegetables::Instance->Open(*this);
        CityTutorial::SetData(Place::SelectPansy, false);
        EventTutorialManager::NextPhaseStatic();
        SoundManager::PlaySE("TouchSound");
    }
}

void FurnitureManager::CompleteBuilding() {
    UpdateUseFlag(ORMAccess::UseFlagType::Cage1);
    Work(0, 0, mstBuilding->create_time);
    SoundManager::PlaySE(kind() == Kind::Care ? "BuildingFinish" : "TreeFinish");
}

// ---------------------------------------------------------------------------- something is collected: each is one change

void FurnitureManager::Collected(Mission mission, const PictureRef& picture, int number) {
    CageWindowManager::CountHarvest();
    CityMissionManager::AddMissionProgress(mission, 1);
    SaveData::instance->Save();
    HarvestEffect::SetHarvestEffect(object(), {.picture = picture, .icons = number, .number = number, .height = FlagHeight()});
}

void FurnitureManager::CollectDish() {
    const Mst_Item* dish = SaveData::instance->GetMstItem(buildingItem->createNo);
    if (!dish) {
        return;
    }
    const int number = buildingItem->dishes();
    Work(0, 0, 0);
    CollectionListWindow::AddCollect(dish->id, number);
    SaveData::instance->AddItemCityFromItemId(dish->id, number, true);
    OrderManager::OrderAddProgress(Order::Cooking, dish->id, number);
    EventManager::AddProgress(*this, dish->id, number);
    Collected(Mission::Kitchen, AtlasList::ItemPicture(dish), number);
    EventTutorialManager::NextPhaseStatic();
    SoundManager::PlaySE("FoodHarvest");
}

void FurnitureManager::CollectPlant() {
    const Mst_Item* plant = SaveData::instance->GetMstItem(buildingItem->createNo);
    if (!plant) {
        return;
    }
    Work(0, 0, 0);
    CollectionListWindow::AddCollect(plant->id, 1);
    SaveData::instance->AddItemCityFromItemId(plant->id, mstBuilding->create_num, true);
    OrderManager::OrderAddProgress(Order::Plant, plant->id, 1);
    Collected(Mission::Planter, AtlasList::ItemPicture(plant), mstBuilding->create_num);
    RemovePlant();
    CityTutorial::SetData(Place::ShopKitchen, false);
    EventTutorialManager::NextPhaseStatic();
    SoundManager::PlaySE("CropHarvest");
}

void FurnitureManager::CollectCare() {
    constexpr int coins = 1000;                      // as its product
    SaveData& save = *SaveData::instance;
    const int number = mstBuilding->create_num;
    if (mstBuilding->create_item_id != coins) {      // the cat stays and makes the next one
        if (const Mst_Item* item = save.GetMstItem(mstBuilding->create_item_id)) {
            Work(buildingItem->createNo, buildingItem->catIdentityNo, mstBuilding->create_time);
            save.AddItemCity(SaveData::ItemCategory(item->category), item->item_id, number, true);
            Collected(Mission::None, AtlasList::ItemPicture(item), number);
            SoundManager::PlaySE("TreeHarvest");
        }
        return;
    }
    const int catId = buildingItem->createNo, catIdentityNo = buildingItem->catIdentityNo;
    Work(0, 0, mstBuilding->cool_time);
    Raise(save.data.coinNum, number);
    CageWindowManager::CountHarvest();
    OrderManager::OrderAddProgress(Order::Care, mstBuilding->type, 1, false, catId, -1, catIdentityNo);
    CityMissionManager::AddMissionProgress(Mission::FinishOrder, 1);
    save.Save();
    HarvestEffect::SetHarvestEffect(object(), {.to = EffectType::Coin, .picture = FindAtlas("normal")->Find("coin"),
                                               .icons = number / 10, .number = number, .coins = number, .height = FlagHeight()});
    if (careCat) {
        careCat->FinishCare(*this, false);
    }
    CityTutorial::SetData(Place::GetCoin, false);
    SoundManager::PlaySE("BuildingHarvest");
}
