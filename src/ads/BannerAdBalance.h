// Keeps the screen's lower edge free for a banner.
#pragma once

class BannerAdBalance {
public:
    inline static bool ForceHide = false;        // no banner, whatever else holds
    static void SetBanner(bool shown) { ForceHide = !shown; }
};
