/*
 * Plays the game from outside: it touches, types, waits, calls methods, and reads and writes
 * fields by name. The input functions run the game through Steps before they return, so the game
 * has had a chance to react by then. Find turns a path into an object for the others, and FindIn
 * splits a written field into the place that holds it and the way inside its value. What can't be
 * done is thrown as a DriverError, where possible with the names that come close.
 */
#include "engine/Driver.h"

#include "engine/Camera.h"
#include "engine/Collider.h"
#include "engine/Covered.h"
#include "engine/Game.h"
#include "engine/Log.h"
#include "engine/Numbers.h"
#include "engine/Screen.h"
#include "engine/Text.h"
#include "engine/Widget.h"
#include "engine/World.h"

#include <algorithm>
#include <cmath>
#include <span>

namespace {
// In steps: a minute of the game's clock, at 60 steps a second.
constexpr int kLongestWait = 3600;
std::function<void()> eachStep;


// What a value that is written by the driver names: paths start at the object.
struct DriverReading : Reading {
    explicit DriverReading(SceneObject& start) : start(start) {}
    void Refuse(const Json&, const std::string& why) override { throw DriverError(why); }
    // The object itself is taken if it fits the field, else its first component that does. An
    // empty path, or one that leads nowhere, gives null.
    Object* FindLink(const Json& path, bool (*fits)(Object*)) override {
        SceneObject* found = path.isNull() || path.text.empty() ? nullptr : start.Find(path.text);
        if (!found || fits(found)) {
            return found;
        }
        for (Component* component : found->components()) {
            if (fits(component)) {
                return component;
            }
        }
        return nullptr;
    }
    SceneObject* FindCall(const Json&, const std::string& path, const std::string&, bool) override {
        return start.Find(path);
    }
    SceneObject& start;
};

// Without a write function the field can only be read; Write checks this before it calls.
struct OwnField {
    const char* name;
    Json (*read)(const SceneObject& object);
    void (*write)(SceneObject& object, const Json& value, Reading& reading);
};
// For values behind a getter and a setter, which can't be read into directly. Reading starts from
// the present value, so what a record leaves out stays as it was.
template <class T, class Set> void Take(const Json& from, T value, Reading& reading, Set set) {
    ReadValue(from, value, reading);
    set(value);
}
const OwnField kOwnFields[] = {
    {"name", [](const SceneObject& o) { return Json(o.name); },
     [](SceneObject& o, const Json& v, Reading& r) { ReadValue(v, o.name, r); }},
    {"tag", [](const SceneObject& o) { return Json(o.tag); },
     [](SceneObject& o, const Json& v, Reading& r) { ReadValue(v, o.tag, r); }},
    {"layer", [](const SceneObject& o) { return Json(o.layer); },
     [](SceneObject& o, const Json& v, Reading& r) { ReadValue(v, o.layer, r); }},
    {"active", [](const SceneObject& o) { return Json(o.active()); },
     [](SceneObject& o, const Json& v, Reading& r) { Take(v, o.active(), r, [&](bool x) { o.active(x); }); }},
    {"shown", [](const SceneObject& o) { return Json(o.activeInHierarchy()); }, nullptr},
    {"at", [](const SceneObject& o) { return WriteValue(o.localPosition()); },
     [](SceneObject& o, const Json& v, Reading& r) { Take(v, o.localPosition(), r, [&](Vec3 x) { o.localPosition(x); }); }},
    {"scale", [](const SceneObject& o) { return WriteValue(o.localScale()); },
     [](SceneObject& o, const Json& v, Reading& r) { Take(v, o.localScale(), r, [&](Vec3 x) { o.localScale(x); }); }},
    {"turn", [](const SceneObject& o) { return WriteValue(o.localEulerAngles()); },
     [](SceneObject& o, const Json& v, Reading& r) { Take(v, o.localEulerAngles(), r, [&](Vec3 x) { o.localEulerAngles(x); }); }},
};

// A field of an object: its own, or one of its components', and the way to a value inside it.
struct FieldPlace {
    // Either own is set, or field and holder are; Whole relies on it. An empty inside means the
    // whole value, and holder points into a component, so a FieldPlace must not outlive it.
    SceneObject* object = nullptr;
    const OwnField* own = nullptr;
    const FieldInfo* field = nullptr;
    void* holder = nullptr;
    std::vector<std::string> inside;

    Json Whole() const { return own ? own->read(*object) : field->write(holder); }
};

// Takes "field.way" or "Class.field.way". For "Label.color.r" on an object with a Label component,
// only that class is searched for "color", and "r" stays as the way inside. Without a class the
// object's own fields win, then the first component that has the name; a component's field called
// "name" is therefore reached only through its class.
FieldPlace FindIn(SceneObject& object, const std::string& written) {
    FieldPlace found{&object};
    found.inside = Split(written, ".");
    std::string first = found.inside[0], wantedClass;
    std::vector<std::string> names;
    for (Component* component : object.components()) {
        // A class name standing alone leaves no field to look for, so it is then tried as a field
        // name itself.
        if (component->typeInfo().name == first && found.inside.size() > 1) {
            wantedClass = first;
        }
    }
    found.inside.erase(found.inside.begin());
    if (!wantedClass.empty()) {
        first = found.inside[0];
        found.inside.erase(found.inside.begin());
    } else {
        for (const OwnField& own : kOwnFields) {
            names.emplace_back(own.name);
            if (first == own.name) {
                found.own = &own;
                return found;
            }
        }
    }
    for (Component* component : object.components()) {
        const TypeInfo& type = component->typeInfo();
        if (wantedClass.empty() || type.name == wantedClass) {
            found.holder = component->TypedPointer();
            found.field = FindField(type, first, found.holder);
            if (found.field) {
                return found;
            }
            auto more = FieldNames(type);
            names.insert(names.end(), more.begin(), more.end());
        }
    }
    throw DriverError(object.Path() + " has no field \"" + first + "\"" + DidYouMean(first, names));
}

// A list index out of range gives null, and the caller decides what that means: Read makes it an
// empty value, Changed refuses it. A missing key throws here, as does a name inside something that
// is neither list nor object.
template <class T> T* Inside(T& value, const std::string& name) {
    if (value.isList()) {
        auto index = ReadInt(name);
        return index && *index >= 0 && std::size_t(*index) < value.items.size() ? &value.items[std::size_t(*index)] : nullptr;
    }
    T* found = value.isObject() ? value.Find(name) : nullptr;
    return found ? found : throw DriverError("there is no \"" + name + "\"" + DidYouMean(name, value.keys));
}

// What must be read into the field so that only the value at the end of the way changes. Records keep what isn't
// named, but lists are read as a whole.
Json Changed(const Json& current, std::span<const std::string> way, const Json& value, bool whole) {
    if (way.empty()) {
        return value;
    }
    const Json* inner = Inside(current, way[0]);
    if (!inner) {
        throw DriverError("the list has no item " + way[0]);
    }
    Json changed = whole || current.isList() ? current : Json::Object();
    Json newInner = Changed(*inner, way.subspan(1), value, whole || current.isList());
    if (changed.isList()) {
        *Inside(changed, way[0]) = std::move(newInner);
    } else {
        changed.Set(way[0], std::move(newInner));
    }
    return changed;
}

// Numbers may differ by a ten-thousandth of the expected one, or by 0.0001 if that is below 1. An
// expected 200 accepts 200.01 but not 200.03.
bool Same(const std::string& actual, const std::string& expected) {
    auto a = ReadDouble(actual), b = ReadDouble(expected);
    return actual == expected || (a && b && std::abs(*a - *b) <= 1e-4 * std::max(1.0, std::abs(*b)));
}

void CallWith(const std::string& path, const std::string& method, const Sent& sent) {
    SceneObject& object = Driver::Find(path);
    std::vector<std::string> names;
    for (Component* component : object.components()) {
        for (const TypeInfo* type = &component->typeInfo(); type; type = type->base) {
            for (const CallInfo& call : type->calls) {
                names.emplace_back(call.name);
            }
        }
    }
    // Asked before anything is sent, so that a misspelt method ends in an error with a suggestion.
    // The names include those of the base classes.
    if (std::find(names.begin(), names.end(), method) == names.end()) {
        throw DriverError("nothing at " + path + " answers " + method + DidYouMean(method, names));
    }
    Send(object, method, sent);
}

void AllNames(const std::vector<SceneObject*>& objects, std::vector<std::string>& names) {
    for (SceneObject* object : objects) {
        names.push_back(object->name);
        AllNames(object->children(), names);
    }
}
}

namespace Driver {
void HoldClock(DateTime now) { Clock::Hold(now); }
void Forward(TimeSpan span) { Clock::Advance(span); }
void afterEachStep(std::function<void()> callback) { eachStep = std::move(callback); }

void Steps(int count) {
    for (int i = 0; i < count && !Game::quitting(); i++) {
        // Runs on across calls. The share of a single step may differ by a tick, but every 60
        // steps add up to exactly one kSecond.
        static std::int64_t steps = 0;
        steps++;                                     // whole ticks, without losing the third of one each time
        Clock::Advance({TimeSpan::kSecond * steps / 60 - TimeSpan::kSecond * (steps - 1) / 60});
        Game::Step();
        if (eachStep) {
            eachStep();
        }
        if (!Game::paused()) {
            World::RunEndOfFrame();
        }
    }
}

// The condition is tested before the first step, so one that already holds costs no time. Quitting
// has to end the wait as well, because Steps then does nothing and the condition could stay false.
void WaitUntil(const std::function<bool()>& condition, const std::string& what) {
    for (int i = 0; !condition(); i++) {
        if (i == kLongestWait || Game::quitting()) {
            throw DriverError("waited " + std::to_string(i) + " steps for " + what + " in the scene " + World::activeScene());
        }
        Steps();
    }
}
void WaitForScene(const std::string& scene) {
    WaitUntil([&] { return World::activeScene() == scene; }, "scene " + scene);
}
void WaitUntilShown(const std::string& path) {
    WaitUntil([&] { return World::Find(path) != nullptr; }, path + " to be shown");
}

// A place without a path is a point on the screen already and is returned unchecked. Otherwise the
// middle of the collider is preferred, then that of the drawn widget, then the object's position.
Vec2 PointOf(const Place& place) {
    if (place.path.empty()) {
        return place.point;
    }
    SceneObject& object = Find(place.path);
    if (!object.activeInHierarchy()) {
        throw DriverError(place.path + " is not shown");
    }
    Vec3 middle = object.position();
    if (auto collider = object.GetComponent<Collider>()) {
        auto corners = collider->Corners();
        middle = Vec3((corners[0] + corners[2]) / 2.0f, 0);
    } else if (auto widget = object.GetComponent<Widget>()) {
        middle = object.TransformPoint(Vec3(widget->drawnRect().center(), 0));
    }
    const Camera* camera = Camera::Of(object);
    // Without a camera the world's origin is the middle of the screen, just as Drawing paints it
    // then.
    Vec2 point = camera ? camera->WorldToScreen(middle) : Vec2(middle) + Vec2(kScreenWidth, kScreenHeight) / 2.0f;
    if (!Screen::visible().Contains(point)) {
        throw DriverError(place.path + " stands beside the screen");
    }
    return point;
}
void SavePicture(const std::string& path) {
    if (!Screen::Capture(Screen::visible()).SavePng(path)) {
        throw DriverError("the picture can't be written to " + path);
    }
}

void Tap(const Place& place) { Hold(place, 2); }
void Hold(const Place& place, int steps) {
    const auto covered = Picking::Covered();
    Input::TouchDown(0, PointOf(place));
    Steps();
    // Only a pair that was covered before the touch and still is one step later gets reported, so
    // a cover that is just going away makes no noise. If nothing was covered before, the second
    // search is saved.
    for (const auto& one : covered.empty() ? covered : Picking::Covered()) {
        if (std::ranges::find(covered, one) != covered.end()) {
            Log::Error(one.cover + " lies unseen on " + one.button + " and takes its taps");
        }
    }
    // The first step was taken above. With a count of 1 or less nothing is added, so a touch lasts
    // at least one step.
    Steps(steps - 1);
    // The finger lifts where the pointer is, not at the place, which may have moved or vanished
    // under the touch.
    Input::TouchUp(0, Input::pointer());
    Steps();
}
void Drag(const Place& from, const Place& to, int steps) {
    // Both ends are fixed before the touch, since dragging may move the very objects they name.
    Vec2 start = PointOf(from), end = PointOf(to);
    Input::TouchDown(0, start);
    Steps();
    // One move for each step: with 4 steps the finger stands at a quarter, a half, three quarters
    // and the end, and is at the end for a step before it lifts.
    for (int i = 1; i <= steps; i++) {
        Input::TouchMove(0, Lerp(start, end, float(i) / float(steps)));
        Steps();
    }
    Input::TouchUp(0, end);
    Steps();
}
void Pinch(const Place& middle, float fromDistance, float toDistance, int steps) {
    Vec2 center = PointOf(middle);
    // The first round puts both fingers down, the last lifts them, and those between move them.
    // From 100 to 200 in 4 steps each finger starts 50 from the middle, goes to 62.5 and reaches
    // 100 in the fourth move.
    for (int i = 0; i <= steps + 1; i++) {
        float half = Lerp(fromDistance, toDistance, float(i) / float(steps)) / 2;
        for (int finger : {0, 1}) {
            auto touch = i == 0 ? Input::TouchDown : i <= steps ? Input::TouchMove : Input::TouchUp;
            touch(finger, center + Vec2(finger == 0 ? -half : half, 0));
        }
        Steps();
    }
}
void Type(const std::string& text) {
    auto lines = Split(text, "\n");
    for (std::size_t i = 0; i < lines.size(); i++) {
        // A line break in the text becomes Enter between two lines. Everything is queued before
        // the one step at the end.
        if (i > 0) {
            Input::Type({Input::Typed::Enter, ""});
        }
        Input::Type(lines[i]);
    }
    Steps();
}
void Press(Key key) {
    Input::KeyDown(key);
    Steps(2);
    Input::KeyUp(key);
    Steps();
}

SceneObject& Find(std::string_view path) {
    // What is shown comes before a hidden one of the same name, as a player would take it.
    if (SceneObject* found = World::Find(path)) {
        return *found;
    }
    if (SceneObject* found = World::Find(path, true)) {
        return *found;
    }
    // Last of all the path is taken for the name of a component's class.
    if (Component* component = World::FindComponentByClass(path)) {
        return component->object();
    }
    std::vector<std::string> names;
    AllNames(World::roots(), names);
    // Only the last part of the path is compared, because the collected names are bare ones
    // without their parents. Without a slash, npos + 1 wraps to 0 and the whole path is used.
    throw DriverError("nothing stands at " + std::string(path) + DidYouMean(path.substr(path.rfind('/') + 1), names));
}

Json Read(const std::string& path, const std::string& field) {
    FieldPlace found = FindIn(Find(path), field);
    Json value = found.Whole();
    for (const std::string& name : found.inside) {
        const Json* inner = Inside(value, name);
        // The copy is needed: inner points into value, which the assignment overwrites.
        value = inner ? Json(*inner) : Json();
    }
    return value;
}
std::string Show(const std::string& path, const std::string& field) {
    Json value = Read(path, field);
    // Lists and records are shown as JSON, single values as bare text, so Expect can compare them
    // without quotes.
    return value.isList() || value.isObject() ? value.Write() : value.asText();
}
void Write(const std::string& path, const std::string& field, const Json& value) {
    FieldPlace found = FindIn(Find(path), field);
    if (found.own ? !found.own->write : !found.field->read) {
        throw DriverError("\"" + field + "\" can only be read");
    }
    DriverReading reading(*found.object);
    // A way inside needs the present value to build on; without one the new value is passed on as
    // it is.
    Json changed = found.inside.empty() ? value : Changed(found.Whole(), found.inside, value, false);
    if (found.own) {
        found.own->write(*found.object, changed, reading);
    } else {
        found.field->read(found.holder, changed, reading);
    }
}
// Looks once and doesn't wait; for something that takes time, WaitUntil comes first.
void Expect(const std::string& path, const std::string& field, const std::string& value) {
    if (std::string actual = Show(path, field); !Same(actual, value)) {
        throw DriverError(path + " " + field + " is \"" + actual + "\", not \"" + value + "\"");
    }
}

void Invoke(const std::string& path, const std::string& method) { CallWith(path, method, {}); }
void Invoke(const std::string& path, const std::string& method, const std::string& text) {
    CallWith(path, method, Sent{text});
}
}
