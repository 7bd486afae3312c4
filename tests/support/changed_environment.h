// The usual settings with a change, until the test ends.
#pragma once
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <functional>

#include "backend/environment.h"

namespace Orvane {

struct ChangedEnvironment {
    explicit ChangedEnvironment(const std::function<void(Environment&)>& change) {
        std::string path = testing::TempDir() + "environment" + std::to_string(getpid()) + ".json";
        Environment environment = Environment::Get();
        change(environment);
        std::ofstream(path) << ToJson(environment);
        Environment::Read(path);
        std::filesystem::remove(path);
    }

    ~ChangedEnvironment() { Environment::Read(SOURCE_FOLDER "/assets/environment.json"); }
    ChangedEnvironment(const ChangedEnvironment&) = delete;
};
}
