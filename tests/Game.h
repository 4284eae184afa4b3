// What tests of features play with: a whole game without a screen, in a process and a data folder of its own, with
// stepped time and seeded chance. A test fails when anything logs an error that it did not expect.
//
//     TEST(Settings, CloseWithTheirButton) {
//         LoadScene("Title");
//         Steps(30);
//         ExpectError("no such sound");
//         EXPECT_FALSE(At("UI/Settings").active());
//     }
#pragma once

#include "engine/Component.h"
#include "engine/World.h"

#include <gtest/gtest.h>

#include <string>

// The scene and its first step.
void LoadScene(const std::string& name);
void Steps(int count = 1);

// The first object, hidden ones too, whose path ends so; throws when there is none.
SceneObject& At(const std::string& path);
template <class T> T& Get(const std::string& path) {
    T* found = At(path).GetComponent<T>();
    return found ? *found : throw std::runtime_error("no " + std::string(T::StaticType().name) + " at " + path);
}

// One error that holds this text must come before the test ends.
void ExpectError(const std::string& part);

// Where this test's game keeps the player's data. It goes when the test ends.
std::string TestFolder(int process = 0);

testing::TestEventListener* NewGameForEachTest();       // for main
