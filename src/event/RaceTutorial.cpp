/*
 * Leads through the help pages one at a time and, after the last, closes the window and lets
 * RaceModeManager start the countdown.
 */
#include "event/RaceTutorial.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "event/RaceModeManager.h"

COMPONENT(RaceTutorial)

void RaceTutorial::HelpOpen() {
    helpid = 0;
    ShowPage();
    firstWindow->Open();
}

void RaceTutorial::NextHelp() {
    if (helpid + 1 < int(helpList.size())) {
        helpid++;
        ShowPage();
    } else if (firstWindow->openFlag()) {
        // Reached only while the window is open, so further taps don't start another countdown.
        firstWindow->CloseWhenOpened();
        raceModeManager->TutorialEnd();
    }
}

void RaceTutorial::ShowPage() {
    for (std::size_t i = 0; i < helpList.size(); i++) {
        helpList[i]->active(int(i) == helpid);
    }
    helpLabel->text(LocalizationCustom::Get("race help " + std::to_string(helpid + 1)));
}
