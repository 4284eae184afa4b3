// The way to the other players of the plaza. The game's server keeps matches; the phone joins one and asks it once a second: a
// turn brings what this player did and takes along what the others did since.
//
// It makes itself and outlives the scenes. A match that is lost is joined anew while the plaza goes on. What is said in a turn is
// for NetworkPlayer to write and read.
#pragma once

#include "app/Errand.h"
#include "engine/Clock.h"
#include "engine/Component.h"
#include "net/JsonController.h"

class NetworkManagerCustom : public Component {
public:
    static constexpr int OnePageRoomMax = 10;
    // Seconds: for a join; between turns; without an answer; between two tries to get back into a match.
    static constexpr double waitTime = 30, TurnSpan = 1, Patience = 20, RetrySpan = 10;

    // Joins a match and opens the plaza. The action runs, once, when there is none to join. Neither does who no longer waits for it.
    static void FindInternetMatch(Errand way, std::function<void()> failureAction);
    static void Disconnect();

    static bool isOnline();                      // in a match
    static unsigned networkId();                 // the player's there; 0 outside
    static void Send(std::string call);          // with the next turn

    struct Match {
        std::int64_t id = 0;
        std::string name;
        int size = 0;
        FIELDS(Match, id, name, size)
    };
    struct MatchList : Vm::Json::JsonBase {
        std::vector<Match> matches;
        FIELDS(MatchList, matches)
    };
    struct Joined : Vm::Json::JsonBase {
        std::int64_t networkId = 0, match = 0, heard = 0;
        std::string server;                      // where the turns go
        FIELDS(Joined, networkId, match, heard, server)
    };
    struct Event {
        std::int64_t player = 0;
        std::string call;
        FIELDS(Event, player, call)
    };
    struct Turn : Vm::Json::JsonBase {
        std::int64_t taken = 0, heard = 0;
        int rejoin = 0;
        std::vector<Event> events;
        FIELDS(Turn, taken, heard, rejoin, events)
    };

    FIELDS(NetworkManagerCustom, state)
    void OnStep() override;
    void OnPause() override;
    void OnResume() override;
    void OnDestroy() override { Instance = nullptr; }

    MEMBER_ENUM(State, Idle, Joining, Online, Lost)
    State state = State::Idle;

private:
    inline static Link<NetworkManagerCustom> Instance;
    static NetworkManagerCustom& Get();
    void ListMatches();
    void JoinMatch(std::int64_t id);
    void ConnectFailure();
    void Lose();
    void AskTurn();
    void HandleTurn(const Turn& reply);
    // For an answer: none when it comes too late, after another join or the end.
    std::function<NetworkManagerCustom*()> Current();

    std::function<void()> failureAction;
    std::optional<Errand> way;                   // on which the player waits
    int attempt = 0;                             // grows with each join and end
    double since = 0, answered = 0;              // of the last join or turn; of the last answer
    bool asking = false;
    Joined joined;
    std::vector<std::string> calls;              // not yet taken by the server …
    std::int64_t first = 1;                      // … and the number of the first one
};
