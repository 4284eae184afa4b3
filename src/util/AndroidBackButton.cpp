#include "util/AndroidBackButton.h"

#include "engine/Input.h"
#include "engine/Time.h"

void Velm::Android::AndroidBackButton::OnLateStep() {
    span -= span > 0 ? Time::delta() : 0;
    if (span <= 0 && Input::WentDown(Key::Back)) {
        span = Span;
        Execute();
    }
}
