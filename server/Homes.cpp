#include "server/Homes.h"

#include "server/Replies.h"

#include <fmt/format.h>

#include <algorithm>

namespace standin {
namespace {

// The middles of the floors, each of 12 x 12 tiles. They lie in a pyramid: 1 at its top, 2 and 3 below …
struct Place {
    std::int64_t x, y;
};
Place MiddleOf(std::int64_t floor) {
    std::int64_t row = 1;
    while (row * (row + 1) / 2 < floor) {
        row++;
    }
    const std::int64_t inRow = floor - row * (row - 1) / 2;             // from 1 on
    return {474 * (2 * inRow - row - 1), -240 * (row - 1)};
}

// A room counts its tiles from the corner that is nearest to the viewer: first to the right, then to the left.
Piece Stand(const Json& piece, std::int64_t floor) {
    const std::int64_t right = piece.at(1), left = piece.at(2);
    const Place middle = MiddleOf(floor);
    return {.itemId = piece.at(0), .x = middle.x + (right - left) * 79 / 2, .y = middle.y + (right + left - 11) * 20,
            .r = piece.size() > 3 ? piece.at(3).get<std::int64_t>() : 0, .state10 = floor};
}

// The floor that a place belongs to; 0 when it lies beside all of them.
std::int64_t FloorAt(const std::vector<std::int64_t>& floors, std::int64_t x, std::int64_t y) {
    for (const std::int64_t floor : floors) {
        const Place middle = MiddleOf(floor);
        if (std::abs(double(x) - double(middle.x)) / 474 + std::abs(double(y) - double(middle.y)) / 240 <= 1) {
            return floor;
        }
    }
    return 0;
}

// Copies of one thing are told apart by a number.
void Number(std::vector<Piece>& pieces) {
    std::map<std::int64_t, std::int64_t> copies;
    for (Piece& piece : pieces) {
        piece.identityNo = copies[piece.itemId]++;
    }
}

Home Furnish(const Call& call, const Person& person) {
    const Json rooms = call.replies.Rooms();
    const Json& neighbour = *person.neighbour;
    Home home;
    for (const auto& [number, name] : neighbour.at("floors").items()) {
        const std::int64_t floor = ToNumber(number);
        const Json& room = rooms.at(name.get<std::string>());
        home.floors.push_back(floor);
        for (const char* kind : {"building", "decoration", "maker", "goods"}) {
            for (const Json& piece : room.value(kind, Json::array())) {
                home.pieces[kind].push_back(Stand(piece, floor));
            }
        }
        std::int64_t place = 0;
        for (const Json& item : room.value("interior", Json::array())) {
            home.pieces["interior"].push_back({.itemId = item, .x = floor});
        }
        for (const Json& item : room.value("paintings", Json::array())) {
            home.pieces["interior"].push_back({.itemId = item, .x = floor, .y = place++});
        }
    }
    std::ranges::sort(home.floors);
    home.pieces["interior"].push_back({.itemId = neighbour.value("wallpaper", std::int64_t(233))});
    std::vector<std::int64_t> cats = neighbour.value("cats", std::vector<std::int64_t>());
    cats.insert(cats.begin(), person.icon);
    for (const std::int64_t cat : cats) {
        home.cats.push_back({{"catNo", cat}, {"name", ""}, {"status01", 20}, {"status02", 10}, {"status03", 0},
                             {"status04", 0}, {"status05", cat == person.icon && person.iconSize == 1 ? 2 : 0},
                             {"status06", 50}, {"status07", 0}, {"status08", 0}});
    }
    if (person.iconEffect > 0) {
        home.pieces["catEffect"].push_back({.itemId = person.iconEffect, .x = person.icon});
    }
    for (auto& [kind, pieces] : home.pieces) {
        Number(pieces);
    }
    return home;
}

// Rows of "item_identity_used_x_y_mirrored_maxTime_nowTime_state09_state10", joined by "&"; only what stands in rooms.
std::vector<Piece> ReadPieces(const std::string& rows) {
    constexpr std::size_t Most = 2000;
    std::vector<Piece> pieces;
    for (const std::string& row : Split(rows, '&')) {
        std::vector<std::int64_t> numbers;
        for (const std::string& part : Split(row, '_')) {
            numbers.push_back(ToNumber(part));
        }
        if (numbers.size() == 10 && numbers[2] == 0 && numbers[0] > 0 && pieces.size() < Most) {
            pieces.push_back({numbers[0], numbers[1], numbers[3], numbers[4], numbers[5],
                              numbers[6], numbers[7], numbers[8], numbers[9]});
        }
    }
    return pieces;
}

Home ReadHome(Call& call, std::int64_t number) {
    Home home;
    const auto player = call.players.FindNumber(number);
    home.floors = Floors(player->state.value("status", Json::object()).value("extension_floor", ""));
    if (home.floors.empty()) {
        home.floors = {1};
    }
    const Json form = call.players.LoadHome(number);
    if (form.is_null()) {
        return home;
    }
    for (const std::string kind : PieceKinds) {
        home.pieces[kind] = ReadPieces(form.value(kind == "catEffect" ? "cat_effect" : kind, ""));
        if (kind != "interior" && kind != "catEffect") {
            for (Piece& piece : home.pieces[kind]) {
                if (piece.state10 == 0) {
                    piece.state10 = FloorAt(home.floors, piece.x, piece.y);
                }
            }
        }
    }
    for (const Json& cat : TurnCats(form.value("cat_state", ""))) {
        if (cat["useFlag"] != 0) {
            continue;
        }
        home.cats.push_back({{"catNo", cat["no"]}, {"name", cat["name"]}});
        for (int i = 1; i <= 8; i++) {
            home.cats.back()[fmt::format("status{:02}", i)] = cat[fmt::format("st{:02}", i)];
        }
    }
    return home;
}

}

Home LoadHome(Call& call, const Person& person) {
    return person.neighbour ? Furnish(call, person) : ReadHome(call, person.id);
}

Json DescribeFloor(const Home& home, std::int64_t floor) {
    Json room = {{"floorId", floor}};
    for (const char* kind : {"building", "decoration", "interior", "maker", "goods"}) {
        std::string text;
        const bool interior = std::string(kind) == "interior";
        const auto pieces = home.pieces.find(kind);
        if (pieces != home.pieces.end()) {
            for (const Piece& piece : pieces->second) {
                if (interior ? piece.x == floor || piece.x == 0 : piece.state10 == floor) {
                    text += fmt::format("{}{}_{}_{}_{}", text.empty() ? "" : ",", piece.itemId, piece.x, piece.y, piece.r);
                }
            }
        }
        room[kind] = text;
    }
    return room;
}

Json TurnCats(const std::string& rows) {
    Json cats = Json::array();
    for (const std::string& row : Split(rows, '&')) {
        const std::vector<std::string> parts = Split(row, '_');
        if (parts.size() != 11) {
            continue;
        }
        Json cat = {{"name", parts[0]}};
        for (int i = 1; i <= 7; i++) {
            cat[fmt::format("st{:02}", i)] = ToNumber(parts[i]);
        }
        cat["st08"] = ToNumber(parts[10]);
        cat["no"] = ToNumber(parts[8]);
        cat["useFlag"] = ToNumber(parts[9]);
        cats.push_back(cat);
    }
    return cats;
}

}
