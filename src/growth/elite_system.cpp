#include "elite_system.h"

#include "analytics/button_log.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "data/save/growth/elite_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "stage/stage_formulas.h"
#include "stats/role_stat_system.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
constexpr int IdsPerTier = 100;

auto& Nodes() { return PlayerDataController::Instance()->GetEliteDataSet()._marsteryData; }
}

int EliteSystem::TierOf(int id) { return std::min(id / IdsPerTier, Tiers); }

int EliteSystem::UnlockLevel(int tier) {
    return SpecDataController::GetOptionValue(fmt::format("ELITE_UNLOCK_LV_{}", tier));
}

bool EliteSystem::IsTierLocked(int tier) { return PlayerDataController::Instance()->GetLevel() < UnlockLevel(tier); }

int EliteSystem::SpentPoints() {
    int spent = 0;
    for (auto& node : Nodes()) spent += node->lv;
    return spent;
}

int EliteSystem::FreePoints() { return Utils::GetElitePoint() - SpentPoints(); }

void EliteSystem::RefreshNotification() {
    MainController::Instance()->SetNotification(NotificationPath::Mastery, FreePoints() > 0);
}

bool EliteSystem::LevelUp(EliteData& node) {
    if (FreePoints() <= 0 || node.lv >= MaxLevel) return false;

    ++node.lv;
    MainController::Instance()->GetRoleStatSystem().OnUpdateEliteStats();
    RefreshNotification();
    GameEventDataContainer::LogButtonInteractionDetail("elite_level_up", "role", "elite");
    return true;
}

int EliteSystem::ResetPrice() { return SpecDataController::GetOptionValue("ELITE_RESET_PRICE"); }

bool EliteSystem::ResetPoints() {
    constexpr const char* reason = "reset_elite_point";
    auto player = PlayerDataController::Instance();
    if (SpentPoints() < 1) return false;
    if (!player->SubCurrency(CurrencyType::GEM, ResetPrice(), reason, reason, reason)) {
        GameUIController::ShowAlert("local_17");
        return false;
    }

    for (auto& node : Nodes()) node->lv = 0;
    MainController::Instance()->GetRoleStatSystem().OnUpdateEliteStats();
    MainController::Instance()->SetNotification(NotificationPath::Mastery, true);
    player->AppendSave();
    return true;
}
}
