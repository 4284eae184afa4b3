/*
 * Answers the four plaza requests from state in memory, one at a time under a single mutex. Join
 * puts a device into a match under a fresh id. Turn then takes that device's numbered calls, Run
 * makes events of the valid ones, and the same reply carries what others caused after the event
 * last heard. A device is in `members` exactly while its match lists it in `devices`, so Join and
 * Leave change both together. The private methods expect Ask to hold the lock.
 */
#include "server/Plaza.h"

#include "server/Call.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>

namespace standin {
namespace {

constexpr std::size_t MostPlayers = 40;             // of one match
// Both are bytes. A longer call is dropped alone, while a longer turn is refused whole with 413,
// before any of its calls has run.
constexpr std::size_t LongestCall = 1024, LongestTurn = 64 << 10;
constexpr int MostCallsASecond = 10;                // that are passed on
// With 40 players who each pass on 10 calls a second, these reach back about ten seconds. Whoever
// heard nothing for longer is told to rejoin.
constexpr std::size_t KeptEvents = 4000;
constexpr std::time_t Patience = 20;                // with somebody who doesn't ask any more, in seconds

// A call and each of its values, one tab between two of them: "MoveCat\t12.5\t-30\t0".
using Values = std::vector<std::string>;

// The whole text must be one number: "", "12x", " 12", "+12" and whatever overflows give none, as
// does a number outside least to most.
std::optional<std::int64_t> Whole(const std::string& text, std::int64_t least, std::int64_t most) {
    std::int64_t number = 0;
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    return error == std::errc() && stop == end && number >= least && number <= most ? std::optional(number) : std::nullopt;
}

// The caller makes sure that three values follow from `first` on. On failure the array may be half
// overwritten, so Run reads into a local one and copies it only after success.
bool ReadPosition(const Values& values, std::size_t first, float (&position)[3]) {
    constexpr float Farthest = 1000;                // the plaza's corners are 948 from its middle
    for (std::size_t i = 0; i < 3; i++) {
        const std::string& text = values[first + i];
        const char* end = text.data() + text.size();
        const auto [stop, error] = std::from_chars(text.data(), end, position[i]);
        // The comparison is negated so that "nan", which from_chars accepts, fails as well:
        // nothing compares as less than or equal with it.
        if (error != std::errc() || stop != end || !(std::abs(position[i]) <= Farthest)) {
            return false;
        }
    }
    return true;
}

// The length counts bytes, not letters. Tabs and line breaks are refused because a tab parts the
// values of a call. As unsigned char, the bytes of UTF-8 letters stay above ' ' instead of turning
// negative.
bool IsPlain(const std::string& text, std::size_t longest) {
    return text.size() <= longest && std::ranges::none_of(text, [](unsigned char letter) { return letter < ' '; });
}

// Broken UTF-8 is replaced; by default dump would throw on it.
std::string Quote(const std::string& text) { return Json(text).dump(-1, ' ', false, Json::error_handler_t::replace); }

}

bool Plaza::Has(std::string_view path) {
    return path == "/Paradise/ListMatches" || path == "/Paradise/JoinMatch" || path == "/Paradise/Turn" ||
           path == "/Paradise/LeaveMatch";
}

// Until this is first called, `points` is 0 and every SetPoint goes out as 0.
void Plaza::total(std::int64_t all) {
    std::lock_guard lock(mutex);
    points = all;
}

Plaza::Answer Plaza::Ask(std::string_view path, const Form& form, std::time_t now, const std::string& address,
                         const std::function<bool(const std::string& device)>& known) {
    const std::string device = form("device_id");
    const bool joins = path == "/Paradise/JoinMatch";
    // Asked before the lock is taken, so that this lookup holds up no other player's turn.
    if (joins && !known(device)) {
        return {403, "\"error\":\"unknown device\","};
    }
    std::lock_guard lock(mutex);
    // Comes first so that the silent no longer take up places. It may remove the asking device
    // too, whose Turn then gets "rejoin".
    Forget(now);
    if (joins) {
        return Join(device, ToNumber(form("match")), now, address);
    }
    if (path == "/Paradise/ListMatches") {
        return List();
    }
    if (path == "/Paradise/Turn") {
        return Turn(device, form, now);
    }
    Leave(device);
    return {};
}

// Those with a free place, the fullest first, so that players meet. There is always one.
std::vector<std::int64_t> Plaza::Open() {
    std::vector<std::int64_t> open;
    for (const auto& [id, match] : matches) {
        if (match.devices.size() < MostPlayers) {
            open.push_back(id);
        }
    }
    if (open.empty()) {
        // Numbers only go up, so the id of an erased match never leads to a later one.
        matches[++lastMatch];
        open.push_back(lastMatch);
    }
    // Stable, so matches of equal size stay in the order of their ids: sizes 3, 7, 7 of matches 1,
    // 2, 3 give 2, 3, 1.
    std::ranges::stable_sort(open, std::greater<>(), [this](std::int64_t id) { return matches.at(id).devices.size(); });
    return open;
}

// The host counts as a member, too.
Plaza::Answer Plaza::List() {
    constexpr std::size_t Page = 10;
    std::string list;
    std::vector<std::int64_t> open = Open();
    open.resize(std::min(open.size(), Page));
    for (const std::int64_t id : open) {
        list += fmt::format("{}{{\"id\":{},\"name\":\"Host {}\",\"size\":{},\"most\":{}}}", list.empty() ? "" : ",", id, id,
                            matches.at(id).devices.size() + 1, MostPlayers + 1);
    }
    return {200, "\"matches\":[" + list + "],"};
}

// Whoever is there already begins anew. A match that has become full or empty meanwhile is replaced by another one.
Plaza::Answer Plaza::Join(const std::string& device, std::int64_t id, std::time_t now, const std::string& address) {
    // Must come before the search: if the device was alone in the match it asks for, this erases
    // that match, and another has to be found.
    Leave(device);
    if (const auto wanted = matches.find(id); wanted == matches.end() || wanted->second.devices.size() >= MostPlayers) {
        id = Open()[0];
    }
    Match& match = matches.at(id);
    // Gathered before the device is added, so it doesn't find itself among the others.
    std::string players;
    for (const std::string& other : match.devices) {
        const Member& member = members.at(other);
        players += fmt::format("{}{{\"player\":{},\"isReady\":{},\"catNo\":{},\"x\":{},\"y\":{},\"z\":{}}}", players.empty() ? "" : ",",
                               member.id, int(member.isReady), member.catNo, member.position[0], member.position[1], member.position[2]);
    }
    members[device] = {.match = id, .id = ++lastId, .seen = now};
    match.devices.push_back(device);
    // Told before `match.last` is read for the reply. The newcomer thus starts after its own Join;
    // what happened earlier reaches it only through the list of players.
    Tell(match, lastId, "Join");
    return {200, fmt::format("\"networkId\":{},\"match\":{},\"server\":{},\"heard\":{},\"players\":[{}],", lastId, id, Quote(address),
                             match.last, players)};
}

void Plaza::Leave(const std::string& device) {
    const auto member = members.find(device);
    if (member == members.end()) {
        return;
    }
    Match& match = matches.at(member->second.match);
    std::erase(match.devices, device);
    // The match and the member are still needed here, so both are erased afterwards.
    Tell(match, member->second.id, "Leave");
    if (match.devices.empty()) {
        matches.erase(member->second.match);
    }
    members.erase(member);
}

void Plaza::Forget(std::time_t now) {
    if (now == swept) {
        return;
    }
    swept = now;
    // Collected first, because Leave erases from `members` and would break the loop over it.
    std::vector<std::string> gone;
    for (const auto& [device, member] : members) {
        // Seen at 100, a member stays through 120 and goes at 121.
        if (member.seen + Patience < now) {
            gone.push_back(device);
        }
    }
    for (const std::string& device : gone) {
        Leave(device);
    }
}

// Numbers rise by one without gaps, and only the oldest event is dropped. Turn relies on this when
// it works out a place in the queue from a number.
void Plaza::Tell(Match& match, std::uint32_t player, const std::string& call) {
    match.last++;
    match.events.push_back({match.last, player, fmt::format("{{\"number\":{},\"player\":{},\"call\":{}}}", match.last, player, Quote(call))});
    if (match.events.size() > KeptEvents) {
        match.events.pop_front();
    }
}

// "first" is the number of the first call; what was taken before is passed over, so a turn may be repeated. Who was away
// for longer than the events are kept has to join anew.
Plaza::Answer Plaza::Turn(const std::string& device, const Form& form, std::time_t now) {
    const std::string calls = form("calls");
    if (calls.size() > LongestTurn) {
        return {413, "\"error\":\"too long\","};
    }
    const auto found = members.find(device);
    const std::int64_t heard = ToNumber(form("heard"));
    if (found == members.end() || found->second.match != ToNumber(form("match"))) {
        return {200, "\"rejoin\":1,"};
    }
    Member& member = found->second;
    Match& match = matches.at(member.match);
    // With events 101 to 4100 kept, heard = 100 is fine, but 99 means that event 100 is lost. A
    // number above the last can't come from this match.
    if (heard > match.last || (!match.events.empty() && heard + 1 < match.events.front().number)) {
        return {200, "\"rejoin\":1,"};
    }
    member.seen = now;
    std::int64_t number = ToNumber(form("first"));
    if (!calls.empty()) {
        for (const std::string& call : Split(calls, '\n')) {
            if (number > member.taken) {
                // Set before the checks, so dropped calls count as taken and needn't be sent
                // again. With taken = 6, a turn of three calls from first = 5 runs only number 7.
                member.taken = number;
                if (member.second != now) {
                    member.callsInSecond = 0;
                }
                member.second = now;
                // The length is tested first, so an overlong call uses up none of the ten; one
                // that Run then rejects does.
                if (call.size() <= LongestCall && member.callsInSecond++ < MostCallsASecond) {
                    Run(match, member, call);
                }
            }
            number++;
        }
    }
    std::string events;
    // With heard = 103 and 101 at the front, three events are skipped.
    const std::size_t skipped = match.events.empty() ? 0 : std::size_t(std::max<std::int64_t>(0, heard + 1 - match.events.front().number));
    for (std::size_t i = skipped; i < match.events.size(); i++) {
        // A player's own events are left out, yet `heard` in the reply moves past them.
        if (match.events[i].player != member.id) {
            events += (events.empty() ? "" : ",") + match.events[i].text;
        }
    }
    return {200, fmt::format("\"rejoin\":0,\"taken\":{},\"heard\":{},\"events\":[{}],", member.taken, match.last, events)};
}

// Every call as the others will get it, put together from the values that were understood. Anything else is dropped.
void Plaza::Run(Match& match, Member& member, const std::string& call) {
    constexpr std::int64_t Most = 100000;
    const Values values = Split(call, '\t');
    const std::string& name = values[0];
    const auto whole = [&values](std::size_t i, std::int64_t least, std::int64_t most) { return Whole(values[i], least, most); };
    float position[3];
    if (name == "Ready" && values.size() == 2) {
        // Only stored, not told: others learn it from the list they get when joining.
        member.isReady = values[1] == "1";
    } else if (name == "DeleteCat" && values.size() == 1) {
        Tell(match, member.id, name);
    } else if (name == "MoveCat" && values.size() == 4 && ReadPosition(values, 1, position)) {
        // Kept for those who join later, as they don't get this event.
        std::ranges::copy(position, member.position);
        Tell(match, member.id, fmt::format("{}\t{}\t{}\t{}", name, position[0], position[1], position[2]));
    } else if (name == "SendMessage" && values.size() == 4) {       // kind, id, value
        const auto kind = whole(1, 1, 3), id = whole(2, 1, Most), value = whole(3, 0, Most);
        if (kind && id && value) {
            Tell(match, member.id, fmt::format("{}\t{}\t{}\t{}", name, *kind, *id, *value));
        }
    } else if (name == "CreateCat" && values.size() == 9 && ReadPosition(values, 4, position)) {
        // cat, size, effect, place, country, name
        const auto cat = whole(1, 1, Most), size = whole(2, 0, 1), effect = whole(3, 0, Most);
        // Nothing is stored or told before all values have passed.
        if (!cat || !size || !effect || !IsPlain(values[7], 3) || !IsPlain(values[8], 60)) {
            return;
        }
        member.catNo = int(*cat);
        std::ranges::copy(position, member.position);
        Tell(match, member.id, fmt::format("{}\t{}\t{}\t{}\t{}\t{}\t{}\t{}\t{}", name, *cat, *size, *effect, position[0], position[1],
                                           position[2], values[7], values[8]));
    } else if (name == "SetPoint" && values.size() == 2) {
        if (const auto claimed = whole(1, 0, 2'000'000'000)) {
            // A claim of 500 goes out as 300 while all together have 300.
            Tell(match, member.id, fmt::format("{}\t{}", name, std::min(*claimed, points)));
        }
    }
}

}
