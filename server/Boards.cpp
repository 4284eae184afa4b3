#include "server/Boards.h"

#include "server/Database.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace standin {
namespace {

// Who isn't a player gets on step by step, and keeps a result with its date until the next one. `entry` has what comes in the end.
void LiveOn(Entry& entry, const Turn& turn, std::time_t now) {
    constexpr std::time_t Rhythm = 3 * 86400;           // of who has no end to play for
    constexpr std::int64_t MostSteps = 24, Gain = 5;    // so many points, or more, are worth a step
    const std::time_t own = entry.person.id * 7919;
    if (turn.end == 0) {
        entry.time = now - (now + own) % Rhythm;
        return;
    }
    const std::int64_t steps = std::min(entry.value / Gain, MostSteps);
    if (steps == 0) {
        entry.time = turn.begin;
        return;
    }
    const std::time_t step = (turn.end - turn.begin) / steps, early = own % step;
    const std::int64_t done = std::clamp<std::int64_t>((std::min(now, turn.end) - turn.begin + early) / step, 0, steps);
    entry.time = std::max(turn.begin, turn.begin + done * step - early);
    const double share = double(done) / double(steps);
    entry.value = std::max<std::int64_t>(1, std::llround(double(entry.value) * (turn.addsUp ? share : 0.8 + 0.2 * share)));
}

}

std::vector<Entry> LoadBoard(Call& call, const std::string& board, std::int64_t top, const Turn& turn) {
    // Another week has other winners; "stars2" is of all time.
    const std::size_t luck = board.find(' ') == std::string::npos ? 0
                             : std::accumulate(board.begin(), board.end(), std::size_t(0), [](std::size_t sum, char letter) { return 31 * sum + std::size_t(letter); });
    std::vector<Entry> entries;
    Query row(call.database, "SELECT player, value, value2, time FROM score WHERE board = ? ORDER BY value DESC LIMIT 1000", board);
    while (row.Next()) {
        if (const auto player = call.players.FindNumber(row.Number(0))) {
            entries.push_back({Describe(*player), row.Number(1), row.Number(2), row.Number(3)});
        }
    }
    if (top > 0) {
        constexpr double BestStars = 240;
        for (const Person& neighbour : Neighbours(call)) {
            if (neighbour.otherOS == 0) {
                entries.push_back({neighbour, std::int64_t(double(top) * neighbour.neighbour->value("stars", 0) / BestStars *
                                                           (1 - double(luck % std::size_t(neighbour.id + 7) % 30) / 100))});
            }
        }
        const std::vector<Person> crowd = Crowd(call);
        for (std::size_t place = 0; place < crowd.size(); place++) {
            const double behind = double(place) / double(crowd.size());
            entries.push_back({crowd[(place + luck) % crowd.size()], std::max<std::int64_t>(1, std::int64_t(0.96 * double(top) * std::pow(1 - behind, 3)))});
        }
        for (Entry& entry : entries) {
            if (entry.time == 0) {
                LiveOn(entry, turn, call.now);
                entry.value2 = entry.value / 3 + 1;
            }
        }
    }
    std::ranges::stable_sort(entries, std::greater<>(), &Entry::value);
    return entries;
}

std::int64_t OwnPlace(const Call& call, const std::vector<Entry>& entries) {
    const auto own = std::ranges::find(entries, call.player->number, [](const Entry& entry) { return entry.person.id; });
    return own == entries.end() ? 0 : own - entries.begin() + 1;
}

std::int64_t OwnScore(Call& call, const std::string& board) {
    Query row(call.database, "SELECT value FROM score WHERE board = ? AND player = ?", board, call.player->number);
    return row.Next() ? row.Number(0) : 0;
}

std::int64_t AddScore(Call& call, const std::string& board, std::int64_t value, Keep keep, std::int64_t value2) {
    constexpr std::int64_t Most = 2'000'000'000;        // the game reads 32 bits
    value = std::min(value, Most);
    const std::int64_t before = OwnScore(call, board);
    const std::int64_t now = std::clamp<std::int64_t>(keep == Keep::Sum ? before + value
                                                      : keep == Keep::Best ? std::max(before, value) : value, 0, Most);
    if (now != before || keep == Keep::Last) {
        call.database.Run("REPLACE INTO score VALUES (?, ?, ?, ?, ?)", board, call.player->number, now, value2, call.now);
    }
    return now - before;
}

}
