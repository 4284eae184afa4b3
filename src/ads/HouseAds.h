// Adverts of the game's own, for where there is no network: a page with a short film of cats, which says what it is. A page can be
// closed after two seconds. A film for a reward runs for eight; who closes it before gets nothing.
#pragma once

#include "ads/AdNetwork.h"
#include "engine/Component.h"

class Label;
class MessageWindow;
class Sprite;

class HouseAds : public Component, public AdNetwork {
public:
    static constexpr float PageTime = 2, FilmTime = 8;
    MEMBER_ENUM(Mode, Ready, Slow, Nothing, Broken)      // Slow: loads take twenty seconds; Broken: none can be shown
    Mode mode = Mode::Ready;                             // for trying out what then happens

    void Load(Kind kind, std::function<void(bool loaded)> answer) override;
    void Show(Kind kind, std::function<void(End end)> answer) override;
    void Banner(bool shown) override;
    void Closed();                                       // by the player

    // Set in the scene.
    Link<MessageWindow> window;
    Link<Sprite> film, icon;
    Link<Label> headline, text, timeLeft;
    Link<SceneObject> closeButton, banner;
    FIELDS(HouseAds, mode, window, film, icon, headline, text, timeLeft, closeButton, banner)
    CALLS(HouseAds, Closed)

    void OnWake() override { current = this; }
    void OnStep() override;
    void OnDestroy() override;

private:
    Routine Answer(float seconds, bool loaded, std::function<void(bool)> answer);
    Routine Play(Kind kind);
    std::function<void(End)> shownFor;
    bool seen = false;                                   // to its end
    int last = 0;
};
