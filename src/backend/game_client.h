// Client of the game server: one function a request, failures as exceptions. It keeps no session; whoever signs in gets
// one and shows it with every other request. backend/game_protocol.h describes the wire.
#pragma once
#include <functional>

#include "engine/net/http_client.h"
#include "environment.h"
#include "game_protocol.h"

namespace Orvane {

// The server refused. Without an answer it is any other exception.
struct ApiError : std::runtime_error {
    explicit ApiError(const ServerError& error) : runtime_error(error.message), code(error.code) {}
    ServerCode code;
};

struct ServerSession {
    std::string authToken, refreshToken, userId;
    int64_t ends = 0, refreshEnds = 0;  // seconds since 1970

    ServerSession(std::string authToken, std::string refreshToken);  // throws when they are no tokens
    bool IsExpired() const;
    bool IsRefreshExpired() const;
};

class GameClient {
public:
    explicit GameClient(const EnvironmentData& environment) : _environment(environment) {}
    std::string Address() const { return _environment.ToString(); }

    struct Retries {
        double baseDelay = 0;  // seconds; doubles from one to the next
        int most = 0;
        std::function<void(int number)> listener;
    };
    Retries retries;  // of requests that got no answer
    double timeout = 15;

    Task<ServerSession> AuthenticateDevice(std::string device) const;  // an unknown one gets an account
    Task<AccountRecord> GetAccount(ServerSession session) const;
    Task<> Link(ServerSession session, std::string provider, std::string token) const;
    Task<RpcResponse> Rpc(ServerSession session, std::string procedure, std::string request) const;
    // What makes the request's text runs on another thread: for what takes long to pack.
    Task<RpcResponse> Rpc(ServerSession session, std::string procedure, std::function<std::string()> pack) const;

private:
    Task<std::string> Ask(std::string what, std::string header, std::function<std::string()> pack) const;
    EnvironmentData _environment;
};
}
