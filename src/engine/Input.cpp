#include "engine/Input.h"

#include "engine/Collider.h"
#include "engine/Screen.h"

#include <SDL.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <deque>
#include <utility>

namespace {
constexpr int kMouse = 0, kPinch = -2;            // kPinch and the one after it: the wheel's two fingers

struct FingerEvent {
    enum Kind { Down, Move, Up, Cancel } kind;
    int finger;
    Vec2 place;
};
struct KeyState {
    std::deque<bool> coming;
    bool held = false, changed = false;
};

std::deque<FingerEvent> fingerEvents;
std::vector<Touch> current;
const Touch* told = nullptr;
int holds = 0;                                    // numbers given so far
std::array<KeyState, 2> keys;
std::vector<Input::Typed> typedNow, typedNext;
Vec2 lastPlace{0, 0};
bool touched = false, cancelAll = false;
int steps = 1 << 20;                              // without a finger

// The wheel's two fingers: how far they still have to go, how long they are there, how far from their middle, and that.
float pinching = 0;
int pinchSteps = 0;
float pinchDistance = 0;
Vec2 pinchPlace{0, 0};

Touch* Find(int finger) {
    auto found = std::find_if(current.begin(), current.end(), [&](const Touch& touch) { return touch.id == finger; });
    return found == current.end() ? nullptr : &*found;
}

const Touch* Pointer() {
    const auto last = std::find_if(current.rbegin(), current.rend(), [](const Touch& touch) { return !touch.pinch; });
    return told ? told : last == current.rend() ? nullptr : &*last;
}

// Puts an event into this step; false when it has to wait for the next one.
bool Apply(const FingerEvent& event) {
    Touch* touch = Find(event.finger);
    if (event.kind == FingerEvent::Down) {
        if (!touch) {
            current.push_back({event.finger, TouchPhase::Began, event.place, {0, 0}, event.finger < 0, ++holds});
            return true;
        }
        if (!touch->ending() && touch->phase != TouchPhase::Began) {     // its release was lost
            touch->phase = TouchPhase::Cancelled;
        }
        return false;
    }
    if (!touch) {
        return true;                              // it began beside the game's picture
    }
    if (touch->ending() || touch->phase == TouchPhase::Began) {
        return false;
    }
    if (event.kind != FingerEvent::Cancel) {
        touch->moved += event.place - touch->place;
        touch->place = event.place;
    }
    touch->phase = event.kind == FingerEvent::Cancel ? TouchPhase::Cancelled
                   : event.kind == FingerEvent::Up   ? TouchPhase::Ended
                   : touch->moved != Vec2(0, 0)      ? TouchPhase::Moved
                                                     : TouchPhase::Stationary;
    return true;
}

// The wheel's two fingers come, rest until a pinch is believed, move, and go.
void MovePinch() {
    constexpr float half = 60, perStep = 8;
    constexpr int rest = 4;
    if (pinchSteps == 0 && pinching == 0) {
        return;
    }
    auto put = [](FingerEvent::Kind kind) {
        fingerEvents.push_back({kind, kPinch, pinchPlace - Vec2(pinchDistance, 0)});
        fingerEvents.push_back({kind, kPinch + 1, pinchPlace + Vec2(pinchDistance, 0)});
    };
    if (pinchSteps++ == 0) {
        pinchDistance = half;
        put(FingerEvent::Down);
    } else if (pinchSteps > rest && pinching != 0) {
        float way = std::clamp(pinching, -perStep, perStep);
        pinching = std::abs(pinching - way) < 0.01f ? 0 : pinching - way;
        pinchDistance = std::max(pinchDistance + way, 1.0f);
        put(FingerEvent::Move);
    } else if (pinching == 0) {
        pinchSteps = 0;
        put(FingerEvent::Up);
    }
}

// The place of a window's point on the screen.
Vec2 OnPicture(Uint32 windowId, float x, float y, bool fractions) {
    int width = int(kScreenWidth), height = int(kScreenHeight);
    if (SDL_Window* window = SDL_GetWindowFromID(windowId)) {
        SDL_GetWindowSize(window, &width, &height);
    }
    if (fractions) {
        x *= float(width);
        y *= float(height);
    }
    float unit = std::min(float(width) / kScreenWidth, float(height) / kScreenHeight);
    return {(x - float(width) / 2) / unit + kScreenWidth / 2, (float(height) / 2 - y) / unit + kScreenHeight / 2};
}
}

const std::vector<Touch>& Input::touches() { return current; }
Finger Input::finger() { return Pointer() ? Finger(*Pointer()) : Finger(); }
Vec2 Input::pointer() { return Pointer() ? Pointer()->place : lastPlace; }
bool Input::pointerWentDown() { return Pointer() && Pointer()->phase == TouchPhase::Began; }
bool Input::pointerHeld() { return Pointer() && !Pointer()->ending(); }
bool Input::pointerWentUp() { return Pointer() && Pointer()->ending(); }
int Input::rested() { return steps; }

bool Input::WentDown(Key key) { return keys[std::size_t(key)].changed && keys[std::size_t(key)].held; }
bool Input::Held(Key key) { return keys[std::size_t(key)].held; }
bool Input::WentUp(Key key) { return keys[std::size_t(key)].changed && !keys[std::size_t(key)].held; }
void Input::Use(Key key) { keys[std::size_t(key)].changed = false; }
void Input::Use(int finger) {
    std::erase_if(current, [finger](const Touch& touch) { return touch.id == finger; });
}
bool Input::byTouch() { return touched; }

void Input::TouchDown(int finger, Vec2 place) {
    if (Screen::visible().Contains(place)) {
        fingerEvents.push_back({FingerEvent::Down, finger, place});
    }
}
void Input::TouchMove(int finger, Vec2 place) { fingerEvents.push_back({FingerEvent::Move, finger, place}); }
void Input::TouchUp(int finger, Vec2 place) { fingerEvents.push_back({FingerEvent::Up, finger, place}); }
void Input::Wheel(Vec2 place, Vec2 notches) {
    constexpr float perNotch = 8;
    if (Picking::Turn(place, notches)) {
        return;
    }
    pinchPlace = pinchSteps == 0 ? place : pinchPlace;
    pinching += notches.y * perNotch;
}
void Input::KeyDown(Key key) { keys[std::size_t(key)].coming.push_back(true); }
void Input::KeyUp(Key key) { keys[std::size_t(key)].coming.push_back(false); }
void Input::CancelTouches() { cancelAll = true; }
void Input::LetGo() {
    for (Touch& touch : current) {
        touch.hold = ++holds;
    }
}

Input::Telling::Telling(const Touch& touch) : before(std::exchange(told, &touch)) {}
Input::Telling::~Telling() { told = before; }

const Touch* Finger::touch() const {
    const auto found = std::ranges::find(current, hold, &Touch::hold);
    return found == current.end() ? nullptr : &*found;
}

const std::vector<Input::Typed>& Input::typed() { return typedNow; }
void Input::Type(Typed typed) { typedNext.push_back(std::move(typed)); }
void Input::Type(std::string text) { Type({Typed::Text, std::move(text)}); }

void Input::Step() {
    std::erase_if(current, [](const Touch& touch) { return touch.ending(); });
    for (Touch& touch : current) {
        touch.phase = TouchPhase::Stationary;
        touch.moved = {0, 0};
    }
    if (std::exchange(cancelAll, false)) {
        fingerEvents.clear();
        pinching = 0;
        pinchSteps = 0;
        for (Touch& touch : current) {
            touch.phase = TouchPhase::Cancelled;
        }
    }
    MovePinch();
    std::deque<FingerEvent> waiting;
    for (const FingerEvent& event : fingerEvents) {
        bool behind = std::any_of(waiting.begin(), waiting.end(),
                                  [&](const FingerEvent& other) { return other.finger == event.finger; });
        if (behind || !Apply(event)) {
            waiting.push_back(event);
        }
    }
    fingerEvents = std::move(waiting);
    steps = current.empty() ? steps + 1 : 0;
    lastPlace = pointer();
    for (KeyState& key : keys) {
        key.changed = false;
        while (!key.coming.empty() && !key.changed) {
            key.changed = key.coming.front() != key.held;      // a key that repeats went down once
            key.held = key.coming.front();
            key.coming.pop_front();
        }
    }
    typedNow = std::exchange(typedNext, {});
}

// -------------------------------------------------------------------------------------------------------- the window

void Input::StartTyping(Rect field) {
    if (SDL_WasInit(SDL_INIT_VIDEO)) {
        int width = int(kScreenWidth), height = int(kScreenHeight);
        if (SDL_Window* window = SDL_GetKeyboardFocus()) {
            SDL_GetWindowSize(window, &width, &height);
        }
        float unit = std::min(float(width) / kScreenWidth, float(height) / kScreenHeight);
        SDL_Rect place{int(float(width) / 2 + (field.x - kScreenWidth / 2) * unit),
                       int(float(height) / 2 - (field.y + field.height - kScreenHeight / 2) * unit),
                       int(field.width * unit), int(field.height * unit)};
        SDL_SetTextInputRect(&place);
        SDL_StartTextInput();
    }
}
void Input::StopTyping() {
    if (SDL_WasInit(SDL_INIT_VIDEO)) {
        SDL_StopTextInput();
    }
}

namespace {
void Paste() {
    char* text = SDL_GetClipboardText();
    Input::Type(text);
    SDL_free(text);
}
}

void Input::Take(const SDL_Event& event) {
    static constexpr std::pair<SDL_Keycode, Key> gameKeys[] = {
        {SDLK_ESCAPE, Key::Back}, {SDLK_AC_BACK, Key::Back}, {SDLK_MENU, Key::Menu}, {SDLK_APPLICATION, Key::Menu}};
    static constexpr std::pair<SDL_Keycode, Typed::Kind> editing[] = {
        {SDLK_BACKSPACE, Typed::Backspace}, {SDLK_DELETE, Typed::Delete}, {SDLK_LEFT, Typed::Left},
        {SDLK_RIGHT, Typed::Right},         {SDLK_HOME, Typed::Home},     {SDLK_END, Typed::End},
        {SDLK_RETURN, Typed::Enter},        {SDLK_KP_ENTER, Typed::Enter}};
    switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT) {
            Vec2 place = OnPicture(event.button.windowID, float(event.button.x), float(event.button.y), false);
            event.type == SDL_MOUSEBUTTONDOWN ? TouchDown(kMouse, place) : TouchUp(kMouse, place);
            touched = false;
        }
        break;
    case SDL_MOUSEMOTION:
        if (event.motion.which != SDL_TOUCH_MOUSEID && event.motion.state & SDL_BUTTON_LMASK) {
            TouchMove(kMouse, OnPicture(event.motion.windowID, float(event.motion.x), float(event.motion.y), false));
        }
        break;
    case SDL_MOUSEWHEEL: {
        int x = 0, y = 0;
        SDL_GetMouseState(&x, &y);
        Wheel(OnPicture(event.wheel.windowID, float(x), float(y), false), {event.wheel.preciseX, event.wheel.preciseY});
        break;
    }
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: {
        int finger = 1 + int(event.tfinger.fingerId & 0xffff);
        Vec2 place = OnPicture(event.tfinger.windowID, event.tfinger.x, event.tfinger.y, true);
        event.type == SDL_FINGERDOWN ? TouchDown(finger, place)
        : event.type == SDL_FINGERUP ? TouchUp(finger, place)
                                     : TouchMove(finger, place);
        touched = true;
        break;
    }
    case SDL_KEYDOWN:
    case SDL_KEYUP:
        for (auto [code, key] : gameKeys) {
            if (code == event.key.keysym.sym) {
                event.type == SDL_KEYDOWN ? KeyDown(key) : KeyUp(key);
            }
        }
        if (event.type == SDL_KEYDOWN && event.key.keysym.sym == SDLK_v && event.key.keysym.mod & (KMOD_CTRL | KMOD_GUI)) {
            Paste();
        }
        for (auto [code, kind] : editing) {
            if (code == event.key.keysym.sym && event.type == SDL_KEYDOWN) {
                Type({kind, ""});
            }
        }
        break;
    case SDL_TEXTINPUT: Type(event.text.text); break;
    case SDL_TEXTEDITING: Type({Typed::Composing, event.edit.text}); break;
    default: break;
    }
}
