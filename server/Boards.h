// Boards of scores: players, neighbours and a crowd, so that every list is as long as in a busy world.
#pragma once

#include "server/People.h"

namespace standin {

struct Entry {
    Person person;
    std::int64_t value = 0, value2 = 0;
    std::time_t time = 0;
};

// The best first. `top` is about what the best of the crowd has; 0: nobody but players. `until`: when the board was closed, 0: it is open.
std::vector<Entry> LoadBoard(Call& call, const std::string& board, std::int64_t top, std::time_t until = 0);
// The player's own place, from 1 on; 0 without a score.
std::int64_t OwnPlace(const Call& call, const std::vector<Entry>& entries);

enum class Keep { Best, Last, Sum };
// How much the player's score has grown.
std::int64_t AddScore(Call& call, const std::string& board, std::int64_t value, Keep keep, std::int64_t value2 = 0);
std::int64_t OwnScore(Call& call, const std::string& board);

}
