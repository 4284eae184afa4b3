// The counters at the home's upper edge. Coins run up to what the player has.
#pragma once

#include "engine/Component.h"

class Label;

class CityHeader : public Component {
public:
    // Coins that the player has already, but that are still flying to the counter.
    inline static int MinusCoin = 0;
    static void AddMinusCoin(int minusCoin) { MinusCoin += minusCoin; }

    // Diamonds set aside for what is chosen but not bought yet: wanted, and as far as the counter has run.
    int diamondDummy = 0, diamondDummyNow = 0;

    std::vector<Link<Label>> coinNumList;
    Link<Label> diamondNum;

    FIELDS(CityHeader, coinNumList, diamondNum)

    void OnStart() override;
    void OnStep() override;

private:
    static constexpr int DispFrame = 60;         // in which the counter closes a gap
    int dispCoin = 0, coinNumPrev = 0, addNum = 0;
};
