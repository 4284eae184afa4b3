// Plays music and effects by name.
#pragma once

#include <string>

class SoundManager {
public:
    // Silent until there is a player in the scene "Start".
    static void PlaySE(const std::string& name) {}
};
