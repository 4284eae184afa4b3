// The back key shuts the window in front, else it leads out of the scene. The title has its own answer to it.
#pragma once

#include "util/AndroidBackButton.h"

class AndroidBackButtonCustom : public Velm::Android::AndroidBackButton {
public:
    // Rankings that are open over the scene: the key closes them, and nothing else.
    inline static bool EventRankingFlag = false, WeeklyEventRankingFlag = false, BattleEventRankingFlag = false;
    inline static bool GuildEventRankingFlag = false, NormalRankingFlag = false, RaceRankingFlag = false;

    static void ModeBack();

    void Execute() override;
    FIELDS(AndroidBackButtonCustom)
};
