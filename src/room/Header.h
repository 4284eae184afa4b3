// The frame of the home and of the map: shows the buttons that lead somewhere now (see HeaderButton.h), side by side, and says
// from which level on something is to be had.
#pragma once

#include "engine/Component.h"

class HeaderButton;
class MessageWindow;
class Sprite;

class Header : public Component {
public:
    // Only players whom the server counts as new have to reach levels. With `window`, a window names the level.
    bool CheckLevel(int required, bool window);

    // Set in the scene.
    std::vector<Link<SceneObject>> columns;      // their shown buttons stand one below the other …
    std::vector<Link<SceneObject>> rows;         // … or side by side, round the row's middle
    Link<SceneObject> bar;                       // tiles from the left …
    Link<Sprite> mainTile;                       // … and this one takes what they leave
    Link<MessageWindow> levelShortageWindow;

    FIELDS(Header, columns, rows, bar, mainTile, levelShortageWindow)

    void OnStart() override;
    void OnStep() override;

private:
    void ShowButtons();
    static void PlaceColumn(const SceneObject& column);
    void PlaceBar() const;
    int steps = 0;
};
