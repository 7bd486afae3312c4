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
    virtual void Start(const std::string& appToken, const std::string& appSecret, const std::string& user_id) = 0;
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
struct SupportDeskService {
    enum class Page { Conversation, FAQs, FAQSection, SingleFAQ };
    using Fields = std::vector<std::pair<std::string, std::string>>;  // single lines, shown beside the conversation
    struct Listener {
        virtual ~Listener() = default;
        virtual void HandleHelpshiftEvent(const std::string& name, const EventParameters& data) = 0;
        virtual void AuthenticationFailedForUser(const std::string& reason) = 0;
    };

    virtual void Install(const std::string& platformId, const std::string& domain, const EventParameters& options) = 0;
    virtual void SetListener(std::unique_ptr<Listener> listener) = 0;
    virtual bool Show(Page page, const std::string& id, const Fields& customIssueFields) = 0;  // whether it is seen
    virtual void RequestUnreadCount(bool fromServer) = 0;
    virtual void LogInUser(const EventParameters& details) = 0;
    virtual void LogOutUser() = 0;
};
struct TrackingConsentService {  // the platform's say in whether advertisers may follow the player
    enum class Status { NotDetermined, Restricted, Denied, Authorized };

    virtual bool DemandsConsent() const = 0;
    virtual Status AuthorizationStatus() const = 0;
    virtual void RegisterForAttribution() = 0;
    virtual void UpdateConversionValue(int value) = 0;
    virtual void OpenSettings(const std::string& root) = 0;
};
struct SocialService {
    virtual bool IsInitialized() const = 0;
    virtual void SetAdvertiserTracking(bool isAllowed) = 0;
};

// Reminders that the machine shows by itself, also while the game is closed. Each replaces the last of its id.
enum class LocalNotification { BestStageReached = 0, BestStageNear = 2, FirstBoxReady = 4, SecondBoxReady = 5 };

struct LocalNotificationService {
    virtual void Schedule(LocalNotification id, int inSeconds, const std::string& text) = 0;
    virtual void Cancel(LocalNotification id) = 0;
};

// Those of the running game.
class OutsideServices {
public:
    AnalyticsService& analytics;
    MilestoneService& milestones;
    AttributionService& attribution;
    CrashReportService& crashReports;
    PushService& push;
    SupportDeskService& supportDesk;
    TrackingConsentService& trackingConsent;
    SocialService& social;
    LocalNotificationService& localNotifications;

    template <class All> explicit OutsideServices(All& all)
        : analytics(all),
          milestones(all),
          attribution(all),
          crashReports(all),
          push(all),
          supportDesk(all),
          trackingConsent(all),
          social(all),
          localNotifications(all),
          _outer(std::exchange(_current, this)) {}
    ~OutsideServices() { _current = _outer; }
    OutsideServices(const OutsideServices&) = delete;
    static OutsideServices& Get() { return *_current; }

private:
    OutsideServices* _outer;
    static inline OutsideServices* _current = nullptr;
};
}
