#include "room/NewDay.h"

#include "app/SceneManager2.h"
#include "app/UnderWay.h"
#include "data/LocalizationCustom.h"
#include "engine/Clock.h"
#include "engine/Collider.h"
#include "engine/Input.h"
#include "engine/TextInput.h"
#include "engine/Time.h"
#include "event/EventManager.h"
#include "event/EventRankings.h"
#include "net/Deal.h"
#include "play/StageModeManager.h"
#include "room/CageWindowManager.h"
#include "room/WindowQueue.h"
#include "shop/LoginBonus.h"
#include "stage/ReadyWindow.h"
#include "stage/StageSelectManager.h"

COMPONENT(NewDay)

namespace {
// In the middle of what would be lost: a capsule that turns, a letter.
bool IsAtWork() {
    return UnderWay::Any() || std::ranges::any_of(World::FindComponents<TextInput>(), [](const Link<TextInput>& field) {
        const auto area = field->GetComponent<Collider>();
        return !field->value().empty() && area && area->enabled();
    });
}
bool IsBusy() {
    const auto& scenes = SceneManager2::instance;
    return (scenes && scenes->isChanging()) || DealBase::Paying() || IsAtWork();
}

std::string Languages() {
    using Channel = LocalizationCustom::LocalizeType;
    return LocalizationCustom::GetLanguage(Channel::Normal) + " " + LocalizationCustom::GetLanguage(Channel::Button);
}
}

// The player stands on the map of an event that is over, or before one of its stages.
bool NewDay::MapIsOver() const {
    const bool there = GetComponent<StageSelectManager>() || GetComponent<ReadyWindow>();
    return there && StageModeManager::kind() == PlayKind::EventMap && EventRanking::Of(EventKind::Stage).ended();
}

bool NewDay::HasBegunSince(double moment) {
    const DateTime now = EventManager::Now(), then = now - TimeSpan::Seconds(Clock::realSeconds() - moment);
    return then < now.date() || EventManager::ChangedSince(then) || EventRanking::AnyChangedSince(then);
}

void NewDay::OnStart() {
    began = Clock::realSeconds();
    spoken = Languages();
}

void NewDay::OnPause() { left = Clock::realSeconds(); }
void NewDay::OnResume() {
    constexpr double kLongSleep = 2 * 3600;
    woken = !IsAtWork();                         // else it waits for its turn, too
    rest = 0;
    if (!changed && Clock::realSeconds() - left >= kLongSleep) {
        changed = Clock::realSeconds();
    }
}

void NewDay::OnStep() {
    constexpr float kLook = 1, kPatience = 10;   // seconds
    woken = woken && Input::touches().empty();
    const auto enter = [this] {
        if (Input::touches().empty() && !IsBusy()) {
            Enter();
        }
    };
    if (spoken != Languages()) {
        WindowQueue::Open(WindowQueue::Turn::Day, *this, enter);
        return;
    }
    if (!LoginBonus::Comes()) {
        return;
    }
    if ((rest -= Time::unscaledDelta()) <= 0) {
        rest = kLook;
        if (!changed && (HasBegunSince(began) || MapIsOver())) {
            changed = Clock::realSeconds();
        }
        if (LoginBonus::heard < changed.value_or(0) || HasBegunSince(LoginBonus::heard)) {
            rest = kPatience;
            LoginBonus::AskForToday();
        }
    }
    if (!changed || LoginBonus::heard < *changed) {
        return;
    }
    if (const auto stage = GetComponent<ReadyWindow>()) {
        if (!stage->hasBegun() && (woken || MapIsOver()) && !IsBusy()) {
            Enter();
        }
    } else if (woken && !IsBusy()) {
        Enter();
    } else {
        WindowQueue::Open(WindowQueue::Turn::Day, *this, enter);
    }
}

void NewDay::Enter() {
    if (MapIsOver()) {                           // the event's window leads on to the next one
        EventRanking::startOpen = EventKind::Stage;
        WorldManager::SetWorld(WorldManager::Mode::Normal);
        WorldManager::SetStageNumber(-1);
        return;
    }
    if (const auto stage = GetComponent<ReadyWindow>()) {
        WorldManager::Marks().SameStage = stage->stageNo;
    } else if (const auto map = GetComponent<StageSelectManager>()) {
        map->OpenAgain();
    }
    CageWindowManager::CancelFunctionStatic();   // what was in the hand is put back
    SceneManager2::To(World::activeScene());
}
