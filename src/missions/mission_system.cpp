#include "mission_system.h"

#include "analytics/thinking_analytice_custom.h"
#include "core/event_manager.h"
#include "core/texts.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "data/save/shop/vip_info.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/log.h"
#include "mission_kinds.h"
#include "screens/ui_mission.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
constexpr int FirstStep = 1, StepThatOpensTraining = 2;

constexpr std::pair<int, TATutorialType> reportedSteps[] = {{10, TATutorialType::tutorial_weapon3},
                                                            {12, TATutorialType::tutorial_task_completed12}};

const MissionSpecData* RowOf(int step) { return SpecDataController::Instance()->GetMissionSpecData(step); }
}

void MissionSystem::InitializeSystem() {
    auto player = PlayerDataController::Instance();
    _completed = player->OnMissionCompleted.Subscribe(GameUIController::ShowMissionAlert);

    auto saved = player->GetCurrentMission();
    bool isNew = !saved || saved->step < FirstStep;
    auto mission = CreateMission(isNew ? FirstStep : saved->step);
    mission->IsCompleted = !isNew && saved->IsCompleted;
    player->SetCurrentMission(mission);
    if (IsChainOver()) return EndChain();

    if (isNew) ThinkingAnalyticeCustom::Task_Trigger(FirstStep, RowOf(FirstStep)->object_key);
    RegisterValue(mission, Binding::Again);
    if (UIMission* card = GameUIController::GetUIMission()) card->Unfold();
}

bool MissionSystem::IsChainOver() {
    auto mission = PlayerDataController::Instance()->GetCurrentMission();
    return mission && mission->step > SpecDataController::Instance()->LastMissionStep();
}

std::shared_ptr<Mission> MissionSystem::CreateMission(int step) {
    auto mission = std::make_shared<Mission>();
    mission->step = step;
    return mission;
}

void MissionSystem::RegisterValue(const std::shared_ptr<Mission>& mission, Binding binding) {
    const MissionSpecData& row = *RowOf(mission->step);
    mission->missionDesc = row.object_key;

    const MissionKind* kind = FindMissionKind(row.object_key);
    if (!kind) return LogError("Mission {} is of no known kind: {}", mission->step, row.object_key);

    if (binding == Binding::First && kind->reset) kind->reset(row);
    MissionGoal goal = kind->goal(row);
    mission->SubObjectStrings = std::move(goal.words);

    // The mission may hold the record whose event this is, so the event must not hold the mission.
    auto read = [bound = std::weak_ptr(mission)] {
        if (auto mission = bound.lock()) mission->OnUpdateCurrentValue();
    };
    _refreshes.clear();
    for (Event<>* event : {goal.refresh, goal.alsoRefresh})
        if (event) _refreshes.push_back(event->Subscribe(read));
    mission->StartListen(std::move(goal.value), goal.target);
}

// --- The claim

std::optional<RewardData> MissionSystem::ProcessReward() {
    auto player = PlayerDataController::Instance();
    auto mission = player->GetCurrentMission();
    if (!mission || !mission->isValid || !mission->IsCompleted) return std::nullopt;

    int step = mission->step;
    const MissionSpecData& row = *RowOf(step);
    if (step == StepThatOpensTraining) player->Option().reinforceOpened = true;
    ThinkingAnalyticeCustom::Task_Completed(step, row.object_key);

    mission->ProcessReward();
    _refreshes.clear();

    bool isPiece = row.reward_key_1 == "equipment";  // the next one may ask to wear it
    RewardData reward;
    if (isPiece) reward = GetReward(row, step);
    OnProcessReward(step);
    if (!isPiece) reward = GetReward(row, step);
    player->AppendSave();

    OrvaneGameEventManager::SendEvent(TriggerEvent::MissionComplete, step);
    return reward;
}

void MissionSystem::OnProcessReward(int step) {
    auto next = CreateMission(step + 1);
    PlayerDataController::Instance()->SetCurrentMission(next);
    if (IsChainOver()) return EndChain();

    ThinkingAnalyticeCustom::Task_Trigger(next->step, RowOf(next->step)->object_key);
    for (auto [reported, milestone] : reportedSteps)
        if (step == reported) ThinkingAnalyticeCustom::Tutorial_Complete_Trigger(milestone);
    RegisterValue(next, Binding::First);
}

void MissionSystem::EndChain() {
    PlayerDataController::Instance()->Option().taskOpened = true;
    GameUIController::UpdateTaskButtonState();
    if (UIMission* card = GameUIController::GetUIMission()) card->Hide();
}

RewardData MissionSystem::GetReward(const MissionSpecData& row, int step) {
    auto player = PlayerDataController::Instance();
    const std::string& key = row.reward_key_1;
    int amount = ToNumber(row.reward_param_1);

    if (key == "gold") {
        player->AddGold(amount);
        return {.itemType = eItemType::Gold, .cnt = amount};
    }
    if (key == "gem") {
        player->AddGem(amount, fmt::format("mission_{}", step), "Mission Clear");
        return {.itemType = eItemType::Jewel, .cnt = amount};
    }
    if (key == "equipment") {
        auto piece = std::make_shared<EquipmentItem>(/*id=*/amount, ToNumber(row.reward_param_2), /*star=*/0);
        player->GetEquipmentInventory().AddBeyondCapacity(piece);
        return RewardData::From(*piece);
    }

    if (key == "vipPoint") player->GetVipInfo().AddPoint(amount);
    return {.itemType = eItemType::None};
}
}
