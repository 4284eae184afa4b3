// Flip books and the small helpers on widgets.
#include "Game.h"

#include "engine/Collider.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "util/QuilWidgets.h"
#include "util/SpriteAnimations.h"

namespace {
struct QuilWidgetsTest : testing::Test {
    SceneObject& object = SceneObject::Create("object");
    Sprite& sprite = object.AddComponent<Sprite>();

    // The pictures shown in so many steps, each change once.
    std::string Watch(int steps) {
        // last begins empty, so a sprite without a name adds nothing, and a picture that comes
        // back later is written again: that is how a loop shows.
        std::string all, last;
        for (int i = 0; i < steps; i++) {
            if (sprite.spriteName() != last) {
                last = sprite.spriteName();
                all += last + " ";
            }
            Steps();
        }
        return all;
    }
};

TEST_F(QuilWidgetsTest, AFlipBookHoldsItsLastFrameAndBeginsAgainWhenShown) {
    auto& book = SceneObject::Create("book");
    // The book is off while its fields are filled, so it begins with the whole list when it is
    // shown.
    book.active(false);
    auto& animation = book.AddComponent<Velm::QuilSpriteSimpleAnimation>();
    animation.sprite = sprite;
    // Entries without time or name leave no trace in what is seen.
    animation.statusList = {{}, {0.1f, "a"}, {}, {0.05f, "b"}, {0.05f, "c"}};
    book.active(true);
    // The frames last 0.2 s together, and 40 steps are longer: no second a means that c is held.
    EXPECT_EQ(Watch(40), "a b c ");
    animation.roop = true;
    book.active(false);
    book.active(true);
    EXPECT_EQ(Watch(15), "a b c a ");
}

TEST_F(QuilWidgetsTest, PatternsFollowEachOtherAndNeverPassTheirLastFrame) {
    struct Row { bool order, roop; const char* shown; } rows[] = {
        {false, false, "walk1 walk2 "},                              // holds
        {true, false, "walk1 walk2 sit1 sit2 sit3 "},
        {true, true, "walk1 walk2 sit1 sit2 sit3 walk1 walk2 sit1 "},
    };
    for (const Row& row : rows) {
        auto& book = SceneObject::Create("book");
        book.active(false);
        auto& animation = book.AddComponent<Velm::QuilSpriteAnimation>();
        animation.sprite = sprite;
        animation.order = row.order;
        animation.roop = row.roop;
        animation.patternList = {{"walk", "walk", 2, 0.1f}, {"sit", "sit", 3, 0.1f}};
        animation.initAnimation = "walk";
        int finishes = 0;
        animation.finish = [&] { finishes++; };
        book.active(true);
        EXPECT_EQ(Watch(45), row.shown);
        // finish is called once at the end of the last pattern; a single pattern that holds and a
        // loop don't call it.
        EXPECT_EQ(finishes, row.order && !row.roop);
        EXPECT_EQ(animation.ChangeAnimation("none"), 0);
        // The next row's book writes to the same sprite, so this one has to go first.
        book.Destroy();
    }
}

TEST_F(QuilWidgetsTest, AColliderFollowsTheWrittenText) {
    auto& label = SceneObject::Create("label").AddComponent<Label>();
    auto& collider = object.AddComponent<Collider>();
    // This 4 has to survive as the depth of the size, and it is expected as the centre's z as
    // well.
    collider.size.z = 4;
    auto& follow = object.AddComponent<Velm::QuilLabelCollider>();
    follow.targetLabel = label;
    follow.targetCollider = collider;
    label.text("Hello");
    Steps(2);
    Vec2 size = label.printedSize();
    EXPECT_EQ(collider.size, Vec3(size, 4));
    EXPECT_EQ(collider.center, Vec3(0, 0, 4));
    label.pivot(Pivot::TopLeft);
    Steps();
    // With the pivot at its top left the text lies right of and below the object: 100 by 20 gives
    // the centre (50, -10).
    EXPECT_EQ(collider.center, Vec3(size.x / 2, -size.y / 2, 4));
}

TEST_F(QuilWidgetsTest, AToggleLeavesAnotherPictureAlone) {
    auto& toggle = object.AddComponent<Velm::QuilToggleSprite>();
    toggle.target = sprite;
    toggle.on = "yes";
    toggle.off = "no";
    // The click goes by the name the sprite has, which each row writes past the toggle.
    for (auto [before, after] : {std::pair("yes", "no"), {"no", "yes"}, {"other", "other"}}) {
        sprite.spriteName(before);
        Send(object, "OnClick");
        EXPECT_EQ(sprite.spriteName(), after);
    }
}
}
