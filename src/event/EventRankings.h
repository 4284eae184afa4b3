// The events that rank their players. Each knows the id of the one that runs.
#pragma once

class EventRankingManager {
public:
    inline static int EventId = -1;
};
class WeeklyEventRankingManager {
public:
    inline static int EventId = -1;
};
class BattleEventRankingManager {
public:
    inline static int EventId = -1;
};
class GuildEventRankingManager {
public:
    inline static int EventId = -1;
};
