// Fingers and keys, as the game sees them in each step. A press and a release are seen by exactly one step each,
// however many steps a drawn frame holds. Places are design units of the screen, from its lower left corner.
// On a desktop the mouse is the first finger, its wheel scrolls what lies under it or else pinches, and Escape is Back.
#pragma once

#include "engine/Types.h"

#include <string>
#include <vector>

union SDL_Event;

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };

struct Touch {
    int id;
    TouchPhase phase;
    Vec2 place;
    Vec2 moved{0, 0};                 // since the step before
    bool pinch = false;               // made up by the mouse wheel: widgets don't hear of it
    int hold = 0;                     // what it holds knows it by this number

    bool ending() const { return phase == TouchPhase::Ended || phase == TouchPhase::Cancelled; }
};

// The finger that holds something. Whoever is told of one keeps `Input::finger()` and follows it, whatever other fingers do:
//
//     void Toy::OnPress(bool down) { finger = down ? Input::finger() : Finger(); }
//     void Toy::OnStep() { if (const Touch* touch = finger.touch()) { MoveTo(touch->place); } }
class Finger {
public:
    Finger() = default;
    explicit Finger(const Touch& touch) : hold(touch.hold) {}
    const Touch* touch() const;       // none: it has left the screen, or had to let go
    explicit operator bool() const { return touch(); }
    bool operator==(const Finger&) const = default;

private:
    int hold = 0;
};

enum class Key { Back, Menu };

namespace Input {
// ---- what the game reads
const std::vector<Touch>& touches();  // in the order in which they came; an ended one stays listed for one step
Finger finger();                      // the one that is being told of; else the one that came last: another may rest on the screen
Vec2 pointer();                       // its place; where it was last, when there is none
bool pointerWentDown();
bool pointerHeld();
bool pointerWentUp();
int rested();                         // steps since the last finger has gone

bool WentDown(Key key);
bool Held(Key key);
bool WentUp(Key key);
void Use(Key key);                    // nobody else hears of it in this step
void Use(int finger);                 // nobody else hears of it until it comes down anew

bool byTouch();                       // fingers rather than a mouse were used last

// ---- where it comes from: the window, scripts and tests
void Take(const SDL_Event& event);    // what concerns neither touches nor keys is left alone
void TouchDown(int finger, Vec2 place);
void TouchMove(int finger, Vec2 place);
void TouchUp(int finger, Vec2 place);
void Wheel(Vec2 place, Vec2 notches);  // up and to the right
void KeyDown(Key key);
void KeyUp(Key key);
void CancelTouches();                 // the app went to the background
void LetGo();                         // something opens or shuts: fingers that are down hold nothing any more, and take nothing before they come anew

// For those who tell things of a finger: it is the pointer as long as this one lives.
class Telling {
public:
    explicit Telling(const Touch& touch);
    ~Telling();
    Telling(const Telling&) = delete;
    Telling& operator=(const Telling&) = delete;

private:
    const Touch* before;
};

// ---- typing, for the text field that has the focus
struct Typed {
    enum Kind { Text, Composing, Backspace, Delete, Left, Right, Home, End, Enter } kind;
    std::string text;                 // Composing: what the input method shows so far, not yet a part of the text
};
const std::vector<Typed>& typed();    // in this step
void Type(Typed typed);
void Type(std::string text);
void StartTyping(Rect field);         // shows the phone's keyboard; the input method opens beside the field
void StopTyping();

void Step();                          // called by Game::Step
}
