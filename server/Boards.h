// Boards of scores: players, neighbours and a crowd, so that every list is as long as in a busy world.
#pragma once

#include "server/People.h"

namespace standin {

struct Entry {
    Person person;
    std::int64_t value = 0, value2 = 0;
    std::time_t time = 0;
};

// When the results of a board are made; without an end it is open for ever.
struct Turn {
    std::time_t begin = 0, end = 0;
    bool addsUp = false;            // day by day: halfway through, the crowd has half of what it will have
};
// The best first. `top` is about what the best of the crowd has in the end; 0: nobody but players.
std::vector<Entry> LoadBoard(Call& call, const std::string& board, std::int64_t top, const Turn& turn = {});
// The player's own place, from 1 on; 0 without a score.
std::int64_t OwnPlace(const Call& call, const std::vector<Entry>& entries);

enum class Keep { Best, Last, Sum };
// How much the player's score has grown.
std::int64_t AddScore(Call& call, const std::string& board, std::int64_t value, Keep keep, std::int64_t value2 = 0);
std::int64_t OwnScore(Call& call, const std::string& board);

}
