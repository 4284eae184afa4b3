// Friends, visits to their homes, strokes, votes and stamps.
#include "server/EndpointTables.h"
#include "server/Database.h"
#include "server/Homes.h"
#include "server/Replies.h"

#include <algorithm>
#include <set>

namespace standin {
namespace {

// Checked when a friend is added and sent to the game with the friend list, so both sides count
// with the same number.
constexpr int MostFriends = 30;
constexpr int Thanks = 5;           // friend points for a vote, a stamp, a visitor
constexpr int ThankedADay = 10;     // for so many votes, and as many stamps; more may be given
constexpr int Strokes = 3;          // of a visit, each a friend point

// Only the presence of the key counts, not its value; that is why AddFriend erases a friend
// instead of setting it to false. Keys of a JSON object are text, hence the conversion.
bool Has(const Call& call, const char* what, std::int64_t id) {
    return call.Kept(what).contains(std::to_string(id));
}

Json Row(const Call& call, const Person& person) {
    return {{"friendId", person.id}, {"friendName", person.name}, {"iconId", person.icon},
            {"isFriend", int(Has(call, "friends", person.id))}, {"isVisit", int(Has(call, "visited", person.id))}};
}

// Sorts people into the two lists of the reply by their system and keeps their order within each.
// The player is left out here, so callers need not care whether their search also found the one
// who asks.
void List(Call& call, const std::vector<Person>& people) {
    for (const Person& person : people) {
        if (person.id != call.player->number) {
            call.reply[person.otherOS ? "otherFriendInfo" : "friendInfo"].push_back(Row(call, person));
        }
    }
}

// What a vote or a stamp for this person would bring today: -1 = not another one, 0 = no points any more.
int Worth(const Call& call, const std::string& what, std::int64_t id) {
    // The person is checked first, then the day's count: the first ten votes of a day are worth 5
    // each, the eleventh 0, and a second one for the same person -1 at any time. Callers refuse
    // only -1; at 0 the vote or stamp still goes out, unpaid.
    return DoneToday(call, what + std::to_string(id)) ? -1 : CountToday(call, what) < ThankedADay ? Thanks : 0;
}

// -------------------------------------------------------------------------------------------------------------- lists

void GetFriendList(Call& call) {
    const Json friends = call.Kept("friends");
    std::vector<Person> people;
    for (const auto& [id, yes] : friends.items()) {
        // An id that no longer finds anybody is missing from the reply but stays in the state,
        // where it still counts towards MostFriends.
        if (const auto person = FindPerson(call, ToNumber(id))) {
            people.push_back(*person);
        }
    }
    List(call, people);
    call.reply["int1"] = MostFriends;
}

// Who came to this server last is listed first, so that two who play together find each other.
void GetRecommendedFriend(Call& call) {
    constexpr int Newcomers = 10;
    std::vector<Person> people;
    for (const Player& player : call.players.Latest(Newcomers)) {
        people.push_back(Describe(player));
    }
    for (const Person& neighbour : Neighbours(call)) {
        if (neighbour.otherOS == 0) {
            people.push_back(neighbour);
        }
    }
    // Done after both groups are gathered, so that newcomers and neighbours alike are offered only
    // while they are not friends yet.
    std::erase_if(people, [&](const Person& person) { return Has(call, "friends", person.id); });
    List(call, people);
}

void SearchFriend(Call& call) {
    constexpr int Most = 50;
    // Changes A to Z only and leaves all other bytes alone, so a name in UTF-8 stays valid. The
    // text comes in by value, the caller's own is untouched.
    const auto lower = [](std::string text) {
        for (char& letter : text) {
            if (letter >= 'A' && letter <= 'Z') {
                letter = char(letter - 'A' + 'a');
            }
        }
        return text;
    };
    const std::string name = lower(call.Text("friendName"));
    // An empty text is found in every name, so without this all neighbours would be listed.
    if (name.empty()) {
        return;
    }
    std::vector<Person> people;
    if (const auto person = FindPerson(call, ToNumber(name))) {
        people.push_back(*person);
    }
    std::string id = name;                       // the one that players are told to pass on; some write it in threes
    // "123 456 789" is looked up as "123456789". The name itself keeps its spaces for the searches
    // below.
    std::erase(id, ' ');
    if (const auto player = call.players.FindInvitation(id)) {
        people.push_back(Describe(*player));
    }
    // The limit holds for players only; matching neighbours are added on top of it.
    for (const Player& player : call.players.FindName(name, Most)) {
        people.push_back(Describe(player));
    }
    for (const Person& neighbour : Neighbours(call)) {
        if (lower(neighbour.name).find(name) != std::string::npos) {
            people.push_back(neighbour);
        }
    }
    List(call, people);
}

void AddFriend(Call& call) {
    // emplace leaves an existing list as it is and creates an empty one only where none was. The
    // reference points into the player's state, so the changes below need no writing back.
    Json& friends = call.player->state.emplace("friends", Json::object()).first.value();
    const std::string id = std::to_string(call.Number("friendId"));
    // Removal comes before the checks, so it works even for a friend who can't be found any more.
    if (call.Text("addFlag") == "0") {
        friends.erase(id);
    } else if (!Addressed(call, "friendId") || (friends.size() >= MostFriends && !friends.contains(id))) {
        // Refused: there is no such person, or the list is full. Adding somebody who is a friend
        // already passes even at 30, since the list does not grow.
        call.reply["int1"] = 0;
    } else {
        friends[id] = true;
    }
}

// ----------------------------------------------------------------------------------------------------- who came to see

std::vector<Person> Senders(Call& call, const std::vector<Deed>& deeds) {
    // One person for each sender, in the order of their first deed: deeds from 7, 7 and 9 give two
    // people. Senders who can't be found are dropped.
    std::vector<Person> people;
    std::set<std::int64_t> known;
    for (const Deed& deed : deeds) {
        if (known.insert(deed.sender).second) {
            if (const auto person = FindPerson(call, deed.sender)) {
                people.push_back(*person);
            }
        }
    }
    return people;
}

// The friend window asks with "getStamp" and is paid for new stamps; the home only wants to know whether to knock.
void OpenFriend(Call& call) {
    LetNeighboursLive(call);
    // Only looks and marks nothing as seen, so that CheckVisitedUser still finds these visits and
    // pays for them.
    call.reply["visitedFlag"] = int(!Received(call, "visit", Only::New).empty());
    if (call.Number("getStamp") == 1) {
        // Must be counted before MarkSeen, after which none would be new. Each stamp pays, even
        // several from one sender: three new ones bring 15.
        const int thanks = Thanks * int(Received(call, "stamp", Only::New).size());
        MarkSeen(call, "stamp");
        EarnFriendPoints(call, thanks);
        call.reply["receiveReward"] = thanks;
    }
    // Adds nothing and only fetches the points; it stands after the payment so that they include
    // it.
    call.reply["friendPoint"] = EarnFriendPoints(call, 0);
    const Json shop = call.replies.Read("/Friend/LoadMstFriendShop", call.now).value();
    for (const Json& offer : shop.value("friendShop", Json::array())) {
        // Ends at the highest id on offer, whatever their order: 3, 8, 5 give 8.
        call.reply["lastShopId"] = std::max(call.reply.value("lastShopId", 0), offer.value("id", 0));
    }
}

void GetVisitedHistory(Call& call) {
    LetNeighboursLive(call);
    // Old and new visits alike, and none is marked, so looking at the history does not use up the
    // thanks.
    List(call, Senders(call, Received(call, "visit")));
}

// Each visitor is a letter that pays once.
void CheckVisitedUser(Call& call) {
    LetNeighboursLive(call);
    // Fetched before MarkSeen, which would leave nothing new to find. Payment goes by person, not
    // by visit: unseen visits from 7, 7 and 9 bring 10 points, and all three are marked.
    const std::vector<Person> visitors = Senders(call, Received(call, "visit", Only::New));
    MarkSeen(call, "visit");
    List(call, visitors);
    const int thanks = Thanks * int(visitors.size());
    call.reply["int1"] = EarnFriendPoints(call, thanks);
    call.reply["int2"] = thanks;
}

// A few homes to walk to, other ones each day.
void LoadWalk(Call& call) {
    constexpr std::size_t Homes = 6;
    constexpr std::int64_t Beds = 22;
    std::vector<Person> people = Neighbours(call);
    std::erase_if(people, [](const Person& person) { return person.otherOS != 0; });
    // Also guards the remainder below against a division by zero.
    if (people.empty()) {
        return;
    }
    // The start moves on by one neighbour as the day's number grows by one: with 40 neighbours,
    // day 43 starts at index 3. The list goes round, so the last ones are followed by the first.
    std::ranges::rotate(people, people.begin() + Day(call.now) % std::int64_t(people.size()));
    for (const Person& person : people) {
        // A missing list is created as null here, which has size 0 and becomes an array with the
        // first push_back.
        if (call.reply["userList"].size() < Homes) {
            // The bed follows from the id, so a person has the same one every time: 1 to 22, for
            // id 45 it is 2.
            call.reply["userList"].push_back({{"userId", person.id}, {"userName", person.name}, {"catId", person.icon},
                                              {"bedId", person.id % Beds + 1}});
        }
    }
}

// Somebody at the door with an urgent wish, another one every 18 minutes.
void GetVisitor(Call& call) {
    std::vector<Person> people = Neighbours(call);
    std::erase_if(people, [](const Person& person) { return person.otherOS != 0; });
    if (!people.empty()) {
        // The number of the 18-minute span picks the person, so asking again within it gives the
        // same one as long as the neighbours stay the same. With 7 people, span 10 picks index 3.
        List(call, {people[std::size_t(call.now / 1080) % people.size()]});
    }
}

// ------------------------------------------------------------------------------------------------------------- a visit

Json Describe(const Piece& piece) {
    return {{"itemId", piece.itemId}, {"identityNo", piece.identityNo}, {"x", piece.x}, {"y", piece.y}, {"r", piece.r},
            {"maxTime", piece.maxTime}, {"nowTime", piece.nowTime}, {"state09", piece.state09}, {"state10", piece.state10}};
}

void GetCityData(Call& call) {
    const auto person = Addressed(call, "userId");
    if (!person) {
        call.status = 404;
        return;
    }
    const Home home = LoadHome(call, *person);
    std::string floors;
    for (const std::int64_t floor : home.floors) {
        floors += (floors.empty() ? "" : ",") + std::to_string(floor);
    }
    // "extension" counts the floors beyond the first: floors "1,2,5" give 2. A home needs at least
    // one floor, for the size is unsigned and would wrap below zero. The two reward numbers pass
    // on -1, 0 or 5 from Worth.
    call.reply.update({{"userName", person->name}, {"userComment", person->comment}, {"extensionFloor", floors},
                       {"extension", home.floors.size() - 1}, {"isFriend", int(Has(call, "friends", person->id))},
                       {"voteRewardNum", Worth(call, "vote", person->id)},
                       {"sendStampRewardNum", Worth(call, "stamp", person->id)}, {"catExtra", home.cats},
                       {"strokeMax", DoneToday(call, "stroke" + std::to_string(person->id)) ? 0 : Strokes}});
    // The kind of the pieces is itself the key in the reply under which they are listed.
    for (const auto& [kind, pieces] : home.pieces) {
        for (const Piece& piece : pieces) {
            call.reply[kind].push_back(Describe(piece));
        }
    }
}

void VisitFriend(Call& call) {
    const auto person = Addressed(call, "friendId");
    if (!person) {
        return;
    }
    const std::string id = std::to_string(person->id);
    // This mark stays for good and feeds "isVisit"; the one of FirstToday below only keeps a
    // second visit on the same day from being noted.
    call.player->state["visited"][id] = true;
    if (!FirstToday(call, "visit" + id)) {
        return;
    }
    Do(call, "visit", person->id, call.player->number, 0, call.now);
    Return(call, "visit", *person, 0);
}

void StrokeAnimal(Call& call) {
    const auto person = Addressed(call, "friendId");
    // The count comes from the phone, so it is held to 0 to 3: 7 counts as 3, -2 as 0.
    const std::int64_t strokes = std::clamp<std::int64_t>(call.Number("strokeCount"), 0, Strokes);
    // FirstToday stands last because it uses up the day: a request without strokes or for nobody
    // must not cost the player today's points. A single stroke does use it up.
    if (person && strokes > 0 && FirstToday(call, "stroke" + std::to_string(person->id))) {
        EarnFriendPoints(call, strokes);
    }
}

void VoteFloor(Call& call) {
    const auto person = Addressed(call, "friendId");
    if (!person) {
        return;
    }
    const std::vector<std::int64_t> floors = LoadHome(call, *person).floors;
    // Asked before FirstToday notes the vote, since afterwards it would be -1. A floor that the
    // home does not have is refused before anything is noted, so the player can still vote today.
    const int thanks = Worth(call, "vote", person->id);
    if (thanks < 0 || std::ranges::find(floors, call.Number("floorId")) == floors.end()) {
        return;
    }
    FirstToday(call, "vote" + std::to_string(person->id));
    EarnFriendPoints(call, thanks);
    Do(call, "vote", person->id, call.player->number, call.Number("floorId"), call.now);
}

void GetVoteData(Call& call) {
    LetNeighboursLive(call);
    // Unseen votes, counted for each floor: votes for 2, 2 and 5 give floor 2 twice and floor 5
    // once. Votes dated later than now stay out until their time comes.
    Query row(call.database, "SELECT value, count(*) FROM deed WHERE receiver = ? AND kind = 'vote' AND time <= ? AND seen = 0"
                             " GROUP BY value", call.player->number, call.now);
    while (row.Next()) {
        call.reply["voteFloor"].push_back({{"floorId", row.Number(0)}, {"voteCount", row.Number(1)}});
    }
}

// From here on GetVoteData counts only votes that arrive later.
void ResetVoteFloor(Call& call) { MarkSeen(call, "vote"); }

// -------------------------------------------------------------------------------------------------------------- stamps

bool MaySend(Call& call, std::int64_t stamp) {
    const std::vector<std::int64_t> owned = OwnedStamps(call);
    return std::ranges::find(owned, stamp) != owned.end();
}

// One a day for each: a repeat of the same request earns nothing and sends nothing.
void SendStamp(Call& call) {
    const auto person = Addressed(call, "friendId");
    const std::int64_t stamp = call.Number("stampId");
    // An unknown person, a stamp the player does not own and a repeat all become -1, and nothing
    // is sent.
    const int thanks = person && MaySend(call, stamp) ? Worth(call, "stamp", person->id) : -1;
    if (thanks >= 0) {
        FirstToday(call, "stamp" + std::to_string(person->id));
        Do(call, "stamp", person->id, call.player->number, stamp, call.now);
        // The last value runs from 1 to 4 and follows from the stamp sent: stamp 10 gives 3.
        Return(call, "stamp", *person, 1 + stamp % 4);
    }
    // Here "friendPoint" is what this stamp earned and "receiveReward" what EarnFriendPoints
    // returns, the reverse of OpenFriend. A refusal shows as 0 and not as -1.
    call.reply["friendPoint"] = std::max(0, thanks);
    call.reply["receiveReward"] = EarnFriendPoints(call, std::max(0, thanks));
    // Tells whether another stamp would still be paid today. It is counted after this one was
    // noted, so the tenth already gives 0.
    call.reply["visitedFlag"] = int(CountToday(call, "stamp") < ThankedADay);
}

void GetStampData(Call& call) {
    LetNeighboursLive(call);
    // Lists seen and new stamps without marking them; payment is left to OpenFriend.
    for (const Deed& deed : Received(call, "stamp")) {
        const auto person = FindPerson(call, deed.sender);
        if (!person) {
            continue;
        }
        Json row = Row(call, *person);
        // Adds to the common row of a person what belongs to the stamp. "reply" tells what a stamp
        // sent back would bring today: 5, 0, or -1 if this person already got one.
        row.update({{"id", deed.id}, {"sendUserId", person->id}, {"otherOS", person->otherOS}, {"stampId", deed.value},
                    {"checkReceive", int(deed.seen)}, {"insertDatetime", DateText(deed.time)}, {"needVer", 0},
                    {"reply", Worth(call, "stamp", person->id)}});
        call.reply["stampData"].push_back(row);
    }
}

}

// The keys only point at their text, so they must be literals or something else that lives as long
// as the table.
const std::map<std::string_view, Handler> friendEndpoints = {
    {"/Friend/GetFriendList", GetFriendList},
    {"/Friend/GetRecommendedFriend", GetRecommendedFriend},
    {"/Friend/SearchFriend2", SearchFriend},
    {"/Friend/AddFriend2", AddFriend},
    {"/Friend/OpenFriend2", OpenFriend},
    {"/Friend/GetVisitedHistory", GetVisitedHistory},
    {"/Friend/CheckVisitedUser2", CheckVisitedUser},
    {"/Friend/GetVisitor", GetVisitor},
    {"/friend/loadOuchiUserList", LoadWalk},
    {"/Friend/GetCityData2", GetCityData},
    {"/Friend/VisitFriend2", VisitFriend},
    {"/Friend/StrokeAnimal2", StrokeAnimal},
    {"/Friend/VoteFloor2", VoteFloor},
    {"/Friend/GetVoteData", GetVoteData},
    {"/Friend/ResetVoteFloor", ResetVoteFloor},
    {"/Friend/SendStamp3", SendStamp},
    {"/Friend/GetStampData2", GetStampData},
};

}
