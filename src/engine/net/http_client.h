// Every request that leaves the program goes through here. None of them ever holds up a frame: other threads send,
// wait and read, several at a time, and the main thread takes the answers in the order of the requests.
//
//   client.Send({.url = "https://example.org/json"}, [](HttpAnswer answer) { ... });
//
// A host may also be served inside the process: the same requests then never see a network.
#pragma once
#include <atomic>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/base/workers.h"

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

class HttpClient {
public:
    using Server = std::function<HttpAnswer(const HttpRequest&)>;

    HttpClient();
    ~HttpClient();  // gives up what is under way; its answers never come

    // Requests to this host go to `server`, on one other thread, one after the other.
    void Serve(const std::string& host, Server server) { _servers[host] = std::move(server); }

    // `pack` finishes the request before it goes out, `read` looks at the answer: both on the other thread.
    struct OtherThread {
        std::function<void(HttpRequest&)> pack;
        std::function<void(HttpAnswer&)> read;
    };
    void Send(HttpRequest request, std::function<void(HttpAnswer)> done, OtherThread other = {});

    void TakeAnswers();  // at the beginning of each frame
    void Wait();         // until every request has its answer: for the clock that is stepped by hand

private:
    HttpAnswer Fetch(const HttpRequest& request) const;

    std::map<std::string, Server> _servers;
    std::atomic<bool> _closing = false;
    Workers _inside{1}, _web{8};
};
}
