// The whole program with a server that a test can make fail, hang or talk nonsense, and fill with mails.
#pragma once
#include <fstream>
#include <mutex>

#include "backend/network_manager.h"
#include "data/save/player_data_controller.h"
#include "engine/base/files.h"
#include "offline/offline_server.h"
#include "played_game.h"

namespace Orvane {

class MoodyServer : public PlayedGame {
protected:
    enum class Mood { Well, Down, Hanging, Garbage };
    static constexpr Mood BadMoods[] = {Mood::Down, Mood::Hanging, Mood::Garbage};
    static constexpr double LongestWait = 10;  // seconds

    MoodyServer() {
        JsonProblems problems;
        FromJson(ReadFile(SOURCE_FOLDER "/content/server.json"), content, problems);
    }

    ~MoodyServer() override { Close(); }  // requests that are under way still count in `asked`

    // A frame waits for every answer, so nothing can really hang. But a command that fails while the game believes
    // itself to be starting is held back unanswered, which is the same to its sender. AnswerLate lets it through.
    void SetMood(Mood mood) {
        _mood = mood;
        ServeInMood();

        GameSide& game = NetworkManager::Instance()->game;
        game.isInitialized = [mood] { return mood != Mood::Hanging; };
        game.showNetworkError = [](std::string) {};
        AllowErrors("Http");
        AllowErrors("NetRequestSetUserData");
    }

    void AnswerLate() {
        SetMood(Mood::Well);
        NetworkManager::Instance()->TryRetry();
        PlayFor(.5);
    }

    ServerContent content;             // of the next launch
    std::map<std::string, int> asked;  // how often, by command

    void OnLaunched() override {
        std::ofstream(_home + "/content.json") << ToJson(content);
        _server = std::make_shared<OfflineServer>(
            OfflineServer::Options{.file = _home + "/shared.db", .content = _home + "/content.json"});
        ServeInMood();
    }

private:
    // A request meets the mood of the moment at which it was sent, however late its thread gets to it.
    void ServeInMood() {
        auto answer = [this, server = _server, mood = _mood](const HttpRequest& request) -> HttpAnswer {
            Count(request.Path());
            if (mood == Mood::Well) return server->Answer(request);
            if (mood == Mood::Garbage) return {.body = "<html>\xff\xfe"};
            return {.state = HttpAnswer::State::Error, .error = "connection refused"};
        };
        HttpClient::Get().Serve("offline", answer);
    }

    void Count(const std::string& command) {
        std::lock_guard lock(_counting);
        ++asked[command];
    }

    std::mutex _counting;  // requests are answered on several threads
    std::string _home = options.data;
    std::shared_ptr<OfflineServer> _server;
    Mood _mood = Mood::Well;
};
}
