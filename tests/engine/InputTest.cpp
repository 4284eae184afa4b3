// Fingers and keys, step by step.
#include "engine/Input.h"
#include "engine/Screen.h"

#include <SDL.h>
#include <gtest/gtest.h>

namespace {
// What one step shows: "1 Began 10,20".
std::string Step() {
    // The phase is used as an index, so the names must stand in the order of its enum.
    static const char* names[] = {"Began", "Moved", "Stationary", "Ended", "Cancelled"};
    Input::Step();
    std::string all;
    for (const Touch& touch : Input::touches()) {
        all += (all.empty() ? "" : "; ") + std::to_string(touch.id) + " " + names[int(touch.phase)] + " " +
               std::to_string(int(touch.place.x)) + "," + std::to_string(int(touch.place.y));
    }
    return all;
}

TEST(Input, EachPressAndReleaseIsSeenByExactlyOneStep) {
    Input::TouchDown(1, {10, 20});               // all in one drawn frame
    Input::TouchMove(1, {11, 20});
    Input::TouchUp(1, {12, 20});
    Input::TouchDown(1, {50, 50});
    Input::TouchUp(1, {50, 50});
    // The five events need four steps. The move is folded into the release, which shows its last
    // place, 12,20, and the second press waits until the first has ended.
    EXPECT_EQ(Step(), "1 Began 10,20");
    EXPECT_TRUE(Input::pointerWentDown());
    EXPECT_EQ(Step(), "1 Ended 12,20");
    EXPECT_TRUE(Input::pointerWentUp());
    EXPECT_EQ(Step(), "1 Began 50,50");
    EXPECT_EQ(Step(), "1 Ended 50,50");
    EXPECT_EQ(Step(), "");
    // The pointer stays where the last finger left it.
    EXPECT_EQ(Input::pointer(), Vec2(50, 50));
}

TEST(Input, TouchesKeepTheirOrderAndBeginOnTheScreen) {
    Input::TouchDown(5, {-1, 20});               // in the bars: it does not exist
    Input::TouchDown(3, {10, 20});
    Input::TouchDown(1, {30, 40});
    EXPECT_EQ(Step(), "3 Began 10,20; 1 Began 30,40");
    // Finger 5 began outside and stays unknown even when it moves onto the screen, while finger 1,
    // which began inside, may leave it.
    Input::TouchMove(5, {100, 100});
    Input::TouchMove(1, {-30, 40});
    EXPECT_EQ(Step(), "3 Stationary 10,20; 1 Moved -30,40");
    Input::TouchDown(3, {60, 60});               // its release was lost
    // A second press of a finger that is still down first cancels the old touch. The new one
    // begins a step later, at the end of the order.
    EXPECT_EQ(Step(), "3 Cancelled 10,20; 1 Stationary -30,40");
    EXPECT_EQ(Step(), "1 Stationary -30,40; 3 Began 60,60");
    Input::CancelTouches();
    EXPECT_EQ(Step(), "1 Cancelled -30,40; 3 Cancelled 60,60");
}

TEST(Input, AWheelPinchesAndGoes) {
    Input::Wheel({240, 400}, {0, 2});
    float first = 0, last = 0;
    int steps = 0;
    // There are no touches before the first step, hence steps == 0; the limit of 60 ends the loop
    // if they stay.
    for (; steps < 60 && (steps == 0 || !Input::touches().empty()); steps++) {
        Input::Step();
        if (Input::touches().size() == 2) {
            last = Input::touches()[1].place.x - Input::touches()[0].place.x;
            // Keeps the first distance between the two fingers, while last follows them until they
            // go.
            first = first ? first : last;
        }
    }
    EXPECT_FLOAT_EQ(last - first, 32);
    EXPECT_LT(steps, 20);
}

TEST(Input, ControlAndVWriteWhatWasCopied) {
    Screen::OpenOffscreen();                     // a clipboard belongs to it
    SDL_SetClipboardText("KATZE-42");
    SDL_Event key{};
    key.type = SDL_KEYDOWN;
    key.key.keysym.sym = SDLK_v;
    // Without Control the key writes nothing, so only one text is typed in the end.
    Input::Take(key);
    key.key.keysym.mod = KMOD_LCTRL;
    Input::Take(key);
    Input::Step();
    ASSERT_EQ(Input::typed().size(), 1u);
    EXPECT_EQ(Input::typed()[0].text, "KATZE-42");
}

TEST(Input, AKeyThatRepeatsGoesDownOnce) {
    Input::KeyDown(Key::Back);
    Input::KeyDown(Key::Back);
    Input::KeyUp(Key::Back);
    Input::Step();
    EXPECT_TRUE(Input::WentDown(Key::Back));
    EXPECT_FALSE(Input::WentDown(Key::Menu));
    // A used key no longer counts as pressed in this step, but its release is still seen in the
    // next.
    Input::Use(Key::Back);
    EXPECT_FALSE(Input::WentDown(Key::Back));
    Input::Step();
    EXPECT_TRUE(Input::WentUp(Key::Back));
    Input::Step();
    EXPECT_FALSE(Input::WentUp(Key::Back) || Input::Held(Key::Back));
}
}
