// The HTTP client, for every request that leaves the program. None ever holds up a frame: other threads send,
// wait and read, several at a time.
//
//   HttpAnswer answer = co_await HttpClient::Get().Send({.url = "https://example.org/json"});
//
// A host may also be served inside the process: the same requests then never see a network.
#pragma once
#include <atomic>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/base/workers.h"
#include "engine/time/task.h"

namespace Orvane::inline Engine {

struct HttpRequest {
    std::string url;
    std::string method = "GET";
    std::vector<std::string> headers;  // "Name: value"
    std::string body;
    double timeout = 15;  // seconds

    std::string Path() const;  // without host and query
    std::string Host() const;
    std::string Header(std::string_view name) const;  // its value, or nothing
};

struct HttpAnswer {
    enum class State { Finished, Error, Aborted, TimedOut };
    State state = State::Finished;  // finished is what brought an answer, also one that says 500
    int status = 200;
    std::string body;
    std::string error;  // what went wrong, when it is not finished
};

// Lives inside a game loop, which hands its answers on.
class HttpClient {
public:
    using Server = std::function<HttpAnswer(const HttpRequest&)>;

    HttpClient();
    ~HttpClient();  // gives up what is under way
    HttpClient(const HttpClient&) = delete;
    static HttpClient& Get() { return *_current; }

    // Requests to this host go to `server`, on one other thread, one after the other.
    void Serve(const std::string& host, Server server) { _servers[host] = std::move(server); }
    bool IsServed(const std::string& host) const { return _servers.contains(host); }

    // `pack` finishes the request before it goes out, `read` looks at what came back: both on the other thread.
    struct OtherThread {
        std::function<void(HttpRequest&)> pack;
        std::function<void(HttpAnswer&)> read;
    };
    Task<HttpAnswer> Send(HttpRequest request, OtherThread other = {});

private:
    HttpAnswer Exchange(HttpRequest& request, const OtherThread& other, const Server& server) const;
    HttpAnswer Fetch(const HttpRequest& request) const;

    std::map<std::string, Server> _servers;
    std::atomic<bool> _closing = false;
    Workers _inside{1}, _web{8};
    HttpClient* _outer;
    static inline HttpClient* _current = nullptr;
};
}
