/*
 * Builds the list of goals from the counters of the board and shows it for a short while. Open
 * decides whether there is something to tell and fills the window. Tell then runs as a routine
 * that waits for the tutorial, opens the window and closes it again.
 */
#include "play/MissionWindow.h"

#include "app/MessageWindow.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Input.h"
#include "engine/Time.h"
#include "play/StageMissions.h"
#include "play/TimeGauge.h"
#include "play/Tutorial.h"
#include "puzzle/BlockManager.h"
#include "stage/GoalRow.h"
#include "stage/WorldManager.h"

#include <numeric>

COMPONENT(MissionWindow)

void MissionWindow::Open() {
    const auto& tutorial = stageModeManager->tutorial;
    if (StageModeManager::CheckEvent() || (tutorial && tutorial->teaches())) {
        return;
    }
    // A stage without a goal to name gives an empty text, and then no window opens and no routine
    // starts.
    std::string text = Text();
    if (!text.empty()) {
        window->text(text);
        goals->Show(*WorldManager::CurrentStage());
        StartRoutine(Tell());
    }
}

Routine MissionWindow::Tell() {
    co_await Until([this] { return !stageModeManager->tutorial || !stageModeManager->tutorial->goesOn(); });     // what is new comes first
    co_await Seconds(0.3f);                      // the ready window closes
    window->Open();
    // The end is reckoned once, when the waiting begins, so the two seconds count from the
    // opening; a touch ends them early.
    co_await Until([end = Time::seconds + closeTime] { return Time::seconds >= end || Input::pointerWentDown(); });
    blockManager->swapStopFrame = 2;             // the touch that closes it moves no block
    window->CloseWhenOpened();
}

std::string MissionWindow::Text() const {
    const BlockManager& board = *blockManager;
    const auto& colors = stageModeManager->missions->colorRestTotals;
    const auto& gauge = stageModeManager->timeGauge;
    std::string text;
    // Adds one line if its goal is there. The line break goes in front of every line but the
    // first, so the text never ends with one.
    auto line = [&text](bool shown, const char* key, const char* color = "") {
        if (shown) {
            text += (text.empty() ? "" : "\n") + std::string(color) +
                    LocalizationCustom::Get(key, LocalizationCustom::LocalizeType::Normal);
        }
    };
    line(board.plateTotal > 0, "366");
    line(board.clearBlockExist > 0, "367");
    line(board.enemyTotal > 0, "368");
    line(board.flowerNeed > 0, stageModeManager->ColorFlower ? "670" : "369");
    line(board.ribbonTotal > 0, "370");
    line(board.loopPlateTotal > 0, "371");
    line(board.cloverNeed > 0, "667");
    // The rests of the single colours share one line, so their sum decides.
    line(std::accumulate(colors.begin(), colors.end(), 0) > 0, "372");
    line(stageModeManager->scoreStar1 > 0, "373");
    // The gauge may be missing, so it is tested before its time is read.
    line(gauge && gauge->maxTime > 0, "374", "[FF0000]");
    return text;
}
