// Show a single picture of the game's resources on the sprite of their object, and hide the object when there is none:
// help pages by their path, backgrounds by a number.
#pragma once

#include "engine/Component.h"

class ResourcesBytesLoader : public Component {
public:
    void Set(const std::string& resource);

    bool init = false;                           // show `assetName` from the start
    std::string assetName;

    void OnStart() override;
    FIELDS(ResourcesBytesLoader, init, assetName)
    CALLS(ResourcesBytesLoader, Set)
};

class [[maybe_unused]] BackgroundLoader : public Component {
public:
    void Set();
    void Set(int number);

    bool init = false;
    int bgNo = 0;
    std::string bgName;                          // what stands before the number

    void OnStart() override;
    FIELDS(BackgroundLoader, init, bgNo, bgName)
};
