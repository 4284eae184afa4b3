// The window that opens by itself when there are no hearts left.
#pragma once

#include "engine/Preferences.h"

class NoLifeWindow {
public:
    // It has opened by itself in this run.
    static bool NoLifeFlag() { return Preferences::GetInt("NoLifeFlagKey") == 1; }
    static void NoLifeFlag(bool opened) { Preferences::SetInt("NoLifeFlagKey", opened); }
};
