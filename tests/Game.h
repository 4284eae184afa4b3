// What tests of features play with: a whole game without a screen, in a process and a data folder of its own, with
// stepped time (noon of 1 May 2024 at first) and seeded chance. What the driver can do, a test can do; see Driver.h.
// A test fails when anything logs an error that it did not expect.
//
//     TEST(Settings, CloseWithTheirButton) {
//         LoadScene("Title");
//         Steps(30);
//         ExpectError("no such sound");
//         EXPECT_FALSE(Find("UI/Settings").active());
//     }
#pragma once

#include "engine/Component.h"
#include "engine/Driver.h"
#include "engine/World.h"

#include <gtest/gtest.h>

#include <string>

using namespace Driver;

// The scene and its first step. "Start" brings the player's state and stays there, unless MainManager::firstScene is set.
void LoadScene(const std::string& name);

// One error that holds this text must come before the test ends.
void ExpectError(const std::string& part);
// One or more of them, however many.
void ExpectErrors(const std::string& part);

// As fork(), for a game that has played before. Its scenes must be cleared.
int Fork();

// Plays in a process of its own, which is killed so many microseconds after it has called `ready`.
void PlayAndKill(int microseconds, const std::function<void(const std::function<void()>& ready)>& play);

// The same, but it dies at a moment of its work rather than of time: when its databases have finished so many statements
// since it called `ready`. The answer is how many they had finished; fewer when it came to its end before.
int PlayAndKillAt(int statement, const std::function<void(const std::function<void()>& ready)>& play);

// Where this test's game keeps the player's data. It goes when the test ends.
std::string TestFolder(int process = 0);

testing::TestEventListener* NewGameForEachTest();       // for main
