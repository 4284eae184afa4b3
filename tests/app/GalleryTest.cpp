// The gallery, used as a player would: what shows there works there.
#include "Game.h"

#include "engine/Animator.h"
#include "engine/Label.h"
#include "engine/Panel.h"
#include "engine/Particles.h"
#include "engine/Slider.h"
#include "engine/Sprite.h"

namespace {
std::string TextAt(const std::string& path) { return Get<Label>(path).text(); }

TEST(Gallery, ItsWidgetsWorkUnderTheFinger) {
    LoadScene("Gallery");
    Tap("Hearts/Plus");
    Tap("Switched/Yes");
    EXPECT_EQ(TextAt("Hearts/Number"), "2");
    Tap("Toggle");
    Tap("Switched/Yes");
    EXPECT_EQ(TextAt("Hearts/Number"), "2");
    EXPECT_EQ(Get<Sprite>("Switched/Yes").look(), Widget::Look::Grey);
    Tap("Toggle");

    Drag("Volume/Knob", PointOf("Volume") + Vec2(300, 0));
    EXPECT_EQ(TextAt("Percent"), "100 %");
    Drag("Volume/Knob", "Volume");
    EXPECT_EQ(TextAt("Percent"), "50 %");

    Tap("Name field");
    Type("Mimi\n");
    EXPECT_EQ(TextAt("Greeting"), "Hello, Mimi!");

    Drag("Goods/Row", PointOf("Goods/Row") + Vec2(0, 300), 5);
    Steps(120);
    EXPECT_GT(Get<Panel>("Goods").object().localPosition().y, 0);
    EXPECT_NE(TextAt("Goods/Row/Note"), "No. 1");

    Tap("Switched/Ask");
    Steps(30);
    Tap("Switched/Yes");                            // below the window now
    Tap("Frame/Content/Yes");
    Steps(30);
    EXPECT_EQ(TextAt("Hearts/Number"), "3");
    EXPECT_FALSE(Find("Question/Frame").active());

    Tap("Languages");
    Tap(PointOf("Languages") - Vec2(0, 44));        // the first row is Japanese
    EXPECT_EQ(TextAt("Switched/Yes/Label"), "はい");
}

TEST(Gallery, EveryPageMoves) {
    LoadScene("Gallery");
    Tap("Tabs/Motion");
    EXPECT_FALSE(Find("Pages/Widgets").active());
    Vec3 before = Find("Heart").localPosition();
    Tap("Motion/Fly");
    Steps(30);
    EXPECT_NE(Find("Heart").localPosition(), before);
    Steps(120);
    EXPECT_EQ(Find("Heart").localPosition(), before);

    Tap("Tabs/Pictures");
    Tap("Animated/Jump");
    EXPECT_EQ(Get<Animator>("Animated").state(), "jump");
    Steps(60);
    EXPECT_EQ(Get<Animator>("Animated").state(), "sit");

    Tap("Tabs/Sparks");
    Steps(120);
    EXPECT_FALSE(Get<Particles>("Stars/Burst").isPlaying());
    Tap("Stars/Again");
    EXPECT_TRUE(Get<Particles>("Stars/Burst").isPlaying());
    EXPECT_TRUE(Get<Particles>("Fountain/Spring").isPlaying());

    Tap("Tabs/Room");
    Vec2 cat = PointOf("Room/Player");
    Drag(Vec2(240, 300), Vec2(140, 300));           // the room follows the finger
    EXPECT_NEAR(PointOf("Room/Player").x, cat.x - 100, 20);
}
}
