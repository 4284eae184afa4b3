/*
 * Runs Execute for a key press or a forced request; during the pause a press is lost, but a
 * request waits.
 */
#include "util/AndroidBackButton.h"

#include "engine/Time.h"

void Velm::Android::AndroidButton::OnLateStep() {
    span -= span > 0 ? Time::delta() : 0;
    if (span <= 0 && (execute || Input::WentDown(keyCode))) {
        execute = false;
        span = Span;
        Execute();
    }
}
