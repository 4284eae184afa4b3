// Plays the game without a person: steps its time, touches what a player would touch, reads and sets fields.
// Tests use it from C++; a written script (docs/scripts.md) reaches the same functions.
//
//     Driver::Tap("UI/Menu/Settings");
//     Driver::WaitUntilShown("UI/Settings");
//     Driver::Expect("UI/Settings/Title", "text", "Settings");
//
// What can't be done is thrown as a DriverError, and so is a wait of more than 3,600 steps.
#pragma once

#include "engine/Clock.h"
#include "engine/Input.h"
#include "engine/Json.h"
#include "engine/SceneObject.h"

#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>

struct DriverError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

namespace Driver {
// A point of the screen, or the middle of what stands at a path.
struct Place {
    Place(const char* path) : path(path) {}
    Place(std::string path) : path(std::move(path)) {}
    Place(Vec2 point) : point(point) {}
    Place(float x, float y) : point(x, y) {}

    std::string path;
    Vec2 point{0, 0};
};

// ---- time. From HoldClock on, the wall clock moves only with the steps and by Forward.
void HoldClock(DateTime now);
void Steps(int count = 1);
void Forward(TimeSpan span);
void WaitUntil(const std::function<bool()>& condition, const std::string& what);
void WaitForScene(const std::string& scene);        // loaded, woken and started
void WaitUntilShown(const std::string& path);
void afterEachStep(std::function<void()> callback); // a window draws here

// ---- what a player does. Each call steps the game until the last finger has left the screen.
void Tap(const Place& place);
void Hold(const Place& place, int steps = 60);
void Drag(const Place& from, const Place& to, int steps = 15);
void Pinch(const Place& middle, float fromDistance, float toDistance, int steps = 20);    // of the two fingers
void Type(const std::string& text);                 // into the field that was tapped; "\n" is Enter
void Press(Key key);
Vec2 PointOf(const Place& place);                   // on the screen
void SavePicture(const std::string& path);          // the screen as it looks now, as PNG

// ---- objects and their fields. The first object, hidden ones too, whose path ends so; a class that stands in the
// scene once may be named instead: "SaveData". A field is one of the object's own ("active", "at") or of a component:
// "text", "Label.text", "data.coinNum", "rows.2.name".
SceneObject& Find(std::string_view path);
template <class T> T& Get(std::string_view path) {
    T* found = Find(path).GetComponent<T>();
    return found ? *found : throw DriverError("there is no " + std::string(T::StaticType().name) + " at " + std::string(path));
}
Json Read(const std::string& path, const std::string& field);
std::string Show(const std::string& path, const std::string& field);
void Write(const std::string& path, const std::string& field, const Json& value);
void Expect(const std::string& path, const std::string& field, const std::string& value);
void Invoke(const std::string& path, const std::string& method);
void Invoke(const std::string& path, const std::string& method, const std::string& text);
}
