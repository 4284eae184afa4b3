// What stands before a veil for a while: a panel of its own brings an object there, with all that stands on it.
#pragma once

#include "engine/Component.h"

class Foreground {
public:
    void Raise(const Link<SceneObject>& object, int depth);    // one that is a panel itself stays where it is
    void Lower();                                              // all of them

private:
    std::vector<Link<Component>> panels;
};
