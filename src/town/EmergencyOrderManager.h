// A request that an animal from elsewhere brings to the home.
#pragma once

class EmergencyOrderManager {
public:
    inline static bool IsCheck = false;          // the player has looked at it: the animal may walk about
};
