// The service that has adverts: pages between two screens, and films that are watched to their end for a reward. On a phone a real
// network's kit is one class of this kind. Where there is none, the game shows pages of its own: see HouseAds.
#pragma once

#include <functional>

class AdNetwork {
public:
    enum class Kind { Page, Film };
    enum class End { Closed, Rewarded, Failed };

    // Each answer comes on a later frame, exactly once.
    virtual void Load(Kind kind, std::function<void(bool loaded)> answer) = 0;
    virtual void Show(Kind kind, std::function<void(End end)> answer) = 0;       // the loaded one
    virtual void Banner(bool shown) = 0;                 // at the screen's lower edge, 50 high

    inline static AdNetwork* current = nullptr;          // none before the app has started

protected:
    ~AdNetwork() = default;
};
