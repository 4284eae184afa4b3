// The small components that scenes put on their objects.
#include "Game.h"

#include "app/Breathing.h"
#include "app/SceneManager.h"
#include "app/ScreenHelpers.h"
#include "app/UIMotion.h"
#include "app/Window.h"
#include "data/Global.h"
#include "engine/Camera.h"
#include "engine/Collider.h"
#include "engine/Sprite.h"

TEST(SpriteCollorChangeFill, BlendsBetweenItsColours) {
    auto& gauge = SceneObject::Create("gauge");
    auto& sprite = gauge.AddComponent<Sprite>();
    auto& fill = gauge.AddComponent<SpriteCollorChangeFill>();
    fill.changeSprite = sprite;
    fill.changeColorList = {{{1, 0, 0, 0.5f}, 0.2f}, {{0, 1, 0, 1}, 0.6f}};
    const struct {
        float amount;
        Color color;
    } cases[] = {{0.1f, {1, 0, 0, 0.5f}}, {0.4f, {0.5f, 0.5f, 0, 1}}, {0.6f, {0, 1, 0, 1}}, {0.9f, {0, 1, 0, 1}}};
    for (const auto& [amount, color] : cases) {
        sprite.fillAmount(amount);
        Steps(1);
        EXPECT_NEAR(sprite.color().r, color.r, 0.01f) << amount;
        EXPECT_NEAR(sprite.color().g, color.g, 0.01f) << amount;
        EXPECT_NEAR(sprite.color().a, color.a, 0.01f) << amount;
    }
}

TEST(BreathMove, SwingsRoundItsPlaceAndLeavesTheRestAlone) {
    auto& object = SceneObject::Create("hammer");
    object.localPosition({5, 100, 0});
    auto& breath = object.AddComponent<BreathMove>();
    breath.startTime = 1;
    breath.posMoveRadius = {10, 10, 10};
    breath.posMoveSpeed = {0, 1, 0};
    Steps(58);
    EXPECT_EQ(object.localPosition().y, 100);
    float lowest = 1000, highest = 0;
    for (int i = 0; i < 400; i++) {                                        // a round is 2 pi seconds
        object.localPosition({float(i), object.localPosition().y, 0});
        Steps(1);
        EXPECT_EQ(object.localPosition().x, float(i));
        lowest = std::min(lowest, object.localPosition().y);
        highest = std::max(highest, object.localPosition().y);
    }
    EXPECT_NEAR(lowest, 90, 0.1f);
    EXPECT_NEAR(highest, 110, 0.1f);
}

TEST(WorldToScreen, AMarkStaysOverAThingThatTheCameraShows) {
    auto& world = SceneObject::Create("world");
    auto& camera = SceneObject::Create("camera").AddComponent<Camera>();
    camera.size = 100;
    camera.draws({world});
    SceneObject::Create("ui camera").AddComponent<Camera>().order(1);
    auto& cat = SceneObject::Create("cat", &world);
    cat.localPosition({30, 0, 0});
    auto& hand = SceneObject::Create("hand").AddComponent<WorldToScreenQuilObject>();
    hand.target = cat;
    hand.offset = {0, 20, 0};
    Steps(1);
    EXPECT_NEAR(hand.object().position().x, 120, 0.01f);
    EXPECT_NEAR(hand.object().position().y, 20, 0.01f);
    camera.object().localPosition({30, 0, 0});
    Steps(1);
    EXPECT_NEAR(hand.object().position().x, 0, 0.01f);
}

TEST(SceneManager, ShowsOneScreenAfterAnother) {
    auto& object = SceneObject::Create("screens");
    auto& screens = object.AddComponent<SceneManager>();
    auto& fader = SceneObject::Create("fader").AddComponent<LoadManager>();
    fader.background = fader.object().AddComponent<Sprite>();
    fader.scene = screens;
    screens.load = fader;
    auto &title = SceneObject::Create("title"), &game = SceneObject::Create("game");
    screens.sceneObject = {{SceneManager::Scene::Title, title}, {SceneManager::Scene::Game, game}};
    screens.develop = true;
    Steps(70);
    EXPECT_TRUE(title.active());
    EXPECT_FALSE(game.active());
    Global::scene->SceneChange(SceneManager::Scene::Game);
    Steps(10);
    EXPECT_TRUE(title.active());                                           // it is still getting dark
    Steps(60);
    EXPECT_TRUE(game.active());
    EXPECT_FALSE(title.active());
    EXPECT_FALSE(fader.object().active());
}

TEST(Window, UnrollsAndTellsWhenItIsOpen) {
    auto& object = SceneObject::Create("result");
    auto& window = object.AddComponent<Window>();
    auto& inside = SceneObject::Create("inside");
    window.tweenInvisibleObjects = {inside};
    window.Init();
    int opened = 0;
    window.openFinish = [&] { opened++; };
    window.Open();
    window.Open();
    Steps(5);
    window.Close();                                                        // dropped, like the second Open
    EXPECT_FALSE(inside.active());
    Steps(30);
    EXPECT_EQ(object.localScale().y, 1);
    EXPECT_TRUE(inside.active());
    EXPECT_EQ(opened, 1);
    window.Close();
    Steps(30);
    EXPECT_EQ(object.localScale().y, 0);
    EXPECT_FALSE(inside.active());
}
