#include "program.h"
#include <cstdlib>
#include "core/main_controller.h"
#include "effects/orv_sound.h"

namespace Orvane {
namespace {
Application::Options AllFiles(const Program::Options& options) {
    const std::string assets = SOURCE_FOLDER "/assets", made = MADE_FOLDER;
    Application::Options all;
    all.graphics.screen = options.screen;
    all.graphics.pictures = {made + "/sprites", made + "/sprites/ui"};
    all.graphics.fonts = assets + "/fonts.csv";
    all.graphics.fontFolder = SOURCE_FOLDER "/node_modules";
    all.graphics.puppets = assets + "/puppets";
    all.graphics.effects = assets + "/effects";
    all.loop = {.date = options.date, .seed = options.seed, .prefabs = options.prefabs};
    all.loop.prefabs.push_back(assets + "/prefabs");
    all.sounds = {made + "/sounds"};
    return all;
}

std::string ServerFile(const Program::Options& options) {
    if (!options.server.empty()) return options.server;
    return options.data.empty() ? ":memory:" : options.data + "/server.db";
}
}

Program::Program(const Options& options)
    : data(options.data), application(AllFiles(options)), _server({.file = ServerFile(options)}) {
    _http.Serve("offline", [this](const HttpRequest& request) { return _server.Answer(request); });
    _frameEnd = GameLoop::Get().onFrameEnd.Subscribe([this] { data.EndFrame(); });
    application.onCloseRequest = MainController::QuitGame;
    Interface::Get().playSound = [](const std::string& name) { ORVSound::PlaySound(name); };
    if (!options.scene.empty()) GameLoop::Get().LoadScene(options.scene);
}

Program::~Program() { data.Flush(); }

std::string Program::UsualDataFolder() {
    if (const char* folder = std::getenv("XDG_DATA_HOME"); folder && *folder) return std::string(folder) + "/skyvander";
    const char* home = std::getenv("HOME");
    return std::string(home ? home : ".") + "/.local/share/skyvander";
}
}
