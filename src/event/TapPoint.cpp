/*
 * Passes each press and release on to the race's OnTap.
 */
#include "event/TapPoint.h"

#include "event/RaceModeManager.h"

COMPONENT(TapPoint)

void TapPoint::OnPress(bool down) { race->OnTap(down); }
