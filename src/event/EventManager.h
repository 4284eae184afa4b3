// Limited-time events.
#pragma once

#include <optional>

class EventManager {
public:
    struct MstEvent {
        int GetEventVisitorOccurrenceNum() const { return -1; }       // how many visitors it sends
    };
    inline static std::optional<MstEvent> mstEvent;                   // the one that runs
};
