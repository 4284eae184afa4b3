// The game server and file server of this machine, for playing without the real ones. Tests run one inside their
// process and can disturb it; standin-server (main.cpp) is the same as a program. docs/server.md tells the rest.
#pragma once

#include "server/Http.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class Server {
public:
    struct Options {
        std::string content;            // what the content builder made: its packages/ are served; "" = the build's own
        std::string replies;            // the reply files; "" = server/replies of the sources
        std::string data = ":memory:";  // the folder that keeps what players uploaded, or only for this run
        int port = 0;                   // 0 = a free one
        bool remember = true;           // every request, for requests()
        std::function<double()> clock;  // seconds since 1970 in UTC; none = usualClock
    };
    static std::function<double()> usualClock;      // the machine's; tests set it, so that no day ends while they play

    // Answers from here on, on threads of its own, to this machine only. Throws when the port is taken.
    explicit Server(Options options);
    Server() : Server(Options()) {}
    ~Server();

    int port() const;
    // The one address that stands for all three hosts: "http://127.0.0.1:PORT".
    std::string address() const;
    // From here on nobody answers; a new server may take the same port.
    void Stop();

    using Request = standin::Http::Request;
    // What was asked so far, in order; only of one path when it is given.
    std::vector<Request> requests(const std::string& path = "") const;
    // How often this package was handed out whole, of all packages when no name is given.
    int downloads(const std::string& package = "") const;

    struct Trouble {
        double delay = 0;       // seconds before the answer
        bool never = false;     // no answer until Mend or Stop
        int status = 200;       // this HTTP status above the usual answer; 4xx: refused, and nothing was done
        bool cut = false;       // the connection breaks in the middle of the answer
    };
    // For each request of a path from now on; a path that ends with "*" means all that begin like it.
    void Disturb(const std::string& path, Trouble trouble);
    // Exactly this text in place of the usual answer; a path may end with "*" here, too.
    void Answer(const std::string& path, std::string text);
    // Ends every disturbance and every given answer; those who still wait are answered.
    void Mend();

    // The next upload of this device is told to load its state from here again, over its own.
    void AskToReload(const std::string& deviceId);

private:
    struct Inside;
    std::unique_ptr<Inside> inside;
};
