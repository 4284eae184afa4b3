// An icon that leads to another game of the makers: one of ten, by chance, with the picture and the link that the file
// server has for it. Until both are there, it leads nowhere, and isn't shown.
#pragma once

#include "engine/Component.h"
#include "engine/Picture.h"

class Request;
class Sprite;

namespace Velmora::Scenic::More {
class IconManager : public Component {
public:
    void OnClick();

    // Set in the scene.
    Link<Sprite> sprite;
    bool isInit = true;                          // look for one at each showing

    void OnEnable() override;
    FIELDS(IconManager, sprite, isInit)
    CALLS(IconManager, OnClick)

private:
    Routine Load();
    std::string url;
};
}
