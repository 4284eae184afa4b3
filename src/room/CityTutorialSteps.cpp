// The steps of the first play at home, in their order: what is said, what can be touched, which page of help opens.
#include "room/CityTutorial.h"

namespace {
using Thing = CityTutorial::Thing;
using Data = CityTutorial::Data;
using Message = CityTutorial::MessageData;
using Finger = CityTutorial::FingerData;

const Finger kFinishNow{.widgets = {"Finish now/Frame/Content/Yes", "Work sign/Sign/Now"}};
const Finger kFirstKitchen{.widgets = {"Shop/Frame/Content/List/Row/1"}};

Data Say(const char* text) { return {.messageData = Message{text, true}}; }
Data Let(const char* text, Finger finger) {
    return {.messageData = *text ? std::optional(Message{text}) : std::nullopt, .fingerData = std::move(finger)};
}
Data Touch(const char* text, const char* widget) { return Let(text, {.widgets = {widget}}); }
Data Touch(const char* text, Thing thing) { return Let(text, {.thing = thing}); }
Data Read(const char* paper) { return {.paperName = paper}; }
}

const std::vector<Data>& CityTutorial::DataList() {
    static const std::vector<Data> steps{
        {},                                                              // NameInput: the story, and the window for the name
        Say("t1"),                                                       // First
        Touch("t2", "Footer/Tiles/Wishes"),                              // GotoOrder
        Read("8"),                                                       // OrderHelp
        Touch("t3", "Board/Frame/Content/Notes/1"),                      // AnimalOrder
        Touch("t4", "Wish/Frame/Content/1/Go"),                          // AnimalOrderItem
        Touch("t5", "Pay/Frame/Content/Go"),                             // OrderJump: only when diamonds could grant it, too
        Touch("t6", "Care/Bar/Cats/Card"),                               // SelectCat
        Touch("t7", "Care/Bar/Start"),                                   // StartCare
        Let("t8", kFinishNow),                                           // SkipCare: waiting will do, too
        Touch("t9", Thing::Care),                                        // FinishCare
        Say("t10"),                                                      // GetCoin
        Say("t11"),                                                      // Planting
        Touch("t12", Thing::Planter),                                    // TapPlanter
        Touch("t13", "Bar/Tiles/Tile"),                                  // SelectPansy
        Touch("", "Plant question/Frame/Content/Yes"),                   // StartPlant
        Let("t15", kFinishNow),                                          // SkipPlant
        Touch("t16", Thing::Planter),                                    // CollectPansy
        Say("t17"),                                                      // SendToBox
        Touch("t18", "Footer/Tiles/Shop"),                               // ShopKitchen
        Let("t19", kFirstKitchen),                                       // SelectKitchen
        Touch("", "Shop/Question/Frame/Content/Yes"),                    // BuyKitchen
        Let("t21", {.widgets = {"Placing/Bar/Here"}, .room = true}),     // PutKitchen
        Say("t22"),                                                      // Cooking
        Touch("t22", Thing::Kitchen),                                    // TapKitchen
        Read("6"),                                                       // CookingHelp
        Touch("t24", "Recipes/Frame/Content/List/Row/Open/Enough"),      // SelectFood
        Touch("", "Cook question/Frame/Content/Yes"),                    // StartCooking
        Touch("t26", "Footer/Puzzle"),                                   // GotoPuzzle
        {},                                                              // PuzzleHelp: before the first stage
    };
    return steps;
}
