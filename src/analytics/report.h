// An analytics event with fixed parameter names. Called like a function:
//
//   constexpr Report<SendEvent, int, std::string> SeasonPassPointEarned{"SEASON_PASS_POINT_EARNED", {"amount", "at"}};
//   SeasonPassPointEarned(30, "mission");
#pragma once
#include <fmt/ranges.h>

#include <array>
#include <tuple>

#include "engine/base/log.h"
#include "event_parameters.h"

namespace Orvane {

template <auto send, class... Args> struct Report {
    const char* name;
    std::array<const char*, sizeof...(Args)> keys = {};
    const char* color = nullptr;  // with one the event also stands in the log

    void operator()(const Args&... args) const {
        if (color) LogInfo("<color={}>{} :: {}</color>", color, name, fmt::join(std::tie(args...), ", "));
        EventParameters parameters;
        auto key = keys.begin();
        (parameters.Add({*key++, args}), ...);
        send(name, parameters);
    }
};
}
