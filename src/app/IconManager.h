// An icon that leads to another game of the makers: one of ten, by chance, with the picture and the link that the file
// server has for it. Until both are there, it shows its own picture and leads to the makers' page.
#pragma once

#include "engine/Component.h"
#include "engine/Picture.h"

class Request;
class Sprite;

namespace Velmora::Scenic::More {
class IconManager : public Component {
public:
    static constexpr const char* Default = "https://velmora.example/";

    void OnClick();

    // Set in the scene.
    Link<Sprite> sprite;
    PictureRef defaultIcon;
    bool isInit = true;                          // look for one at each showing

    void OnEnable() override;
    FIELDS(IconManager, sprite, defaultIcon, isInit)
    CALLS(IconManager, OnClick)

private:
    Routine Load();
    std::string url;
};
}
