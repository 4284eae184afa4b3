/*
 * Runs the lesson from a table of phases, whose rows tell how a phase ends, which piece it
 * concerns, what words its text takes and where to resume. LoadRoom fetches the room, and
 * StartLesson builds it once IsLoaded agrees. SetData then writes the phase into the player's
 * record and lets Begin set it up, while OnStep points at what is to be tapped and notices
 * finished work. NextPhase goes one row down, so the order of the rows is the order of the lesson.
 */
#include "event/EventTutorialManager.h"

#include "app/Errand.h"
#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "app/Spotlight.h"
#include "data/Amount.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "event/EventManager.h"
#include "event/EventTutorialFurniture.h"
#include "event/EventTutorialInterior.h"
#include "net/Post.h"
#include "net/URL.h"
#include "room/CityTutorial.h"
#include "room/TouchMove.h"
#include "shop/GetWindow.h"
#include "town/FurnitureManager.h"
#include "town/RecipeWindow.h"
#include "town/SelectVegetables.h"

#include <algorithm>

COMPONENT(EventTutorialManager)

using Text = LocalizationCustom;
using ItemCategory = SaveData::ItemCategory;
using namespace Velmora::Scenic::WWW::Json;
using BuildingCategory = ORMAccessMst::BuildingCategory;

namespace {
// The reply is static and outlives the scene. IsLoaded compares this id with the running event, so
// a room fetched for an earlier one is not taken for the present one.
int roomOf = 0;                                      // the event that the room belongs to
SaveData::Data& Player() { return SaveData::instance->data; }
// Gives null both for an unknown item and for a building of another category, so one test is
// enough for the caller.
const Mst_Building* Maker(int itemId) {
    const Mst_Building* building = SaveData::instance->GetMstBuilding(itemId);
    return building && building->category == int(BuildingCategory::maker) ? building : nullptr;
}
}

// What the cat says has the number of the phase, and these words in it.
struct EventTutorialManager::Row {
    enum Word { Dish, Kitchen, Planter1, Planter2, Material1, Material2, Note1, Note2, Beds };
    enum Way { Read, Tap, Wait, Present };           // how it goes on: the text was read, something tapped, finished, received
    Phase phase;
    Way way;
    Piece piece;
    std::vector<Word> words;
    Phase resume;                                    // where one begins who left it here
};

// Finish stands second in the enum but has no row here; it is what follows the last one. Within
// the run of one piece, resume leads back to its first phase: who leaves at SkipMaterial1 begins
// again at SelectPlanter1. The two Present phases resume one row further on, so presents already
// received are not asked for again.
const EventTutorialManager::Row EventTutorialManager::rows[] = {
    {Phase::Greeting,         Row::Read,    Piece::None,     {},                             Phase::Greeting},
    {Phase::Description,      Row::Read,    Piece::None,     {Row::Dish},                    Phase::Description},
    {Phase::GetRecipe,        Row::Present, Piece::None,     {Row::Dish},                    Phase::SelectPlanter1},
    {Phase::SelectPlanter1,   Row::Tap,     Piece::Planter1, {Row::Dish, Row::Planter1},     Phase::SelectPlanter1},
    {Phase::SelectMaterial1,  Row::Tap,     Piece::Planter1, {Row::Material1, Row::Note1},   Phase::SelectPlanter1},
    {Phase::MakeMaterial1,    Row::Tap,     Piece::Planter1, {},                             Phase::SelectPlanter1},
    {Phase::SkipMaterial1,    Row::Wait,    Piece::Planter1, {},                             Phase::SelectPlanter1},
    {Phase::CollectMaterial1, Row::Tap,     Piece::Planter1, {},                             Phase::SelectPlanter1},
    {Phase::SelectPlanter2,   Row::Tap,     Piece::Planter2, {Row::Planter2},                Phase::SelectPlanter2},
    {Phase::SelectMaterial2,  Row::Tap,     Piece::Planter2, {Row::Material2, Row::Note2},   Phase::SelectPlanter2},
    {Phase::MakeMaterial2,    Row::Tap,     Piece::Planter2, {},                             Phase::SelectPlanter2},
    {Phase::SkipMaterial2,    Row::Wait,    Piece::Planter2, {},                             Phase::SelectPlanter2},
    {Phase::CollectMaterial2, Row::Tap,     Piece::Planter2, {},                             Phase::SelectPlanter2},
    {Phase::SelectKitchen,    Row::Tap,     Piece::Kitchen,  {Row::Kitchen},                 Phase::SelectKitchen},
    {Phase::SelectFood,       Row::Tap,     Piece::Kitchen,  {Row::Dish},                    Phase::SelectKitchen},
    {Phase::MakeFood,         Row::Tap,     Piece::Kitchen,  {},                             Phase::SelectKitchen},
    {Phase::SkipFood,         Row::Wait,    Piece::Kitchen,  {},                             Phase::SelectKitchen},
    {Phase::CollectFood,      Row::Tap,     Piece::Kitchen,  {Row::Dish},                    Phase::SelectKitchen},
    {Phase::Success,          Row::Read,    Piece::None,     {Row::Dish},                    Phase::Success},
    {Phase::GetReward,        Row::Present, Piece::None,     {},                             Phase::Cheer},
    {Phase::Cheer,            Row::Read,    Piece::None,     {Row::Dish, Row::Beds},         Phase::Cheer},
};

// Null for Finish and for a stored number without a row. Since the result points into the table,
// two results can be compared to see which phase comes first.
const EventTutorialManager::Row* EventTutorialManager::Find(Phase phase) {
    const Row* row = std::ranges::find(rows, phase, &Row::phase);
    return row == std::end(rows) ? nullptr : row;
}

// ------------------------------------------------------------------------------------------------------------ before it

EventTutorialManager::Task EventTutorialManager::TaskOfEvent() {
    // The task is filled as far as the data goes and may stay incomplete. Its bool test asks for
    // the recipe and both materials, so test the task before using its pointers.
    if (!EventManager::mstEvent) {
        return {};
    }
    const SaveData& save = *SaveData::instance;
    Task task;
    task.dish = save.GetMstItem(EventManager::mstEvent->target_item);
    task.recipe = task.dish ? save.GetRecipeFromItemId(task.dish->id) : nullptr;
    if (task.recipe) {
        task.materials = {save.GetMstItem(task.recipe->need_item_id_1), save.GetMstItem(task.recipe->need_item_id_2)};
    }
    return task;
}

// The room must be able to carry the whole lesson: a kitchen whose color equals the dish's type,
// and for each flower a planter whose color equals the flower's type. Two flowers of the same type
// are content with one planter. Find(Piece) later searches by the same match.
bool EventTutorialManager::IsLoaded() {
    const Task task = TaskOfEvent();
    if (!task || !json || roomOf != EventManager::mstEvent->id) {
        return false;
    }
    const auto has = [](MakerType type, int color) {
        return std::ranges::any_of(json->roomList, [=](const MstEventRoomDto& piece) {
            const Mst_Building* maker = Maker(piece.item_id);
            return maker && maker->Is(type) && maker->color == color;
        });
    };
    return has(MakerType::Kitchen, task.dish->type) && has(MakerType::Planter, task.materials[0]->type) && has(MakerType::Planter, task.materials[1]->type);
}

// The callback doesn't tell success: it also comes at once when there is no event or the room is
// known already. Ask IsLoaded afterwards, as Enter and StartLesson do.
void EventTutorialManager::LoadRoom(std::function<void()> answered) {
    const auto end = [answered] {
        if (answered) {
            answered();
        }
    };
    if (!EventManager::mstEvent || IsLoaded()) {
        end();
        return;
    }
    // The event's id is taken when the request goes out. Should another event run by the time of
    // the reply, roomOf holds the old id and IsLoaded says no.
    const auto keep = [event = EventManager::mstEvent->id, end](EventTutorialJson& reply) {
        json = reply;
        roomOf = event;
        end();
    };
    Vm::Json::JsonController<EventTutorialJson>(URL::GetEventTutorial(), keep, end,
                                                {{"deviceId", Global::deviceId}, {"appVer", Post::AppVerCode}});
}

// Without an errand nothing is asked, and when way.End() says no, the answer leads nowhere:
// neither the scene nor the callback follows. The callback is called without a test, so the caller
// must pass one.
void EventTutorialManager::Enter(std::function<void()> nothingToTeach) {
    if (const auto way = Errand::Begin("event lesson", Errand::Leads::Away)) {
        LoadRoom([nothingToTeach, way = *way]() {
            if (way.End()) {
                IsLoaded() ? SceneManager2::To("EventTutorial") : nothingToTeach();
            }
        });
    }
}

// Outside the lesson two things are needed: the event is active and its lesson is finished. A
// player who hasn't done the lesson is therefore offered nothing in the town.
bool EventTutorialManager::Offers(const Mst_Item& flower) {
    const auto& event = EventManager::mstEvent;
    return event && !CityTutorial::Tutorial && flower.event_id == event->id &&
           (IsTutorial() || (EventManager::IsActive() && EventManager::IsFinishTutorial()));
}
// The same conditions as for a flower, but a recipe belongs to the event by the dish that it
// makes, not by an event id of its own.
bool EventTutorialManager::Offers(const Mst_Recipe& recipe) {
    const auto& event = EventManager::mstEvent;
    return event && !CityTutorial::Tutorial && recipe.item_id == event->target_item &&
           (IsTutorial() || (EventManager::IsActive() && EventManager::IsFinishTutorial()));
}

// ----------------------------------------------------------------------------------------------------------- the phases

void EventTutorialManager::OnStart() {
    // The reply can come after the scene was left; the link tells whether this component still
    // exists.
    LoadRoom([self = Link<EventTutorialManager>(*this)] {
        if (self) {
            self->StartLesson();
        }
    });
}

void EventTutorialManager::StartLesson() {
    // Only noted here; the next OnStep changes the scene.
    nothingToTeach = !IsLoaded() || EventManager::IsFinishTutorial();
    if (nothingToTeach) {
        return;
    }
    task = TaskOfEvent();
    int& phase = Player().eventTutorialPhase;
    // Progress in another event's lesson doesn't count. `phase` refers to the player's record
    // itself, so this assignment already changes what Find reads below.
    if (Player().eventTutorialId != EventManager::mstEvent->id) {
        Player().eventTutorialId = EventManager::mstEvent->id;
        phase = int(Phase::Greeting);
    }
    // Must come before SetData, since Begin looks up the piece to fly to among the makers
    // collected here.
    CreateFurniture();
    const Row* left = Find(Phase(phase));
    // In these two phases the cooking has begun and its cost is taken; at MakeFood the question is
    // still open. It is given back before SetData resumes at SelectKitchen, so that Lend there
    // adds only what is still missing.
    if (left && (left->phase == Phase::SkipFood || left->phase == Phase::CollectFood)) {
        GiveBack();
    }
    // Resuming may go backwards, for example from CollectFood to SelectKitchen, which SetData
    // allows only with `true`.
    SetData(left ? left->resume : Phase(phase), true);
}

void EventTutorialManager::OnStep() {
    if (nothingToTeach || (task && EventManager::IsFinishTutorial())) {
        SceneManager2::To("Cage");                                   // heard once this scene has wholly come
        return;
    }
    // The task stays empty until the room has been answered for, and the steps below read through
    // its pointers.
    if (!task) {
        return;
    }
    const Row& row = *Find(Phase(Player().eventTutorialPhase));
    const Link<FurnitureManager> piece = Find(row.piece);
    if (row.way == Row::Wait) {
        FurnitureManager::touchEventDownFurniture = piece;           // whose sign is shown
        if (piece && piece->state() == FurnitureManager::WorkState::Finished) {
            // `row` describes the phase just left from here on, so nothing more is done with it in
            // this step.
            NextPhase();
            return;
        }
    }
    const bool points = row.way == Row::Tap || row.way == Row::Wait;
    touchMove->stop = points && !touchMove->isFlying();              // a swipe would carry off what alone can be touched
    if (points) {
        constexpr float dark = 0.64f;
        // Worked out anew each step, because the button can appear, move or vanish while the phase
        // lasts. The spotlight lets touches through at that place only once the guide has pointed
        // there.
        const auto target = Target(row);
        if (guide->Point(message, target, dark)) {
            guide->spotlight->LetThrough({target->place});
        }
    }
}

// The town's windows can call this at any time; without a lesson it does nothing.
void EventTutorialManager::NextPhaseStatic() {
    if (Instance) {
        Instance->NextPhase();
    }
}

void EventTutorialManager::NextPhase() {
    const Row* row = Find(Phase(Player().eventTutorialPhase));
    if (row) {
        // The row after GetRecipe is SelectPlanter1; after Cheer, the last, comes Finish. At
        // Finish there is no row, so a further call has no effect.
        SetData(row + 1 == std::end(rows) ? Phase::Finish : row[1].phase, false);
    }
}

bool EventTutorialManager::SetData(Phase phase, bool initialise) {
    const Row* next = Find(phase);
    // Refuses a phase that isn't known, and one that is not further on than the present one,
    // unless the lesson begins there. At SelectFood, a second report for SelectFood or one for
    // SelectKitchen is dropped, while MakeFood is taken. Rows are compared instead of phase
    // numbers, as the enum has Finish near its front.
    if (EventManager::IsFinishTutorial() || (!next && phase != Phase::Finish) ||
        (next && !initialise && next <= Find(Phase(Player().eventTutorialPhase)))) {
        return false;
    }
    // Written before Begin, because Begin can come back here: with no presents to show, Receive
    // calls NextPhase, which reads the stored phase to find the following one.
    Player().eventTutorialPhase = int(phase);
    if (next) {
        Begin(*next);
    } else {
        guide->Hide();
    }
    // Comes after Begin, so that what was lent or received is stored along with the phase. If
    // Begin has already moved on, the later phase is stored, since the record is read as it then
    // stands.
    SaveData::instance->Save();
    return true;
}

void EventTutorialManager::Begin(const Row& row) {
    message = Message(row);
    guide->Wait();
    // Closes the way for touches left open by the phase before; OnStep or Receive opens it again.
    guide->spotlight->LetThrough({});
    nextTapObject->active(row.way == Row::Read);
    if (row.way == Row::Read) {
        guide->Tell(message);
    }
    const Link<FurnitureManager> piece = Find(row.piece);
    // True for the first phase of each piece's run: SelectPlanter1, SelectPlanter2 and
    // SelectKitchen. The later phases stay at the same piece and need no flight.
    if (row.phase == row.resume && piece) {
        constexpr float below = 40, near = 11;
        // Aims 40 beyond the piece in y: a piece at y = -100 gives -60. The z of what flies is
        // kept.
        const Vec3 place = piece->object().localPosition();
        touchMove->FlyTo({place.x, place.y + below, touchMove->object().localPosition().z}, near);
    }
    // The kitchen's run always starts here, also when resumed, so the materials, the recipe and
    // the coins are there before cooking is asked for.
    if (row.phase == Phase::SelectKitchen) {
        Lend();
    } else if (row.way == Row::Present) {
        Receive();
    }
}

std::string EventTutorialManager::Message(const Row& row) const {
    constexpr auto channel = Text::LocalizeType::Normal;
    const auto maker = [&](MakerType type, const Mst_Item& made) {
        const Mst_Building* building = SaveData::instance->GetMaker(type, made);
        // A missing building gives an empty name, not a failure.
        return building ? building->GetName(channel) : "";
    };
    const auto note = [&](const Mst_Item& flower) {
        // Only a flower that belongs to this event gets the extra note; for another the word is
        // empty.
        return flower.event_id == EventManager::mstEvent->id ? Text::Get("et22", channel) : "";
    };
    // At home the player may still lack what a flower grows in.
    const auto beds = [&] {
        std::string notes;
        for (const Mst_Item* flower : task.materials) {
            const Mst_Building* bed = SaveData::instance->GetMaker(MakerType::Planter, *flower);
            // A flower is noted when the player's data has no item for its planter. Two such
            // flowers give two notes in a row, none gives an empty text.
            if (bed && SaveData::instance->oRMAccess->GetDataItemList(ORMAccess::CategoryType::Maker, bed->id).empty()) {
                notes += Text::Format("et23", channel, {flower->GetName(channel), bed->GetName(channel), NumberText(bed->release_lv)});
            }
        }
        return notes;
    };
    // The words go in by their position in the row. One with nothing to say is still added as an
    // empty text, otherwise those after it would slip into the wrong place.
    std::vector<std::string> words;
    for (Row::Word word : row.words) {
        switch (word) {
        case Row::Dish: words.push_back(task.dish->GetName(channel)); break;
        case Row::Kitchen: words.push_back(maker(MakerType::Kitchen, *task.dish)); break;
        case Row::Planter1: words.push_back(maker(MakerType::Planter, *task.materials[0])); break;
        case Row::Planter2: words.push_back(maker(MakerType::Planter, *task.materials[1])); break;
        case Row::Material1: words.push_back(task.materials[0]->GetName(channel)); break;
        case Row::Material2: words.push_back(task.materials[1]->GetName(channel)); break;
        case Row::Note1: words.push_back(note(*task.materials[0])); break;
        case Row::Note2: words.push_back(note(*task.materials[1])); break;
        case Row::Beds: words.push_back(beds()); break;
        }
    }
    // Greeting is 0 in the enum and shares no number with a text, so it is lifted to 1: Greeting
    // reads "et1", Description "et2".
    return Text::Format("et" + NumberText(std::max(int(row.phase), 1)), channel, words);
}

// Where the paw taps now: on the piece, or in the window that it has opened.
std::optional<TourGuide::Target> EventTutorialManager::Target(const Row& row) const {
    // A button that isn't there gives no target instead of a failure.
    const auto of = [](const Link<SceneObject>& button) { return button ? TourGuide::Of(*button) : std::nullopt; };
    switch (row.phase) {
    case Phase::SelectMaterial1: return of(SelectVegetables::Instance->GetButton(*task.materials[0]));
    case Phase::SelectMaterial2: return of(SelectVegetables::Instance->GetButton(*task.materials[1]));
    case Phase::SelectFood: return of(RecipeWindow::instance->GetButton(*task.recipe));
    case Phase::MakeMaterial1:
    case Phase::MakeMaterial2: return TourGuide::Find({"Plant question/Frame/Content/Yes"});
    case Phase::MakeFood: return TourGuide::Find({"Cook question/Frame/Content/Yes"});
    case Phase::SkipMaterial1:
    case Phase::SkipMaterial2:
    case Phase::SkipFood: return TourGuide::Find({"Finish now/Frame/Content/Yes", "Work sign/Sign/Now"});
    // Phases of selecting a planter or the kitchen, and those of collecting, have no button of
    // their own: the piece itself is the target.
    default: break;
    }
    const Link<FurnitureManager> piece = Find(row.piece);
    return piece ? std::optional(TourGuide::Of(*piece->spriteRenderer)) : std::nullopt;
}

// --------------------------------------------------------------------------------------------------- what it gives and takes

void EventTutorialManager::Receive() {
    const std::vector<ObtainedItem> presents = EventManager::ReceiveRewards();
    if (presents.empty()) {
        // With no presents there is no window whose closing could lead on, so the lesson goes on
        // at once. This happens inside the SetData that began the phase.
        NextPhase();
    } else {
        guide->Tell(message, false);
        // The window has to be touched to be closed, and no single place is pointed at in this
        // phase.
        guide->spotlight->LetAllThrough();
        getWindow->Open(presents);                   // it goes on when that closes
    }
}

// Whoever has given the flowers away meanwhile, or has spent all coins, can cook all the same.
void EventTutorialManager::Lend() const {
    SaveData& save = *SaveData::instance;
    for (const RecipeItem::Material& one : RecipeItem::Materials(*task.recipe)) {
        // Only the gap is filled: with 3 needed and 1 at hand, 2 are added. Coming here again
        // after leaving adds nothing as long as nothing was spent.
        if (one.missing > 0) {
            save.AddItemCityFromItemId(one.item->id, one.missing, true);
        }
    }
    if (save.GetItemCityNum(ItemCategory::recipe, task.recipe->id) == 0) {
        save.AddItemCity(ItemCategory::recipe, task.recipe->id, 1, true);
    }
    // Lifts the coins to the price but adds nothing beyond it: at a price of 80, 50 coins become
    // 80 and 200 stay 200.
    Player().coinNum = std::max(Player().coinNum, task.recipe->money);
}

// The dish on the stove is gone with the room.
void EventTutorialManager::GiveBack() const {
    for (const RecipeItem::Material& one : RecipeItem::Materials(*task.recipe)) {
        if (one.item) {
            // The full amount, not the missing one as in Lend, because the cooking took all of it.
            SaveData::instance->AddItemCityFromItemId(one.item->id, one.needed, true);
        }
    }
    Raise(Player().coinNum, task.recipe->money);
}

// -------------------------------------------------------------------------------------------------------------- the room

void EventTutorialManager::CreateFurniture() {
    // Pieces placed by hand go first, before the real ones are made, so that this search can't
    // meet the new copies.
    for (const Link<EventTutorialFurniture>& piece : World::FindComponents<EventTutorialFurniture>()) {
        if (piece->isTestFurniture) {
            piece->object().Destroy();
        }
    }
    interiorManager->Initialize(json->roomList);
    for (const MstEventRoomDto& one : json->roomList) {
        const Mst_Building* building = SaveData::instance->GetMstBuilding(one.item_id);
        // Interior pieces were handed to interiorManager above; an unknown id is passed over.
        if (!building || building->category == int(BuildingCategory::interior)) {
            continue;
        }
        auto& piece = *makerBase->object().Copy().GetComponent<EventTutorialFurniture>();
        // The flag is true by default, so a copy has to be told that it is a real piece.
        piece.isTestFurniture = false;
        piece.object().name = "Piece " + NumberText(one.item_id);
        piece.Initialize(one, *building);
        // Only makers can do the lesson's work, so only they are kept for Find(Piece); other
        // pieces are just there to be seen.
        if (building->category == int(BuildingCategory::maker)) {
            makers.push_back(piece.furniture);
        }
    }
}

Link<FurnitureManager> EventTutorialManager::Find(Piece piece) const {
    if (piece == Piece::None) {
        return nullptr;
    }
    const bool cooks = piece == Piece::Kitchen;
    // The comparison serves as the index: Planter1 gives 0, Planter2 gives 1.
    const Mst_Item& made = cooks ? *task.dish : *task.materials[piece == Piece::Planter2];
    const auto found = std::ranges::find_if(makers, [&](const Link<FurnitureManager>& maker) {
        // A maker fits if it is a kitchen exactly when one is wanted and its color equals the type
        // of what is made. The first fit is taken, so flowers of the same type share a planter.
        return maker && maker->mstBuilding->Is(MakerType::Kitchen) == cooks && maker->mstBuilding->color == made.type;
    });
    return found == makers.end() ? nullptr : *found;
}

// Without a lesson this is false and no windows are searched. A window counts only if it denies
// touches, is enabled and is really shown.
bool EventTutorialManager::CheckWindowOpen() {
    return Instance && std::ranges::any_of(World::FindComponents<MessageWindow>(true), [](const Link<MessageWindow>& window) {
        return window->denieTouchFlag && window->enabled() && window->GetWindowActiveInHierarchy();
    });
}

// What is at work has no answer to a tap; what has just finished waits for its phase.
bool EventTutorialManager::CanFurnitureTap(const FurnitureManager& piece) {
    const Row* row = Instance ? Find(Phase(Player().eventTutorialPhase)) : nullptr;
    // Compares the object itself, so a second planter of the same color doesn't answer in place of
    // the one pointed at. Outside the lesson the result is false for any piece.
    return row && row->way == Row::Tap && Instance->Find(row->piece) == &piece;
}
