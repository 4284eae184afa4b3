// The windows of the home scene.
#pragma once

#include <string>

class CageWindowManager {
public:
    // Nothing happens without the window.
    static void OpenReviewWindow(const std::string& url, const std::string& messageText, bool harvest) {}
};
