#include "ads/LoadedAd.h"

#include <algorithm>

void LoadedAd::Step(float seconds) {
    static constexpr float shortest = 5, longest = 300;
    *pause -= seconds;
    if (*state != State::Idle || *pause > 0 || !AdNetwork::current) {
        return;
    }
    *state = State::Loading;
    AdNetwork::current->Load(kind, [state = state, pause = pause, nextPause = nextPause](bool loaded) {
        *state = loaded ? State::Ready : State::Idle;
        *pause = loaded ? 0 : *nextPause;
        *nextPause = loaded ? shortest : std::min(*nextPause * 2, longest);
    });
}

void LoadedAd::Show(std::function<void(AdNetwork::End end)> ended) {
    *state = State::Shown;
    shows = true;
    AdNetwork::current->Show(kind, [state = state, ended = std::move(ended)](AdNetwork::End end) {
        *state = State::Idle;
        shows = false;
        ended(end);
    });
}
