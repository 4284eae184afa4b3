// Guilds: those of guild_2/top.json, in which neighbours are, and those that players found.
#include "server/EndpointTables.h"
#include "server/Database.h"
#include "server/People.h"
#include "server/Replies.h"

#include <algorithm>
#include <cctype>

namespace standin {
namespace {

constexpr int MostMembers = 25;
constexpr std::int64_t FirstFounded = 1000;         // smaller ids are those of the file
constexpr std::int64_t Conditions[] = {0, 100, 500, 1000};

struct Member {
    std::int64_t id;
    std::string name;
    std::int64_t level, points;
};

std::vector<Member> Members(Call& call, std::int64_t guild) {
    std::vector<Member> members;
    for (const Person& person : Neighbours(call)) {
        if (person.neighbour->value("guild", std::int64_t(0)) == guild) {
            members.push_back({person.id, person.name, person.neighbour->value("level", 1), 5 * person.neighbour->value("stars", 0)});
        }
    }
    Query row(call.database, "SELECT player, points FROM member WHERE guild = ? ORDER BY since, player", guild);
    while (row.Next()) {
        if (const auto player = call.players.FindNumber(row.Number(0))) {
            members.push_back({player->number, UserName(*player),
                               std::max<std::int64_t>(1, ToNumber(player->state.value("status", Json::object()).value("user_state12", ""))),
                               row.Number(1)});
        }
    }
    return members;
}

std::vector<Json> Guilds(Call& call) {
    std::vector<Json> guilds;
    const Json file = call.replies.Read("/guild_2/top", call.now).value();
    for (const Json& guild : file.at("guild_list")) {
        guilds.push_back(guild);
    }
    Query row(call.database, "SELECT id, name, master, needed, time FROM guild ORDER BY id DESC LIMIT 100");
    while (row.Next()) {
        guilds.push_back({{"id", row.Number(0)}, {"name", row.Text(1)}, {"point", 0}, {"exp", 0}, {"master", row.Number(2)},
                          {"nadeNeeded", row.Number(3)}, {"insertDatetime", DateText(row.Number(4))}});
    }
    for (Json& guild : guilds) {
        const std::vector<Member> members = Members(call, guild.at("id"));
        std::int64_t points = guild.at("point");
        for (const Member& member : members) {
            points += member.points;
        }
        guild.update({{"members", members.size()}, {"point", points}, {"level", 1 + points / 5000}});
    }
    std::ranges::stable_sort(guilds, std::greater<>(), [](const Json& guild) { return guild["point"].get<std::int64_t>(); });
    for (std::size_t place = 0; place < guilds.size(); place++) {
        guilds[place]["rank"] = place + 1;
    }
    return guilds;
}

std::int64_t OwnGuild(Call& call) {
    Query row(call.database, "SELECT guild FROM member WHERE player = ?", call.player->number);
    return row.Next() ? row.Number(0) : 0;
}

// The game has words for each.
void Refuse(Call& call, const char* why) { call.reply["error"] = why; }

void ListGuilds(Call& call) { call.reply["guild_list"] = Guilds(call); }

void SearchGuild(Call& call) {
    const std::string wanted = call.Text("guild_name");
    const auto same = [](char one, char other) { return std::toupper(std::uint8_t(one)) == std::toupper(std::uint8_t(other)); };
    for (const Json& guild : Guilds(call)) {
        if (const std::string name = guild["name"]; wanted.empty() || !std::ranges::search(name, wanted, same).empty()) {
            call.reply["guild_list"].push_back(guild);
        }
    }
}

void ShowGuild(Call& call, const Json& guild) {
    for (const Member& member : Members(call, guild["id"])) {
        call.reply["guild_user_List"].push_back({{"userId", member.id}, {"userName", member.name}, {"ikusei", member.level},
                                                 {"tPoint", member.points}, {"cPoint", 0}, {"catId", 1}, {"bedId", 1}});
    }
    call.reply["guild"] = guild;
}

void GetGuild(Call& call) {
    for (const Json& guild : Guilds(call)) {
        if (guild["id"] == call.Number("guild_id")) {
            ShowGuild(call, guild);
        }
    }
}

// Why the player can't join it; none when nothing is in the way. Strokes count as the player uploaded them last.
const char* Obstacle(Call& call, const Json& guild) {
    return ToNumber(call.Kept("status").value("user_state13", "")) < guild["nadeNeeded"].get<std::int64_t>() ? "more strokes needed"
           : guild["members"].get<int>() >= MostMembers                                                      ? "full"
                                                                                                             : nullptr;
}

// With the rival, the guild next to the own one; without a guild, those that one could join.
void GetOwnGuild(Call& call) {
    const std::vector<Json> guilds = Guilds(call);
    const std::int64_t own = OwnGuild(call);
    const auto found = std::ranges::find_if(guilds, [own](const Json& guild) { return guild["id"] == own; });
    if (found == guilds.end()) {
        for (const Json& guild : guilds) {
            if (!Obstacle(call, guild)) {
                call.reply["guild_list"].push_back(guild);
            }
        }
        return;
    }
    ShowGuild(call, *found);
    if (guilds.size() < 2) {
        return;
    }
    const Json& rival = found == guilds.begin() ? found[1] : found[-1];
    call.reply["rival_name"] = rival["name"];
    call.reply["rival_point"] = rival["point"];
}

void Join(Call& call, std::int64_t guild) {
    call.database.Run("INSERT INTO member (player, guild, since, points) VALUES (?, ?, ?, 0)", call.player->number, guild, call.now);
}

void JoinGuild(Call& call) {
    const std::int64_t wanted = call.Number("guild_id"), own = OwnGuild(call);
    if (own == wanted && own != 0) {
        return;              // asked twice
    }
    if (own != 0) {
        return Refuse(call, "in another guild");
    }
    for (const Json& guild : Guilds(call)) {
        if (guild["id"] != wanted) {
            continue;
        }
        if (const char* why = Obstacle(call, guild)) {
            return Refuse(call, why);
        }
        return Join(call, wanted);
    }
    Refuse(call, "no such guild");
}

void FoundGuild(Call& call) {
    constexpr std::size_t LongestName = 60;             // bytes
    const std::string name = call.Text("name");
    if (OwnGuild(call) != 0) {
        return Refuse(call, "in a guild");
    }
    if (name.find_first_not_of(' ') == std::string::npos || name.size() > LongestName ||
        std::ranges::any_of(name, [](unsigned char letter) { return letter < ' '; })) {
        return Refuse(call, "not a name");
    }
    if (std::ranges::find(Conditions, call.Number("nade_needed")) == std::end(Conditions)) {
        return Refuse(call, "no such condition");
    }
    for (const Json& guild : Guilds(call)) {
        if (guild["name"] == name) {
            return Refuse(call, "taken");
        }
    }
    call.database.Run("INSERT INTO guild VALUES ((SELECT max(?, coalesce(max(id), 0)) + 1 FROM guild), ?, ?, ?, ?)",
                      FirstFounded, name, call.player->number, call.Number("nade_needed"), call.now);
    Query row(call.database, "SELECT max(id) FROM guild");
    row.Next();
    Join(call, row.Number(0));
}

// Who has been there longest leads on; an empty guild ends.
void Leave(Call& call, std::int64_t player) {
    call.database.Run("DELETE FROM member WHERE player = ?", player);
    call.database.Run("UPDATE guild SET master = (SELECT player FROM member WHERE guild = guild.id ORDER BY since, player LIMIT 1)"
                      " WHERE master = ? AND EXISTS (SELECT 1 FROM member WHERE guild = guild.id)", player);
    call.database.Run("DELETE FROM guild WHERE NOT EXISTS (SELECT 1 FROM member WHERE guild = guild.id)");
}

void LeaveGuild(Call& call) { Leave(call, call.player->number); }

// "guild_id" names the member that the master sends away.
void ExpelMember(Call& call) {
    const std::int64_t member = call.Number("guild_id");
    Query row(call.database, "SELECT 1 FROM member JOIN guild ON guild.id = member.guild WHERE player = ? AND master = ?",
              member, call.player->number);
    if (row.Next() && member != call.player->number) {
        Leave(call, member);
    } else {
        Refuse(call, "not the master");
    }
}

}

const std::map<std::string_view, Handler> guildEndpoints = {
    {"/guild_2/top", ListGuilds},
    {"/guild_2/pic", SearchGuild},
    {"/guild_2/guild", GetGuild},
    {"/guild_2/my", GetOwnGuild},
    {"/guild_2/inj", JoinGuild},
    {"/guild_2/gen", FoundGuild},
    {"/guild_2/del", LeaveGuild},
    {"/guild_2/wtd", LeaveGuild},
    {"/guild_2/ing", ExpelMember},
};

}
