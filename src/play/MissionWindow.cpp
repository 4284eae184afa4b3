#include "play/MissionWindow.h"

#include "app/MessageWindow.h"
#include "play/StageModeManager.h"
#include "puzzle/BlockManager.h"

COMPONENT(MissionWindow)

void MissionWindow::Open() {}
void MissionWindow::OnStep() {}
