#include "social/NetworkManagerCustom.h"

#include "app/SceneManager2.h"
#include "data/Global.h"
#include "engine/Clock.h"
#include "engine/Text.h"
#include "net/URL.h"
#include "social/NetworkPlayer.h"
#include "social/ParadiseManager.h"

#include <algorithm>

COMPONENT(NetworkManagerCustom)

using Velmora::Scenic::WWW::Json::URL;

NetworkManagerCustom& NetworkManagerCustom::Get() {
    if (!Instance) {
        SceneObject& made = SceneObject::Create("Network");
        made.KeepAcrossScenes();
        Instance = made.AddComponent<NetworkManagerCustom>();
    }
    return *Instance;
}

bool NetworkManagerCustom::isOnline() { return Instance && Instance->state == State::Online; }
unsigned NetworkManagerCustom::networkId() { return isOnline() ? unsigned(Instance->joined.networkId) : 0; }

std::function<NetworkManagerCustom*()> NetworkManagerCustom::Current() {
    return [self = Link<NetworkManagerCustom>(*this), asked = attempt] { return self && self->attempt == asked ? self.get() : nullptr; };
}

// ------------------------------------------------------------------------------------------------------------- joining

void NetworkManagerCustom::FindInternetMatch(Errand way, std::function<void()> failureAction) {
    NetworkManagerCustom& self = Get();
    self.failureAction = std::move(failureAction);
    self.way = std::move(way);
    self.state = State::Joining;
    self.ListMatches();
}

void NetworkManagerCustom::ListMatches() {
    attempt++;
    since = Clock::realSeconds();
    const auto current = Current();
    Vm::Json::JsonController<MatchList>(
        URL::Paradise("ListMatches"), [current](MatchList& reply) {
            if (NetworkManagerCustom* self = current()) {
                const auto end = reply.matches.begin() + std::min<std::ptrdiff_t>(std::ssize(reply.matches), OnePageRoomMax);
                const auto match = std::find_if(reply.matches.begin(), end, [](const Match& one) {
                    return one.size > 0 && one.name.find("Host") != std::string::npos;
                });
                match != end ? self->JoinMatch(match->id) : self->ConnectFailure();
            }
        },
        [current] {
            if (NetworkManagerCustom* self = current()) {
                self->ConnectFailure();
            }
        },
        {{"device_id", Global::deviceId}});
}

void NetworkManagerCustom::JoinMatch(std::int64_t id) {
    since = Clock::realSeconds();
    const auto current = Current();
    Vm::Json::JsonController<Joined>(
        URL::Paradise("JoinMatch"), [current](Joined& reply) {
            NetworkManagerCustom* self = current();
            if (!self) {
                return;
            }
            const bool again = self->state == State::Lost;
            self->joined = reply;
            self->state = State::Online;
            self->calls.clear();
            self->first = 1;
            self->asking = false;
            self->since = 0;
            self->answered = Clock::realSeconds();
            NetworkPlayer::SetReady(true);
            if (again) {
                ParadiseManager::Instance->Announce();
            } else if (!std::exchange(self->way, std::nullopt)->End()) {
                Disconnect();
            } else {
                ParadiseManager::isNetwork = true;
                SceneManager2::To("Paradise");
            }
        },
        [current] {
            if (NetworkManagerCustom* self = current()) {
                self->ConnectFailure();
            }
        },
        {{"device_id", Global::deviceId}, {"match", id}});
}

void NetworkManagerCustom::ConnectFailure() {
    attempt++;                                   // an answer that still comes has no effect
    if (state == State::Lost) {
        return;                                  // tried again soon
    }
    state = State::Idle;
    const auto action = std::exchange(failureAction, nullptr);
    if (auto waited = std::exchange(way, std::nullopt); waited && waited->End() && action) {
        action();
    }
}

void NetworkManagerCustom::Disconnect() {
    if (!Instance || Instance->state == State::Idle) {
        return;
    }
    Instance->state = State::Idle;
    Instance->attempt++;
    Instance->failureAction = nullptr;
    Vm::Json::JsonController<Vm::Json::JsonBase>(URL::Paradise("LeaveMatch"), nullptr, nullptr, {{"device_id", Global::deviceId}});
}

void NetworkManagerCustom::OnPause() {
    if (isOnline()) {
        Disconnect();
        if (ParadiseManager::Instance) {
            ParadiseManager::Instance->ExitFromPause();
        }
    }
}

// Nobody was waited for meanwhile. A phone that slept has lost what it asked for on its way out.
void NetworkManagerCustom::OnResume() {
    since = answered = Clock::realSeconds();
    if (state == State::Joining) {
        ListMatches();
    }
}

// ---------------------------------------------------------------------------------------------------------------- turns

void NetworkManagerCustom::OnStep() {
    const double now = Clock::realSeconds();
    switch (state) {
    case State::Idle: break;
    case State::Joining:
        if (now - since > waitTime) {
            ConnectFailure();
        }
        break;
    case State::Lost:
        if (!ParadiseManager::Instance) {
            Disconnect();
        } else if (now - since > RetrySpan) {
            ListMatches();
        }
        break;
    case State::Online:
        if (ParadiseManager::Instance && now - answered > Patience) {
            Lose();
        } else if (ParadiseManager::Instance && !asking && now - since >= TurnSpan) {
            AskTurn();
        }
        break;
    }
}

// The others go, and the plaza goes on until a match is found again.
void NetworkManagerCustom::Lose() {
    state = State::Lost;
    ParadiseManager::Instance->DeleteAllCats();
    ListMatches();
}

void NetworkManagerCustom::Send(std::string call) {
    constexpr std::size_t most = 100;            // of somebody who can't be reached
    if (!isOnline()) {
        return;
    }
    const std::vector<std::string>& calls = Instance->calls;
    const bool repeats = !calls.empty() && calls.back() == call;         // as when many arrive at once and all greet
    if (!repeats && calls.size() < most) {
        Instance->calls.push_back(std::move(call));
    }
}

void NetworkManagerCustom::AskTurn() {
    asking = true;
    since = Clock::realSeconds();
    const auto current = Current();
    const std::string server = joined.server.empty() ? URL::AWSCommon() : joined.server;
    Vm::Json::JsonController<Turn>(
        server + "/Paradise/Turn", [current](Turn& reply) {
            if (NetworkManagerCustom* self = current()) {
                self->asking = false;
                self->HandleTurn(reply);
            }
        },
        [current] {
            if (NetworkManagerCustom* self = current()) {
                self->asking = false;
            }
        },
        {{"device_id", Global::deviceId}, {"match", joined.match}, {"heard", joined.heard}, {"first", first}, {"calls", Join(calls, "\n")}});
}

void NetworkManagerCustom::HandleTurn(const Turn& reply) {
    answered = Clock::realSeconds();
    if (reply.rejoin) {
        Lose();
        return;
    }
    const std::int64_t taken = std::clamp<std::int64_t>(reply.taken - first + 1, 0, std::ssize(calls));
    calls.erase(calls.begin(), calls.begin() + taken);
    first += taken;
    joined.heard = reply.heard;
    for (const Event& event : reply.events) {
        if (event.player > 0 && event.player != joined.networkId) {
            NetworkPlayer::Receive(unsigned(event.player), event.call);
        }
    }
}
