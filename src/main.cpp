// Starts the game: in its window, as fast as it can without one, or for a single picture.
#include <sys/resource.h>
#include <CLI/CLI.hpp>
#include <filesystem>
#include "backend/environment.h"
#include "core/app/program.h"
#include "core/user_configuration.h"
#include "data/save/player_data_controller.h"
#include "engine/base/log.h"

using namespace Orvane;

namespace {
// One line that a script can read.
struct Report {
    struct Frames {
        double mean = 0, p99 = 0, max = 0;
        FIELDS(mean, p99, max)
    };

    double minutes = 0;
    int frames = 0;
    double wall_ms = 0;
    Frames frame_us;
    int errors = 0;
    double peak_mb = 0;
    uint64_t stage = 0, best_stage = 0;
    int64_t level = 0;
    uint64_t gold = 0, gem = 0;
    int saves = 0;
    double save_us = 0;  // of one, on average
    FIELDS(minutes, frames, wall_ms, frame_us, errors, peak_mb, stage, best_stage, level, gold, gem, saves, save_us)
};

DateTime ReadDate(const std::string& text) {
    DateTime date;
    JsonProblems problems;
    if (!FromJson('"' + text + '"', date, problems) || !problems.empty())
        throw std::runtime_error("--date wants 2026-01-05T09:00:00Z, not " + text);
    return date;
}

SystemLanguage ReadLanguage(const std::string& code) {
    for (const auto& known : knownLanguages)
        if (known.code == code) return known.language;
    throw std::runtime_error("--language wants en, ko, de, es, pt-BR, ru, zh-CN, zh-TW or ja, not " + code);
}

void PrintReport(const Application& application) {
    auto measured = application.MeasuredFrames();
    rusage usage;
    getrusage(RUSAGE_SELF, &usage);
    Report report{.minutes = measured.count * GameLoop::FrameLength / 60,
                  .frames = measured.count,
                  .wall_ms = measured.total / 1000,
                  .frame_us = {measured.mean, measured.p99, measured.max},
                  .errors = CountLoggedErrors(),
                  .peak_mb = double(usage.ru_maxrss) / 1024};
    if (auto player = PlayerDataController::Instance(); player && player->HasPlayerData()) {
        report.stage = player->GetStage();
        report.best_stage = player->GetBestStage();
        report.level = player->GetLevel();
        report.gold = player->GetCurrency(CurrencyType::GOLD);
        report.gem = player->GetCurrency(CurrencyType::GEM);
        report.saves = player->saves;
        report.save_us = player->saves ? player->saveMicroseconds / player->saves : 0;
    }
    puts(ToJson(report).c_str());
}
}

int main(int count, char** arguments) {
    CLI::App options("Skyvander, an idle role-playing game.");
    bool headless = false;
    double minutes = 1, at = 3;
    std::string picture, size = "540x960", date;
    Program::Options program;
    std::string dialog, language, environment;
    options.add_flag("--headless", headless, "play as fast as it goes, without a window");
    options.add_option("--minutes", minutes, "of game time, with --headless")->capture_default_str();
    options.add_option("--seed", program.seed, "of all that is left to chance")->capture_default_str();
    options.add_option("--data", program.data, "where the player's progress lies");
    options.add_option("--server", program.server, "the offline server's file; several games may share one");
    options.add_option("--environment", environment, "settings with other servers, for assets/environment.json");
    options.add_option("--date", date, "when a game begins that is not played in its window: 2026-01-05T09:00:00Z");
    options.add_option("--picture", picture, "save what the player would see, as a PNG file");
    options.add_option("--at", at, "seconds before the picture is taken")->capture_default_str();
    options.add_option("--size", size, "of the picture")->capture_default_str();
    options.add_option("--open", dialog, "a dialog by its name, for the picture");
    options.add_option("--language", language, "en, ko, de, es, pt-BR, ru, zh-CN, zh-TW or ja");
    options.add_flag("--dont-save", UserConfiguration::Instance().dontSave, "leave the player's progress as it is");
    options.add_flag("--local-config", UserConfiguration::Instance().localConfig, "play with the tables of this build");
    CLI11_PARSE(options, count, arguments);

    try {
        if (!environment.empty()) Environment::Read(environment);
        if (!picture.empty()) {
            Screen::Options screen{.offscreen = true};
            if (std::sscanf(size.c_str(), "%dx%d", &screen.width, &screen.height) != 2)
                throw std::runtime_error("--size wants WIDTHxHEIGHT, not " + size);
            program.screen = screen;
        } else if (!headless) {
            program.screen = Screen::Options{.title = "Skyvander"};
            if (program.data.empty()) program.data = Program::UsualDataFolder();
        }
        if (headless || !picture.empty()) program.date = date.empty() ? FirstDate : ReadDate(date);

        Program running(program);
        if (!language.empty()) FileStore().SetInt("lang", int(ReadLanguage(language)));
        Application& application = running.application;
        if (headless) {
            application.Play(minutes * 60);
            PrintReport(application);
        } else if (!picture.empty()) {
            application.Play(at);
            if (!dialog.empty()) {
                Prefabs::Get().Make(dialog, &GameLoop::Get().Root());
                application.Play(1);
            }
            application.Draw().Save(picture);
        } else {
            application.Run();
        }
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
