// Two fingers at home: what one of them holds follows that one, whatever the other does.
#include "Home.h"

#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Sprite.h"
#include "room/CageWindowManager.h"
#include "room/DustManager.h"
#include "room/FeatherToyManager.h"
#include "room/TouchMove.h"
#include "town/FurnitureManager.h"
#include "town/SelectVegetables.h"
#include "town/StationaryMove.h"

TEST(Fingers, EachHoldsItsOwn) {
    Home home;
    // Only cat 1 stays. The hamster is a CatManager as well and goes with the others, so nothing
    // else that walks can take the finger.
    for (const auto& other : World::FindComponents<CatManager>()) {
        other->object().active(&*other == &Home::Cat(1));
    }
    for (const auto& heap : World::FindComponents<DustManager>()) {
        heap->object().active(false);
    }
    // Serves two cases: it is itself the furniture that is moved, and its vegetables are chosen
    // from in the last one.
    const Link<FurnitureManager> planter = Home::PutUp(*SaveData::instance->GetMstBuilding(98), {160, -100, 0});
    const auto put = [](SceneObject& thing) -> SceneObject& {
        thing.localPosition({-40, -130, 400});
        return thing;
    };
    // One kind of thing that can be held. take prepares it, and runs again for each round because
    // a round ends with everything let go. isHeld asks the flag which that kind keeps for itself.
    const struct {
        const char* what;
        std::function<SceneObject&()> take;
        std::function<bool()> isHeld;
    } cases[] = {
        {"a cat", [&]() -> SceneObject& { return *put(Home::Cat(1).object()).Find("Size/Body/Turn/Picture"); }, [] { return Home::Cat(1).catchFlag; }},
        {"furniture", [&]() -> SceneObject& { return planter->object(); }, [] { return TouchMove::OtherCatch(); }},
        {"a toy", [&]() -> SceneObject& { return put(Find("Room/Yarn")); }, [] { return bool(StationaryMove::NowStationaryMove); }},
        {"the teaser", []() -> SceneObject& {
             FeatherToyManager::Instance->SetFeatherToy("1");
             return FeatherToyManager::Instance->featherToySprite->object();
         }, [] { return bool(FeatherToyManager::IsPress); }},
        {"a flower", [&]() -> SceneObject& {
             SelectVegetables::Instance->Open(*planter);
             Steps(60);
             return *SelectVegetables::Instance->held;
         }, [] { return SelectVegetables::CropData != nullptr; }},
    };
    MessageWindow& window = Get<MessageWindow>("Too early");
    for (const auto& [what, take, isHeld] : cases) {
        // Two ways to lose hold: the finger that holds goes up, or a window opens while it is
        // still down.
        for (const bool opens : {false, true}) {
            SCOPED_TRACE(std::string(what) + (opens ? ", and a window opens" : ""));
            SceneObject& thing = take();
            Steps(2);
            // Measured at the middle of the collider where there is one, else at the origin, and
            // anew at each call since the thing moves.
            const auto place = [&] {
                const Collider* body = thing.GetComponent<Collider>();
                return Picking::ToScreen(thing, body ? body->center : Vec3(0, 0, 0));
            };
            // A flower is taken from its tile in the bar, the others where they lie. The two goals
            // are about 209 apart, so a thing within 100 of one is more than 100 from the other,
            // and the checks can tell which finger it follows.
            const Vec2 from = SelectVegetables::IsChoosing() ? PointOf("Bar/Tiles/Tile") : place(), to(300, 420), other(100, 480);
            Input::TouchDown(0, from);
            // The finger rests before it moves, so that a press has time to become a hold.
            Steps(50);
            Input::TouchDown(1, other);
            Input::TouchMove(0, to);
            Steps(3);
            EXPECT_TRUE(isHeld());
            EXPECT_LT(glm::length(place() - to), 100);
            if (opens) {
                Input::TouchUp(1, other);
                window.Open();
            } else {
                Input::TouchUp(0, {to.x, 790});          // where nothing hears that it goes
            }
            Steps(2);
            EXPECT_FALSE(isHeld());
            // The finger that is left, the first one if a window opened and else the second, now
            // moves or rests at the other goal. The thing that was let go must not come after it.
            Input::TouchMove(opens ? 0 : 1, other);
            Steps(5);
            EXPECT_GT(glm::length(place() - other), 100);
            Input::TouchUp(opens ? 0 : 1, other);
            window.CloseWhenOpened();
            Steps(60);
            // Ends whatever mode the case opened, such as the choice of vegetables, so that the
            // next round starts from a plain room.
            CageWindowManager::CancelFunctionStatic();
            Steps(60);
        }
    }
}
