#include "ads/FilmPlayer.h"

#include "engine/Numbers.h"
#include "engine/Request.h"
#include "engine/Sprite.h"
#include "engine/Time.h"

COMPONENT(FilmPlayer)

namespace {
constexpr Request::Limits kLimits{.bytes = 4 << 20};
}

void FilmPlayer::Prepare(const std::string& address, std::function<void()> ready) {
    for (int i = 0; i < 2; i++) {
        pictures[i] = nullptr;
        Request::Send(address + "_" + NumberText(i + 1) + ".png", {}, kLimits)->Then(*this, [this, i, ready](Request& reply) {
            const PictureRef picture = reply.error().empty() ? PictureFromBytes(reply.bytes()) : nullptr;
            pictures[i] = picture && picture->texture ? picture : nullptr;
            if (pictures[0] && pictures[1]) {
                ready();
            }
        });
    }
}

void FilmPlayer::Play(std::function<void()> ended) {
    played++;
    StartRoutine(Run(std::move(ended)));
}
void FilmPlayer::Stop() { played++; }

Routine FilmPlayer::Run(std::function<void()> ended) {
    const int mine = played;
    for (float time = 0; time < Length; time += Time::unscaledDelta()) {
        screen->picture(pictures[int(time / Each) % 2]);
        co_await NextFrame();
        if (mine != played) {
            co_return;
        }
    }
    ended();
}
