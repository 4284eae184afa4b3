// Animations that move, show and call.
#include "Game.h"

#include "engine/Animation.h"
#include "engine/Animator.h"
#include "engine/Files.h"

class TestPicture : public Component, public Tinted, public Pictured {
public:
    Color color() const override { return tint; }
    void color(Color value) override { tint = value; }
    const std::string& spriteName() const override { return name; }
    void spriteName(const std::string& value) override { name = value; }
    void Step() { heard += "step "; }
    void Say(const std::string& text) { heard += text + " "; }
    void Number(int number) { heard += std::to_string(number) + " "; }
    FIELDS(TestPicture, spriteName)
    CALLS(TestPicture, Step, Say, Number)

    std::string heard;

private:
    Color tint{1, 1, 1, 0.5f};
    std::string name = "rest";
};
COMPONENT(TestPicture)

namespace {
struct AnimatorTest : testing::Test {
    AnimatorTest() {
        Files::contentFolder(TestFolder());
        Files::Write(TestFolder() + "/animations/Cat.jsonc", R"({
            "idle": {},
            "run": { "loop": true, "speedBy": "pace",
                     "Body": { "at": [[0, 0, 0], [0.1, 0, 6], [0.2, 0, 0]], "sprite": [[0, "a"], [0.1, "b"]] },
                     "events": [[0, "Step"], [0.1, "Say", "hop"]] },
            "jump": { "Body": { "alpha": [[0, 1], [0.5, 0]], "active": [[0, true], [0.5, false]], "scale": [[0, 1], [0.5, 3]] },
                      "events": [[0.5, "Number", 7]] } })");
        body.localPosition({10, 10, 0});
        body.AddComponent<TestPicture>();
        cat.AddComponent<TestPicture>();
        animator.controller("Cat");
    }
    float y() const { return body.localPosition().y; }
    std::string Heard() { return std::exchange(cat.GetComponent<TestPicture>()->heard, ""); }

    SceneObject& cat = SceneObject::Create("cat");
    SceneObject& body = SceneObject::Create("Body", &cat);
    Animator& animator = cat.AddComponent<Animator>();
};

TEST_F(AnimatorTest, LoopsAtTheSpeedOfItsNumberAndCallsInEachRound) {
    EXPECT_EQ(animator.state(), "idle");
    animator.Play("run");
    Steps(6);
    EXPECT_EQ(y(), 10);                                 // nobody has set the pace yet
    animator.SetFloat("pace", 1);
    Steps(6);
    EXPECT_FLOAT_EQ(y(), 16);
    EXPECT_EQ(body.GetComponent<TestPicture>()->spriteName(), "b");
    EXPECT_EQ(Heard(), "step hop ");
    animator.Play("run");                               // goes on
    Steps(12);
    EXPECT_FLOAT_EQ(animator.time(), 1.5f);
    EXPECT_FLOAT_EQ(y(), 16);
    EXPECT_EQ(Heard(), "step hop ");
    animator.SetFloat("pace", -1);
    Steps(6);
    EXPECT_FLOAT_EQ(y(), 10);
    animator.Play("idle");                              // all goes back to rest
    EXPECT_EQ(body.GetComponent<TestPicture>()->spriteName(), "rest");
}

TEST_F(AnimatorTest, AnEndedStateKeepsItsPoseUntilItIsPlayedAgain) {
    animator.Play("jump", 0.5f);
    EXPECT_FLOAT_EQ(body.localScale().x, 2);
    EXPECT_FLOAT_EQ(body.GetComponent<TestPicture>()->color().a, 0.25f);
    Steps(60);
    EXPECT_EQ(animator.time(), 1);
    EXPECT_FALSE(body.active());
    EXPECT_EQ(Heard(), "7 ");
    animator.Play("jump");
    EXPECT_EQ(animator.time(), 1);
    animator.Replay();
    EXPECT_EQ(animator.time(), 0);
    EXPECT_TRUE(body.active());
    cat.active(false);
    cat.active(true);
    EXPECT_EQ(animator.state(), "idle");
}

TEST_F(AnimatorTest, ACopyOfAMovedOneStillKnowsItsRest) {
    animator.Play("jump", 1);
    SceneObject& copy = cat.Copy();
    EXPECT_EQ(copy.Child("Body")->localScale(), Vec3(3));
    auto& copied = *copy.GetComponent<Animator>();
    copied.Play("jump", 0.5f);
    EXPECT_FLOAT_EQ(copy.Child("Body")->localScale().x, 2);
    copied.controller("");
    EXPECT_EQ(copy.Child("Body")->localScale(), Vec3(1));
    EXPECT_EQ(body.localScale(), Vec3(3));
}

TEST_F(AnimatorTest, MistakesAreNamed) {
    Files::Write(TestFolder() + "/animations/Broken.jsonc", "{ \"run\": {\n \"Body\": { \"scal\": [[0, 1]] } } }");
    ExpectError("animations/Broken.jsonc:2: a part has no \"scal\"; did you mean \"scale\"?");
    animator.controller("Broken");
    animator.Play("run");
    ExpectError("there is no animation animations/None.jsonc");
    animator.controller("None");
    Steps(2);
    EXPECT_EQ(animator.state(), "");
}
}
