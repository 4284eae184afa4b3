// The events that rank their players. Each knows the id of the one that runs, and the player's best score in it.
// None can run yet, so what a play brings goes nowhere.
#pragma once

class EventRankingManager {
public:
    inline static int EventId = -1, CurrentScore = 0;
    static void SaveUserEventData(int score) {}
    static void SaveUserOldEventStarsNum() {}
};
class WeeklyEventRankingManager {
public:
    inline static int EventId = -1, CurrentScore = 0;
    static void SaveUserEventData(int score) {}
};
class BattleEventRankingManager {
public:
    inline static int EventId = -1, CurrentScore = 0;
    static void SaveUserEventData(int score, bool win) {}
};
class GuildEventRankingManager {
public:
    inline static int EventId = -1, CurrentScore = 0;
    static void SaveUserEventData(int score, int point02) {}
};
