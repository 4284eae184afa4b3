// The first lesson of a town event, in a small room of its own (the scene "EventTutorial"): the player gets the recipe, grows both
// flowers, cooks the dish, hands it over and receives the first presents. The kitchen, the planters and their windows are those of
// the town; they tell of what the player does by NextPhaseStatic.
//
//     EventTutorialManager::Enter([] { … });          goes there; or says that this event has nothing to teach
//
// What the player has in the end is real; how far the lesson is stands in the player's record, so that it goes on where it was
// left. Works that were under way then begin anew, and what they had cost comes back.
#pragma once

#include "engine/Component.h"
#include "net/JsonController.h"
#include "room/TourGuide.h"

#include <array>

class EventTutorialFurniture;
class EventTutorialInterior;
class FurnitureManager;
class GetWindow;
class TouchMove;
struct Mst_Item;
struct Mst_Recipe;

struct MstEventRoomDto {                             // a piece of the room
    int item_id = 0, x = 0, y = 0;                   // of a painting, x is its place: 1 to 4
    int r = 0;                                       // 1: mirrored
    FIELDS(MstEventRoomDto, item_id, x, y, r)
};
struct EventTutorialJson : Vm::Json::JsonBase {
    std::vector<MstEventRoomDto> roomList;
    FIELDS(EventTutorialJson, roomList)
};

class EventTutorialManager : public Component {
public:
    MEMBER_ENUM(Phase, Greeting, Finish, Description, GetRecipe, SelectPlanter1, SelectMaterial1, MakeMaterial1, SkipMaterial1,
                CollectMaterial1, SelectPlanter2, SelectMaterial2, MakeMaterial2, SkipMaterial2, CollectMaterial2, SelectKitchen,
                SelectFood, MakeFood, SkipFood, CollectFood, Success, GetReward, Cheer)

    // ---- before it
    inline static std::optional<EventTutorialJson> json;             // the room of the event that runs
    // Asks for the room unless it is known. `answered` comes in any case.
    static void LoadRoom(std::function<void()> answered = nullptr);
    static bool IsLoaded();                                          // the room is there, with all that the dish needs
    static void Enter(std::function<void()> nothingToTeach);

    // ---- while it runs
    inline static Link<EventTutorialManager> Instance;
    static bool IsTutorial() { return bool(Instance); }
    static void NextPhaseStatic();                                   // the player has done what the phase asks for
    static bool CheckWindowOpen();                                   // one that blocks the room
    static bool CanFurnitureTap(const FurnitureManager& piece);
    void NextPhase();
    bool SetData(Phase phase, bool initialise);                      // it never goes back, unless it begins there

    // ---- what the town's windows offer for an event: in its lesson, and afterwards as long as it runs
    static bool Offers(const Mst_Item& flower);
    static bool Offers(const Mst_Recipe& recipe);

    // ---- set in the scene
    Link<TouchMove> touchMove;
    Link<EventTutorialFurniture> makerBase;                          // hidden: every piece is a copy
    Link<EventTutorialInterior> interiorManager;
    Link<GetWindow> getWindow;
    Link<TourGuide> guide;
    Link<SceneObject> nextTapObject;                                 // takes a touch anywhere, while there is only something to read

    FIELDS(EventTutorialManager, touchMove, makerBase, interiorManager, getWindow, guide, nextTapObject)
    CALLS(EventTutorialManager, NextPhase)

    void OnWake() override { Instance = *this; }
    void OnStart() override;
    void OnStep() override;

private:
    // What the dish takes; none of it when the event has nothing to teach.
    struct Task {
        const Mst_Item* dish = nullptr;
        const Mst_Recipe* recipe = nullptr;
        std::array<const Mst_Item*, 2> materials{};
        explicit operator bool() const { return recipe && materials[0] && materials[1]; }
    };
    static Task TaskOfEvent();

    enum class Piece { None, Planter1, Planter2, Kitchen };
    struct Row;
    static const Row rows[];
    static const Row* Find(Phase phase);

    void StartLesson();
    void CreateFurniture();
    Link<FurnitureManager> Find(Piece piece) const;
    std::string Message(const Row& row) const;
    void Begin(const Row& row);
    std::optional<TourGuide::Target> Target(const Row& row) const;
    void Receive();
    void Lend() const;
    void GiveBack() const;

    Task task;
    bool nothingToTeach = false;
    std::string message;                                             // of the phase
    std::vector<Link<FurnitureManager>> makers;
};
