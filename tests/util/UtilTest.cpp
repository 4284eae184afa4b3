/*
 * Checks small helpers one by one, among them texts, versions, singletons, object paths, easing,
 * screen bars and phone dialogs. Those that only calculate run over tables of inputs and results,
 * or over a few plain calls. Those that work on the scene create their own objects, and where
 * something happens later, as with a delayed Destroy or a dialog, the test steps the game before
 * it looks.
 */
#include "Game.h"

#include "engine/Game.h"
#include "util/AdjustAspect.h"
#include "util/CallMethod.h"
#include "util/Collection.h"
#include "util/Ease.h"
#include "util/Extension.h"
#include "util/GameObjectExtensions.h"
#include "util/PhoneDialogs.h"
#include "util/Singleton.h"
#include "util/StringCustom.h"
#include "util/TextFiles.h"
#include "util/Timing.h"
#include "util/TransformExtension.h"
#include "util/Version.h"

#include <gtest/gtest.h>

// This type and the two after it differ in their base alone, so the test can compare how each base
// deals with a duplicate.
class TheManager : public Velm::SingletonDontDestroy<TheManager> {
public:
    FIELDS(TheManager)
};
COMPONENT(TheManager)
class TheService : public Velmora::Scenic::DontDestroySingleton<TheService> {
public:
    FIELDS(TheService)
};
COMPONENT(TheService)
class ThePart : public Velmora::Scenic::ComponentSingleton<ThePart> {
public:
    FIELDS(ThePart)
};
COMPONENT(ThePart)

class Hearing : public Component {
public:
    void Hear(const std::string& text) { last = text; }
    std::string last;
    FIELDS(Hearing, last)
    CALLS(Hearing, Hear)
};
COMPONENT(Hearing)

using Velm::StringCustom;

TEST(StringCustom, PositionsCountCharactersAndShortTextsStayWhole) {
    // A kana takes three bytes in UTF-8, so a cut by bytes would split it. SubstringMiddle counts
    // from 1: position 3 of abcdef is c. In #10 the #1 is replaced and the 0 stays, and an empty
    // text stays empty when something is appended.
    struct { std::string is, should; } rows[] = {
        {StringCustom::SubstringLeft("ねこ!", 5), "ねこ!"},
        {StringCustom::SubstringLeft("ねこ!", 2), "ねこ"},
        {StringCustom::SubstringRight("ねこ!", 2), "こ!"},
        {StringCustom::SubstringMiddle("abcdef", 3), "cdef"},
        {StringCustom::SubstringMiddle("abcdef", 3, 10), "cdef"},
        {StringCustom::SubstringMiddle("abc", 4), ""},
        {StringCustom::OrderReplace("#0 and #10", {"x", "y"}), "x and y0"},
        {StringCustom::Append("", {"a"}), ""},
        {StringCustom::Append("t", {"a", "", "b"}), "tab"},
    };
    for (auto& row : rows) {
        EXPECT_EQ(row.is, row.should);
    }
}

enum class Size { Small, Large };
// Large is left without a label so that ToLabel has a value to throw for.
template <> inline const std::vector<Velm::EnumLabelAttribute<Size>> Velm::EnumLabels<Size> = {{Size::Small, "小"}};

TEST(Ext, KnowsTheLabelsOfAnEnumeration) {
    EXPECT_EQ(Velm::Ext::ToLabel(Size::Small), "小");
    EXPECT_THROW(Velm::Ext::ToLabel(Size::Large), std::invalid_argument);
}

TEST(ApplicationExtensions, ComparesVersions) {
    // Parts compare as numbers, so 10 is above 9, and where one version merely goes on, the longer
    // is the higher. A part that isn't a number, also the empty one behind "1.", gives -2, while a
    // wholly empty version is just the lowest.
    struct { const char *target, *compare; int result; } rows[] = {
        {"1.2.10", "1.2.9", 1}, {"1.2", "1.2.0", -1}, {"1.0", "1.0", 0}, {"", "1", -1},
        {"1", "", 1},           {"", "", 0},          {"1.a", "1.0", -2}, {"1.", "1.0", -2},
    };
    for (auto& row : rows) {
        EXPECT_EQ(Vm::ApplicationExtensions::CompareVersion(row.target, row.compare), row.result) << row.target;
    }
}

TEST(Singletons, TheFirstOneStaysAndADuplicateGoesInItsOwnWay) {
    auto& first = SceneObject::Create("first");
    first.AddComponent<TheManager>();
    // A Link turns false when its object is destroyed. The first two bases take the duplicate's
    // whole object away at once, the third only the component.
    Link<SceneObject> second = SceneObject::Create("second");
    second->AddComponent<TheManager>();
    EXPECT_FALSE(second);
    EXPECT_EQ(&TheManager::Instance()->object(), &first);

    auto& service = SceneObject::Create("service").AddComponent<TheService>();
    Link<SceneObject> other = SceneObject::Create("other");
    other->AddComponent<TheService>();
    EXPECT_FALSE(other);
    EXPECT_EQ(TheService::Instance(), &service);

    SceneObject::Create("part").AddComponent<ThePart>();
    Link<SceneObject> keeps = SceneObject::Create("keeps");
    keeps->AddComponent<ThePart>();
    ASSERT_TRUE(keeps);
    EXPECT_EQ(keeps->GetComponent<ThePart>(), nullptr);

    first.Destroy();              // gone with its scene: the next one takes its place
    auto& third = SceneObject::Create("third").AddComponent<TheManager>();
    EXPECT_EQ(TheManager::Instance(), &third);
}

TEST(GameObjectExtensions, FindsByTheEndOfThePathAndLosesWhatIsDestroyed) {
    auto& a = SceneObject::Create("a");
    auto& b = SceneObject::Create("b", &a);
    auto& c = SceneObject::Create("c", &b);
    // A second c that isn't below b: the path b/c must not find it, not even while b is off.
    SceneObject::Create("c", &a);
    EXPECT_EQ(GameObjectExtensions::FindDeep(a, "b/c", false), &c);
    b.active(false);
    EXPECT_EQ(GameObjectExtensions::FindDeep(a, "b/c", false), nullptr);
    EXPECT_EQ(GameObjectExtensions::FindDeep(a, "b/c", true), &c);
    Link<SceneObject> link = c;
    Velm::GameObjectCustom::Destroy(c, 0.05f);
    // The delayed one is already lost to a search by name, though it lives until 0.05 s are over.
    EXPECT_EQ(World::Find("c", true)->parent(), &a);
    EXPECT_TRUE(link);
    for (int i = 0; i < 4; i++) {
        Game::Step();
    }
    EXPECT_FALSE(link);
}

TEST(TransformExtension, SetsOnePartAndKeepsTheOthers) {
    auto& object = SceneObject::Create("a");
    object.localPosition({1, 2, 5});
    TransformExtension::SetLocalPositionX(object, 3);
    EXPECT_EQ(object.localPosition(), Vec3(3, 2, 5));
    TransformExtension::SetLocalPosition(object, 3, 4);
    // Two values set z to 0: the 5 is gone.
    EXPECT_EQ(object.localPosition(), Vec3(3, 4, 0));
    TransformExtension::AddPositionY(object, -1);
    EXPECT_EQ(object.position(), Vec3(3, 3, 0));
}

TEST(Ease, StaysWithinItsEnds) {
    EXPECT_FLOAT_EQ(Ease::Linear(0.f, 10.f, 0.25f), 2.5f);
    EXPECT_FLOAT_EQ(Ease::OutQuad(0.f, 10.f, 0.5f), 7.5f);
    EXPECT_FLOAT_EQ(Ease::OutQuart(0.f, 10.f, 0.5f), 9.375f);
    // Back swings past its ends: halfway, 0.25 * (2.70158 * 0.5 - 1.70158) is about -0.0877, here
    // times 10.
    EXPECT_NEAR(Ease::InBack(0.f, 10.f, 0.5f), -0.87698, 1e-4);
    EXPECT_NEAR(Ease::OutBack(0.f, 10.f, 0.5f), 10.87698, 1e-4);
    EXPECT_FLOAT_EQ(Ease::OutBack(5.f, 1.f, 3.f), 1);
}

TEST(AdjustAspect, LeavesBarsWhereTheScreenIsTooLongOrTooWide) {
    // The view is in fractions of the screen: 1080 wide needs a height of 1080 * 16 / 9 = 1920,
    // which is 0.8 of 2400, and the rest is shared as two bars of 0.1.
    struct { Vec2 screen; Rect view; } rows[] = {
        {{1080, 2400}, {0, 0.1f, 1, 0.8f}},
        {{1536, 2048}, {0.125f, 0, 0.75f, 1}},
        {{1080, 1920}, {0, 0, 1, 1}},
        {{2400, 1080}, {0.3734375f, 0, 0.253125f, 1}},
    };
    for (auto& row : rows) {
        Rect view = Vm::AdjustAspect::Viewport(row.screen, 9, 16);
        EXPECT_NEAR(view.x, row.view.x, 1e-5);
        EXPECT_NEAR(view.y, row.view.y, 1e-5);
        EXPECT_NEAR(view.width, row.view.width, 1e-5);
        EXPECT_NEAR(view.height, row.view.height, 1e-5);
    }
}

TEST(SpeedPerTime, ARangeWithoutWidthTakesThatOfTheFirstValue) {
    Velm::SpeedPerTime speed(2, 10), open;
    EXPECT_EQ(speed.Speed(1), 5);
    EXPECT_TRUE(speed.RangeDistance(10));
    EXPECT_FALSE(speed.RangeDistance(10, false));
    EXPECT_FALSE(speed.RangeDistance(-10.5f));
    // No range was given, so this first 3 becomes the range and 4 lies outside.
    EXPECT_TRUE(open.RangeDistance(3));
    EXPECT_FALSE(open.RangeDistance(4));
}

TEST(PhoneDialogs, APressedButtonCallsItsObjectWithItsValue) {
    auto& object = SceneObject::Create("object");
    auto& heard = object.AddComponent<Hearing>();
    auto& dialog = SceneObject::Create("dialog").AddComponent<Velmora::Android::Dialog::SimpleDialog>();
    dialog.positive = {"Yes", object, "Hear", "7"};
    dialog.open = true;
    Steps(2);
    // Answer needs a question that is open, so the test stops here without one.
    ASSERT_EQ(TestDevice::Current().questions.size(), 1u);
    TestDevice::Current().Answer("Yes");
    Steps(2);
    EXPECT_EQ(heard.last, "7");
}
