// Events for the makers' statistics. No service for them is to be had here, so they only reach the development log.
#pragma once

#include "util/Debug.h"

#include <string>

class Analytics {
public:
    static void Event(const std::string& name) { Debug::Log("analytics: " + name); }
};
