#include "app/Decoding.h"
#include "app/Dim.h"
#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "engine/Screen.h"
#include "engine/Sprite.h"
#include "engine/Texture.h"
#include "Game.h"

#include <future>

namespace {
std::vector<std::string> heard;
}

class Listener : public Component {
public:
    void Opened() { heard.push_back("opened"); }
    void Closed() { heard.push_back("closed"); }
    void Other(const std::string& text) { heard.push_back(text); }
    FIELDS(Listener)
    CALLS(Listener, Opened, Closed, Other)
};
COMPONENT(Listener)

namespace {
using Tween = MessageWindow::TweenType;

MessageWindow& MakeWindow(Tween type) {
    heard.clear();
    auto& object = SceneObject::Create("window");
    object.active(false);
    object.localPosition({10, 20, 0});
    object.localScale(Vec3(0.8f));
    auto& window = object.AddComponent<MessageWindow>();
    window.openTweenType = window.closeTweenType = type;
    auto& listener = SceneObject::Create("listener");
    listener.AddComponent<Listener>();
    window.openFinishMethodList.Add(listener, "Opened");
    window.openFinishMethodList.Add(listener, "Other", "too");
    window.closeFinishMethodList.Add(listener, "Closed");
    return window;
}
using Lines = std::vector<std::string>;
}

TEST(MessageWindow, EachMotionStartsOutsideAndEndsInPlace) {
    struct { Tween type; Vec3 place, scale; } rows[] = {
        {Tween::Scale, {10, 20, 0}, Vec3(0)},        {Tween::Slide_Right, {490, 20, 0}, Vec3(0.8f)},
        {Tween::Slide_Up, {10, 820, 0}, Vec3(0.8f)}, {Tween::Slide_Left, {-470, 20, 0}, Vec3(0.8f)},
        {Tween::Slide_Down, {10, -780, 0}, Vec3(0.8f)}, {Tween::Slide_Right_Half, {250, 20, 0}, Vec3(0.8f)},
        {Tween::OpenY, {10, 20, 0}, {0.8f, 0, 0.8f}},
    };
    for (auto& row : rows) {
        SCOPED_TRACE(ToText(row.type));
        auto& window = MakeWindow(row.type);
        window.tweenTime = 1000;                        // so that the first step hardly moves it
        window.Open();
        EXPECT_NEAR(window.object().localPosition().x, row.place.x, 0.5f);
        EXPECT_NEAR(window.object().localPosition().y, row.place.y, 0.5f);
        EXPECT_NEAR(window.object().localScale().y, row.scale.y, 0.01f);
        window.tweenTime = 0.1f;
        Steps(10);
        EXPECT_EQ(window.object().localPosition(), Vec3(10, 20, 0));
        EXPECT_EQ(window.object().localScale().x, 0.8f);
        EXPECT_EQ(heard, (Lines{"opened", "too"}));
        window.openFlag(false);
        Steps(10);
        EXPECT_FALSE(window.object().active());
        EXPECT_EQ(heard.back(), "closed");
        window.openTweenType = row.type == Tween::Scale ? Tween::Slide_Up : Tween::Scale;
        window.Open();
        Steps(10);
        EXPECT_EQ(window.object().localPosition(), Vec3(10, 20, 0));
        EXPECT_EQ(window.object().localScale().x, 0.8f);
        World::Find("listener", true)->Destroy();
        window.object().Destroy();
    }
}

TEST(MessageWindow, OpensWithItsPictures) {
    MessageWindow& window = MakeWindow(Tween::Scale);
    std::promise<Image> file;
    const auto picture = std::make_shared<Picture>();
    picture->texture = std::make_shared<Texture>(8, 8, [decoded = file.get_future().share()] { return decoded.get(); });
    picture->size = {4, 4};
    picture->drawn = {0, 0, 4, 4};
    picture->uvBottom = {1, 1};
    window.object().AddComponent<Sprite>().picture(picture);
    Screen::Show();
    Clock::Release();                                    // else it would wait for them
    window.Open();
    const auto opens = [&] { return window.object().localScale().x > 0; };
    EXPECT_FALSE(StepsWhileDecoding(10, opens));
    file.set_value(Image(8, 8));
    EXPECT_TRUE(StepsWhileDecoding(1000, opens));
}

TEST(MessageWindow, ARequestDuringTheMotionIsDroppedButAnAnswerCanCloseItAfterwards) {
    auto& window = MakeWindow(Tween::Scale);
    window.Open();
    Steps(5);
    window.openFlag(false);
    Steps(60);
    EXPECT_TRUE(window.openFlag());
    EXPECT_TRUE(window.object().active());
    window.openFlag(false);
    Steps(40);
    heard.clear();
    window.finishMethodClearFlag = true;
    window.Open();
    window.CloseWhenOpened();
    Steps(80);
    EXPECT_FALSE(window.object().active());
    EXPECT_EQ(heard, (Lines{"opened", "too", "closed"}));
    heard.clear();
    window.Open();
    Steps(40);
    EXPECT_EQ(heard, Lines{});                          // its calls came once
}

TEST(MessageWindow, ARoutineWaitsUntilItStandsAndUntilThePlayerShutsIt) {
    MessageWindow& window = MakeWindow(Tween::Scale);
    auto& host = SceneObject::Create("host").AddComponent<Listener>();
    host.StartRoutine([&window]() -> Routine {
        co_await window.Open();
        heard.push_back("stands");
        co_await window.Closed();
        heard.push_back("shut");
    });
    Steps(60);
    EXPECT_EQ(heard, (Lines{"opened", "too", "stands"}));
    window.openFlag(false);
    Steps(60);
    EXPECT_EQ(heard, (Lines{"opened", "too", "stands", "closed", "shut"}));
}

TEST(MessageWindow, BlocksInputWhileItMovesAndClosesByItself) {
    auto& blocker = SceneObject::Create("blocker");
    blocker.active(false);
    SceneObject::Create("app").AddComponent<MainManager>().displayFillter = blocker;
    auto& window = MakeWindow(Tween::Scale);
    window.autoCloseTime = 2;
    window.Open();
    EXPECT_TRUE(blocker.active());
    Steps(40);
    EXPECT_FALSE(blocker.active());
    Steps(100);
    EXPECT_TRUE(window.object().active());
    Steps(60);
    EXPECT_FALSE(window.object().active());
    window.Open();
    window.object().Destroy();                          // gone in mid-motion: the blocker lifts by itself
    Steps(170);
    EXPECT_TRUE(blocker.active());
    Steps(20);
    EXPECT_FALSE(blocker.active());
}

TEST(Dim, ComesAndGoesWithItsShield) {
    auto& dim = SceneObject::Create("dim");
    auto& shield = SceneObject::Create("shield");
    shield.active(false);
    auto& sprite = dim.AddComponent<Sprite>();
    sprite.alpha(0.6f);
    dim.AddComponent<Dim>().shield = shield;
    Steps(20);
    EXPECT_FALSE(sprite.enabled());
    shield.active(true);
    Steps(4);
    EXPECT_GT(sprite.alpha(), 0.1f);
    EXPECT_LT(sprite.alpha(), 0.5f);
    Steps(20);
    EXPECT_EQ(sprite.alpha(), 0.6f);
    shield.active(false);
    Steps(4);
    EXPECT_TRUE(sprite.enabled());
    Steps(20);
    EXPECT_FALSE(sprite.enabled());
}
