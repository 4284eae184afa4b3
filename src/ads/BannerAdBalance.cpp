#include "ads/BannerAdBalance.h"

#include "ads/AdNetwork.h"
#include "engine/Backdrop.h"
#include "engine/Screen.h"

COMPONENT(BannerAdBalance)

namespace {
void Show(bool banner) {
    if (AdNetwork::current) {
        AdNetwork::current->Banner(banner);
    }
}
}

void BannerAdBalance::SetBanner(bool bannerActive) {
    ForceHide = !bannerActive;
    Show(DiamondShop::BannerDisp());
}

void BannerAdBalance::OnWake() {
    ForceHide = forceHide;
    const bool banner = DiamondShop::BannerDisp();
    constexpr float enough = 20;                 // as phones of 16:9 and slimmer ones have it
    const bool room = !GetComponent<AtEdge>() && Screen::visible().y < -enough;
    if (!banner || room) {
        object().localPosition(newPosition);
    }
    Show(banner);
}
void BannerAdBalance::OnDestroy() { Show(false); }
