#include "room/CityFooter.h"

#include "app/SceneManager2.h"
#include "data/LocalizationCustom.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "room/CityTutorial.h"
#include "stage/ReadyWindow.h"

COMPONENT(CityFooter)

void CityFooter::StageStartStatic() {
    CityTutorial::SetData(CityTutorial::Place::PuzzleHelp, false);
    SceneManager2::To("Stage");
}

void CityFooter::OnLocalize() {
    if (stageLabel) {
        stageLabel->text(LocalizationCustom::Format("stage number", LocalizationCustom::LocalizeType::Button,
                                                    {NumberText(std::max(ReadyWindow::GetNewStage(), 1))}));
    }
}
