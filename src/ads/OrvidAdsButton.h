// The button that offers a video for a reward.
#pragma once

class OrvidAdsButton {
public:
    inline static bool VideoPlaying = false;     // one is shown; the back key waits
    inline static bool AnimationFlag = false;    // the reward is being shown; so does it then
};
