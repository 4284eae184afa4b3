// Is anything open that the player has to leave, or that is to be read? Then no other window opens by itself.
#pragma once

#include <functional>

class Component;

namespace OpenWindows {
bool Any();
bool InFront();                                  // a window lies over the scene, opens or shuts: a play stands still meanwhile, and no advert comes
// What a window shows holds until it is shut. An answer that would change a price or a good waits so long, at most until the scene ends:
// the next one goes by it. One that concerns only this scene ends with it, or with its owner.
void WhenShut(std::function<void()> change);
void WhenShut(Component& owner, std::function<void()> change);
}
