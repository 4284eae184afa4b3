// Rooms to look at: the showroom picks some, the shareroom has those that players posted.
#include "server/EndpointTables.h"
#include "server/Database.h"
#include "server/Homes.h"

#include <algorithm>

namespace standin {
namespace {

constexpr const char* Kinds[] = {"building", "decoration", "interior", "maker", "goods"};

void Show(Call& call, const Person& owner, Json room) {
    room.update(Who(owner));
    room.update({{"id", call.reply["userShowroom"].size() + 1}, {"state", 1}, {"selectedCount", 0}});
    if (owner.id == call.player->number) {
        room["userId"] = 0;         // nobody visits the own home
    }
    call.reply["userShowroom"].push_back(room);
}

// One floor of each home, another one every three hours.
void GetShowroom(Call& call) {
    constexpr int Newcomers = 4;
    std::vector<Person> owners;
    for (const Player& player : call.players.Latest(Newcomers + 1)) {
        if (player.number != call.player->number && !call.players.LoadHome(player.number).is_null()) {
            owners.push_back(Describe(player));
        }
    }
    for (const Person& neighbour : Neighbours(call)) {
        if (neighbour.otherOS == 0) {
            owners.push_back(neighbour);
        }
    }
    for (const Person& owner : owners) {
        const Home home = LoadHome(call, owner);
        Show(call, owner, DescribeFloor(home, home.floors[std::size_t(call.now / 10800 + owner.id) % home.floors.size()]));
    }
}

// "item_x_y_mirrored,…" and nothing else, for other games will read it.
bool IsLayout(const std::string& text) {
    constexpr std::size_t Longest = 20000;
    if (text.size() > Longest) {
        return false;
    }
    for (const std::string& entry : Split(text, ',')) {
        const std::vector<std::string> numbers = Split(entry, '_');
        if (numbers.size() != 4 || std::ranges::any_of(numbers, [](const std::string& number) {
                return number.empty() || number.size() > 8 || number.find_first_not_of("-0123456789") != std::string::npos;
            })) {
            return text.empty();
        }
    }
    return true;
}

void CreateShareroom(Call& call) {
    const std::vector<std::int64_t> floor = Floors(call.Text("floorId"));
    if (floor.size() != 1) {
        return;
    }
    Json room = {{"floorId", floor[0]}};
    for (const char* kind : Kinds) {
        room[kind] = call.Text(kind);
        if (!IsLayout(room[kind])) {
            return;
        }
    }
    // Sent again, it takes the place of the first.
    call.database.Run("DELETE FROM room WHERE player = ? AND form = ?", call.player->number, room.dump());
    call.database.Run("INSERT INTO room (player, time, form) VALUES (?, ?, ?)", call.player->number, call.now, room.dump());
}

// The latest posts first; below them a floor of each neighbour, so that there is always something to see.
void GetShareroom(Call& call) {
    Query row(call.database, "SELECT player, form FROM room ORDER BY id DESC LIMIT 30");
    while (row.Next()) {
        if (const auto owner = FindPerson(call, row.Number(0))) {
            Show(call, *owner, Json::parse(row.Text(1)));
        }
    }
    for (const Person& neighbour : Neighbours(call)) {
        if (neighbour.otherOS == 0) {
            const Home home = LoadHome(call, neighbour);
            Show(call, neighbour, DescribeFloor(home, home.floors.back()));
        }
    }
}

}

const std::map<std::string_view, Handler> roomEndpoints = {
    {"/Showroom/GetShowroomData", GetShowroom},
    {"/Shareroom/CreateShareroom", CreateShareroom},
    {"/Shareroom/GetShareroomData", GetShareroom},
};

}
