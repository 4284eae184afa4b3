#include "server/Http.h"

#include "server/Call.h"

#include <fmt/format.h>

#include <microhttpd.h>
#include <netinet/in.h>

#include <algorithm>
#include <memory>
#include <stdexcept>
#include <thread>

using namespace std::chrono_literals;
namespace standin {
namespace {

constexpr std::size_t LongestPath = 200, LongestBody = 4 << 20;
constexpr auto SlowestBody = 15s;
constexpr unsigned KeptOpen = 75;               // seconds without a byte
constexpr unsigned MostConnections = 10000;
constexpr unsigned MostWaiting = 4096;          // for their connection; those beyond it try again after a second

struct Arriving {
    Http::Request request;
    std::string body;
    std::chrono::steady_clock::time_point since = std::chrono::steady_clock::now();
};

std::string Decode(std::string text) {
    std::ranges::replace(text, '+', ' ');
    text.resize(MHD_http_unescape(text.data()));
    return text;
}

void ReadForm(const std::string& body, Http::Request& request) {
    for (const std::string& pair : Split(body, '&')) {
        if (!pair.empty()) {
            const std::size_t equals = std::min(pair.find('='), pair.size());
            request.form.emplace_back(Decode(pair.substr(0, equals)), Decode(pair.substr(std::min(equals + 1, pair.size()))));
        }
    }
}

MHD_Result Send(MHD_Connection* connection, const Http::Reply& reply) {
    MHD_Response* response;
    if (reply.cut || reply.pause > 0ms) {
        const auto read = [](void* from, std::uint64_t at, char* to, std::size_t most) -> ssize_t {
            const auto& [status, text, type, cut, pause] = *static_cast<Http::Reply*>(from);
            const std::size_t end = cut ? text.size() / 2 : text.size();
            if (at >= end) {
                return MHD_CONTENT_READER_END_WITH_ERROR;
            }
            std::this_thread::sleep_for(pause);
            return ssize_t(text.copy(to, std::min(pause > 0ms ? 1 : most, end - at), at));
        };
        response = MHD_create_response_from_callback(reply.text.size() + reply.cut, 16 << 10, read, new Http::Reply(reply),
                                                     [](void* held) { delete static_cast<Http::Reply*>(held); });
    } else {
        response = MHD_create_response_from_buffer(reply.text.size(), const_cast<char*>(reply.text.data()), MHD_RESPMEM_MUST_COPY);
    }
    MHD_add_response_header(response, MHD_HTTP_HEADER_CONTENT_TYPE, reply.type);
    const MHD_Result result = MHD_queue_response(connection, unsigned(reply.status), response);
    MHD_destroy_response(response);
    return result;
}

// Called when a request's header has come, for each piece of its body, and when all of it is there.
MHD_Result Hear(void* handler, MHD_Connection* connection, const char* path, const char*, const char*, const char* piece,
                std::size_t* size, void** kept) {
    auto* arriving = static_cast<Arriving*>(*kept);
    if (!arriving) {
        const char* language = MHD_lookup_connection_value(connection, MHD_HEADER_KIND, MHD_HTTP_HEADER_ACCEPT_LANGUAGE);
        *kept = arriving = new Arriving{.request = {path, {}, language ? language : ""}};
        const auto add = [](void* form, MHD_ValueKind, const char* key, const char* value) {
            static_cast<decltype(Http::Request::form)*>(form)->emplace_back(key, value ? value : "");
            return MHD_YES;
        };
        MHD_get_connection_values(connection, MHD_GET_ARGUMENT_KIND, add, &arriving->request.form);
        return MHD_YES;
    }
    std::string& body = arriving->body;
    if (*size > 0) {
        // One that is too long is heard to its end, or nobody would read the refusal.
        body.append(piece, std::min(*size, LongestBody + 1 - body.size()));
        *size = 0;
        return std::chrono::steady_clock::now() - arriving->since < SlowestBody ? MHD_YES : MHD_NO;
    }
    if (arriving->request.path.size() > LongestPath) {
        return Send(connection, {414, "too long", "text/plain"});
    }
    if (body.size() > LongestBody) {
        return Send(connection, {413, "too long", "text/plain"});
    }
    ReadForm(body, arriving->request);
    return Send(connection, (*static_cast<const Http::Handler*>(handler))(arriving->request));
}

void Forget(void*, MHD_Connection*, void** kept, MHD_RequestTerminationCode) { delete static_cast<Arriving*>(*kept); }

}

Http::Http(int port, Handler answer) : handler(std::move(answer)) {
    const sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(std::uint16_t(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    daemon = MHD_start_daemon(MHD_USE_AUTO | MHD_USE_INTERNAL_POLLING_THREAD | MHD_USE_THREAD_PER_CONNECTION, std::uint16_t(port),
                              nullptr, nullptr, Hear, const_cast<Handler*>(&handler),
                              MHD_OPTION_SOCK_ADDR, &address,
                              MHD_OPTION_NOTIFY_COMPLETED, Forget, nullptr,
                              MHD_OPTION_CONNECTION_TIMEOUT, KeptOpen,
                              MHD_OPTION_CONNECTION_LIMIT, MostConnections,
                              MHD_OPTION_LISTEN_BACKLOG_SIZE, MostWaiting,
                              MHD_OPTION_END);
    if (!daemon) {
        throw std::runtime_error(fmt::format("port {} is taken", port));
    }
    bound = MHD_get_daemon_info(daemon, MHD_DAEMON_INFO_BIND_PORT)->port;
}

void Http::Stop() {
    if (daemon) {
        MHD_stop_daemon(std::exchange(daemon, nullptr));
    }
}

std::string Http::Request::operator[](const std::string& key) const {
    const auto found = std::ranges::find(form, key, &std::pair<std::string, std::string>::first);
    return found == form.end() ? "" : found->second;
}

}
