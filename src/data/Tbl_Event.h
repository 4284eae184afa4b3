// How far the player is in one limited-time event. It stands in a score row, whose columns it gives other meanings.
#pragma once

#include "data/UserRows.h"

#include <vector>

struct Tbl_Event : Tbl_Score {
    struct GetData {                        // a reward that was received
        int rewardId = 0, count = 0;
    };

    Tbl_Event() = default;
    Tbl_Event(int eventId, int count, const std::string& getInfo);

    int eventId() const { return Score; }
    void eventId(int id) { Score = id; }
    int count() const;                      // what was collected; 0 when there is no number
    void count(int number);
    const std::string& getInfo() const { return CountryCode; }
    void getInfo(const std::string& text) { CountryCode = text; }

    std::vector<GetData> LoadGetData() const;
    void AddGetData(int rewardId, int count);       // notes a receipt; the row is not written by this

    FIELDS(Tbl_Event, eventId)
};
