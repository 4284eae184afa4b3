// One tap takes a picture of the whole screen as it is, without its buttons, and offers to share it. It isn't for the album: only
// the newest one is kept.
#pragma once

#include "engine/Component.h"

#include <string>

class Camera;
class MessageWindow;
class Sprite;

class ScreenShotButton : public Component {
public:
    void OnClick();
    void TextureZoom();                          // as large as the screen, and small again
    void Share();

    // ---- set in the scene
    Link<MessageWindow> screenShotWindow, lostWindow;
    Link<Sprite> targetTexture;
    Link<SceneObject> zoomFilter;                // shades the window behind the large picture
    Link<Camera> uiCamera;                       // of the buttons
    FIELDS(ScreenShotButton, screenShotWindow, lostWindow, targetTexture, zoomFilter, uiCamera)
    CALLS(ScreenShotButton, OnClick, TextureZoom, Share)

private:
    Routine Zoom();
    std::string path;
    bool zoom = false, zoomAnim = false;
};
