// Pages between two screens. One is always kept ready; who asks for one waits for its end, which comes exactly once: after the page,
// after a while when it takes too long to come, at once when none is coming.
#pragma once

#include "ads/AdManager.h"
#include "ads/LoadedAd.h"
#include "engine/Random.h"

class AdMobManager : public Component {
public:
    static constexpr float FirstTime = 1;                  // seconds after the start, until one may come
    static constexpr float LoadingSetTime = 1, Patience = 5;       // that a request announces itself; that it waits for a page

    inline static bool InterstitialDebugMode = false;      // always
    static bool JudgeShow(int percent) { return Random::Range(0, 100) < percent; }
    static void ShowAdMobInterstatial(std::function<void()> end);
    static bool CanShowAdMobInterstitial() { return Instance && Instance->page.ready(); }

    Link<SceneObject> loadingBack;                         // seen before a page comes
    FIELDS(AdMobManager, loadingBack)
    void OnStep() override;

private:
    inline static Link<AdMobManager> Instance;             // from the first step after the start on
    void Finish();

    LoadedAd page{AdNetwork::Kind::Page};
    std::function<void()> _end;
    bool asked = false, shown = false;
    float age = 0, waited = 0, announced = 0;
};
