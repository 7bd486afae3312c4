#include "task_kinds.h"

#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "events/season_event_system.h"
#include "stage/orv_game.h"
#include "stage/screens/hud_keys.h"
#include "task_system.h"
#include "ui/game_ui_controller.h"
#include "ui/navigator.h"
#include "ui/screens/bar_bottom.h"

namespace Orvane {
namespace {
// At the end of the map, once its king has fallen, none comes before a rebirth.
void TellOfBosses() {
    bool isOver = ORVGame::IsBeatenEnd(PlayerDataController::Instance()->GetStage());
    GameUIController::ShowAlert(isOver ? "temp10" : "boss_kill_count_alert");
}

void PointAtRush() {
    if (HudKeys::MayRush()) Navigator::Instance()->StartNavigate({"main_rush"});
}
}

const std::map<std::string_view, TaskKind> taskKinds = {
    {"reinforce_count", {&Deeds::OnReinforceValueAdded, HudKeys::OnClickReinforce}},
    {"returning_count", {&Deeds::OnReturnCountAdded, HudKeys::OnClickRebirth}},
    {"enemy_kill_count",
     {&Deeds::OnNormalMonsterKillCountAdded, [] { GameUIController::ShowAlert("enemy_kill_count_alert"); }}},
    {"boss_kill_count", {&Deeds::OnBeastKillCountAdded, TellOfBosses}},
    {"rush_count", {&Deeds::OnRushCountAdded, PointAtRush}},
    {"dungeon_enter_count", {&Deeds::OnDungeonEnterCountAdded, [] { BarBottom::LeadTo(BarBottom::DungeonTab); }}},
    {"equipment_acquisition_count",
     {&Deeds::OnEquipmentAcquisitionCountAdded, [] { BarBottom::LeadTo(BarBottom::ShopTab); }}},
    {"purification_count", {&Deeds::OnPurificationCountAdded, [] { BarBottom::LeadTo(BarBottom::MatesTab); }}},
    {"daily_task_complete_count", {&Deeds::OnDailyTaskCompleteCountAdded}},
    {"weekly_task_complete_count", {&Deeds::OnWeeklyTaskCompleteCountAdded}},
    {"stage_clear_count", {&Deeds::OnStageClearCountAdded}},
};

void CountDeed(Event<int> Deeds::* deed, int amount) {
    (MainController::Instance()->GetTaskSystem().*deed).Raise(amount);
    (MainController::EventSystem().*deed).Raise(amount);
}
}
