/*
 * Runs the event's lottery machine, from a kitchen's delivery through the turning knob to a
 * present or an order of dishes. Each turn won is stored as a debt before its window opens;
 * drawing replaces it with a debt of dishes or removes it. Return picks up what is left over, one
 * debt at a time. Replace only changes the record in memory, so a Save has to follow.
 */
#include "event/EventGacha.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "app/UnderWay.h"
#include "data/SaveData.h"
#include "engine/Json.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/Tween.h"
#include "engine/World.h"
#include "event/EventManager.h"
#include "net/AtlasList.h"
#include "room/WindowQueue.h"
#include "town/FurnitureManager.h"
#include "town/RecipeWindow.h"

#include <algorithm>

COMPONENT(EventGacha)

namespace {
// A dish that nobody can cook isn't ordered, nor one of an event that the server has taken away meanwhile.
const Mst_Recipe* Recipe() {
    return EventManager::mstEvent ? SaveData::instance->GetRecipeFromItemId(EventManager::mstEvent->target_item) : nullptr;
}
// False without a recipe; otherwise true when the materials for that many dishes would cost no
// diamonds.
bool HasFlowersFor(int dishes) { return Recipe() && RecipeItem::DiamondsFor(RecipeItem::Materials(*Recipe(), dishes)) == 0; }
}

// ------------------------------------------------------------------------------------------------------------- what it owes

std::vector<EventGacha::Debt> EventGacha::Debts() {
    std::vector<Debt> debts;
    if (const std::string& stored = SaveData::instance->data.eventMachine; !stored.empty()) {
        FromJson(Json::Parse(stored), debts);
    }
    // Replace writes this filtered list back, so debts of other events leave the record with its
    // next change.
    std::erase_if(debts, [](const Debt& debt) { return !EventManager::mstEvent || debt.event != EventManager::mstEvent->id; });
    return debts;
}

// Removes at most one equal debt, so two equal turns are used up one by one. An empty `now` just
// removes, and Delivered passes an empty `old` just to add.
void EventGacha::Replace(const Debt& old, std::optional<Debt> now) {
    std::vector<Debt> debts = Debts();
    if (const auto found = std::ranges::find(debts, old); found != debts.end()) {
        debts.erase(found);
    }
    if (now) {
        debts.push_back(*now);
    }
    SaveData::instance->data.eventMachine = debts.empty() ? "" : ToJson(debts).Write();
}

// Finds only shown kitchens that are idle. A null result means that the debt has to wait, not that
// it is void.
Link<FurnitureManager> EventGacha::KitchenOf(const Debt& debt) {
    for (const Link<FurnitureManager>& thing : World::FindComponents<FurnitureManager>()) {
        if (thing->itemType == ORMAccess::CategoryType::Maker && thing->itemNo == debt.kitchen && thing->identityNo == debt.copy &&
            thing->state() == FurnitureManager::WorkState::Idle) {
            return thing;
        }
    }
    return nullptr;
}

bool EventGacha::IsDue(const Debt& debt) { return KitchenOf(debt) && (!debt.refused || HasFlowersFor(debt.dishes)); }

// An event must be running when this is called, as its lottery is read at once.
void EventGacha::Delivered(const Link<FurnitureManager>& kitchen) {
    if (EventManager::mstEvent->isLottery() && Random::Range(0, 100) < EventManager::mstEvent->lottery_percent && kitchen) {
        current = {EventManager::mstEvent->id, kitchen->itemNo, kitchen->identityNo};
        Replace({}, current);
        SaveData::instance->Save();
        OpenStartGacha();
    }
}

void EventGacha::Return() {
    if (Debts().empty()) {
        return;
    }
    WindowQueue::Open(WindowQueue::Turn::Gift, *this, [this] {
        // The debts are read again when the window's turn comes, since they may have changed while
        // it was queued.
        const std::vector<Debt> debts = Debts();
        const auto next = std::ranges::find_if(debts, IsDue);
        if (next == debts.end()) {
            return;
        }
        if (next->dishes > 0) {
            OpenOrder(*next);
        } else {
            current = *next;
            OpenStartGacha();
        }
    });
}

void EventGacha::OpenOrder(const Debt& dishes) {
    // If the kitchen, the recipe or the window isn't there, nothing opens and the debt stays for a
    // later Return. The callback holds its own copy of the debt, which Answer needs to find the
    // stored one.
    if (const Link<FurnitureManager> kitchen = KitchenOf(dishes); kitchen && Recipe() && RecipeWindow::instance) {
        RecipeWindow::instance->OpenOrder(*kitchen, *Recipe(), dishes.dishes, [dishes](bool cooks) { Answer(dishes, cooks); });
    }
}

void EventGacha::Answer(const Debt& dishes, bool cooks) {
    std::optional<Debt> later;
    // A no without enough flowers keeps the debt, marked as refused, and IsDue then holds it back
    // until there are enough. A no despite enough flowers gives it up for good.
    if (!cooks && !HasFlowersFor(dishes.dishes)) {
        later = dishes;
        later->refused = true;
    }
    Replace(dishes, later);
    // After a yes the removal is only in memory here and reaches storage with the next Save.
    if (!cooks) {
        SaveData::instance->Save();
    }
}

// -------------------------------------------------------------------------------------------------------------- its knob

void EventGacha::OpenStartGacha() {
    capsule->active(false);
    startGachaWindow->Open();
}

void EventGacha::StartGachaAnimation() {
    // The event is tested first, so a press without a turn doesn't set `drawing`. A second press
    // during the animation does nothing, and taking `current` out means that each turn is drawn
    // once.
    if (current.event != 0 && !std::exchange(drawing, true)) {
        StartRoutine(UpdateDrawGacha(std::exchange(current, {})));
    }
}

// The turn is passed by value because the routine outlives the call that starts it.
Routine EventGacha::UpdateDrawGacha(Debt turn) {
    const UnderWay show(startGachaWindow);
    animationFilter->active(true);
    SoundManager::PlaySE("Gacha");
    constexpr int turns = 3;
    // Three turns of 1.1 seconds, 0.5 for the capsule's fall and a pause of 0.7 make the 4.5.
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
    Draw(turn);
}

void EventGacha::Draw(const Debt& turn) {
    // Nothing has been replaced yet, so the stored turn is left as it was.
    if (!EventManager::mstEvent) {                   // the server has taken it away while the knob turned
        return;
    }
    SaveData& save = *SaveData::instance;
    const std::optional<MstEventLottery> drawn = EventManager::mstEvent->GetRandomEventGacha();
    const Mst_Item* flower = drawn && drawn->type == MstEventLottery::Present ? save.GetMstItem(drawn->value_1) : nullptr;
    // The copy keeps event, kitchen and number; only the dishes differ. A draw of 4 dishes turns
    // the debt from 0 to 4 dishes, while a present, no result or a missing recipe gives 0 and
    // removes it.
    Debt dishes = turn;
    dishes.dishes = drawn && drawn->type == MstEventLottery::Cooking && Recipe() ? drawn->value_1 : 0;
    Replace(turn, dishes.dishes > 0 ? std::optional(dishes) : std::nullopt);
    if (flower) {
        save.AddItemCityFromItemId(flower->id, drawn->value_2, false);
    }
    // One Save covers both the used turn and what it brought, so leaving now can neither repeat
    // the draw nor lose the flowers.
    save.Save();
    if (flower) {
        presentTitleLabel->text(LocalizationCustom::Get("1045") + flower->GetName(LocalizationCustom::LocalizeType::Normal) + LocalizationCustom::Get("1046"));
        presentSprite->picture(AtlasList::ItemPicture(flower));
        presentNumLabel->text("x" + AmountText(drawn->value_2));
        resultPresentWindow->Open();
    } else if (dishes.dishes > 0) {
        OpenOrder(dishes);
    }
}
