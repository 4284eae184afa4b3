/*
 * Plays many guests against a server on this machine and prints how quickly it answers. Rush
 * spreads them over 16 threads; in each, Play connects and joins its guests, then sends one turn a
 * second for each until the end. Every thread writes only to its own Result, and Rush adds these
 * up after all threads have ended, so no lock is needed. The way of a word from guest to guest is
 * timed by the moment it carries, counted from a start that all threads share.
 */
#include "server/Rush.h"

#include "server/Call.h"

#include <fmt/format.h>

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <random>
#include <stdexcept>
#include <thread>
#include <utility>

namespace standin {
namespace {

using Clock = std::chrono::steady_clock;

double Milliseconds(Clock::duration time) { return std::chrono::duration<double, std::milli>(time).count(); }

// One connection that stays open, as a game's does.
class Line {
public:
    explicit Line(int port) : socket(::socket(AF_INET, SOCK_STREAM, 0)) {
        const sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(std::uint16_t(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
        const int yes = 1;
        const timeval patience{.tv_sec = 20};
        // Sends small requests at once; waiting to bundle them would distort the measured times.
        setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
        // After 20 seconds of silence recv fails and Post throws, so a stuck server can't block
        // the thread for ever.
        setsockopt(socket, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
        if (connect(socket, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0) {
            throw std::runtime_error("no connection");
        }
    }
    ~Line() { close(socket); }
    // A copy would close the same socket a second time.
    Line(const Line&) = delete;

    // The form must be encoded already, which is why the calls in Play have %09 for a tab. The
    // answer is read to its last byte, as a remainder would end up in the next answer on this
    // connection.
    Json Post(const std::string& path, const std::string& form) {
        const std::string request = fmt::format("POST {} HTTP/1.1\r\nHost: 127.0.0.1\r\nContent-Length: {}\r\n\r\n{}", path, form.size(), form);
        // With MSG_NOSIGNAL a closed connection gives an error here instead of a signal that ends
        // the process.
        if (send(socket, request.data(), request.size(), MSG_NOSIGNAL) != ssize_t(request.size())) {
            throw std::runtime_error("cut off");
        }
        std::string answer;
        std::size_t end = std::string::npos, length = 0;
        for (char bytes[16384]; end == std::string::npos || answer.size() < end + length;) {
            const ssize_t count = recv(socket, bytes, sizeof bytes, 0);
            if (count <= 0) {
                throw std::runtime_error("no answer");
            }
            answer.append(bytes, std::size_t(count));
            // Searches all that has come so far, because the blank line may be split between two
            // reads.
            if (end != std::string::npos || (end = answer.find("\r\n\r\n")) == std::string::npos) {
                continue;
            }
            end += 4;
            // 16 is the length of "Content-Length: ", which must be spelled just so. If the body
            // begins at 104 and has 50 bytes, the loop reads until 154.
            length = std::stoul(answer.substr(answer.find("Content-Length: ") + 16));
        }
        traffic += request.size() + answer.size();
        return Json::parse(answer.substr(end));
    }

    std::size_t traffic = 0;

private:
    int socket;
};

// `next` is the number of the guest's next call, `due` the time of its next turn, and `greets`
// says that it still has to show its cat.
struct Guest {
    std::unique_ptr<Line> line;
    std::string device;
    std::int64_t match = 0, heard = 0, next = 1;
    Clock::time_point due;
    bool greets = true;
};

struct Result {
    std::vector<double> answers, words;     // milliseconds
    std::size_t traffic = 0;
    int failures = 0, rejoins = 0;
};

void Join(Guest& guest) {
    const std::int64_t match = guest.line->Post("/Paradise/ListMatches", "device_id=" + guest.device)["matches"][0]["id"];
    const Json joined = guest.line->Post("/Paradise/JoinMatch", fmt::format("device_id={}&match={}", guest.device, match));
    guest.match = joined.value("match", std::int64_t(0));
    guest.heard = joined.value("heard", std::int64_t(0));
    // The plaza counts a new member's calls from 1 again.
    guest.next = 1;
}

// So many guests by turns, each once a second. A word carries the moment at which it was said.
void Play(int guests, int port, Clock::time_point start, Clock::time_point begin, Clock::time_point end, unsigned seed, Result& result) {
    // Seeded with the thread's number, so every run draws the same sequence.
    std::mt19937 chance(seed);
    std::vector<Guest> all(static_cast<std::size_t>(guests));
    // A word carries this as its id, which the plaza takes only from 1 to 100000; hence the + 1.
    // The longest run, 28 seconds of joining and 60 of play, stays below 100000 ms.
    const auto moment = [start] { return std::int64_t(Milliseconds(Clock::now() - start)) + 1; };
    for (Guest& guest : all) {
        try {
            guest.line = std::make_unique<Line>(port);
            guest.device = guest.line->Post("/user/updateUserStatus", "device_id=&user_name=Guest")["deviceId"];
            Join(guest);
            // Only the turns are to count, not the joining.
            guest.line->traffic = 0;
        } catch (const std::exception&) {
            result.failures++;
            guest.line.reset();
        }
        guest.due = begin + std::chrono::milliseconds(chance() % 1000);
    }
    std::erase_if(all, [](const Guest& guest) { return !guest.line; });
    // Every `due` grows by the same second, so once sorted, going round in a circle always meets
    // the guest who is due next.
    std::ranges::sort(all, {}, &Guest::due);
    for (std::size_t turn = 0; !all.empty(); turn++) {
        Guest& guest = all[turn % all.size()];
        std::this_thread::sleep_until(guest.due);
        if (Clock::now() >= end) {
            break;
        }
        // Counted from the planned time, not from now: a late thread catches up without sleeping
        // instead of slowing the pace.
        guest.due += std::chrono::seconds(1);
        // Its cat, for whoever has come; now and then a step, more rarely a word.
        std::string calls;
        const int x = int(chance() % 600) - 300, y = -80 - int(chance() % 320);
        if (std::exchange(guest.greets, false)) {
            calls = fmt::format("CreateCat%09{}%090%090%09{}%09{}%090%09JP%09Guest", chance() % 30 + 1, x, y);
        } else if (chance() % 5 == 0) {
            calls = fmt::format("MoveCat%09{}%09{}%090", x, y);
        } else if (chance() % 10 == 0) {
            // Reached in four of five turns and true in one of ten, so about 8 turns in 100 bring
            // a word.
            calls = fmt::format("SendMessage%092%09{}%091", moment());
        }
        try {
            const auto asked = Clock::now();
            const Json reply = guest.line->Post("/Paradise/Turn", fmt::format("device_id={}&match={}&heard={}&first={}&calls={}",
                                                guest.device, guest.match, guest.heard, guest.next, calls));
            result.answers.push_back(Milliseconds(Clock::now() - asked));
            // A reply without "rejoin" counts as one that asks for it.
            if (reply.value("rejoin", 1) != 0) {
                result.rejoins++;
                Join(guest);
                continue;
            }
            // After a failed turn both stay as they were, so the next one asks from the same
            // place.
            guest.heard = reply["heard"], guest.next = reply["taken"].get<std::int64_t>() + 1;
            for (const Json& event : reply["events"]) {
                const std::vector<std::string> call = Split(event["call"].get<std::string>(), '\t');
                if (call[0] == "SendMessage") {
                    // This includes the wait for the listener's next turn, up to about a second,
                    // so it is far longer than an answer takes.
                    result.words.push_back(double(moment() - ToNumber(call[2])));
                }
                // A newcomer isn't sent earlier events, so the cat is created again for it on the
                // next turn.
                guest.greets |= call[0] == "Join";
            }
        } catch (const std::exception&) {
            result.failures++;
        }
    }
    for (const Guest& guest : all) {
        result.traffic += guest.line->traffic;
    }
}

// Sorts the caller's list. The shares are places in it, rounded down: of 200 times, half is at
// index 99 and 99 % at 197.
std::string Describe(std::vector<double>& times) {
    if (times.empty()) {
        return "none";
    }
    std::ranges::sort(times);
    const auto part = [&times](double share) { return times[std::size_t(double(times.size() - 1) * share)]; };
    return fmt::format("half within {:.1f} ms, 99 % within {:.1f} ms, the last {:.1f} ms", part(0.5), part(0.99), times.back());
}

}

bool Rush(int players, int seconds, const std::string& address) {
    constexpr int Most = 9000, Threads = 16;
    const std::string here = "http://127.0.0.1:";
    if (!address.starts_with(here)) {
        throw std::runtime_error("only a server of this machine");
    }
    // Only the port is taken from the address; Line connects to the loopback address in any case.
    const int port = int(ToNumber(address.substr(here.size())));
    players = std::clamp(players, 1, Most), seconds = std::clamp(seconds, 1, 60);
    const auto start = Clock::now();
    // 3 ms a player: 9000 of them get 28 seconds to join.
    const auto begin = start + std::chrono::milliseconds(1000 + players * 3);       // by then all have joined
    // Full size from the beginning, because the threads hold references into it.
    std::vector<Result> results(Threads);
    std::vector<std::thread> threads;
    for (int i = 0; i < Threads; i++) {
        // The rounded shares add up to all players: of 20, twelve threads get one each and four
        // get two.
        threads.emplace_back(Play, (players + i) / Threads, port, start, begin, begin + std::chrono::seconds(seconds), unsigned(i),
                             std::ref(results[std::size_t(i)]));
    }
    for (std::thread& thread : threads) {
        thread.join();
    }
    Result all;
    for (const Result& result : results) {
        all.answers.insert(all.answers.end(), result.answers.begin(), result.answers.end());
        all.words.insert(all.words.end(), result.words.begin(), result.words.end());
        all.traffic += result.traffic, all.failures += result.failures, all.rejoins += result.rejoins;
    }
    fmt::print("{} players for {} s: {} turns, {} failed, {} had to join anew, {:.2f} KB a second for each\n", players, seconds,
               all.answers.size(), all.failures, all.rejoins, double(all.traffic) / 1024 / players / seconds);
    fmt::print("answers: {}\nwords from one to another: {}\n", Describe(all.answers), Describe(all.words));
    // Slow answers alone don't make the run fail.
    return all.failures == 0 && all.rejoins == 0;
}

}
