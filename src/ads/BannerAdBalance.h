// Banners lie at the screen's lower edge, in the puzzle only. What stands there is laid out above one, and carries this: where there is
// none, it moves down to its real place. So does what stays behind when AtEdge moves the banner out: a slim phone has room for both.
//
//     { "name": "Bar", "at": [0, 50], "BannerAdBalance": { "newPosition": [0, 0] }, … }
#pragma once

#include "engine/Component.h"
#include "net/DiamondShop.h"

class BannerAdBalance : public Component {
public:
    inline static bool& ForceHide = DiamondShop::BannerForceHide;      // no banner, whatever else holds
    static void SetBanner(bool bannerActive);

    // Set in the scene.
    Vec3 newPosition{0, 0, 0};                   // without a banner
    bool forceHide = false;
    FIELDS(BannerAdBalance, newPosition, forceHide)

    void OnWake() override;
    void OnDestroy() override;                   // the next scene has none
};
