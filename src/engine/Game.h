// One step of the game's logic, in the order that every rule relies on. The program's loop, the driver and the tests
// all go through here.
#pragma once

namespace Game {
void Step();
}
