// The menu that the gear unfolds: a paper fan turns in behind it, and its signs pop up in rings, the inner one first. Pressed
// again on the way, it goes back from where it is. See HeaderButton.h for the signs.
#pragma once

#include "engine/Component.h"

class GearSetting : public Component {
public:
    bool Open();                                 // opens or closes it; whether it is open now
    void Close() { SetOpen(false); }

    // Set in the scene. Places are those of the gear.
    Link<SceneObject> gear, openFace, closeFace; // what is pressed, and how it looks while the menu is shut and open
    Link<SceneObject> fan, signs;
    Link<SceneObject> fillter;                   // keeps touches off the rest
    float gearTime = 0.3f;                       // of the whole way

    FIELDS(GearSetting, gear, openFace, closeFace, fan, signs, fillter, gearTime)
    CALLS(GearSetting, Open, Close)

    void OnStart() override;
    void OnStep() override;

private:
    void SetOpen(bool open);
    int ShowSigns();                             // how many there are
    void Place();

    bool openFlag = false;
    float alpha = 0;                             // 0 shut, 1 open
    std::vector<Link<SceneObject>> shown;
};
