// The events that rank their players: a weekly board, a stage event, a battle, one of the guilds, and the hamster race. They are
// one thing five times; what differs is a row of a table (EventRankings.cpp). This is what is known of each, whatever the scene;
// EventRankingWindow shows it.
#pragma once

#include "app/FingerPrefs.h"
#include "data/PlayerRecord.h"
#include "engine/Clock.h"
#include "event/EventRecords.h"

ENUM(EventKind, Weekly, Stage, Battle, Guild, Race)

class EventRanking {
public:
    static EventRanking& Of(EventKind kind);

    // What differs.
    struct Row {
        std::string (*infoUrl)(), (*rankUrl)(), (*rewardUrl)(), (*scoreUrl)();
        int level;                                     // that a new player needs
        int PlayerRecord::*savedId, PlayerRecord::*savedTotal;         // of scores that add up; none: it has no such kind
        const char* thisTime;                          // keys of the ranking's two periods
        const char* lastTime;                          // "": there is only one
        const char* unit;                              // of its points, "": none
        const char* baloon;                            // the preference that tells for which event the balloon was seen
        std::optional<FingerPrefs::FingerType> finger; // the hand that shows its button
    };
    const Row& row() const;

    int EventId = -1;                                  // that runs; -1: none, or nobody knows
    int EventIdTemp = -1;                              // the last one seen: what is kept belongs to it
    int CurrentScore = 0;                              // the player's, as the server has it
    std::optional<EventInformation> information;
    std::optional<EventReward> eventReward;
    std::optional<RankListEvent> eventRankList, eventRankListLastWeek;
    double successTime = 0;                            // of the lists, in seconds since the start
    bool accumulates() const;                          // all scores count together
    bool mapOfStages() const;
    bool needsNewerGame() const;                       // its stages came later than this one
    bool playable() const { return EventId >= 0 && information && information->isTtlStart != 0; }
    bool ended() const;                                // since the server has told of it
    static bool AnyChangedSince(DateTime then);        // one has begun or ended, by the server's clock

    bool Take(const EventInformation& reply);          // false: nothing runs
    void Lock();                                       // nothing runs, or nobody answers
    void DropLists();
    void SetEventData() const;                         // the next play is one of this event
    inline static std::optional<EventKind> startOpen;  // was played last: its window opens where it can
    static void PlayBegins() { playBegan = Clock::realSeconds(); }     // or a race: it counts for the event that runs now
    void Send(int score, bool win = false);            // what it has brought; it arrives sooner or later

private:
    friend class EventRankingManager;
    void LeaveMap() const;
    static std::string Played();                       // when the last play began, by the clock as it is set now
    inline static std::optional<double> playBegan;     // in seconds since the start, which nobody sets
    std::string language;                              // in which the server has told of it
    EventKind kind = EventKind::Weekly;
};

// Under the names by which others know them.
template <EventKind kind> class EventRankingOf {
public:
    static inline int &EventId = EventRanking::Of(kind).EventId, &CurrentScore = EventRanking::Of(kind).CurrentScore;
    static void SaveUserEventData(int score, bool win = false) { EventRanking::Of(kind).Send(score, win); }
};
using WeeklyEventRankingManager = EventRankingOf<EventKind::Weekly>;
using BattleEventRankingManager = EventRankingOf<EventKind::Battle>;
using GuildEventRankingManager = EventRankingOf<EventKind::Guild>;
using RaceRankingManager = EventRankingOf<EventKind::Race>;
class EventRankingManager : public EventRankingOf<EventKind::Stage> {
public:
    static void SaveUserOldEventStarsNum();            // the stars of an event's map
    inline static std::string MarketURL;               // where a newer game is to be had
};
