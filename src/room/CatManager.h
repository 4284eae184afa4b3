// The actor of one animal, and what is known of all cats of the player.
#pragma once

class CatManager {
public:
    // Sums over the player's cats, kept up to date by SaveData::LoadUserCat.
    inline static int StrokeNum = 0, EatNum = 0, LoveMaxNum = 0;

    static bool CheckCityLoveMax(int cityLove) { return cityLove >= 100; }
    // Does that very cat stand in that room?
    static bool CheckCageCat(int cageNo, int catNo, int identityNo);
};
