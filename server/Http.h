// The HTTP library's server with another way to wait: one thread watches all connections, and a request goes to a worker
// only when all of it has come. So thousands of connections may stay open, and whoever is silent or slow holds up nobody.
#pragma once

#include <httplib.h>

#include <chrono>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <thread>

namespace standin {

class Http : public httplib::Server {
public:
    Http(std::size_t workers, std::size_t longestBody);
    ~Http() override;
    // After the library's own stop(): ends every connection and waits for the workers.
    void Finish();

private:
    struct Connection;
    class Stream;

    bool process_and_close_socket(socket_t socket) override;    // by the library, for each new connection
    void Watch();
    void Receive(Connection& connection);
    void Answer(Connection& connection);
    void WaitForMore(Connection& connection);
    void Close(Connection& connection);
    void CloseIdle();

    const std::size_t longestBody;
    const int events, end;              // what epoll waits for; the latter tells the watcher to go
    httplib::ThreadPool workers;
    std::mutex mutex;
    std::map<int, std::unique_ptr<Connection>> connections;
    std::atomic<bool> finished = false;
    std::thread watcher;
};

}
