// Photos of the plaza. The player's settings say whether they have a frame, and whether they show names and what is said.
#pragma once

#include "social/ScreenShotManager.h"

class ParadiseScreenShotManager : public ScreenShotManager {
public:
    void CaptureParadise() { StopRoutines(), StartRoutine(TakePhoto()); }
    void ClickShare();

    // Set in the scene.
    Link<SceneObject> effectObject;              // the frame round the photo
    FIELDS(ParadiseScreenShotManager, effectObject)
    CALLS(ParadiseScreenShotManager, CaptureParadise, ClickShare)

private:
    Routine TakePhoto();
    std::optional<std::string> TakePicture();
};
