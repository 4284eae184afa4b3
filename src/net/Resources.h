// The game's own pictures by path, kept until the next change of scene. While a scene is being left, only what is kept
// already is given out, so that nothing is loaded for objects that are about to go.
#pragma once

#include "engine/Component.h"
#include "engine/Picture.h"

class Resources {
public:
    inline static bool LoadStop = false;

    static PictureRef Load(const std::string& path, bool honourStop);    // none when there is no such picture
    static void CleanCache();
};

// Stands in every scene: loading goes on from when it wakes.
class ResourcesManager : public Component {
public:
    void OnWake() override { Resources::LoadStop = false; }
    FIELDS(ResourcesManager)
};
