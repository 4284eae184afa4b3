/*
 * Opens the card in two stages: Open makes it visible and sets `resultLogoFade`, and the next
 * OnStep clears that flag, writes the score and starts the animation.
 */
#include "play/ResultWindow.h"

#include "app/TouchMessage.h"
#include "app/Window.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "play/Score.h"

COMPONENT(ResultWindow)

void ResultWindow::OnWake() {
    // If Open has come first, the card must not be shut again.
    if (!resultLogoFade) {
        InitOpenAnimation();
    }
}

void ResultWindow::Show(bool shown) {
    object().active(shown);
    if (Filter) {
        Filter->active(shown);
    }
}

void ResultWindow::InitOpenAnimation() {
    Show(false);
    if (resultLogo) {
        resultLogo->alpha(0);
    }
    resultLogoFade = false;
    window->Init();
}

void ResultWindow::Open() {
    // A second call before the next step changes nothing.
    if (std::exchange(resultLogoFade, true)) {
        return;
    }
    Show(true);
    Time::scale = 1;                             // the board may have been slowed down
}

void ResultWindow::OnStep() {
    if (std::exchange(resultLogoFade, false)) {
        ResultFadeFinish();
    }
}

void ResultWindow::ResultFadeFinish() {
    if (scoreLabel && score) {
        // Writes the final value, even if the counting label hasn't reached it yet.
        scoreLabel->text(AmountText(score->currentValue));
    }
    window->Open();
    if (resultLogo) {
        resultLogo->alpha(1);
        Tween::ScaleFrom(resultLogo->object(), 0.3f, {.duration = 0.6f, .curve = Curve::OutBack});
    }
}
