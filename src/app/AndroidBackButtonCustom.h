// Where the back key leads from each scene. The title has its own answer to it.
#pragma once

#include "util/AndroidBackButton.h"

class AndroidBackButtonCustom : public Velm::Android::AndroidBackButton {
public:
    // Rankings that are open over the scene: the key closes them, and nothing else.
    inline static bool EventRankingFlag = false, WeeklyEventRankingFlag = false, BattleEventRankingFlag = false;
    inline static bool GuildEventRankingFlag = false, NormalRankingFlag = false, RaceRankingFlag = false;

    static void ModeBack();

    void Execute() override { ModeBack(); }
    FIELDS(AndroidBackButtonCustom)
};
