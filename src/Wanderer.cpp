#include "Wanderer.h"

#include "Trials.h"

#include "app/MessageWindow.h"
#include "app/OpenWindows.h"
#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "engine/Backdrop.h"
#include "engine/Button.h"
#include "engine/Collider.h"
#include "engine/Covered.h"
#include "engine/Driver.h"
#include "engine/Game.h"
#include "engine/Input.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Request.h"
#include "engine/Screen.h"
#include "engine/Slider.h"
#include "engine/TextInput.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "puzzle/BlockPlayer.h"
#include "room/CageWindowManager.h"
#include "room/CityTutorial.h"
#include "room/TouchMove.h"
#include "room/WindowQueue.h"
#include "social/PostManager.h"

#include <algorithm>
#include <map>

namespace {
constexpr int kSecond = 60;                            // steps
constexpr int kSlowest = 10 * kSecond;                 // until an answer is there …
constexpr int kLost = 31 * kSecond;                    // … or is given up, though the server has heard the question
constexpr int kBout = 40 * kSecond;                    // between two rests
constexpr std::size_t kRemembered = 900;               // letters
bool OneIn(int chance) { return Random::Range(0, chance) == 0; }
bool EndsTheGame(const Collider* thing) {
    const auto quits = [](const std::string& name) { return name.find("Quit") != std::string::npos; };
    const Button* button = thing ? thing->GetComponent<Button>() : nullptr;
    return button && (quits(thing->object().Path()) || std::ranges::any_of(button->onClick.list(), quits, &Call::method));
}
Vec2 Anywhere() {
    const Vec2 place{Random::Range(10.0f, 470.0f), Random::Range(10.0f, 790.0f)};
    return EndsTheGame(Picking::At(place)) ? Anywhere() : place;
}
bool IsChanging() { return SceneManager2::instance && SceneManager2::instance->isChanging(); }

// What a finger finds now: buttons, or else cats and things.
std::vector<std::pair<Link<Collider>, Vec2>> Things(bool buttons) {
    std::vector<std::pair<Link<Collider>, Vec2>> found;
    for (const Link<Collider>& thing : World::FindComponents<Collider>()) {
        const Vec2 place = Picking::ToScreen(thing->object(), thing->center);
        if (Screen::visible().Contains(place) && buttons == bool(thing->GetComponent<Button>()) && Picking::At(place) == thing &&
            !EndsTheGame(thing.get()) && !thing->GetComponent<Backdrop>()) {
            found.emplace_back(thing, place);
        }
    }
    return found;
}
}

Wanderer::Wanderer() {
    Trials::WatchWindows();
    listener = Log::Listen([this](LogKind kind, const std::string& text) {
        if (kind == LogKind::Error) {
            fault += (fault.empty() ? "" : "\n") + text;
        }
    });
}
Wanderer::~Wanderer() {
    Log::StopListening(listener);
    Request::delay(0);
}

void Wanderer::Play(int steps) {
    for (left = steps; left > 0;) {
        for (const int end = left - kBout; left > 0 && left > end;) {
            Request::delay(OneIn(25) ? kLost : Random::Range(0, kSlowest));
            Act();
            Step(OneIn(6) ? Random::Range(kSecond, 4 * kSecond) : Random::Range(1, kSecond / 3));
        }
        Rest();
    }
}

// -------------------------------------------------------------------------------------------------------- what it does

void Wanderer::Act() {
    if (World::activeScene() == "Stage" && !OneIn(4)) {
        PlayStage();
    } else if (OneIn(8)) {
        Key();
    } else if (OneIn(12)) {
        Note("drags");
        Drag(Anywhere(), Anywhere(), Random::Range(3, 20));
    } else if (OneIn(20)) {
        Note("pinches");
        Input::TouchDown(1, Anywhere());
        Drag(Anywhere(), Anywhere(), Random::Range(3, 20));
        Input::TouchUp(1, Anywhere());
        Step();
    } else if (OneIn(40)) {
        Note("gets a call");
        Game::Pause();
        Game::Resume();
    } else if (OneIn(8)) {
        Hold();
    } else if (OneIn(8)) {
        Note("taps the ground");
        Touch(0, Anywhere());
    } else {
        TapThing(0);
    }
}

// One finger takes something, and goes on with it while the other hand taps.
void Wanderer::Hold() {
    auto things = Things(OneIn(4));
    if (const auto sliders = std::ranges::stable_partition(things, [](const auto& thing) { return !thing.first->template GetComponent<Slider>(); });
        !sliders.empty() && !OneIn(4)) {
        things.assign(sliders.begin(), sliders.end());
    }
    if (things.empty()) {
        return;
    }
    const auto [thing, place] = things[std::size_t(Random::Range(0, int(things.size())))];
    Note("holds " + thing->object().Path() + ", and");
    Input::TouchDown(0, place);
    Step(OneIn(3) ? kSecond : 2);                                      // a finger that rests picks up
    for (int taps = Random::Range(1, 4); taps > 0; taps--) {
        Input::TouchMove(0, OneIn(2) ? Anywhere() : place + Vec2(Random::Range(-80.0f, 80.0f), 0));
        Step(2);
        TapThing(1);
        Step(Random::Range(1, kSecond / 2));
    }
    Input::TouchUp(0, Anywhere());
    Step();
}

void Wanderer::TapThing(int finger) {
    auto things = Things(!OneIn(6));
    things = things.empty() ? Things(false) : things;
    if (things.empty()) {
        return;
    }
    const auto [thing, place] = things[std::size_t(Random::Range(0, int(things.size())))];
    Note("taps " + thing->object().Path());
    taps++;
    Touch(finger, place);
    while (OneIn(6) && !EndsTheGame(Picking::At(place))) {
        Note("again");
        Touch(finger, place);
    }
    if (std::ranges::any_of(World::FindComponents<TextInput>(), [](const Link<TextInput>& field) { return field->writing(); })) {
        const char* const texts[] = {"Mimi", "みけ", "7", " ", "[b]<&\"'%s", "123456789"};
        const std::string text = texts[Random::Range(0, int(std::size(texts)))];
        Note("types " + text);
        Input::Type(text);
        Step();
        if (OneIn(2)) {
            Input::Type({Input::Typed::Enter, ""});
            Step();
        }
    }
}

void Wanderer::Touch(int finger, Vec2 place) {
    Input::TouchDown(finger, place);
    Step(2);
    Input::TouchUp(finger, place);
    Step();
}
void Wanderer::Drag(Vec2 from, Vec2 to, int steps) {
    Input::TouchDown(0, from);
    for (int i = 0; i < steps; i++) {
        Step();
        Input::TouchMove(0, from + (to - from) * (float(i + 1) / float(steps)));
    }
    Step();
    Input::TouchUp(0, to);
    Step();
}

void Wanderer::PlayStage() {
    const Link<BlockManager> board = World::FindComponent<BlockManager>();
    std::vector<std::pair<Vec2, Vec2>> moves;
    if (board && !OpenWindows::Any()) {
        board->EachPair([&](Block& a, Block& b) {
            if (board->SwapSuccess(a, b)) {
                moves.emplace_back(Picking::ToScreen(a.object()), Picking::ToScreen(b.object()));
            }
            return false;
        });
    }
    if (moves.empty()) {
        TapThing(0);
        return;
    }
    const auto& [from, to] = moves[std::size_t(Random::Range(0, int(moves.size())))];
    Drag(from, to, 1);
}

void Wanderer::Key() {
    Note("presses Back");
    Input::KeyDown(Key::Back);
    Step();
    Input::KeyUp(Key::Back);
    Step();
}

// ------------------------------------------------------------------------------------------------------- what must hold

void Wanderer::Step(int count) {
    for (; count > 0; count--, left--) {
        Driver::Steps();
        if (World::activeScene() != scene) {
            scene = World::activeScene();
            scenes++;
            Note("— " + scene + " —");
        }
        if (!fault.empty() || Game::quitting()) {
            Fail(fault.empty() ? "the game has ended" : fault);
        }
    }
}

void Wanderer::Rest() {
    rests++;
    Note("rests");
    Request::delay(0);
    Hope("the last answer", [] { return Request::running() == 0 && !IsChanging(); });
    if (CityTutorial::Tutorial) {                // it holds the player, but always by something to tap
        Hope("the tour", [] { return !CityTutorial::Tutorial || !Things(true).empty(); });
        return;
    }
    int quiet = 0, keys = 0;
    Hope("everything to be shut", [&] {
        if (OpenWindows::Any() && !MessageWindow::AnyMoves()) {
            if (++keys % 4 != 0) {
                Key();
            } else {
                TapThing(0);                     // what has no way back leads on, as a wheel that waits to be turned
            }
            Step(kSecond);
            quiet = 0;
        }
        return ++quiet > 2 * kSecond || scene == "Stage" || scene == "EventTutorial";       // they hold the player
    });
    if (IsChanging()) {
        return;
    }
    const auto covered = Picking::Covered();
    Step();
    for (const auto& one : Picking::Covered()) {
        if (std::ranges::find(covered, one) != covered.end()) {
            Fail(one.cover + " lies unseen on " + one.button + " and takes its taps");
        }
    }
    if (scene == "Cage") {
        RestAtHome();
    }
    const bool leads = scene == "StageSelect000" || scene == "Ranking" || scene == "Babyroom" || (scene == "Cage" && !PostManager::Visiting());
    if (leads && OneIn(3)) {
        GoOut();
    }
}

void Wanderer::RestAtHome() {
    if (!PostManager::Visiting()) {
        CageWindowManager::CancelFunctionStatic();
        bool opened = false;
        const Link<CageWindowManager> home = CageWindowManager::Instance;
        WindowQueue::Open(WindowQueue::Turn::Offer, *home, [&] { opened = true; });
        Hope("what opens by itself", [&] { return opened || IsChanging(); });
    }
    MoveHome();
    FindStored();
}

// A phone may end the game at any moment. Only what time brings by itself is stored later: it comes again after the next start.
void Wanderer::FindStored() const {
    constexpr std::string_view byTime[] = {"babyCareFinish", "emergencyOrder", "eventVisitor"};
    const SaveData& player = *SaveData::instance;
    std::map<int, int> stored;
    for (const Tbl_Data_Int& row : player.oRMAccess->GetDataInt()) {
        stored[row.Id] = row.Data;
    }
    for (const RecordField& field : RecordFields()) {
        const bool comesAgain = std::ranges::any_of(byTime, [&](std::string_view name) { return field.name.starts_with(name); });
        if (field.form < RecordFormKind::Seconds && !comesAgain && field.Number(player.data) != stored[field.key]) {
            Fail("what the player has done is not stored: " + std::string(field.name));
        }
    }
}

void Wanderer::GoOut() {
    const std::string from = scene;
    constexpr int tries = 5;                     // something may just be on its way to open
    for (int i = 0; i < tries && !IsChanging() && scene == from && !OpenWindows::Any(); i++) {
        Key();
        Step(kSecond);
    }
    if (!IsChanging() && scene == from && !OpenWindows::Any()) {
        Fail("the key Back doesn't lead out");
    }
}

void Wanderer::MoveHome() {
    const Link<TouchMove> view = World::FindComponent<TouchMove>();
    const auto at = [&] { return view ? Vec2(view->object().localPosition()) : Vec2(0, 0); };
    for (int i = 0; i < 20 && view && !IsChanging(); i++) {
        Step(kSecond / 4);                       // what the last finger held is let go
        const Vec2 before = at(), from = Anywhere();
        Drag(from, from + Vec2(OneIn(2) ? 150.0f : -150.0f, OneIn(2) ? 150.0f : -150.0f), 10);
        if (glm::length(at() - before) > 0.1f) {
            return;
        }
    }
    if (view && !IsChanging() && !OpenWindows::Any()) {
        Fail("the home can't be moved");
    }
}

void Wanderer::Hope(const char* that, const std::function<bool()>& comes) {
    constexpr int patience = 90 * kSecond;
    for (int i = 0; !comes(); i++) {
        if (i > patience) {
            Fail(std::string("waits in vain for ") + that);
        }
        Step();
    }
}

void Wanderer::Note(const std::string& what) { done += what + "; "; }
void Wanderer::Fail(const std::string& fault) const {
    throw DriverError(fault + "\nafter: " + done.substr(done.size() - std::min(done.size(), kRemembered)));
}
