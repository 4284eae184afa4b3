// What stands in people's homes: that of a neighbour is put together from the rooms of replies/rooms.json, that of
// another player is what was uploaded last.
#pragma once

#include "server/People.h"

#include <map>

namespace standin {

// The names are those of the game's own replies.
struct Piece {
    std::int64_t itemId = 0, identityNo = 0;
    std::int64_t x = 0, y = 0;              // of an interior piece: the floor (0 = the walls), and a painting's place
    std::int64_t r = 0;                     // 1: mirrored
    std::int64_t maxTime = 0, nowTime = 0, state09 = 0;
    std::int64_t state10 = 0;               // the floor on which it stands
};

struct Home {
    std::vector<std::int64_t> floors;
    std::map<std::string, std::vector<Piece>> pieces;       // by kind: PieceKinds
    Json cats = Json::array();                              // as a visit's reply has them
};

inline constexpr const char* PieceKinds[] = {"building", "decoration", "interior", "maker", "goods", "catEffect"};

Home LoadHome(Call& call, const Person& person);
// One floor as text, "item_x_y_mirrored,…" by kind, the way in which rooms are sent round.
Json DescribeFloor(const Home& home, std::int64_t floor);

// "name_state01_.._state07_item_id_use_flag_state08&..." as objects.
Json TurnCats(const std::string& rows);

}
