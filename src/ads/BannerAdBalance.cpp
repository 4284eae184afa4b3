#include "ads/BannerAdBalance.h"

#include "ads/AdNetwork.h"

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
    if (!banner) {
        object().localPosition(newPosition);
    }
    Show(banner);
}
void BannerAdBalance::OnDestroy() { Show(false); }
