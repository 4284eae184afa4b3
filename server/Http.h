// A small HTTP server for this machine. Each connection has a thread of its own, so whoever is silent or slow holds up
// nobody, and a handler may take its time.
#pragma once

#include <chrono>
#include <functional>
#include <string>
#include <utility>
#include <vector>

struct MHD_Daemon;

namespace standin {

class Http {
public:
    struct Request {
        std::string path;
        std::vector<std::pair<std::string, std::string>> form;    // in the order sent: what the address asks, then what was posted
        std::string language;                                     // of who asks: "ja"
        std::string operator[](const std::string& key) const;     // the first of that key, "" when absent
    };
    struct Reply {
        int status = 200;
        std::string text;
        const char* type = "application/json";
        bool cut = false;                       // the connection breaks in the middle of the text
        std::chrono::milliseconds pause{};      // before each byte
    };
    using Handler = std::function<Reply(const Request&)>;

    // Answers from here on; port 0 = a free one. Throws when it is taken.
    Http(int port, Handler handler);
    ~Http() { Stop(); }
    Http(const Http&) = delete;

    int port() const { return bound; }
    // Ends every connection, and waits for the handlers that still run.
    void Stop();

private:
    const Handler handler;
    MHD_Daemon* daemon;
    int bound = 0;
};

}
