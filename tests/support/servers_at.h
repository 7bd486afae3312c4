// The usual settings with the servers at a port of this machine, until the test ends.
#pragma once
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "backend/environment.h"

namespace Orvane {

struct ServersAt {
    explicit ServersAt(int port) {
        std::string path = testing::TempDir() + "environment" + std::to_string(getpid()) + ".json";
        std::string address = "http://127.0.0.1:" + std::to_string(port);
        Environment environment = Environment::Get();
        EnvironmentData& servers = environment.ProductionEnv;
        servers.CommandUrl = address + "/command/";
        servers.CdnUrl = address + "/cdn/dev/orvane";
        servers.ServerHost = "127.0.0.1";
        servers.ServerPort = port;
        servers.UseSsl = false;
        std::ofstream(path) << ToJson(environment);
        Environment::Read(path);
        std::filesystem::remove(path);
    }

    ~ServersAt() { Environment::Read(SOURCE_FOLDER "/assets/environment.json"); }
};
}
