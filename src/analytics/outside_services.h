// Interfaces of the third-party services that the game reports to. Each sends in its own time; the game awaits none of
// them. Without a network offline/recorded_services.h stands in for all.
#pragma once
#include "engine/time/task.h"
#include "event_parameters.h"

namespace Orvane {

enum class UserSetType { Normal, Once, Add };  // replaces, sets what is absent, or adds to a number

struct AnalyticsService {
    virtual void EnableAutomaticEvents(int kinds) = 0;  // bits: 1 start, 2 end, 16 crash, 32 install
    virtual void CalibrateTime(const std::string& timeServer) = 0;
    virtual void SetCommonProperties(const EventParameters& properties) = 0;  // ride on every later event
    virtual void Track(const std::string& event, const EventParameters& properties) = 0;
    virtual void Login(const std::string& account) = 0;
    virtual void SetUser(const EventParameters& properties, UserSetType how) = 0;
};
struct MilestoneService {  // a second one, which only counts who came how far
    virtual void LogEvent(const std::string& event) = 0;
};
struct AttributionService {  // which advertisement brought players who stay
    virtual void TrackEvent(const std::string& token) = 0;
    virtual void TrackRevenue(const std::string& token, float amount, const std::string& currency,
                              const std::string& transactionId) = 0;
};
struct CrashReportService {
    virtual Task<int> Prepare() = 0;  // 0: it can be used
    virtual void Report(const std::string& error) = 0;
    virtual void SetCustomKey(const std::string& key, const std::string& value) = 0;
    virtual void SetUserId(const std::string& id) = 0;
    virtual void Log(const std::string& line) = 0;
};
struct PushService {
    virtual void Initialize(const std::string& appId) = 0;
};

// Those of the running game.
class OutsideServices {
public:
    AnalyticsService& analytics;
    MilestoneService& milestones;
    AttributionService& attribution;
    CrashReportService& crashReports;
    PushService& push;

    template <class All> explicit OutsideServices(All& all)
        : analytics(all),
          milestones(all),
          attribution(all),
          crashReports(all),
          push(all),
          _outer(std::exchange(_current, this)) {}
    ~OutsideServices() { _current = _outer; }
    OutsideServices(const OutsideServices&) = delete;
    static OutsideServices& Get() { return *_current; }

private:
    OutsideServices* _outer;
    static inline OutsideServices* _current = nullptr;
};
}
