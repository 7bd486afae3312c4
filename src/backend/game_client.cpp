/*
 * Sends requests to the game server and turns its JSON answers into records. Every request goes
 * through Ask, which repeats unanswered ones and throws for refusals; Read then parses the body. A
 * ServerSession takes the user and the end times out of the tokens themselves, so its expiry is
 * known without asking the server.
 */
#include "game_client.h"

#include <algorithm>
#include <cctype>
#include <charconv>

#include "engine/time/game_clock.h"

namespace Orvane {
namespace {
int64_t EndOf(const std::string& token) {
    // It is sent on in a header, where a line break would begin another one.
    if (std::ranges::any_of(token, [](unsigned char letter) { return std::iscntrl(letter); }))
        throw std::runtime_error("a control character in a session's token");

    // Without a dot find gives npos, and adding 1 makes it 0. In "ab.1700.xyz" from is 3 and to is
    // 7, so 1700 is read. A further dot in the last part moves to, the number no longer reaches
    // it, and the token is refused.
    size_t from = token.find('.') + 1, to = token.rfind('.');
    int64_t ends = 0;
    if (from == 0 || to <= from || std::from_chars(&token[from], &token[to], ends).ptr != &token[to])
        throw std::runtime_error("not a session's token");
    return ends;
}

// Over from the named second on: with 100, a clock at 99.9 is floored to 99 and still inside,
// while 100.0 is over.
bool IsOver(int64_t seconds) {
    return std::chrono::floor<std::chrono::seconds>(GameClock::Get().Date()).time_since_epoch().count() >= seconds;
}

template <class Answer> Answer Read(const std::string& text) {
    Answer answer;
    JsonProblems problems;
    if (!FromJson(text, answer, problems)) throw std::runtime_error("the answer is no JSON");
    if (!problems.empty()) throw std::runtime_error("in the answer " + problems[0] + " does not fit");
    return answer;
}
}

// Members are initialised in the order of their declaration, so authToken must stay declared
// before userId and ends, which read it after the argument was moved away.
ServerSession::ServerSession(std::string auth, std::string refresh)
    : authToken(std::move(auth)),
      refreshToken(std::move(refresh)),
      userId(authToken.substr(0, authToken.find('.'))),
      ends(EndOf(authToken)),
      refreshEnds(EndOf(refreshToken)) {}

bool ServerSession::IsExpired() const { return IsOver(ends); }

bool ServerSession::IsRefreshExpired() const { return IsOver(refreshEnds); }

Task<std::string> GameClient::Ask(std::string what, std::string header, std::function<std::string()> pack) const {
    HttpRequest request{.url = Address() + "/" + what,
                        .method = "POST",
                        .headers = {"Content-Type: application/json", header},
                        .timeout = timeout};
    HttpClient::OtherThread other{.pack = [pack](HttpRequest& one) { one.body = pack(); }};
    // A copy, because the client's retries can be replaced while this request is waiting.
    Retries again = retries;
    HttpAnswer answer = co_await HttpClient::Get().Send(request, other);
    // Only requests without an answer are repeated; a refusal with a status of 400 or more is
    // Finished and ends the loop.
    for (int number = 1; answer.state != HttpAnswer::State::Finished && number <= again.most; ++number) {
        if (again.listener) again.listener(number);
        // With a baseDelay of 0.001 and most = 5 the waits are 1, 2, 4, 8 and 16 milliseconds, so
        // there are up to six sends.
        co_await RealSeconds(again.baseDelay * (1 << (number - 1)));
        answer = co_await HttpClient::Get().Send(request, other);
    }
    if (answer.state != HttpAnswer::State::Finished) throw std::runtime_error(answer.error);
    if (answer.status >= 400) throw ApiError(Read<ServerError>(answer.body));
    co_return std::move(answer.body);
}

Task<ServerSession> GameClient::AuthenticateDevice(std::string device) const {
    std::string text = ToJson(DeviceRequest{device});
    auto tokens =
        Read<SessionTokens>(co_await Ask("session", "Server-Key: " + _environment.ServerKey, [text] { return text; }));
    co_return ServerSession(tokens.token, tokens.refresh_token);
}

Task<AccountRecord> GameClient::GetAccount(ServerSession session) const {
    co_return Read<AccountRecord>(
        co_await Ask("account", "Authorization: Bearer " + session.authToken, [] { return std::string(); }));
}

Task<> GameClient::Link(ServerSession session, std::string provider, std::string token) const {
    std::string text = ToJson(LinkRequest{token});
    co_await Ask("link/" + provider, "Authorization: Bearer " + session.authToken, [text] { return text; });
}

Task<RpcResponse> GameClient::Rpc(ServerSession session, std::string procedure, std::string request) const {
    // The lambda owns its copy of the text, which has to outlive this call.
    return Rpc(std::move(session), std::move(procedure), [request] { return request; });
}

Task<RpcResponse> GameClient::Rpc(ServerSession session, std::string procedure,
                                  std::function<std::string()> pack) const {
    co_return Read<RpcResponse>(
        co_await Ask("procedure/" + procedure, "Authorization: Bearer " + session.authToken, std::move(pack)));
}
}
