// Takes photos: the middle of the screen without its buttons, in a frame that names the player's cat, the player and the day.
// What stands there then is for each kind of photo to say.
#pragma once

#include "data/LocalizationCustom.h"
#include "engine/Component.h"

#include <string>
#include <vector>

class Camera;
class Label;
class MessageWindow;
class Sprite;

// On what stands in a room and stays out of its photos: flags, bubbles, names.
class PhotoShy : public Component {
public:
    FIELDS(PhotoShy)
};

class ScreenShotManager : public Component {
public:
    // ---- set in the scene
    Link<MessageWindow> resultWindow, finishShareWindow, lostWindow;
    Link<Sprite> targetTexture;                  // the photo that is looked at
    Link<Camera> uiCamera;                       // of the buttons
    Link<Camera> traceUICamera;                  // always off: what it is given, nobody draws
    Link<SceneObject> frameObject;               // only a photo ever shows it
    std::vector<Link<Sprite>> frameSprites;
    Link<Sprite> catSprite;
    Link<Label> dayLabel, nameLabel;
    Link<SceneObject> flash;
    LocalizationCustom::LocalizeType texts = LocalizationCustom::LocalizeType::Normal;         // whose language the photo speaks
    FIELDS(ScreenShotManager, resultWindow, finishShareWindow, lostWindow, targetTexture, uiCamera, traceUICamera, frameObject, frameSprites,
           catSprite, dayLabel, nameLabel, flash, texts)

protected:
    static constexpr float kFrameSize = 480;     // over the middle of the screen
    static constexpr float kPause = 0.1f;
    // All within this frame, so that the player doesn't see how it is done. The photo's path; "": it could not be kept. None while
    // something on it is still being decoded: then try again after a pause.
    std::optional<std::string> Capture(std::vector<Link<SceneObject>> unseen = {});    // what stays out of this photo, beside the shy
    bool ShowNew(const std::string& path);       // with a flash; false: there is none, and the player was told so
    void ShowPhoto(const std::string& path);

    std::string current;                         // the photo that is looked at

private:
    int tries = 0;
};
