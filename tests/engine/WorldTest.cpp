// The life of objects and components, links, copies, routines, calls by name and scene files.
#include "Game.h"

#include "engine/Files.h"
#include "engine/SceneFile.h"
#include "engine/Xml.h"

#include <gtest/gtest.h>

namespace {
// Each Teller method writes a line here as "<object name> <what>", and the tests compare what
// Take() hands out with the exact lines they expect. One list serves all the tests and keeps the
// order of calls across objects. A test that isn't after the wake and enable lines of its own
// setup calls Take() first to drop them.
std::vector<std::string> events;

// Apple follows None, so it is 0, and Plum follows Pear, so it is 5. The tests below lean on both:
// "5" must read as Plum, and Fruit() is Apple, not None.
ENUM(Fruit, None = -1, Apple, Pear = 4, Plum)

struct Price {
    int amount = 7;
    std::string currency;
    FIELDS(Price, amount, currency)
};
// FIELDS names only what this struct adds. The fields of Price still belong to the description and
// come first, as the JSON test shows: amount, currency, off.
struct SalePrice : Price {
    float off = 0.5f;
    FIELDS(SalePrice, off)
};
// The members Price and Fruit carry the names of their XML elements letter for letter, because
// elements are matched by exact name. The text that stands directly in the element goes to data.
struct Stall {
    std::string name, data;
    std::vector<SalePrice> Price;
    std::vector<std::string> Fruit;
    FIELDS(Stall, name, data, Price, Fruit)
};
}

// Tells of every step of its life and of every call it gets, so that order and number can be
// checked from outside. It also has one field of each kind that copies and scene files must
// handle: a link, a list of links, an enum, a nested record, a call list and a property.
class Teller : public Component {
public:
    void OnWake() override { Tell("wake"); }
    void OnEnable() override { Tell("enable"); }
    void OnStart() override { Tell("start"); }
    void OnStep() override { Tell("step"); }
    void OnDisable() override { Tell("disable"); }
    void OnDestroy() override { Tell("destroy"); }
    void Open() { Tell("open"); }
    // Shares its name with the form above. A call by name picks between them by what is sent:
    // nothing, or a text.
    void Open(const std::string& text) { Tell("open " + text); }
    void Press(bool down) { Tell(down ? "down" : "up"); }
    void Touched(Teller& by) { Tell("touched by " + by.object().name); }
    void Say(const std::string& text) { Tell(text); }
    void Fail() { throw std::runtime_error("failed"); }
    // Destroys its own object and then goes on using it. The object must stay readable until the
    // method returns, while links to it are already empty. Tell puts the name in front once more,
    // so the line for "a" reads "a a goes on, link is none".
    void End() {
        object().Destroy();
        Tell(object().name + " goes on, link is " + (friendLink ? "there" : "none"));
    }
    // Tells before it waits, so the first number comes within the call that starts the routine and
    // one more follows in each frame. The wait after the last number still costs a frame before an
    // awaiting routine goes on.
    Routine Count(int upTo) {
        for (int i = 1; i <= upTo; i++) {
            Tell("count " + std::to_string(i));
            co_await NextFrame();
        }
    }
    // Shows that an awaited routine holds up its caller, and that the end of the inner one by
    // hiding ends the whole chain: neither "never" may be told.
    Routine Outer() {
        co_await Count(2);
        Tell("outer");
        co_await Inner();
        Tell("never");
    }
    Routine Inner() {
        // Hiding the owner doesn't cut the routine off in the middle. It runs on to its next wait
        // and isn't taken up again from there, even if the object is shown later.
        object().active(false);
        Tell("hidden, runs on");
        co_await NextFrame();
        Tell("never");
    }

    // The getter and setter share one name, and FIELDS lists that name instead of the private
    // number. So copies and scene files reach the value through this pair.
    int width() const { return wide; }
    void width(int value) { wide = value; }

    Link<Teller> friendLink;
    std::vector<Link<Teller>> others;
    Fruit fruit = Fruit::None;
    Price price;
    CallList onClick;

    FIELDS(Teller, friendLink, others, fruit, price, onClick, width)
    CALLS(Teller, Open, Press, Touched, Fail, Count, End, Say)

private:
    // Only the object's name is written, not the component, so two Tellers on one object leave the
    // same line twice.
    void Tell(const std::string& what) { events.push_back(object().name + " " + what); }
    int wide = 0;
};
COMPONENT(Teller)

// Whose object ends takes another with it, a moment later, or leaves something behind at home.
class LastWish : public Component {
public:
    void OnDestroy() override {
        if (heir) {
            // Even with no delay the heir doesn't end inside this call. WaitsCountFramesAndSeconds
            // finds it gone one step after the object that named it.
            heir->DestroyAfter(0);
        }
        if (home) {
            // Makes a new object while a tree is being taken down. Count runs to its first wait at
            // once, so "count 1" is told before the new object can be ended in its turn.
            auto& teller = SceneObject::Create("wish", home.get()).AddComponent<Teller>();
            teller.StartRoutine(teller.Count(3));
        }
    }
    Link<SceneObject> heir, home;
    FIELDS(LastWish, heir)
};
COMPONENT(LastWish)

class EarlyTeller : public Teller {
public:
    FIELDS(EarlyTeller)
};
// Negative orders put this class before plain Tellers when waking, enabling, starting and
// stepping, wherever its object stands in the tree.
COMPONENT(EarlyTeller, wakeOrder = -1, stepOrder = -1)

namespace {
using Lines = std::vector<std::string>;
// Hands out the lines and leaves the list empty in one go, so each check sees only what happened
// since the last one.
Lines Take() { return std::exchange(events, {}); }

TEST(World, ComponentsLiveInTheOrderOfTheirClassesAndOfTheTree) {
    auto& root = SceneObject::Create("root");
    // Hidden from the start, so that both components are added before either wakes. Otherwise each
    // would wake as it is added, and the order of classes wouldn't show.
    root.active(false);
    auto& a = SceneObject::Create("a", &root);
    auto& b = SceneObject::Create("b", &root);
    a.AddComponent<Teller>();
    b.AddComponent<EarlyTeller>();
    EXPECT_EQ(Take(), Lines{});
    root.active(true);
    // All wake before the first is enabled. b comes first through its class, though a stands
    // earlier in the tree.
    EXPECT_EQ(Take(), (Lines{"b wake", "a wake", "b enable", "a enable"}));
    Steps();
    EXPECT_EQ(Take(), (Lines{"b start", "a start", "b step", "a step"}));
    a.active(false);
    // Showing an object again enables it but neither wakes nor starts it a second time.
    a.active(true);
    EXPECT_EQ(Take(), (Lines{"a disable", "a enable"}));
    b.GetComponent<Teller>()->enabled(false);
    Steps();
    EXPECT_EQ(Take(), (Lines{"b disable", "a step"}));
    root.Destroy();
    // Destruction follows the tree, not the class order, so a goes first. b was switched off
    // before and gets no second disable.
    EXPECT_EQ(Take(), (Lines{"a disable", "a destroy", "b destroy"}));
}

TEST(World, APathFindsTheNearestObjectFirst) {
    auto& room = SceneObject::Create("room");
    auto& shelf = SceneObject::Create("shelf", &room);
    // Made before the other dish but two levels down, so a search that went by age or depth first
    // would return this one.
    auto& far = SceneObject::Create("dish", &SceneObject::Create("box", &shelf));
    auto& near = SceneObject::Create("dish", &room);
    EXPECT_EQ(room.Find("dish"), &near);
    EXPECT_EQ(World::Find("dish"), &near);
    EXPECT_EQ(room.Find("shelf/box/dish"), &far);
    near.active(false);
    EXPECT_EQ(room.Find("dish"), &near);
    EXPECT_EQ(World::Find("dish"), &far) << "only what is shown, unless hidden ones are asked for";
}

TEST(World, LinksReadNoneFromTheMomentOfDestructionWhileTheMethodRunsOn) {
    auto& a = SceneObject::Create("a");
    auto& teller = a.AddComponent<Teller>();
    // The link leads to its own component, so End can see from inside that it has been emptied.
    teller.friendLink = teller;
    Link<SceneObject> link = a;
    Take();
    Send(a, "End");
    EXPECT_FALSE(link);
    EXPECT_EQ(Take().back(), "a a goes on, link is none");
    EXPECT_THROW(link->name, EmptyLink);
    EXPECT_THROW(World::Find("a")->name, EmptyLink);             // nor does a search
    Steps();
    EXPECT_EQ(World::Find("a"), nullptr);

    auto& b = SceneObject::Create("b");
    Link<Teller> part = b.AddComponent<Teller>();
    b.RemoveComponent(*part);
    EXPECT_FALSE(part);
}

TEST(World, WhatAnEndingObjectMakesBelowItselfEndsWithIt) {
    auto& dying = SceneObject::Create("dying");
    auto& early = SceneObject::Create("early", &dying);
    // Stands after early and adds to early from its OnDestroy, when the destruction of the whole
    // tree is already under way.
    SceneObject::Create("late", &dying).AddComponent<LastWish>().home = early;
    Take();
    dying.Destroy();
    // The late arrival goes through a whole life within the one Destroy call. It is never started,
    // as no step comes between, and its count stops at 1 in the steps that follow.
    EXPECT_EQ(Take(), (Lines{"wish wake", "wish enable", "wish count 1", "wish disable", "wish destroy"}));
    Steps(2);
    EXPECT_EQ(Take(), Lines{});
}

TEST(World, ACopyTakesTheTreeAndTurnsItsLinksInwards) {
    auto& outside = SceneObject::Create("outside").AddComponent<Teller>();
    auto& a = SceneObject::Create("a");
    auto& child = SceneObject::Create("child", &a);
    auto& top = a.AddComponent<Teller>();
    auto& inner = child.AddComponent<Teller>();
    top.friendLink = inner;
    // One link leads out of the copied tree and one stays within. In the copy the first must still
    // lead to the same outside object, the second to the copy's own child.
    top.others = {Link<Teller>(outside), Link<Teller>(inner)};
    top.width(12);
    top.onClick.Add(child, "Open", "x");
    Take();
    auto& copy = a.Copy();
    EXPECT_EQ(Take().front(), "a wake");
    auto copied = copy.GetComponent<Teller>();
    EXPECT_EQ(&copied->friendLink->object(), copy.Child("child"));
    EXPECT_EQ(copied->others[0], &outside);
    EXPECT_EQ(copied->others[1], copied->friendLink);
    EXPECT_EQ(copied->width(), 12);
    EXPECT_EQ(copied->onClick.list()[0].target, copy.Child("child"));
    // The copy has a call list of its own, so clearing it must leave the original with its one
    // call.
    copied->onClick.Clear();
    EXPECT_EQ(top.onClick.size(), 1u);
}

TEST(World, ACallChoosesTheFormByTheExactTypeAndGoesOnAfterAnError) {
    auto& a = SceneObject::Create("a");
    auto& first = a.AddComponent<Teller>();
    // Every call below is answered twice, once by each Teller, and being hidden doesn't keep them
    // from answering.
    a.AddComponent<Teller>();
    a.active(false);
    Take();
    Send(a, "Open");
    // The text "3" stays a text and picks Open(text). A name that nobody answers, as in "Unknown",
    // passes without an error.
    Send(a, "Open", "3");
    Send(a, "Press", Sent{true});
    Send(a, "Touched", Sent{&first});
    Send(a, "Unknown");
    EXPECT_EQ(Take(), (Lines{"a open", "a open", "a open 3", "a open 3", "a down", "a down", "a touched by a",
                             "a touched by a"}));
    ExpectError("/a Fail: failed");
    // Expected twice: the throw in the first Teller is reported and must not keep the second from
    // being called.
    ExpectError("/a Fail: failed");
    Send(a, "Fail");
}

TEST(World, ARoutineEndsInSilenceWithItsOwner) {
    auto& a = SceneObject::Create("a");
    auto& teller = a.AddComponent<Teller>();
    teller.enabled(false);         // routines go on with their object, not with the switch
    Take();
    // Step by step: "count 1" at once, "count 2" after one frame, and after the next the rest of
    // Outer together with Inner up to its wait, all in one frame.
    teller.StartRoutine(teller.Outer());
    EXPECT_EQ(Take(), (Lines{"a count 1"}));
    Steps();
    EXPECT_EQ(Take(), (Lines{"a count 2"}));
    Steps();
    EXPECT_EQ(Take(), (Lines{"a outer", "a hidden, runs on"}));
    Steps();
    Steps();
    EXPECT_EQ(Take(), Lines{});
    Send(a, "Count", Sent{3});              // a hidden owner: begins when it is shown
    EXPECT_EQ(Take(), Lines{});
    a.active(true);
    Steps();
    EXPECT_EQ(Take(), (Lines{"a count 1"}));
    Steps();
    a.Destroy();
    Steps();
    // The third number never comes, since its owner is gone. There is no "disable" because the
    // Teller was switched off from the start.
    EXPECT_EQ(Take(), (Lines{"a count 2", "a destroy"}));
}

TEST(World, WaitsCountFramesAndSeconds) {
    auto& teller = SceneObject::Create("a").AddComponent<Teller>();
    auto& later = SceneObject::Create("later");
    auto& after = SceneObject::Create("after").AddComponent<Teller>();
    Take();
    // At 60 steps a second, 0.05 seconds are 3 steps: still there after the second, gone after the
    // third. LastWish is added in the second, just in time to take its heir along.
    later.DestroyAfter(0.05f);
    teller.StartRoutine([&]() -> Routine {
        co_await Frames(2);
        events.push_back("two frames");
        later.AddComponent<LastWish>().heir = after.object();
    });
    Steps();
    EXPECT_EQ(Take(), (Lines{"a start", "after start", "a step", "after step"}));
    Steps();
    EXPECT_EQ(Take(), (Lines{"a step", "after step", "two frames"}));
    EXPECT_TRUE(World::Find("later"));
    Steps();
    EXPECT_FALSE(World::Find("later"));
    EXPECT_TRUE(World::Find("after"));
    Steps();
    EXPECT_FALSE(World::Find("after")) << "what an ending one sends after itself goes, too";

    for (float seconds : {0.1f, 0.25f, 1.0f, 2.5f, 10.0f}) {
        auto& waiting = SceneObject::Create("waiting").AddComponent<Teller>();
        auto routine = waiting.StartRoutine([seconds]() -> Routine { co_await Seconds(seconds); });
        int steps = 0;
        for (; routine.isRunning(); steps++) {
            Steps();
        }
        // 0.1 seconds must take 6 steps and 10 seconds exactly 600. A wait that summed rounded
        // frame times could end a step early or late on the long ones.
        EXPECT_EQ(steps, int(seconds * 60)) << seconds;
    }
}

TEST(World, AConditionThatFailsEndsItsRoutine) {
    auto& teller = SceneObject::Create("a").AddComponent<Teller>();
    ExpectError("/a routine: an empty link was used");
    // friendLink was never set, so asking the condition throws. The error is reported with the
    // owner's path, and the routine isn't asked again in the later steps.
    teller.StartRoutine([&]() -> Routine { co_await Until([&] { return teller.friendLink->awake(); }); });
    Steps(3);
}

TEST(World, PlacesHoldThroughTurnedAndEmptyParents) {
    auto& a = SceneObject::Create("a");
    a.localPosition({10, 0, 0});
    a.localEulerAngles({0, 0, 90});
    a.localScale({2, 0, 1});
    auto& b = SceneObject::Create("b", &a);
    b.localPosition({5, 3, 0});
    // Scale first, then turn, then move: (5, 3) becomes (10, 0), turned by 90 degrees (0, 10), and
    // moved by the parent (10, 10).
    EXPECT_NEAR(b.position().y, 10, 1e-4);
    EXPECT_NEAR(b.position().x, 10, 1e-4);
    // The way back: less the parent's place (-10, 4), turned back (4, 10), and divided by the
    // scale x = 2. The parent's y scale is 0, so no y could be worked out, and 0 is set instead of
    // an infinite number.
    b.position({0, 4, 0});
    EXPECT_NEAR(b.localPosition().x, 2, 1e-4);
    EXPECT_EQ(b.localPosition().y, 0);
    b.eulerAngles({0, 0, 0});
    EXPECT_NEAR(b.localEulerAngles().z, 270, 1e-3);
    a.localScale({2, 2, 1});
    b.localPosition({1, 1, 0});
    Vec3 before = b.position();
    // Letting go of the parent keeps the place in the world, and the parent's scale of 2 moves
    // into the object's own.
    b.parent(nullptr);
    EXPECT_NEAR(glm::length(b.position() - before), 0, 1e-4);
    EXPECT_NEAR(b.localScale().x, 2, 1e-4);
}

TEST(Reflect, OneDescriptionReadsRepliesAndWritesThem) {
    SalePrice price;
    // A number in quotes is read as a number, an unknown name is passed over, and null leaves the
    // field as it was.
    FromJson(Json::Parse(R"({"amount": "12", "off": 0.25, "unknown": [1], "currency": null})"), price);
    EXPECT_EQ(price.amount, 12);
    // 4294967297 is 2^32 + 1 and would turn into 1 if it were cut to 32 bits. The 12 must stay.
    FromJson(Json::Parse(R"({"amount": 4294967297, "off": "nan"})"), price);
    FromJson(Json::Parse(R"({"amount": -1e300, "off": "inf"})"), price);
    EXPECT_EQ(ToJson(price).Write(), R"({"amount":12,"currency":"","off":0.25})") << "what doesn't fit is left alone";
    std::vector<Fruit> fruits;
    // Numbers, names and numbers in quotes are all taken. An entry that fits no choice still keeps
    // its place in the list, with the value 0.
    FromJson(Json::Parse(R"([4, "Plum", "5", 99, "Fig", null])"), fruits);
    EXPECT_EQ(fruits, (std::vector{Fruit::Pear, Fruit::Plum, Fruit::Plum, Fruit(), Fruit(), Fruit()}));
    EXPECT_EQ(ToText(Fruit::Plum), "Plum");
    EXPECT_EQ(FromText<Fruit>("5"), Fruit::Plum);
    EXPECT_EQ(FromText<Fruit>("Fig"), std::nullopt);
}

TEST(Xml, FillsRecordsByExactNames) {
    // Fields may come as attributes or as child elements, and repeated elements add to their list.
    // Entities are decoded, while CDATA is kept as written.
    auto stall = FromXml<Stall>(R"(<?xml version="1.0"?>
        <Stall name="corner">open <b/>
            <Price amount="12"><currency>coins</currency></Price>
            <Fruit>Pear &amp; Plum</Fruit><Fruit><![CDATA[<Fig>]]></Fruit>
        </Stall>)");
    EXPECT_EQ(stall.name, "corner");
    EXPECT_EQ(stall.data.substr(0, 4), "open");
    ASSERT_EQ(stall.Price.size(), 1u);
    EXPECT_EQ(stall.Price[0].amount, 12);
    EXPECT_EQ(stall.Price[0].currency, "coins");
    EXPECT_EQ(stall.Price[0].off, 0.5f);
    EXPECT_EQ(stall.Fruit, (Lines{"Pear & Plum", "<Fig>"}));
    EXPECT_THROW(FromXml<Stall>("<Stall><Price></Stall>"), JsonError);
    EXPECT_THROW(FromXml<Stall>(""), JsonError);
}

TEST(SceneFile, LinksLeadAnywhereInTheFile) {
    // "/b/c" is named before b has been read, so links can only be resolved once the whole file is
    // built. That b is hidden doesn't matter to them.
    auto roots = SceneFile::BuildText(R"x([
        // a comment
        { "name": "a", "at": [1, 2], "turn": 90, "Teller": { "friendLink": "/b/c", "fruit": "Pear", "onClick": ".Open(hi)" } },
        { "name": "b", "active": false, "children": [ { "name": "c", "Teller": { "price": { "amount": 3 }, "others": ["/a", "."] } } ] }
    ])x");
    auto a = roots[0]->GetComponent<Teller>();
    EXPECT_EQ(a->friendLink->price.amount, 3);
    EXPECT_EQ(a->friendLink->others[0], a);
    EXPECT_EQ(a->fruit, Fruit::Pear);
    a->onClick.Run();
    // No wake line stands before this one: BuildText hands back objects that haven't woken yet.
    EXPECT_EQ(Take(), (Lines{"a open hi"}));
    for (SceneObject* root : roots) {
        root->Destroy();
    }
}

TEST(SceneFile, EveryMistakeIsNamedWithItsLineAndTheNearestRightName) {
    try {
        SceneFile::BuildText(R"x([
        { "name": "a", "Telller": {} },
        { "name": "b", "activ": true,
          "Teller": { "widht": 3, "width": "wide", "fruit": "pera",
                      "friendLink": "/c",
                      "onClick": "/b.Opne" } },
        { "name": "d", "name": "e" }
    ])x");
        FAIL() << "the file was taken";
    } catch (const SceneError& error) {
        EXPECT_EQ(std::string(error.what()),
                  "text:7: \"name\" stands here twice\n"
                  "text:2: there is no component \"Telller\"; did you mean \"Teller\"?\n"
                  "text:3: an object has no \"activ\"; did you mean \"active\"?\n"
                  "text:4: there is no field \"widht\" in Teller; did you mean \"width\"?\n"
                  "text:4: a number is expected\n"
                  "text:4: there is no choice \"pera\"; did you mean \"Pear\"?\n"
                  "text:5: \"/c\" leads nowhere; did you mean \"a\"?\n"
                  "text:6: nothing at \"/b\" answers \"Opne\"; did you mean \"Open\"?");
    }
}

// A value may come from who uses the template; what is wrong with it is told there, a wrong name where the name stands.
TEST(SceneFile, AMistakeInATemplateIsToldWhereItStands) {
    const std::string folder = TestFolder() + "/content";
    Files::Write(folder + "/templates/Inner.jsonc", R"x({ "parameters": { "width": 1 }, "name": "inner" })x");
    Files::Write(folder + "/templates/Outer.jsonc", R"x({
        "parameters": { "wide": 10, "on": true },
        "activ": "$on",
        "Teller": {
            "widht": "$wide",
            "width": "$wide" },
        "Telller": "$on",
        "children": [ { "use": "Inner", "wide": "$wide" } ] })x");
    Files::contentFolder(folder);
    try {
        SceneFile::BuildText("[\n\n{ \"use\": \"Outer\", \"wide\": \"very\" } ]");
        FAIL() << "the file was taken";
    } catch (const SceneError& error) {
        EXPECT_EQ(std::string(error.what()), "templates/Outer.jsonc:8: template \"Inner\" has no parameter \"wide\"; did you mean \"width\"?\n"
                                             "templates/Outer.jsonc:3: an object has no \"activ\"; did you mean \"active\"?\n"
                                             "templates/Outer.jsonc:7: there is no component \"Telller\"; did you mean \"Teller\"?\n"
                                             "templates/Outer.jsonc:5: there is no field \"widht\" in Teller; did you mean \"width\"?\n"
                                             "text:3: a number is expected");
    }
}

TEST(SceneFile, AButtonThatCouldDoNothingIsRefused) {
    // Three calls that can be read but are no use to a button: one lacks the text it needs, one
    // names the tap itself, and one is an empty list.
    for (auto [call, fault] : {std::pair("\"/a.Say\"", "Say wants a text: a.Say(text)"), {"\".OnClick\"", "a tap calls OnClick"},
                               {"[]", "a tap does nothing"}}) {
        try {
            SceneFile::BuildText(std::string(R"x([ { "name": "a", "Teller": {} }, { "name": "b", "Button": { "onClick": )x") + call + " } } ]");
            ADD_FAILURE() << call << " was taken";
        } catch (const SceneError& error) {
            EXPECT_NE(std::string(error.what()).find(fault), std::string::npos) << error.what();
        }
    }
}

TEST(SceneFile, ATemplateTakesArgumentsAndChangesAndKnowsWhereTheirPathsStart) {
    std::string folder = TestFolder() + "/content";
    Files::Write(folder + "/templates/Inner.jsonc", R"x({
        "parameters": { "width": 10, "call": null, "kind": "b", "fruits": { "a": "Apple", "b": "Pear" }, "extra": null },
        "Teller": { "width": "$width*2-5", "onClick": ["$call", "~.Open(in)"], "fruit": "$fruits[kind]" },
        "children": [ { "name": "optional", "when": "$extra" }, { "name": "part" } ] })x");
    Files::Write(folder + "/templates/Outer.jsonc", R"x({
        "parameters": { "call": null, "content": [] },
        "Teller": {},
        "children": [ { "use": "Inner", "name": "inner", "call": "$call", "kind": "a" },
                      { "name": "content", "children": "$content" } ] })x");
    Files::contentFolder(folder);
    // "../other" starts at top, where it was written, though Inner two levels down runs it. Taken
    // from inner it would look for "other" inside top. In the same way "~" in Inner's file means
    // inner, and in the content given to top it means top.
    auto roots = SceneFile::BuildText(R"x([
        { "name": "all", "children": [
            { "use": "Outer", "name": "top", "call": "../other.Open(out)",
              "inside": { "inner": { "Teller": { "price": { "amount": 3 } }, "children": [ { "name": "added" } ] } },
              "content": [ { "name": "mine", "Teller": { "friendLink": "~", "others": ["../../inner"] } } ] },
            { "name": "other", "Teller": {} } ] } ])x");
    SceneObject& top = *roots[0]->Child("top");
    auto& inner = *top.Child("inner")->GetComponent<Teller>();
    auto& mine = *top.Find("content/mine")->GetComponent<Teller>();
    // From the default width of 10: 10 * 2 - 5. The kind "a", handed on by Outer, picks Apple in
    // place of the default Pear.
    EXPECT_EQ(inner.width(), 15);
    EXPECT_EQ(inner.fruit, Fruit::Apple);
    EXPECT_EQ(inner.price.amount, 3);
    // "part" and "added". "optional" is left out because $extra is null.
    EXPECT_EQ(inner.object().children().size(), 2u);
    EXPECT_EQ(&mine.friendLink->object(), &top);
    EXPECT_EQ(mine.others[0], &inner);
    inner.onClick.Run();
    EXPECT_EQ(Take(), (Lines{"other open out", "inner open in"}));
    roots[0]->Destroy();
}
}
