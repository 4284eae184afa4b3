#include "room/TiredWindows.h"

#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "room/CageManager.h"
#include "room/CityTutorial.h"
#include "room/WindowQueue.h"
#include "social/PostManager.h"

COMPONENT(TiredWindows)

void TiredWindows::OpenUserTiredWindow() {
    if (TiredFirst && SaveData::instance->data.chancePoint <= 0) {
        OpenUserTiredMaxWindow();
    } else if (!userTiredMaxWindow->openFlag()) {
        userTiredWindow->openFlag(true);
    }
}
void TiredWindows::OpenUserTiredMaxWindow() {
    if (!userTiredWindow->openFlag() && std::exchange(TiredFirst, false)) {
        userTiredMaxWindow->openFlag(true);
    }
}

void TiredWindows::OnStart() { StartRoutine(Welcome()); }

// Unless there is something better to see.
Routine TiredWindows::Welcome() {
    constexpr float looksRound = 1.5f;
    co_await Seconds(looksRound);
    const PlayerRecord& data = SaveData::instance->data;
    const bool tired = data.chancePoint <= 0 && data.stageFreeTimer <= 0;
    if (tired && !PostManager::Visiting() && !CityTutorial::Tutorial && !cageManager->CheckWindowOpen() && WindowQueue::IsEmpty()) {
        OpenUserTiredWindow();
    }
}
