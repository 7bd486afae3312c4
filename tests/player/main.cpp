// ./playtest: a player made of code plays the real game, as fast as it goes, and reports in one line of JSON.
#include <CLI/CLI.hpp>

#include "core/app/command_line.h"
#include "damages.h"
#include "disturbances.h"
#include "engine/base/log.h"
#include "kills.h"
#include "playtest.h"

using namespace Orvane;

namespace {
// Serves twice: its keys are the words that --weapon accepts, and its values are what the game is
// given. A new entry is thereby allowed and understood at once.
const std::map<std::string, eWeaponClass> weapons{{"sword", eWeaponClass::Greatsword},
                                                  {"bow", eWeaponClass::Bow},
                                                  {"dagger", eWeaponClass::Dagger},
                                                  {"staff", eWeaponClass::Staff}};

int Fail(const char* message) {
    std::fprintf(stderr, "%s\n", message);
    return EXIT_FAILURE;
}

// Takes any report that has an errors count and a PrintReport of its own, so the four ways to play
// end with the same exit code.
int Conclude(const auto& report) {
    PrintReport(report);
    return report.errors == 0 ? EXIT_SUCCESS : EXIT_FAILURE;
}
}

int main(int count, char** arguments) {
    CLI::App options(
        "Plays Skyvander through touches and keys. Fails after a logged error, a standstill, a dialog that cannot be "
        "left, or a number of the save that is below zero or wrapped.");
    Playtest::Options test;
    std::string language, weapon, date;
    bool isVerbose = false;
    int kills = 0, damages = 0, disturbances = 0;

    // The pointer is kept because other options exclude this one, and because it tells later
    // whether a length was given at all.
    auto* minutes = options.add_option("--minutes", test.minutes, "of play in one go; else 10, before a tour none");
    minutes->check(CLI::NonNegativeNumber);
    auto* days = options.add_option("--days", test.days, "of four visits of ten minutes, the game closed between them");
    days->check(CLI::PositiveNumber)->excludes(minutes);
    // Zero stands for "not asked for". The check refuses it on the command line, so a count above
    // zero below means that the option was given.
    options.add_option("--kills", kills, "of the playing game, by SIGKILL; none may lose what was written")
        ->check(CLI::PositiveNumber)
        ->excludes(minutes, days);
    // Options excluded by name are looked up at once, so they must have been added above.
    // --minutes is not among them and may be combined with this.
    options.add_option("--damages", damages, "to the folder of a played game, one by one; none may cost half a minute")
        ->check(CLI::PositiveNumber)
        ->excludes("--days", "--kills");
    options.add_option("--disturbances", disturbances, "of so many games, at any moment; the battle must go on")
        ->check(CLI::PositiveNumber)
        ->excludes(minutes, days, "--kills", "--damages");
    options.add_option("--date", date, "of the first start, UTC: \"2026-01-18 09:00\" is an event's last day");
    options.add_option("--seed", test.seed, "the same seed plays the same game")->capture_default_str();
    options.add_option("--data", test.data, "where the progress lies and stays; else a new player's, which goes");
    options.add_option("--language", language, "en, ko, de, es, pt-BR, ru, zh-CN, zh-TW or ja");
    options.add_option("--weapon", weapon, "the save begins with it worn")->check(CLI::IsMember(weapons));
    options.add_flag("--veteran", test.veteran, "begin with the save of a year");
    options.add_flag("--guide-only", test.guideOnly, "fight, do the guide's missions, and nothing else");
    options.add_flag("--attack-alone", test.attackAlone, "never train ability damage");
    options.add_flag("--open-at-night", test.openAtNight, "leave the game open for eight hours after each day");
    options.add_flag("--monkey", test.monkey, "press, drag, type and jump in time at random");
    options.add_option("--pictures", test.pictures, "a folder for a picture of every minute");
    options.add_option("--tour", test.tour, "a folder for a picture of every dialog and tab, after the play");
    options.add_flag("--verbose", isVerbose, "the whole log, with every defeat and all that the player does");
    // The macro returns from main itself after --help or a wrong argument, so nothing below runs
    // then.
    CLI11_PARSE(options, count, arguments);

    if (!isVerbose) SetLeastLogLevel(LogLevel::Warning);
    // Goes by whether --minutes was given, not by its value: --tour alone plays nothing first,
    // while --tour with --minutes 5 keeps the 5.
    if (!test.tour.empty() && minutes->empty()) test.minutes = 0;
    // The lookup cannot fail, as IsMember has already refused any other word.
    if (!weapon.empty()) test.weapon = weapons.at(weapon);

    try {
        // Read inside the try, so that an exception about a bad value ends in Fail, with a message
        // and a failing exit code.
        if (!language.empty()) test.language = ReadLanguage(language);
        if (!date.empty()) test.firstDate = ReadDate(date);

        // The exclusions above let at most one of the three counts be set, so the order of these
        // lines decides nothing. Without any of them a single playtest runs.
        if (kills > 0) return Conclude(KillAgainAndAgain(test, kills));
        if (damages > 0) return Conclude(DamageAgainAndAgain(test, damages));
        if (disturbances > 0) return Conclude(DisturbAgainAndAgain(test, disturbances));
        return Conclude(Playtest(test).Run());
    } catch (const Playtest::Interrupted&) {
        // Handlers are tried in order. Should Interrupted derive from std::exception, the general
        // one would catch it if it stood first.
        return Fail("Interrupted.");
    } catch (const std::exception& error) {
        return Fail(error.what());
    }
}
