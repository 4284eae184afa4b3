// What is being played: a stage of one of the three maps, the board of an event, or a stage that a player has made. Who leads to a
// play says so by StageModeManager::SetKind; what differs from kind to kind stands in one table (PlayKind.cpp).
#pragma once

#include "event/EventRankings.h"
#include "stage/WorldManager.h"

ENUM(PlayKind, Map, StarWorld, EventMap, Weekly, StageEvent, Battle, Guild, PlayersStage, TryOut)

struct PlayRules {
    PlayKind kind;
    WorldManager::Mode world;                          // on whose map it begins
    const std::vector<std::string>* board;             // that is played; none: a stage of that map, whose stars count
    std::optional<EventKind> event;                    // which gets its points, or the stars of its map
    bool (*free)();                                    // whether it costs no heart; none: it costs one
    bool lessons;                                      // the first plays show what is new
    bool continues;                                    // who is out of moves or time may go on, once
    bool rival;                                        // plays at the same time, so nothing stops the clock
    const char* title;                                 // of its result; the number of a stage follows
    const char* log;                                   // the category under which the server notes that it was won
    int idOffset;                                      // to the event's number, where the server wants a stage's
    const char* next;                                  // the scene to which its result leads on

    static const PlayRules& Of(PlayKind kind);
    static std::optional<PlayKind> MapOf(WorldManager::Mode world);    // none: it has no stages
    static PlayKind BoardOf(EventKind event);
};
