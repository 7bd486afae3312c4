// A game loop with the whole offline back end behind it, on a clock that is stepped by hand.
#pragma once
#include <atomic>

#include "engine/game_loop.h"
#include "engine/stores/data_folder.h"
#include "managers.h"
#include "offline/offline_server.h"

namespace Orvane {

struct BackEnd {
    explicit BackEnd(const std::string& file = ":memory:", uint64_t seed = 1)
        : loop({.date = DateTime(std::chrono::sys_days{std::chrono::year{2026} / 1 / 5} + std::chrono::hours(9)),
                .seed = seed}),
          server({.file = file, .surroundings = Later()}) {
        http.Serve("offline", [this](const HttpRequest& request) {
            asked.push_back(request.Path());
            auto answer = instead ? instead(request) : std::nullopt;
            return answer ? *answer : server.Answer(request);
        });
    }
    template <class T> T Await(Task<T> task) {
        while (!task.IsDone()) loop.Frame(GameLoop::FrameLength);
        return task.Result();
    }
    Surroundings Later() {
        Surroundings game = Surroundings::OfThisGame();
        return {[this, now = game.now] { return DateTime(Moment(now()) + std::chrono::hours(hoursLater)); },
                game.random};
    }
    std::atomic<int> hoursLater = 0;  // the server's clock against the game's
    // A frame waits for the answers: between frames the test may look at what the server heard, and speak for it.
    std::vector<std::string> asked;
    std::function<std::optional<HttpAnswer>(const HttpRequest&)> instead;
    template <class T> T& Make() { return MakeManager<T>(); }
    DataFolder data;
    GameLoop loop;
    OfflineServer server;
    HttpClient http;
};
}
