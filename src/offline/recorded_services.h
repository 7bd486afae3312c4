// Stands in for the services that the game reports to: keeps the last of what they were told, for tests and for whoever
// wants to know what would have left the machine.
#pragma once
#include <fmt/core.h>

#include <deque>
#include <map>

#include "analytics/outside_services.h"

namespace Orvane {

struct RecordedServices final : AnalyticsService,
                                MilestoneService,
                                AttributionService,
                                CrashReportService,
                                PushService,
                                SupportDeskService,
                                TrackingConsentService,
                                SocialService,
                                LocalNotificationService {
    // One line each, such as: track login {"is_first_enter":true}
    std::vector<std::string> TakeTold();

    // What the platform says about tracking. A desktop asks for no consent.
    bool demandsConsent = false;
    Status trackingStatus = Status::NotDetermined;

    struct Reminder {
        int inSeconds = 0;  // from when it was scheduled
        std::string text;
    };
    const std::map<LocalNotification, Reminder>& Scheduled() const { return _scheduled; }

private:
    void EnableAutomaticEvents(int kinds) override { Keep("automatic events", std::to_string(kinds)); }
    void CalibrateTime(const std::string& timeServer) override { Keep("time", timeServer); }
    void SetCommonProperties(const EventParameters& properties) override { Keep("common", properties.ToJson()); }
    void Track(const std::string& event, const EventParameters& properties) override {
        Keep("track", event + (properties.IsEmpty() ? "" : " " + properties.ToJson()));
    }
    void Login(const std::string& account) override { Keep("login", account); }
    void SetUser(const EventParameters& properties, UserSetType how) override {
        Keep(how == UserSetType::Normal ? "user"
             : how == UserSetType::Once ? "user once"
                                        : "user add",
             properties.ToJson());
    }
    void LogEvent(const std::string& event) override { Keep("milestone", event); }
    void Start(const std::string& appToken, const std::string&, const std::string& user_id) override {
        Keep("attribution start", appToken + " " + user_id);
    }
    void TrackEvent(const std::string& token) override { Keep("attribution", token); }
    void TrackRevenue(const std::string& token, float amount, const std::string& currency,
                      const std::string& transactionId) override {
        Keep("revenue", fmt::format("{} {:g} {} {}", token, amount, currency, transactionId));
    }

    Task<int> Prepare() override { co_return 0; }
    void Report(const std::string& error) override { Keep("crash", error); }
    void SetCustomKey(const std::string& key, const std::string& value) override {
        Keep("crash key", key + "=" + value);
    }
    void SetUserId(const std::string& id) override { Keep("crash user", id); }
    void Log(const std::string& line) override { Keep("crash log", line); }

    void Initialize(const std::string& appId) override { Keep("push", appId); }

    void Install(const std::string& platformId, const std::string& domain, const EventParameters&) override {
        Keep("desk install", platformId + " " + domain);
    }
    void SetListener(std::unique_ptr<Listener>) override {}  // nothing ever happens at this desk
    bool Show(Page page, const std::string& id, const SupportDeskService::Fields& customIssueFields) override;
    void RequestUnreadCount(bool) override { Keep("desk", "unread count"); }
    void LogInUser(const EventParameters& details) override { Keep("desk login", details.ToJson()); }
    void LogOutUser() override { Keep("desk", "logout"); }

    bool DemandsConsent() const override { return demandsConsent; }
    Status AuthorizationStatus() const override { return trackingStatus; }
    void RegisterForAttribution() override { Keep("consent", "register"); }
    void UpdateConversionValue(int value) override { Keep("consent conversion", std::to_string(value)); }
    void OpenSettings(const std::string& root) override { Keep("consent settings", root); }

    bool IsInitialized() const override { return true; }
    void SetAdvertiserTracking(bool isAllowed) override { Keep("social tracking", isAllowed ? "on" : "off"); }

    void Schedule(LocalNotification id, int inSeconds, const std::string& text) override {
        _scheduled[id] = {inSeconds, text};
    }
    void Cancel(LocalNotification id) override { _scheduled.erase(id); }

    void Keep(const std::string& what, const std::string& said);
    std::map<LocalNotification, Reminder> _scheduled;
    std::deque<std::string> _told;
    OutsideServices _services{*this};
};
}
