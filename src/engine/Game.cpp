#include "engine/Game.h"

#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/World.h"

void Game::Step() {
    Time::frame++;
    Time::seconds += Time::delta();
    // touches and keys -> widget events -> touch cameras come here
    World::RunStarts();
    World::RunSteps();
    World::RunRoutines();
    Tween::Run();
    World::RunLateSteps();
    // finished requests and packages come here
    World::ChangeScenes();
    World::FreeDestroyed();
}
