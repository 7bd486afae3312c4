// Reachability: whether the servers can be reached. What is served inside the process always can; others are asked now
// and then.
#pragma once
#include "core/mono_singleton.h"
#include "engine/base/fields.h"

namespace Orvane {

enum class NetStatus { Offline, PendingVerification, Error, Mismatch, Verified };

class IRVManager : public MonoSingleton<IRVManager> {
public:
    NetStatus CurrentNetStatus() const { return _status; }
    bool IsNetworkOnline() const { return _status == NetStatus::Verified; }
    bool IsNetworkErrorOrOffline() const { return !IsNetworkOnline() && _status != NetStatus::PendingVerification; }

    void SetStatus(NetStatus status, const std::string& error = "");

protected:
    void OnEnabled() override {
        enabled.Start([this] { return KeepVerifying(); });
    }

private:
    Routine KeepVerifying();
    NetStatus _status = NetStatus::PendingVerification;
    FIELDS()
};
}
