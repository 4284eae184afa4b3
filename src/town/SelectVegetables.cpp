#include "town/SelectVegetables.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Geometry.h"
#include "engine/Input.h"
#include "engine/Numbers.h"
#include "engine/Panel.h"
#include "event/EventTutorialManager.h"
#include "net/AtlasList.h"
#include "room/CageWindowManager.h"
#include "room/CityTutorial.h"
#include "room/TouchMove.h"
#include "town/CreateFurniture.h"
#include "town/FurnitureManager.h"

#include <algorithm>

COMPONENT(SelectVegetablesButton)
COMPONENT(SelectVegetables)

using Text = LocalizationCustom;
using Kind = FurnitureManager::Kind;
using WorkState = FurnitureManager::WorkState;

// --------------------------------------------------------------------------------------------------------------- one flower

void SelectVegetablesButton::Init(const Mst_Item& plant) {
    plantItem = &plant;
    icon->picture(AtlasList::ItemPicture(&plant));
    time->text(NumberText(plant.time / 60) + " " + Text::Get("minutes"));
    haveNum->text("x" + NumberText(std::abs(SaveData::instance->GetItemCityNumFromItemId(plant.id))));
}

void SelectVegetablesButton::OnPress(bool down) {
    if (down) {
        selectVegetables->SetCrop(plantItem);
    }
}
void SelectVegetablesButton::OnClick() {
    if (plantItem) {
        selectVegetables->SelectPlant(*plantItem);
    }
}

// ------------------------------------------------------------------------------------------------------------------ the bar

void SelectVegetables::OnStart() { defaultPos = panel->object().localPosition(); }

void SelectVegetables::Open(FurnitureManager& planter) {
    constexpr float usual = 67, wide = 472, below = 60;
    std::vector<const Mst_Item*> plants;
    for (const Mst_Item* plant : SaveData::instance->GetMstItemList(SaveData::ItemCategory::plant)) {
        const bool offered = !plant->isEvent() || EventTutorialManager::Offers(*plant);
        if (offered && plant->type == planter.mstBuilding->color) {
            plants.push_back(plant);
        }
    }
    std::ranges::stable_partition(plants, &Mst_Item::isEvent);
    if (plants.empty()) {
        return;
    }
    CageWindowManager::CancelFunctionStatic();
    selectPlanter = planter;
    planter.BringIntoView(below);
    selectVegetablesButtonBase->object().active(false);
    const float apart = std::min(usual, wide / float(plants.size()));           // those of an event stand there, too
    const float middle = float(plants.size() - 1) / 2;
    for (std::size_t i = 0; i < plants.size(); i++) {
        if (i >= selectVegetablesButtonList.size()) {
            selectVegetablesButtonList.emplace_back(selectVegetablesButtonBase->object().Copy().GetComponent<SelectVegetablesButton>());
        }
        SelectVegetablesButton& button = *selectVegetablesButtonList[i];
        button.object().localPosition({apart * (float(i) - middle), 0, 0});
        button.object().localScale(Vec3(apart / usual));
        button.object().active(true);
        button.Init(*plants[i]);
    }
    for (std::size_t i = plants.size(); i < selectVegetablesButtonList.size(); i++) {
        selectVegetablesButtonList[i]->object().active(false);
    }
    open = true;
}

void SelectVegetables::OnStep() {
    slide.Step(panel->object(), open, defaultPos, 260);
    Show(cancelCollider, open && !CropData);         // the finger with a flower finds the planters
    if (!CropData) {
        return;
    }
    const Touch* touch = finger.touch();
    if (!touch || touch->ending()) {
        SetCrop(nullptr);
        return;
    }
    const bool outside = !Picking::OverWidget(touch->place);
    Show(held, outside);
    if (outside) {
        held->localPosition(Picking::ToLocal(object(), touch->place));
        Sow(touch->place);
    }
}

// Into each planter that the finger passes, whatever stands before it: a cat, its bubble, dust.
void SelectVegetables::Sow(Vec2 place) {
    for (const Link<FurnitureManager>& thing : CreateFurniture::makerList) {
        if (thing && thing->object().activeInHierarchy() && Geometry::Inside(thing->GetComponent<Collider>()->Corners(), Vec2(Picking::ToWorld(thing->object(), place)))) {
            thing->Sow(*CropData);
        }
    }
}

Link<SceneObject> SelectVegetables::GetButton(const Mst_Item& plant) const {
    const auto& list = selectVegetablesButtonList;
    const auto button = std::ranges::find_if(list, [&](const auto& one) { return one->object().active() && one->plantItem == &plant; });
    return open && button != list.end() ? Link<SceneObject>((*button)->object()) : nullptr;
}

void SelectVegetables::SetCrop(const Mst_Item* plant) {
    CropData = plant;
    finger = Input::finger();
    if (plant) {
        heldSprite->picture(AtlasList::ItemPicture(plant));
    } else {
        Show(held, false);
    }
}

void SelectVegetables::SelectPlant(const Mst_Item& plant) {
    selectPlant = &plant;
    createPlantSprite->picture(AtlasList::ItemPicture(&plant));
    createPlantNameLabel->text(plant.GetName(Text::LocalizeType::Normal) + Text::Get("684"));
    CityTutorial::SetData(CityTutorial::Place::StartPlant, false);
    EventTutorialManager::NextPhaseStatic();
    confirmWindow->Open();
}

void SelectVegetables::StartPlant() {
    if (selectPlanter && selectPlant && selectPlanter->state() == WorkState::Idle) {
        selectPlanter->StartPlant(*selectPlant);
        SoundManager::PlaySE("TreeConstruction");
        CityTutorial::SetData(CityTutorial::Place::SkipPlant, false);
        EventTutorialManager::NextPhaseStatic();
    }
    Cancel();
}

void SelectVegetables::Cancel() {
    if (std::exchange(open, false)) {
        TouchMove::LookBack();
    }
}
