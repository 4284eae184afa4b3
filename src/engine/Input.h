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

    bool ending() const { return phase == TouchPhase::Ended || phase == TouchPhase::Cancelled; }
};

enum class Key { Back, Menu };

namespace Input {
// ---- what the game reads
const std::vector<Touch>& touches();  // in the order in which they came; an ended one stays listed for one step
Vec2 pointer();                       // the first touch; where it was last, when there is none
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
