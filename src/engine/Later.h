// Hands an action to a later turn of the main loop. The only thing in the engine that other threads may call.
#pragma once

#include <functional>

void Later(std::function<void()> action);
void RunLater();        // once a step, by Game::Step; what an action hands over waits for the next one
