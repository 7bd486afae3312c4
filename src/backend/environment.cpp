#include "environment.h"

#include <fmt/core.h>

#include <fstream>
#include <functional>
#include <sstream>

#include "engine/base/json.h"

namespace Orvane {
namespace {
Environment ReadFile(const std::string& path) {
    std::ostringstream text;
    text << std::ifstream(path).rdbuf();
    Environment environment;
    JsonProblems problems;
    if (!FromJson(text.str(), environment, problems)) throw std::runtime_error(path + " is missing or no JSON");
    auto miss = [&](std::string_view name, const auto& value) {
        if constexpr (std::is_same_v<std::decay_t<decltype(value)>, std::string>)
            if (value.empty()) problems.emplace_back(name);
    };
    FieldAccess::Walk<EnvironmentData>(environment.ProductionEnv, miss);
    FieldAccess::Walk<Environment>(environment, miss);
    if (!problems.empty()) throw std::runtime_error(fmt::format("{}: {} has no good value", path, problems[0]));
    return environment;
}
Environment& Current() {
    static Environment environment = ReadFile(SOURCE_FOLDER "/assets/environment.json");
    return environment;
}
}

const Environment& Environment::Get() { return Current(); }
void Environment::Read(const std::string& path) { Current() = ReadFile(path); }

const EnvironmentData& EnvironmentData::ProductionEnv() { return Environment::Get().ProductionEnv; }

size_t EnvironmentData::GetHashCode() const {
    size_t hash = std::hash<int>()(ServerPort) ^ std::hash<bool>()(UseSsl);
    for (auto text : {&CommandUrl, &CdnUrl, &ServerHost, &ServerKey, &UDID}) hash ^= std::hash<std::string>()(*text);
    return hash;
}
std::string EnvironmentData::ToString() const {
    return fmt::format("{}://{}:{}", UseSsl ? "https" : "http", ServerHost, ServerPort);
}
}
