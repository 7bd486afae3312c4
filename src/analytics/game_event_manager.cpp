#include "game_event_manager.h"

#include "core/dates.h"
#include "engine/scene/prefab.h"
#include "engine/stores/data_folder.h"
#include "engine/time/game_clock.h"
#include "outside_services.h"

namespace Orvane {
COMPONENT(GameEventManager)
namespace {
void CheckRetention(const GameEventManager::AdjustCustomEvent::Milestone& milestone, const char* sentKey,
                    std::chrono::hours after) {
    constexpr const char* startKey = "sign_up_date_time";
    auto& settings = SettingsStore();
    if (settings.GetInt(sentKey) == 1) return;
    DateTime now = GameClock::Get().Date();
    if (settings.GetText(startKey).empty()) settings.SetText(startKey, Utils::ConvertDateTimeToString(now));
    if (now - Utils::ConvertStringToDateTime(settings.GetText(startKey)) < after) return;
    milestone();
    settings.SetInt(sentKey, 1);
}
}

void GameEventManager::AdjustCustomEvent::Milestone::operator()() const {
    if (Instance()) OutsideServices::Get().attribution.TrackEvent(token);
}
void GameEventManager::AdjustCustomEvent::D1Retention() {
    CheckRetention({"r4tq0m"}, "d1_event", std::chrono::hours(24));
}
void GameEventManager::AdjustCustomEvent::D7Retention() {
    CheckRetention({"zb7hwe"}, "d7_event", std::chrono::hours(168));
}

void GameEventManager::OnStarted() {
    AdjustCustomEvent::Session();
    AdjustCustomEvent::D1Retention();
    AdjustCustomEvent::D7Retention();
}
void GameEventManager::OnPause(bool paused) {
    if (!paused) AdjustCustomEvent::Session();
}
}
