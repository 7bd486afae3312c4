/*
 * Builds the options that the application starts from: fonts and prefabs come from the source
 * folder, pictures and sounds from the made one, and the date is passed on as given.
 */
#include "program.h"

namespace Orvane {

Application::Options ProgramOptions(std::optional<DateTime> date) {
    const std::string assets = SOURCE_FOLDER "/assets", made = MADE_FOLDER;
    Application::Options options;
    options.graphics.screen = Screen::Options{.title = "Skyvander"};
    options.graphics.pictures = {made + "/sprites", made + "/sprites/ui"};
    options.graphics.fonts = assets + "/fonts.csv";
    options.graphics.fontFolder = SOURCE_FOLDER "/node_modules";
    options.loop.date = date;
    options.loop.prefabs = {assets + "/prefabs"};
    options.sounds = {made + "/sounds"};
    return options;
}
}
