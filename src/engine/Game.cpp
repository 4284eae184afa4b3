#include "engine/Game.h"

#include "engine/Clock.h"
#include "engine/Collider.h"
#include "engine/Device.h"
#include "engine/Input.h"
#include "engine/Later.h"
#include "engine/Particles.h"
#include "engine/Preferences.h"
#include "engine/Request.h"
#include "engine/Sound.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/World.h"

#include <csignal>
#include <initializer_list>

namespace {
std::function<void()> closing;
bool resting = false, ending = false;
volatile std::sig_atomic_t told = 0;

// At once, so that whoever ends the game without a word loses no choice. A slider is moved in each step, and chosen when the finger leaves
// it. A full disk is asked again after ten seconds.
void KeepPreferences() {
    static int wait = 0;
    if (wait > 0) {
        wait--;
    } else if (Input::touches().empty() && !Preferences::Save()) {
        wait = 600;
    }
}
}

namespace Game {
void Step() {
    if (told) {
        told = 0;
        Close();
    }
    Device::Current().Step();
    if (resting) {
        Request::GoOn();
        return;
    }
    Time::frame++;
    Time::seconds += Time::delta();
    Input::Step();
    Picking::TellTouches();
    World::RunStarts();
    World::RunSteps();
    World::RunRoutines();
    Tween::Run();
    Particles::Run();
    World::RunLateSteps();
    Request::RunAll();
    RunLater();
    World::ChangeScene();
    World::FreeDestroyed();
    KeepPreferences();
}

void Pause() {
    if (!resting) {
        Input::CancelTouches();
        World::Pause();
        Preferences::Save();
        AudioSource::Rest(true);
        resting = true;
    }
}
void Resume() {
    if (resting) {
        resting = false;
        AudioSource::Rest(false);
        World::Resume();
    }
}
bool paused() { return resting; }
void Slept(double seconds) {
    if (!resting) {
        Clock::Advance(TimeSpan::Seconds(-seconds));       // the game leaves when it was last seen
        Pause();
        Clock::Advance(TimeSpan::Seconds(seconds));
        Resume();
    }
}

void onClose(std::function<void()> wayOut) { closing = std::move(wayOut); }
void Close() {
    if (closing) {
        World::Guard(nullptr, "closing", closing);
    } else {
        Quit();
    }
}
void Quit() { ending = true; }
bool quitting() { return ending; }

void HearSignals() {
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) {
        if (std::signal(signal, [](int) { told = 1; }) == SIG_IGN) {
            std::signal(signal, SIG_IGN);        // whoever started us wants it so, as nohup does
        }
    }
    std::signal(SIGPIPE, [](int) {});            // who reads what we print may go with the terminal before us
}
}
