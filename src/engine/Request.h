// One HTTP request: a GET, or a POST when it carries a form. It is never done inside the call that sends it, always
// ends, and runs on when nobody holds it.
//
//     auto request = Request::Send(url, {{"deviceId", id}, {"type", "3"}});
//     request->Then(*this, [this](Request& reply) { … });     dropped when this component is gone
//     request->Then([](Request& reply) { … });                heard whatever happens to the scene
//
// In a routine: `co_await Until([&request] { return request->done(); })`.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Component;

class Request : public std::enable_shared_from_this<Request> {
public:
    using Form = std::vector<std::pair<std::string, std::string>>;    // in this order; a key may come twice
    struct Limits {
        double seconds = 30;                     // of real time, pauses of the app included; 0: none
        double silentSeconds = 0;                // with less than 16 KB that came; 0: none
        std::size_t bytes = 64 << 20;
    };

    // The address is used as it is given. Plain http goes to this machine only.
    static std::shared_ptr<Request> Send(std::string url, Form form = {}) { return Send(url, form, Limits()); }
    static std::shared_ptr<Request> Send(std::string url, Form form, Limits limits);
    // The reply goes into that file; an error deletes it.
    static std::shared_ptr<Request> Download(std::string url, std::string file, Limits limits);
    ~Request();

    // What runs at the end, in this order, after success and failure alike.
    void Then(Component& owner, std::function<void(Request&)> ending);
    void Then(std::function<void(Request&)> ending);
    void Cancel();                               // ends it in silence

    bool done() const { return ended; }
    const std::string& error() const { return fault; }        // "" after a success; "HTTP error 404", whatever came with it
    bool timedOut() const { return late; }
    bool sent() const { return left; }                        // some of it has left: the server may have heard of it
    int status() const { return code; }                       // 0 when no server answered
    const std::string& bytes() const { return reply; }        // as far as they have come
    const std::string& text() const { return reply; }
    float progress() const;                      // 0 to 1; 0 while the length is unknown
    const std::string& url() const { return address; }

    inline static std::string language;          // in which the player reads: "ja", "zh-TW"; each server hears it

    static void RunAll();                        // once a step, by Game::Step
    // Bytes flow, but nobody is told: while the game is paused, and at the end of the program, which waits that long
    // at most for what was sent on the way out.
    static void GoOn(double mostSeconds = 0);
    static int running();

    // While the clock is held (tests, scripts), a step waits until all transfers have ended, so that nothing depends on
    // the network's pace. `slow` lets them take their time instead. With `delay`, the server hears what is asked from now on at once, but its
    // answer comes so many steps later: as over a slow net, and yet the same each time. What takes longer than its limit gets no answer.
    static void slow(bool slow);
    static void delay(int steps);

private:
    struct Transfer;
    struct Network;
    struct Ending;
    Request() = default;
    void Hear(std::string error);                // what has come of it, now or when the answer is due
    void End(std::string error);

    std::string address, fault, reply, file;
    Form form;
    Limits limits;
    bool ended = false, late = false, left = false;
    int code = 0;
    std::int64_t due = 0;                        // the step that hears of it
    std::vector<Ending> endings;
    std::unique_ptr<Transfer> transfer;          // while it runs
};
