// Every list of every scene follows a finger, wherever on it that comes down.
#include "room/Home.h"

#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Panel.h"
#include "engine/ScrollView.h"
#include "engine/Widget.h"

namespace {
void Show(SceneObject& object) {
    for (SceneObject* at = &object; at; at = at->parent()) {
        at->active(true);
    }
}

// Opens its window, turns to its page and shows its rows as the scene has them, without what would fill them.
void ShowList(SceneObject& list, MessageWindow* window) {
    if (window) {
        Show(window->object());
        window->fillterFlag(true);
        window->Open();
        WaitUntil([&] { return !window->isAnimated(); }, "the open window");
    }
    Show(list);
    for (const auto& component : list.GetComponentsBelow<Component>(true)) {
        const bool seenOrFelt = dynamic_cast<Widget*>(component.get()) || dynamic_cast<Collider*>(component.get()) ||
                                dynamic_cast<Panel*>(component.get()) || dynamic_cast<Scrolling*>(component.get());
        component->enabled(seenOrFelt);
    }
    for (const auto& widget : list.GetComponentsBelow<Widget>(true)) {
        Show(widget->object());
    }
    Steps();
}

// On each picture and text, in the corners, and where the rows leave a gap.
std::vector<Vec2> PlacesOn(const SceneObject& list) {
    const Rect view = list.GetComponent<Panel>()->clipRect();
    constexpr float edge = 3;
    std::vector<Vec2> places;
    for (const float x : {view.x + edge, view.center().x, view.x + view.width - edge}) {
        for (const float y : {view.y + edge, view.center().y, view.y + view.height - edge}) {
            places.emplace_back(x, y);
        }
    }
    for (const auto& widget : list.GetComponentsBelow<Widget>()) {
        const Vec3 middle(widget->drawnRect().center(), 0);
        const Vec2 place(list.InverseTransformPoint(widget->object().TransformPoint(middle)));
        if (view.Contains(place)) {
            places.push_back(place);
        }
    }
    for (Vec2& place : places) {
        place = Picking::ToScreen(list, Vec3(place, 0));
    }
    return places;
}

bool Follows(ScrollView& list, Vec2 finger) {
    const Vec3 before = list.object().localPosition();
    Input::TouchDown(1, finger);
    for (int i = 0; i < 3; i++) {
        Steps();
        finger += list.vertical ? Vec2(0, 20) : Vec2(-20, 0);
        Input::TouchMove(1, finger);
    }
    Steps();
    const bool moved = list.object().localPosition() != before;
    Input::CancelTouches();
    Steps();
    list.Reset();
    return moved;
}
}

struct Lists : testing::TestWithParam<const char*> {
    Home home;
};

TEST_P(Lists, FollowAFingerFromWhereverItLands) {
    SaveData::instance->data.paradiseLanguage = 2;       // the first visit to the plaza begins with help
    SceneManager2::To(GetParam());
    WaitForScene(GetParam());
    WaitUntil([] { return !SceneManager2::instance->isChanging(); }, "the clear scene");
    const std::vector<Link<ScrollView>> lists = World::FindComponents<ScrollView>(true);
    ASSERT_FALSE(lists.empty());
    for (const Link<ScrollView>& list : lists) {
        list->object().active(false);            // some share a place
    }
    for (const Link<ScrollView>& list : lists) {
        SCOPED_TRACE(list->object().Path());
        auto window = list->object().GetComponentAbove<MessageWindow>();
        ShowList(list->object(), window);
        for (const Vec2 place : PlacesOn(list->object())) {
            const Collider* hit = Picking::At(place);
            EXPECT_TRUE(Follows(*list, place)) << place.x << ", " << place.y << " is " << (hit ? hit->object().Path() : "nothing");
        }
        list->object().active(false);
        if (window) {                            // gone at once: there is nothing that its feature could tidy up
            (window->window ? *window->window : window->object()).active(false);
            window->fillterFlag(false);
        }
    }
}
INSTANTIATE_TEST_SUITE_P(, Lists, testing::Values("Babyroom", "Cage", "Gallery", "Paradise", "Ranking", "Stage", "StageSelect000"));
