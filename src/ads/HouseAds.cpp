#include "ads/HouseAds.h"

#include "app/MessageWindow.h"
#include "data/LocalizationCustom.h"
#include "engine/Input.h"
#include "engine/Label.h"
#include "engine/Later.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "engine/Time.h"

#include <cmath>

COMPONENT(HouseAds)

void HouseAds::OnDestroy() {
    if (current == this) {
        current = nullptr;
    }
}

void HouseAds::Load(Kind, std::function<void(bool loaded)> answer) {
    StartRoutine(Answer(mode == Mode::Slow ? 20 : 0.5f, mode != Mode::Nothing, std::move(answer)));
}
Routine HouseAds::Answer(float seconds, bool loaded, std::function<void(bool)> answer) {
    co_await RealSeconds(seconds);
    answer(loaded);
}

void HouseAds::Show(Kind kind, std::function<void(End end)> answer) {
    if (mode == Mode::Broken) {
        Later([answer] { answer(End::Failed); });
        return;
    }
    shownFor = std::move(answer);
    seen = false;
    window->Open();
    StartRoutine(Play(kind));
}

Routine HouseAds::Play(Kind kind) {
    constexpr const char* films[] = {"tea", "yarn", "bakery"};
    constexpr float picture = 0.4f;
    const std::string name = films[last++ % int(std::size(films))];
    icon->picture(FindPicture("Sprite/Advert/" + name + "_icon"));
    headline->text(LocalizationCustom::Get("advert " + name));
    text->text(LocalizationCustom::Get("advert " + name + " text"));
    closeButton->active(false);
    const float time = kind == Kind::Film ? FilmTime : PageTime;
    for (float played = 0; shownFor; played += Time::unscaledDelta()) {
        const bool second = int(played / picture) % 2 == 1;
        film->picture(FindPicture("Sprite/Advert/" + name + (second ? "_2" : "_1")));
        seen = played >= time;
        timeLeft->text(seen ? "" : NumberText(int(std::ceil(time - played))));
        closeButton->active(seen || kind == Kind::Film);
        co_await NextFrame();
    }
}

// The back key closes what was seen to its end. It never reaches the scene behind.
void HouseAds::OnStep() {
    if (!shownFor) {
        return;
    }
    if (seen && Input::WentDown(Key::Back)) {
        window->CloseWhenOpened();
    }
    Input::Use(Key::Back);
}

void HouseAds::Banner(bool shown) { banner->active(shown); }

void HouseAds::Closed() {
    if (const auto answer = std::exchange(shownFor, nullptr)) {
        answer(seen ? End::Rewarded : End::Closed);
    }
}
