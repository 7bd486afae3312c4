// Where the game's files are, for whoever starts it: the program itself, tests and benchmarks.
#pragma once
#include "engine/application.h"

namespace Orvane {

// When a game begins whose clock is stepped by hand: a Monday morning.
constexpr DateTime FirstDate{std::chrono::sys_days{std::chrono::year{2026} / 1 / 5} + std::chrono::hours{9}};

// With a date the clock is stepped by hand: no sound card, and as fast as it goes.
Application::Options ProgramOptions(std::optional<DateTime> date = {});
}
