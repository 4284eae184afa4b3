// The guided first play at home: thirty small steps from the home's name to the first puzzle. A cat says what to do, one thing is lit,
// and only that can be touched. Features tell it what the player does (SetData), which leads to the next step. The step stands in the
// player's record; a game that was closed goes on where the home stands by then. The steps are a table: CityTutorialSteps.cpp.
//
// It also shows help in pictures that every player sees once, and lets who knows the game leave with all that the steps would bring.
#pragma once

#include "room/TourGuide.h"

class FurnitureManager;
class MessageWindow;
class NameInputWindow;
class ResourcesBytesLoader;
class ScrollView;
class TouchMove;
class WorldImage;

class CityTutorial : public Component {
public:
    MEMBER_ENUM(Place,
                NameInput, First, GotoOrder, OrderHelp, AnimalOrder, AnimalOrderItem, OrderJump, SelectCat, StartCare,
                SkipCare, FinishCare, GetCoin, Planting, TapPlanter, SelectPansy, StartPlant, SkipPlant, CollectPansy,
                SendToBox, ShopKitchen, SelectKitchen, BuyKitchen, PutKitchen, Cooking, TapKitchen, CookingHelp,
                SelectFood, StartCooking, GotoPuzzle, PuzzleHelp, Finish)
    // Help in pictures that is shown once; each has its bit in what the player has seen.
    MEMBER_ENUM(PaperTutorialType, None = 0, Animal = 1, Box = 2, Post = 4, Friend = 8, Love = 16, Vote = 32, Roulette = 64, Tidy = 128,
                Album = 256, Stamp = 512, Collection = 1024, Babyroom = 2048, BuildingSale = 4096, FeatherToy = 8192)

    inline static Link<CityTutorial> Instance;               // of the home scene
    inline static bool Tutorial = false;                     // it runs
    inline static bool Guides = true;                        // false: new players know it all, as in scripts and tests

    // The player has done what leads to that step. False: no step was shown, as it lies behind the player. One step back may be allowed.
    static bool SetData(Place place, bool oneBackOK);
    void NextData();                                         // a touch on what was only to be read
    static void End();                                       // the first stage's help has been read

    // ---- help that is shown once; the second form on the page of another scene
    static void OpenPaperTutorialStatic(PaperTutorialType type);
    static void OpenPaperTutorialStatic(const Link<SceneObject>& paper, const Link<ResourcesBytesLoader>& loader, PaperTutorialType type);
    static bool GetPaperFlag(PaperTutorialType type);        // it has been shown
    static std::string GetPaperName(PaperTutorialType type);
    // Before the first stage: its help, which belongs to the steps. False: the player knows it.
    static bool CheckStageTutorial(const std::string& paperName, const Link<SceneObject>& paper, const Link<ResourcesBytesLoader>& loader);
    void EndPaper();

    void OpenSkipConfirmation();
    void SkipTutorial();
    void TapThing();                                         // the furniture that is lit

    // ---- the steps
    struct MessageData {
        std::string message;                                 // the text's key
        bool nextMarkFlag = false;                           // only to be read: a touch anywhere goes on
    };
    enum class Thing { None, Care, Planter, Kitchen };
    struct FingerData {                                      // what is lit, and what the paw points at
        std::vector<std::string> widgets;                    // the first of them that answers
        Thing thing = Thing::None;                           // … or furniture
        bool room = false;                                   // the room can be touched, too
    };
    struct Data {
        std::optional<MessageData> messageData;
        std::optional<FingerData> fingerData;
        std::string paperName;
    };
    static const std::vector<Data>& DataList();

    // ---- set in the scene
    Link<NameInputWindow> nameInputWindow;
    Link<TouchMove> touchMove;
    Link<WorldImage> worldImage;                             // the story at the very beginning
    Link<TourGuide> guide;
    Link<SceneObject> thingObject, touchObject;              // take the touches of the lit furniture, and of what is only to be read
    Link<MessageWindow> skipConfirmationWindow;
    Link<SceneObject> paperTutorial;
    Link<ResourcesBytesLoader> paperResources;
    std::vector<Link<ScrollView>> scrollViews;               // rest meanwhile

    FIELDS(CityTutorial, nameInputWindow, touchMove, worldImage, guide, thingObject, touchObject, skipConfirmationWindow, paperTutorial, paperResources, scrollViews)
    CALLS(CityTutorial, NextData, EndPaper, OpenSkipConfirmation, SkipTutorial, TapThing)

    void OnWake() override;
    void OnStart() override;
    void OnStep() override;
    void OnDestroy() override;

private:
    static Place Step();
    static Place Resume(Place step);                         // where a sequence that was broken off begins
    static Place Reached(Place step);                        // … unless the home has come further
    static Link<FurnitureManager> Find(Thing thing);

    void Show(Place step);
    void Create();
    void Finish();
    void SetAction(Place step);
    static void OpenPaper(const std::string& paperName, const Link<SceneObject>& paper, const Link<ResourcesBytesLoader>& loader);

    static std::optional<TourGuide::Target> Target(const FingerData& finger);
    void LetTouch(const FingerData& finger, const Rect& target);
    void Recover();

    float lost = 0;                                          // seconds that the way to what is lit is shut
};
