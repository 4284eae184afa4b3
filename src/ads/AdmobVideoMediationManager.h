// Films that are watched for a reward. One is always kept ready.
#pragma once

#include "ads/LoadedAd.h"
#include "engine/Component.h"

class AdmobVideoMediationManager : public Component {
public:
    static bool Ready() { return Instance && Instance->film.ready(); }
    // Not without one that is ready. The end comes once, with whether the film was seen to its end.
    static void Show(std::function<void(bool rewarded)> finishAction);

    FIELDS(AdmobVideoMediationManager)
    void OnStep() override;

private:
    inline static Link<AdmobVideoMediationManager> Instance;       // from the first step after the start on
    LoadedAd film{AdNetwork::Kind::Film};
};
