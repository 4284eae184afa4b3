/*
 * Keeps the progress of an event in text columns: the collected number in Name and the received
 * rewards in CountryCode, as pairs like "3_1,7_2" of reward and count. AddGetData parses all
 * pairs, changes one and writes the whole text anew.
 */
#include "data/Tbl_Event.h"

#include "engine/Numbers.h"
#include "engine/Text.h"

#include <algorithm>

Tbl_Event::Tbl_Event(int eventId, int count, const std::string& getInfo) {
    Score = eventId;
    Name = NumberText(count);
    CountryCode = getInfo;
}

int Tbl_Event::count() const { return ReadInt(Name).value_or(0); }
void Tbl_Event::count(int number) { Name = NumberText(number); }

std::vector<Tbl_Event::GetData> Tbl_Event::LoadGetData() const {
    std::vector<GetData> received;
    for (const std::string& item : Split(CountryCode, ",")) {
        auto parts = Split(item, "_");
        auto reward = ReadInt(parts[0]), times = parts.size() > 1 ? ReadInt(parts[1]) : std::nullopt;
        // A piece without two numbers is skipped, so the next AddGetData drops it from the text.
        if (reward && times) {
            received.push_back({*reward, *times});
        }
    }
    return received;
}

void Tbl_Event::AddGetData(int rewardId, int count) {
    auto received = LoadGetData();
    auto known =
        std::find_if(received.begin(), received.end(), [&](const GetData& row) { return row.rewardId == rewardId; });
    if (known == received.end()) {
        received.push_back({rewardId, count});
    } else {
        // Adding 7 with count 1 to "3_1,7_2" gives "3_1,7_3".
        known->count += count;
    }
    CountryCode.clear();
    for (const GetData& row : received) {
        CountryCode += (CountryCode.empty() ? "" : ",") + NumberText(row.rewardId) + "_" + NumberText(row.count);
    }
}
