#include "server/Http.h"

#include <poll.h>
#include <sys/epoll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cctype>
#include <charconv>
#include <stdexcept>

using namespace std::chrono_literals;
namespace standin {
namespace {

constexpr std::size_t LongestHeader = 32 << 10;
constexpr auto KeptOpen = 75s;          // without a request
constexpr auto SlowestRequest = 15s;    // from its first byte to its last
constexpr int ReadTime = 5000;          // milliseconds for a worker that must wait after all

enum class Arrived { Part, Whole, TooLarge };

// Only what is needed to know where a request ends; the library reads it properly.
Arrived Look(const std::string& request, std::size_t longestBody) {
    const std::size_t end = request.find("\r\n\r\n");
    if (end == std::string::npos) {
        return request.size() > LongestHeader ? Arrived::TooLarge : Arrived::Part;
    }
    std::string header = request.substr(0, end + 2);
    std::ranges::transform(header, header.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
    // These only go on when they are answered or read.
    if (header.find("\r\nexpect:") != std::string::npos || header.find("\r\ntransfer-encoding:") != std::string::npos) {
        return Arrived::Whole;
    }
    const std::string name = "\r\ncontent-length:";
    const std::size_t at = header.find(name);
    std::size_t length = 0;
    if (at != std::string::npos) {
        const std::size_t first = header.find_first_not_of(' ', at + name.size());
        const char* last = header.data() + header.size();
        if (first == std::string::npos || std::from_chars(header.data() + first, last, length).ec != std::errc()) {
            return Arrived::TooLarge;
        }
    }
    if (length > longestBody) {
        return Arrived::TooLarge;
    }
    return request.size() >= end + 4 + length ? Arrived::Whole : Arrived::Part;
}

}

struct Http::Connection {
    int socket;
    std::string received;               // and not yet read by a worker
    std::chrono::steady_clock::time_point since = std::chrono::steady_clock::now();
    bool busy = false;                  // with a worker
};

// What a worker reads: first what has come already.
class Http::Stream : public httplib::Stream {
public:
    explicit Stream(Connection& connection) : connection(connection) {}

    bool is_readable() const override { return position < connection.received.size() || Wait(POLLIN); }
    bool is_writable() const override { return Wait(POLLOUT); }
    ssize_t read(char* to, std::size_t size) override {
        std::string& received = connection.received;
        if (position == received.size()) {
            char more[16384];
            const ssize_t count = Wait(POLLIN) ? recv(connection.socket, more, sizeof more, 0) : -1;
            if (count <= 0) {
                return count;
            }
            received.assign(more, std::size_t(count));
            position = 0;
        }
        const std::size_t count = std::min(size, received.size() - position);
        received.copy(to, count, position);
        position += count;
        return ssize_t(count);
    }
    ssize_t write(const char* from, std::size_t size) override {
        return Wait(POLLOUT) ? send(connection.socket, from, size, MSG_NOSIGNAL) : -1;
    }
    void get_remote_ip_and_port(std::string& ip, int& port) const override { ip = "127.0.0.1", port = 0; }
    void get_local_ip_and_port(std::string& ip, int& port) const override { ip = "127.0.0.1", port = 0; }
    socket_t socket() const override { return connection.socket; }

    void Forget() { connection.received.erase(0, position); }   // what the worker has read

private:
    bool Wait(short what) const {
        pollfd one{connection.socket, what, 0};
        return poll(&one, 1, ReadTime) > 0;
    }

    Connection& connection;
    std::size_t position = 0;
};

Http::Http(std::size_t workers, std::size_t longestBody)
    : longestBody(longestBody), events(epoll_create1(EPOLL_CLOEXEC)), end(eventfd(0, EFD_CLOEXEC)), workers(workers) {
    epoll_event event{.events = EPOLLIN, .data = {.fd = end}};
    if (epoll_ctl(events, EPOLL_CTL_ADD, end, &event) != 0) {
        throw std::runtime_error("can't wait for connections");
    }
    // The library hands each new connection to a queue of its own; there is nothing to wait for in it.
    struct AtOnce : httplib::TaskQueue {
        void enqueue(std::function<void()> task) override { task(); }
        void shutdown() override {}
    };
    new_task_queue = [] { return new AtOnce; };
    set_keep_alive_timeout(std::chrono::seconds(KeptOpen).count());
    set_keep_alive_max_count(1000000);
    watcher = std::thread([this] { Watch(); });
}

Http::~Http() {
    Finish();
    close(events);
    close(end);
}

void Http::Finish() {
    if (finished.exchange(true)) {
        return;
    }
    eventfd_write(end, 1);
    watcher.join();
    {
        std::lock_guard lock(mutex);
        for (const auto& [socket, connection] : connections) {
            ::shutdown(socket, SHUT_RDWR);
        }
    }
    workers.shutdown();
    for (const auto& [socket, connection] : connections) {
        close(socket);
    }
    connections.clear();
}

bool Http::process_and_close_socket(socket_t socket) {
    std::lock_guard lock(mutex);
    connections[socket] = std::make_unique<Connection>(socket);
    epoll_event event{.events = EPOLLIN | EPOLLONESHOT, .data = {.fd = socket}};
    epoll_ctl(events, EPOLL_CTL_ADD, socket, &event);
    return true;
}

void Http::Watch() {
    epoll_event ready[256];
    auto swept = std::chrono::steady_clock::now();
    while (!finished) {
        const int count = epoll_wait(events, ready, std::size(ready), 1000);
        for (int i = 0; i < count && !finished; i++) {
            Connection* connection;
            {
                std::lock_guard lock(mutex);
                connection = connections.at(ready[i].data.fd).get();
            }
            Receive(*connection);
        }
        if (std::chrono::steady_clock::now() - swept > 1s) {
            CloseIdle();
            swept = std::chrono::steady_clock::now();
        }
    }
}

void Http::Receive(Connection& connection) {
    if (connection.received.empty()) {
        connection.since = std::chrono::steady_clock::now();
    }
    char more[65536];
    ssize_t count;
    while ((count = recv(connection.socket, more, sizeof more, MSG_DONTWAIT)) > 0) {
        connection.received.append(more, std::size_t(count));
        if (connection.received.size() > longestBody + LongestHeader) {
            break;
        }
    }
    if (count == 0 || (count < 0 && errno != EAGAIN && errno != EWOULDBLOCK)) {
        return Close(connection);
    }
    switch (Look(connection.received, longestBody)) {
    case Arrived::Part: return WaitForMore(connection);
    case Arrived::TooLarge: {
        const std::string refusal = "HTTP/1.1 413 Payload Too Large\r\nContent-Length: 0\r\nConnection: close\r\n\r\n";
        send(connection.socket, refusal.data(), refusal.size(), MSG_NOSIGNAL | MSG_DONTWAIT);
        return Close(connection);
    }
    case Arrived::Whole:
        {
            std::lock_guard lock(mutex);
            connection.busy = true;
        }
        workers.enqueue([this, &connection] { Answer(connection); });
    }
}

void Http::Answer(Connection& connection) {
    do {
        Stream stream(connection);
        bool closed = false;
        if (!process_request(stream, false, closed, nullptr) || closed || finished) {
            return Close(connection);
        }
        stream.Forget();
    } while (Look(connection.received, longestBody) == Arrived::Whole);
    connection.since = std::chrono::steady_clock::now();
    WaitForMore(connection);
}

void Http::WaitForMore(Connection& connection) {
    std::lock_guard lock(mutex);
    connection.busy = false;
    epoll_event event{.events = EPOLLIN | EPOLLONESHOT, .data = {.fd = connection.socket}};
    epoll_ctl(events, EPOLL_CTL_MOD, connection.socket, &event);
}

void Http::Close(Connection& connection) {
    std::lock_guard lock(mutex);
    const int socket = connection.socket;
    connections.erase(socket);          // before another connection can get the same number
    ::shutdown(socket, SHUT_RDWR);
    close(socket);
}

void Http::CloseIdle() {
    const auto now = std::chrono::steady_clock::now();
    std::lock_guard lock(mutex);
    std::erase_if(connections, [&](const auto& entry) {
        const Connection& connection = *entry.second;
        const bool over = !connection.busy && now - connection.since > (connection.received.empty() ? KeptOpen : SlowestRequest);
        if (over) {
            close(connection.socket);
        }
        return over;
    });
}

}
