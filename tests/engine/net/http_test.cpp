/*
 * Sends requests through HttpClient and lets a GameLoop frame hand the answers over, both from a
 * handler inside the process and over a loopback connection, with the same results expected. Echo
 * answers in both cases, so the text of an answer shows what arrived. Other tests look at the ways
 * a request fails and at how request text is read, whole or cut off.
 */
#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "engine/game_loop.h"
#include "support/http_server.h"

using namespace Orvane;
using State = HttpAnswer::State;

static HttpAnswer Echo(const HttpRequest& request) {
    // The delay gives later requests a chance to overtake this one, and it outlasts the .05 second
    // timeout used below.
    if (request.Path() == "/slow") std::this_thread::sleep_for(std::chrono::milliseconds(150));
    return {.status = request.Path() == "/missing" ? 404 : 200,
            .body = request.method + request.Path() + request.Header("who") + request.body};
}

// Serves the same requests inside the process and over a real connection.
class Http : public testing::TestWithParam<bool> {
protected:
    HttpServer server{0, Echo};
    GameLoop loop{{.date = DateTime()}};
    HttpClient client;
    // Reads the port the system chose for the server, which must therefore be declared earlier.
    std::string address = GetParam() ? "http://inside/" : "http://127.0.0.1:" + std::to_string(server.Port()) + "/";
    std::vector<std::string> answers;

    // Takes the request by value because the caller's temporary is gone when the coroutine
    // resumes.
    Task<> Ask(HttpRequest request) {
        request.url = address + request.url;
        HttpAnswer answer = co_await client.Send(std::move(request));
        EXPECT_EQ(answer.state, State::Finished) << answer.error;
        answers.push_back(std::to_string(answer.status) + answer.body);
    }

    Http() { client.Serve("inside", Echo); }
};

INSTANTIATE_TEST_SUITE_P(, Http, testing::Bool(), [](auto& to) { return to.param ? "Inside" : "OverLoopback"; });

TEST_P(Http, AnswersComeInOrderAndOnlyWhenTaken) {
    std::string large(3'000'000, 'x');
    Ask({.url = "slow?quick=no"});
    Ask({.url = "post", .method = "POST", .headers = {"Who: me"}, .body = large});
    Ask({.url = "missing"});
    EXPECT_TRUE(answers.empty());
    loop.Frame(.02);
    EXPECT_EQ(answers, (std::vector<std::string>{"200GET/slow", "200POST/postme" + large, "404GET/missing"}));
}

TEST(HttpClient, TellsHowARequestFailed) {
    HttpServer server(0, Echo);
    GameLoop loop({.date = DateTime()});
    HttpClient client;
    std::string here = "http://127.0.0.1:" + std::to_string(server.Port());
    auto fail = [](HttpRequest&) { throw std::runtime_error("no key"); };
    std::vector<Task<HttpAnswer>> sent;
    sent.push_back(client.Send({.url = here + "/slow", .timeout = 0.05}));
    sent.push_back(client.Send({.url = "http://127.0.0.1:1/"}));
    sent.push_back(client.Send({.url = "file:///etc/hostname"}));
    // An exception from pack becomes an answer with an error; it does not leave Send or the frame.
    sent.push_back(client.Send({.url = here}, {.pack = fail}));
    loop.Frame(.02);
    std::vector<State> states;
    for (auto& task : sent) {
        HttpAnswer answer = task.Result();
        states.push_back(answer.state);
        EXPECT_NE(answer.error, "");
    }
    EXPECT_EQ(states, (std::vector{State::TimedOut, State::Error, State::Error, State::Error}));
}

TEST(HttpServer, ReadsOnlyWholeRequests) {
    std::string text = "POST /a HTTP/1.1\r\nhost: h:1\r\nContent-Length:3\r\n\r\nabc";
    // Each shorter text gives an empty result and not an exception, down to the one that lacks
    // only the last letter of the body.
    for (size_t size = 0; size < text.size(); ++size) EXPECT_FALSE(ReadHttpRequest(text.substr(0, size)));
    EXPECT_EQ(ReadHttpRequest(text)->body, "abc");
    EXPECT_EQ(ReadHttpRequest(text)->url, "http://h:1/a");
    // Incomplete request lines, a negative length and one beyond 64 bits must throw, as no further
    // bytes could mend them.
    for (const char* bad : {"GET\r\n\r\n", " HTTP/1.1\r\n\r\n", "GET / HTTP/1.1\r\nContent-Length: -1\r\n\r\n",
                            "GET / HTTP/1.1\r\nContent-Length: 99999999999999999999\r\n\r\n"})
        EXPECT_THROW(ReadHttpRequest(bad), std::runtime_error) << bad;
}
