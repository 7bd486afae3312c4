#include "season_event_system.h"

#include "analytics/game_event_manager.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "core/timer.h"
#include "data/save/ended_periods.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/events/season_events.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/shop_product.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/numbers.h"
#include "missions/task_system.h"
#include "passes/vip_rules.h"
#include "rewards/reward_payments.h"
#include "season_packages.h"
#include "stage/screens/hud_keys.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
constexpr int NoEvent = 0;

constexpr std::pair<std::string_view, eItemType> questRewards[] = {
    {"gold", eItemType::Gold},
    {"gem", eItemType::Jewel},
    {"relic_stone", eItemType::Stone},
    {"ability_stone", eItemType::AbilityPoint},
    {"vipPoint", eItemType::VipPoint},
    {"cage", eItemType::Cage},
    {"event_dice", eItemType::SeasonEventDice},
};

SeasonEvents& SeasonRecord() { return PlayerDataController::Instance()->GetSeasonEventData(); }

void UpdateSeasonKey() {
    if (auto keys = HudKeys::Instance()) keys->UpdateSeasonEventIcon();
}

void CheckQuestNoti(const SeasonEventTask& quest) {
    MainController::Instance()->SetNotification(NotificationPath::SeasonEventQuest(quest.id),
                                                SeasonEventSystem::IsClaimable(quest));
}

// The free package comes back at any hour of the day.
void CheckPackageNoti() {
    bool isFreeBack = PlayerDataController::Instance()->GetShopProduct().IsAdEventProductEndTimeCheck();
    bool isGaugeFull = SeasonRecord().GetMileage() >= SeasonPackages::MileageTarget();
    MainController::Instance()->SetNotification(NotificationPath::SeasonEventPackage, isFreeBack || isGaugeFull);
}

void PayQuest(RewardData reward, int questId) {
    auto player = PlayerDataController::Instance();

    // The reports know these two by other names than what is bought or drawn.
    if (reward.itemType == eItemType::Jewel)
        player->AddGem(reward.cnt, NotificationPath::SeasonEventQuest(questId), "QUEST");
    else if (reward.itemType == eItemType::Eq)
        player->GetEquipmentInventory().AddBeyondCapacity(
            std::make_shared<EquipmentItem>(reward.itemIdx, reward.grade, /*star=*/0));
    else
        Utils::RewardPayments(reward, "season_event", "QUEST");

    // VIP points are seen on their own gauge.
    if (reward.itemType != eItemType::VipPoint)
        GameUIController::ShowReward(eRewardDialogType::Task, ToLocalizedString("reward_title_task"), "", {reward});
}
}

// --- The calendar

void SeasonEventSystem::InitializeSystem() {
    CheckSeasonEvent();
    RegisterAll();
    isInit = true;
}

void SeasonEventSystem::UpdateSystem() {
    if (!isInit) return;

    SeasonEvents& record = SeasonRecord();
    if (record.Cur()) CheckPackageNoti();
    int today = TaskSystem::DayFromBase();
    if (today == record.dayFromBase) return;

    CheckSeasonEvent();
    int before = std::exchange(record.dayFromBase, today);
    if (record.spring && !EndedPeriods::Turn("season event's quests", before, today, record.spring->tasks))
        record.spring->ResetTask();

    CheckNoti();
    UpdateSeasonKey();
    OnRenewed.Raise();
}

void SeasonEventSystem::CheckSeasonEvent() {
    SeasonEvents& record = SeasonRecord();
    auto event = record.Cur();
    int running = event ? event->id : NoEvent;
    if (running == record.id) return;

    // A machine that has lost its clock is before the event, which then is not over.
    if (!event && record.spring && Timer::Time() < record.spring->startDate) return;

    // Its run is known by the day on which it begins.
    record.id = running;
    int run = record.spring ? int(record.spring->startDate.time_since_epoch() / std::chrono::days(1)) : 0;
    if (!event && record.spring) EndedPeriods::Keep("season event", run, ToJson(*record.spring));
    if (event && !EndedPeriods::TakeUp("season event", run, *event)) {
        event->Reset();
        record.dayFromBase = TaskSystem::DayFromBase();
    }

    UpdateSeasonKey();
    SaveNow();
}

void SeasonEventSystem::CheckNoti() {
    SeasonEvents& record = SeasonRecord();
    if (!record.Cur()) return CheckSeasonEvent();

    auto main = MainController::Instance();
    main->SetNotification(NotificationPath::SeasonEventGame, record.GetDice() > 0);
    for (const auto& quest : record.spring->tasks) CheckQuestNoti(*quest);
    CheckPackageNoti();
}

void SeasonEventSystem::SaveNow() {
    PlayerDataController::Instance()->AppendSave();
    MainController::Instance()->ForceSaveUserData();
}

// --- Quests

const SeasonEventTaskSpecData* SeasonEventSystem::Spec(const SeasonEventTask& quest) {
    auto event = SeasonRecord().Cur();
    if (!event) return nullptr;

    for (auto* row : SpecDataController::Instance()->GetSeasonEventTaskSpecDatas(event->id))
        if (row->id == quest.id) return row;
    return nullptr;
}

float SeasonEventSystem::Proportion(const SeasonEventTask& quest) {
    const SeasonEventTaskSpecData* row = Spec(quest);
    if (!row) return 0;
    return quest.currentValue >= row->target ? 1 : std::max(0.f, float(quest.currentValue) / float(row->target));
}

bool SeasonEventSystem::IsClaimable(const SeasonEventTask& quest) { return !quest.completed && Proportion(quest) >= 1; }

void SeasonEventSystem::RegisterAll() {
    _heard.clear();
    for (const auto& [taskType, kind] : taskKinds)
        _heard.push_back((this->*kind.deed).Subscribe([this, taskType](int adder) { OnValueAdded(taskType, adder); }));
}

void SeasonEventSystem::OnValueAdded(std::string_view taskType, int adder) {
    auto event = SeasonRecord().Cur();
    if (!event) return;

    for (const auto& quest : event->tasks) {
        const SeasonEventTaskSpecData* row = Spec(*quest);
        if (!row || row->task_type != taskType || quest->completed) continue;

        quest->currentValue = Plus(quest->currentValue, adder);
        OnUpdateValue.Raise(quest.get());
        if (IsClaimable(*quest)) CheckQuestNoti(*quest);
    }
}

RewardData SeasonEventSystem::GetRewardData(const SeasonEventTaskSpecData& row) {
    // Of a piece of equipment the count is its id, and the id its grade.
    if (row.reward_type == "equipment")
        return {.itemType = eItemType::Eq, .itemIdx = row.reward_count, .cnt = 1, .grade = row.reward_id};

    for (auto [key, type] : questRewards)
        if (key == row.reward_type)
            return VipRules::ThatCounts(
                {.itemType = type, .itemIdx = type == eItemType::Cage ? row.reward_id : 0, .cnt = row.reward_count});
    return {.itemType = eItemType::None};
}

void SeasonEventSystem::ProcessReward(SeasonEventTask& quest) {
    if (!IsClaimable(quest)) return;
    quest.completed = 1;

    const SeasonEventTaskSpecData& row = *Spec(quest);
    if (RewardData reward = GetRewardData(row); reward.itemType != eItemType::None) PayQuest(reward, row.id);
    CheckNoti();
    SaveNow();

    GameEventManager::QUSET_CLEAR(fmt::format("SeasonEvent{}", row.event_id), row.task_type, row.reward_type,
                                  std::to_string(row.reward_count));
}
}
