/*
 * OnClick captures the view, saves it as the newest shot and shows the preview read back from that
 * file, so preview and Share both rest on `path`. TextureZoom then toggles the preview between
 * small and screen height through the routine Zoom.
 */
#include "social/ScreenShotButton.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "engine/Button.h"
#include "engine/Camera.h"
#include "engine/Screen.h"
#include "engine/Tween.h"
#include "social/InviteShareButton.h"
#include "social/ScreenShots.h"

COMPONENT(ScreenShotButton)

void ScreenShotButton::OnClick() {
    constexpr int wide = 1080, shownHeight = 400;              // pixels of the picture; units of its preview
    const Rect all = Screen::visible();
    uiCamera->enabled(false);
    // The height follows the shape of the view: 640 by 1136 units give 1080 by 1917 pixels.
    const Image picture = Screen::Capture(all, wide, int(float(wide) * all.height / all.width));
    uiCamera->enabled(true);
    path = ScreenShots::SaveNewest(picture);
    if (path.empty()) {
        lostWindow->Open();
        return;
    }
    targetTexture->picture(PictureFromFile(path, 2));
    targetTexture->width(int(shownHeight * all.width / all.height));
    targetTexture->height(shownHeight);
    screenShotWindow->Open();
}

void ScreenShotButton::TextureZoom() {
    // The old value decides: taps during a running zoom are dropped until Zoom clears the flag at
    // its end.
    if (!std::exchange(zoomAnim, true)) {
        StartRoutine(Zoom());
    }
}
Routine ScreenShotButton::Zoom() {
    constexpr float restsAt = 68;
    // With a view 1136 high and a preview of 400, the scale is 2.84.
    const float large = Screen::visible().height / float(targetTexture->height());
    zoom = !zoom;
    targetTexture->GetComponent<Button>()->back = zoom;        // it covers the window's own way out
    Show(zoomFilter, true);
    Tween::ScaleTo(targetTexture->object(), zoom ? large : 1.0f, {.duration = 0.4f, .curve = Curve::OutQuart});
    // Waits for the longer of the two tweens, so the scaling is over too when the filter goes and
    // taps count again.
    co_await Tween::MoveTo(targetTexture->object(), Axes::Y(zoom ? 0 : restsAt), {.duration = 0.5f, .curve = Curve::OutQuart});
    Show(zoomFilter, zoom);
    zoomAnim = false;
}

void ScreenShotButton::Share() { ScreenShots::Share(path, InviteShareButton::Text()); }
