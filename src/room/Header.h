// The frame of the home and of the map: shows the buttons that lead somewhere now (see HeaderButton.h), side by side, and says
// from which level on something is to be had.
#pragma once

#include "app/Setting.h"

class CircleRotation;
class HeaderButton;
class MessageWindow;
class Sprite;

class Header : public Component {
public:
    // Only players whom the server counts as new have to reach levels. With `window`, a window names the level.
    bool CheckLevel(int required, bool window);

    // The player may see the room without the buttons beside it.
    static bool HideHeaderFlag() { return Setting::HideHeaderFlag(); }
    static void HideHeaderFlag(bool hidden) { Setting::HideHeaderFlag(hidden); }
    void SetHideHeaderObject();                  // switches it

    // How far a sign over something in the room has to go aside, so that it is seen whole and a tap finds it: beside the round
    // buttons and inside the screen. None when what it belongs to is out of sight.
    static float Aside(const Rect& sign, float owner);

    // Set in the scene.
    std::vector<Link<SceneObject>> columns;      // their shown buttons stand one below the other …
    Link<CircleRotation> circleRotation;         // … or in a circle, which begins with the one that a hand points at
    Link<SceneObject> bar;                       // tiles from the left …
    Link<Sprite> mainTile;                       // … and this one takes what they leave
    Link<MessageWindow> levelShortageWindow;
    std::vector<Link<SceneObject>> hideHeaderObjectList;       // what is hidden then, and while things are placed …
    Link<SceneObject> menu;                      // … and what only then: it brings the others back

    FIELDS(Header, columns, circleRotation, bar, mainTile, levelShortageWindow, hideHeaderObjectList, menu)
    CALLS(Header, SetHideHeaderObject)

    void OnStart() override;
    void OnStep() override;

private:
    inline static Link<Header> Instance;         // of the scene
    void ShowButtons();
    void MakeWay();
    static void PlaceColumn(const SceneObject& column);
    void PlaceBar() const;
    int steps = 0;
};
