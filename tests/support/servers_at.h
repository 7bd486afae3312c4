// The usual settings with the servers at a port of this machine, until the test ends.
#pragma once
#include "changed_environment.h"

namespace Orvane {

struct ServersAt : ChangedEnvironment {
    explicit ServersAt(int port)
        : ChangedEnvironment([port](Environment& environment) {
              std::string address = "http://127.0.0.1:" + std::to_string(port);
              EnvironmentData& servers = environment.ProductionEnv;
              servers.CommandUrl = address + "/command/";
              servers.CdnUrl = address + "/cdn/dev/orvane";
              servers.ServerHost = "127.0.0.1";
              servers.ServerPort = port;
              servers.UseSsl = false;
          }) {}
};
}
