#include "room/CityFooter.h"

#include "app/SceneManager2.h"
#include "app/SceneParts.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "room/CityTutorial.h"
#include "stage/Heart.h"
#include "stage/ReadyWindow.h"

COMPONENT(CityFooter)

void CityFooter::StageStartStatic() {
    CityTutorial::SetData(CityTutorial::Place::PuzzleHelp, false);
    SceneManager2::To("Stage");
}

void CityFooter::OnStart() {
    if (stageLabel) {
        stageLabel->text(LocalizationCustom::Format("stage number", LocalizationCustom::LocalizeType::Button,
                                                    {NumberText(std::max(ReadyWindow::GetNewStage(), 1))}));
    }
}

void CityFooter::OnStep() {
    const SaveData* save = SaveData::instance.get();
    if (!save) {
        return;
    }
    Write(lifeNumLabel, Heart::ShownNumber());
    Write(lifeTimeLabel, save->data.chancePoint > 4 ? "FULL" : Heart::RestTime());
}
