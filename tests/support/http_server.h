// An HTTP server for this machine, one request after the other: what the program serves inside itself, over a real
// connection. A request that is no HTTP, too large or too slow gets its connection closed.
#pragma once
#include <atomic>
#include <optional>
#include <thread>

#include "engine/net/http_client.h"

namespace Orvane {

class HttpServer {
public:
    HttpServer(int port, HttpClient::Server server);  // 0 takes any free port
    ~HttpServer();
    int Port() const { return _port; }

private:
    void KeepAnswering();
    void Answer(int connection) const;

    HttpClient::Server _server;
    int _socket = -1, _port = 0;
    std::atomic<bool> _closing = false;
    std::thread _thread;
};

// The request in a text, or none while it is not whole. Throws when it never will be one.
std::optional<HttpRequest> ReadHttpRequest(std::string_view text);
}
