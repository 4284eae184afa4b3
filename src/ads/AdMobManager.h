// Ads over the whole screen. No service for them is to be had here, so none is shown and everybody goes on at once.
#pragma once

#include <functional>

class AdMobManager {
public:
    static void ShowAdMobInterstatial(const std::function<void()>& end) {
        if (end) {
            end();
        }
    }
};
