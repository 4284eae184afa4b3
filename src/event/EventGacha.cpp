#include "event/EventGacha.h"

#include "app/MessageWindow.h"
#include "app/OpenWindows.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "app/UnderWay.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Preferences.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "engine/Tween.h"
#include "engine/World.h"
#include "event/EventManager.h"
#include "net/AtlasList.h"
#include "room/WindowQueue.h"
#include "town/FurnitureManager.h"
#include "town/RecipeWindow.h"

COMPONENT(EventGacha)

namespace {
// Dishes that were won and wait for an answer: the event, the kitchen, which of these, how many.
constexpr const char* kWonDishes = "WonDishesKey";

// A dish that nobody can cook isn't ordered.
const Mst_Recipe* Recipe() { return SaveData::instance->GetRecipeFromItemId(EventManager::mstEvent->target_item); }
}

void EventGacha::Delivered(const Link<FurnitureManager>& kitchen) {
    currentFurniture = kitchen;
    if (EventManager::mstEvent->isLottery() && Random::Range(0, 100) < EventManager::mstEvent->lottery_percent && kitchen) {
        Draw();
        OpenStartGacha();
    }
}

// What will fall out is the player's from now on, whether the knob is turned or not.
void EventGacha::Draw() {
    drawn = EventManager::mstEvent->GetRandomEventGacha();
    if (const Mst_Item* flower = Flower()) {
        SaveData::instance->AddItemCityFromItemId(flower->id, drawn->value_2, true);
        SaveData::instance->Save();
    } else if (drawn && drawn->type == MstEventLottery::Cooking) {
        Preferences::SetText(kWonDishes, NumberText(EventManager::mstEvent->id) + " " + NumberText(currentFurniture->itemNo) + " " +
                                             NumberText(currentFurniture->identityNo) + " " + NumberText(drawn->value_1));
        Preferences::Save();
    }
}
void EventGacha::Return() {
    const std::vector<std::string> won = Split(Preferences::GetText(kWonDishes), " ");
    if (won.size() != 4 || won[0] != NumberText(EventManager::mstEvent->id)) {
        return;
    }
    WindowQueue::Open(WindowQueue::Turn::Gift, *this, [this, won] {
        for (const Link<FurnitureManager>& thing : World::FindComponents<FurnitureManager>()) {
            if (thing->itemType == ORMAccess::CategoryType::Maker && NumberText(thing->itemNo) == won[1] &&
                NumberText(thing->identityNo) == won[2] && thing->state() == FurnitureManager::WorkState::Idle) {
                currentFurniture = thing;
                drawn = MstEventLottery{.type = MstEventLottery::Cooking, .value_1 = ReadInt(won[3]).value_or(1)};
                OpenStartGacha();
                return;
            }
        }
    });
}
const Mst_Item* EventGacha::Flower() const {
    return drawn && drawn->type == MstEventLottery::Present ? SaveData::instance->GetMstItem(drawn->value_1) : nullptr;
}

void EventGacha::OpenStartGacha() {
    capsule->active(false);
    startGachaWindow->Open();
}

void EventGacha::StartGachaAnimation() {
    if (!std::exchange(drawing, true)) {
        StartRoutine(UpdateDrawGacha());
    }
}

Routine EventGacha::UpdateDrawGacha() {
    const UnderWay turn(startGachaWindow);
    animationFilter->active(true);
    SoundManager::PlaySE("Gacha");
    constexpr int turns = 3;
    for (int i = 0; i < turns; i++) {                  // it takes its time: 4.5 seconds in all
        Tween::ScaleFrom(machine, Vec2(1.05f, 0.94f), {.duration = 1, .curve = Curve::OutBounce});
        co_await Tween::TurnTo(turner, -360, {.duration = 1.1f, .curve = Curve::OutQuad});
        turner->localEulerAngles({0, 0, 0});
    }
    capsule->active(true);
    co_await Tween::MoveFrom(capsule, capsule->localPosition() + Vec3(0, 60, 0), {.duration = 0.5f, .curve = Curve::OutBounce});
    co_await Seconds(0.7f);
    animationFilter->active(false);
    drawing = false;
    startGachaWindow->CloseWhenOpened();
    if (drawn && drawn->type == MstEventLottery::Cooking && Recipe() && currentFurniture && RecipeWindow::instance) {
        RecipeWindow::instance->OpenOrder(*currentFurniture, *Recipe(), drawn->value_1);
    } else if (const Mst_Item* flower = Flower()) {
        presentTitleLabel->text(LocalizationCustom::Get("1045") + flower->GetName(LocalizationCustom::LocalizeType::Normal) + LocalizationCustom::Get("1046"));
        presentSprite->picture(AtlasList::ItemPicture(flower));
        presentNumLabel->text("x" + AmountText(drawn->value_2));
        resultPresentWindow->Open();
    }
    co_await Until([] { return !OpenWindows::Any(); });
    Preferences::Delete(kWonDishes);
    Preferences::Save();
}
