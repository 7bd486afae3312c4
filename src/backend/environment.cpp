/*
 * Loads the servers' addresses and keys from a JSON file into one object that the whole process
 * shares. The first use reads the usual file, and Read puts another file's values into the same
 * object.
 */
#include "environment.h"

#include <fmt/core.h>

#include <functional>

#include "engine/base/files.h"

namespace Orvane {
namespace {
// The game runs without them: their buttons then say that there is no such page.
constexpr std::string_view WebPages[] = {"communityUrl",   "helpUrl",           "appUrl",           "ratingUrl",
                                         "socialShareURL", "termsOfServiceURL", "privacyPoliceURL", "supportMail"};

Environment ReadEnvironment(const std::string& path) {
    auto environment = ReadJsonFile<Environment>(path);
    std::vector<std::string_view> missing;
    auto miss = [&](std::string_view name, const auto& value) {
        // Only texts are checked: numbers, switches and the localKeys array pass unseen, and so
        // does the nested ProductionEnv, which therefore gets a walk of its own.
        if constexpr (std::is_same_v<std::decay_t<decltype(value)>, std::string>)
            if (value.empty() && !std::ranges::count(WebPages, name)) missing.push_back(name);
    };
    FieldAccess::Walk<EnvironmentData>(environment.ProductionEnv, miss);
    FieldAccess::Walk<Environment>(environment, miss);
    if (!missing.empty()) throw std::runtime_error(fmt::format("{}: {} has no value", path, missing[0]));
    return environment;
}

Environment& Current() {
    static Environment environment = ReadEnvironment(SOURCE_FOLDER "/assets/environment.json");
    return environment;
}
}

const Environment& Environment::Get() { return Current(); }

// The new file is read and checked before the assignment, so a failure keeps the old values.
// References from Get stay valid and show the new ones.
void Environment::Read(const std::string& path) { Current() = ReadEnvironment(path); }

const EnvironmentData& EnvironmentData::ProductionEnv() { return Environment::Get().ProductionEnv; }

std::string EnvironmentData::ToString() const {
    return fmt::format("{}://{}:{}", UseSsl ? "https" : "http", ServerHost, ServerPort);
}
}
