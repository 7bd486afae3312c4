// Starts the game: in its window, as fast as it can without one, or for a single picture.
#include <CLI/CLI.hpp>
#include <csignal>
#include <filesystem>
#include "backend/environment.h"
#include "core/app/command_line.h"
#include "core/app/left_links.h"
#include "core/app/program.h"
#include "core/app/run_report.h"
#include "core/app/scratch_folder.h"
#include "core/app/skipper.h"
#include "core/languages.h"
#include "core/machines_language.h"
#include "core/main_controller.h"
#include "core/user_configuration.h"
#include "engine/base/log.h"
#include "engine/stores/text_store.h"
#include "engine/this_machine.h"
#include "missions/tutorial_controller.h"

using namespace Orvane;

namespace {
// Until the first stage is lit. The skipper needs less than half a minute.
void PlayOpening(Application& application) {
    constexpr int mostSeconds = 60, fadeSeconds = 4;
    if (!TutorialController::IsTutorialMode()) return;

    for (int second = 0; second < mostSeconds && TutorialController::IsTutorialMode(); ++second) application.Play(1);
    application.Play(fadeSeconds);
}

// What a player is told without the game's own texts, in the order of TextColumn.
constexpr const char* openAlready[] = {"The game is open already. Its window may be minimised.",
                                       "게임이 이미 열려 있어요. 창이 최소화되어 있을 수 있어요.",
                                       "Das Spiel ist schon offen. Vielleicht ist sein Fenster minimiert.",
                                       "El juego ya está abierto. Quizá su ventana esté minimizada.",
                                       "O jogo já está aberto. Talvez a janela esteja minimizada.",
                                       "Игра уже открыта. Возможно, её окно свёрнуто.",
                                       "游戏已经打开了，窗口可能被最小化了。",
                                       "遊戲已經開啟了，視窗可能被最小化了。",
                                       "ゲームはもう開いています。ウィンドウが最小化されているかもしれません。"};
constexpr const char* cannotSave[] = {
    "Your progress cannot be saved: the disk is full or failing, or the game's folder cannot be written.",
    "진행 상황을 저장할 수 없어요. 저장 공간이 없거나, 디스크에 문제가 있거나, 게임 폴더에 쓸 수 없어요.",
    "Dein Spielstand lässt sich nicht speichern: Die Platte ist voll oder defekt, oder der Spielordner ist gesperrt.",
    "No se puede guardar tu progreso: el disco está lleno o falla, o no se puede escribir en la carpeta del juego.",
    "Não dá para salvar seu progresso: o disco está cheio ou com defeito, ou a pasta do jogo não aceita gravações.",
    "Прогресс не сохранить: диск заполнен или неисправен либо папка игры закрыта для записи.",
    "无法保存进度：磁盘已满或出现故障，或游戏文件夹不可写入。",
    "無法儲存進度：磁碟已滿或發生故障，或遊戲資料夾無法寫入。",
    "進行状況を保存できません。空き容量がないか、ディスクが故障しているか、ゲームのフォルダーに書き込めません。"};
}

int main(int count, char** arguments) {
    std::signal(SIGXFSZ, SIG_IGN);  // a file that may not grow is then a full disk, and no end without a word

    CLI::App options("Skyvander, an idle role-playing game.");
    bool headless = false;
    double minutes = 1, at = 3;
    std::string picture, size = "540x960", date;
    Program::Options program;
    std::string dialog, language, environment;
    options.add_option("link", program.link, "a link with a gift, as skyvander://gift?dldata=...");
    options.add_flag("--headless", headless, "play as fast as it goes, without a window");
    options.add_option("--minutes", minutes, "of game time, with --headless")->capture_default_str();
    options.add_option("--seed", program.seed,
                       "of all that is left to chance; else 1, in the window a new one each time");
    options.add_option("--data", program.data, "where the player's progress lies");
    options.add_option("--server", program.server, "the offline server's file; several games may share one");
    options.add_option("--environment", environment, "settings with other servers, for assets/environment.json");
    options.add_option("--date", date,
                       "when a game without a window begins, as 2026-01-05T09:00:00Z; else where its last run ended");
    options.add_option("--picture", picture, "save what the player would see, as a PNG file")->excludes("--headless");
    options.add_option("--at", at, "seconds before the picture is taken")->capture_default_str();
    options.add_option("--size", size, "of the picture")->capture_default_str();
    options.add_option("--open", dialog, "a dialog by its name, for the picture")->needs("--picture");
    options.add_option("--language", language, "en, ko, de, es, pt-BR, ru, zh-CN, zh-TW or ja");
    options.add_flag("--dont-save", UserConfiguration::Instance().dontSave, "leave the player's progress as it is");
    options.add_flag("--monster-test", UserConfiguration::Instance().monsterTestMode, "waves of harmless monsters");
    options.add_flag("--local-config", UserConfiguration::Instance().localConfig, "play with the tables of this build");
    bool showsStoreTest = false;
    options.add_flag("--store-test", showsStoreTest, "a panel that buys any product from the store");
    options.callback([&] {
        if (!date.empty() && !headless && picture.empty())
            throw CLI::RequiresError("--date", "--headless or --picture");
    });
    CLI11_PARSE(options, count, arguments);

    auto fail = [isInWindow = !headless && picture.empty()](std::string message, const char* const* told = nullptr) {
        if (told) {
            std::string detail = std::exchange(message, told[size_t(Known(MachinesLanguage()).column)]);
            std::fprintf(stderr, "%s: ", detail.c_str());
        }
        std::fprintf(stderr, "%s\n", message.c_str());
        if (isInWindow) ShowMessage("Skyvander", message);  // an icon may have started it: then nobody sees a terminal
        return EXIT_FAILURE;
    };

    try {
        if (!environment.empty()) Environment::Read(environment);
        if (!picture.empty()) {
            Screen::Options screen{.offscreen = true};
            if (std::sscanf(size.c_str(), "%dx%d", &screen.width, &screen.height) != 2)
                throw std::runtime_error("--size wants WIDTHxHEIGHT, not " + size);
            program.screen = screen;
        } else if (!headless) {
            program.screen = Screen::Options{.title = "Skyvander", .icon = "heads/sword"};
            SetLeastLogLevel(LogLevel::Warning);  // the terminal is a player's
            if (program.data.empty()) program.data = Program::UsualDataFolder();
        }
        if (headless || !picture.empty()) StepByHand(program, date);

        std::optional<ScratchFolder> scratch;
        if (UserConfiguration::Instance().dontSave && !program.data.empty())
            program.data = scratch.emplace(program.data).Path();

        Program running(program);
        if (!language.empty()) FileStore().SetInt("lang", int(ReadLanguage(language)));
        if (showsStoreTest) Prefabs::Get().Make("StoreTestCanvas", &GameLoop::Get().Root()).SurviveScenes();
        Application& application = running.application;
        std::optional<Skipper> skipper;
        if (headless || !dialog.empty()) skipper.emplace();

        if (headless) {
            application.Play(minutes * 60);
            PrintReport(RunReport::Measure(application));
        } else if (!picture.empty()) {
            application.Play(at);
            if (!dialog.empty()) {
                PlayOpening(application);
                OpenDialog(dialog);
                application.Play(1);
            }
            application.Draw().Save(picture);
        } else {
            application.Run();
        }

        if (!running.Close()) return fail(program.data, cannotSave);
        auto game = MainController::Instance();
        if (headless && !(game && game->Initialized)) return fail("The game did not get through its start.");
    } catch (const Database::Error& error) {
        return fail(error.what(), error.IsDiskRefusal() || error.IsDamage() ? cannotSave : nullptr);
    } catch (const TextStore::InUse& error) {
        if (!program.link.empty() && LeaveLink(program.data, program.link)) return EXIT_SUCCESS;
        return fail(error.what(), openAlready);
    } catch (const std::exception& error) {
        return fail(error.what());
    }
}
