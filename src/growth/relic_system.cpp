#include "relic_system.h"

#include "analytics/button_log.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/save/game_play_data.h"
#include "data/save/growth/growth_costs.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "stats/role_stat_system.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
constexpr CurrencyType Stones = CurrencyType::REINFORCE_STONE;

RelicsDataSet& Relics() { return PlayerDataController::Instance()->GetRelicsDataSet(); }

const RelicsSpecData* RowOf(const RelicData& relic) {
    return SpecDataController::Instance()->GetRelicSpecData(relic.id);
}

bool Owns(uint64_t stones) { return PlayerDataController::Instance()->CurrencyIsEnough(Stones, stones); }

bool Pay(uint64_t stones, const std::string& reason) {
    bool isPaid = PlayerDataController::Instance()->SubCurrency(Stones, stones, reason);
    if (!isPaid) GameUIController::ShowAlert("alret_1");
    return isPaid;
}

void OnRelicsChanged() {
    Relics().RefreshStatData();
    MainController::Instance()->GetRoleStatSystem().UpdateRelicStatSystem();
    RelicSystem::RefreshNotifications();
}
}

bool RelicSystem::IsOpen() { return PlayerDataController::Instance()->GetReturningCount() > 0; }

RelicSystem::State RelicSystem::GetState() {
    if (!Relics().IsMaxRelicGrade()) return State::Draw;
    return Relics().relicGrade < MAX_GRADE ? State::Upgrade : State::Complete;
}

// The relic dungeon gives stones long before the first relic can be drawn.
void RelicSystem::RefreshNotifications() {
    if (!IsOpen()) return;

    auto main = MainController::Instance();
    State state = GetState();
    main->SetNotification(NotificationPath::RelicDraw, state == State::Draw && Owns(DrawCost()));
    main->SetNotification(NotificationPath::RelicUpgrade,
                          state == State::Upgrade && !IsStageShort() && Owns(GradeUpCost()));
}

// --- Drawing

uint64_t RelicSystem::DrawCost() { return Utils::GetNeedRelicCreateCnt(Utils::GetRelicCnt()); }

std::shared_ptr<RelicData> RelicSystem::Draw() {
    if (GetState() != State::Draw || !Pay(DrawCost(), "buy_relic")) return nullptr;

    auto relic = Relics().CreateRandomRelic();
    OnRelicsChanged();

    auto player = PlayerDataController::Instance();
    if (auto mission = player->GetCurrentMission()) mission->OnUpdateCurrentValue();
    player->AppendSave();
    GameEventDataContainer::LogButtonInteractionDetail("draw_relic", "role", "relics");
    return relic;
}

// --- Levels

uint64_t RelicSystem::LevelUpCost(const RelicData& relic) {
    auto* row = RowOf(relic);
    return row ? Utils::GetNeedRelicLevelUpCnt(std::max(relic.level, 1), row->need_stone) : 0;
}

bool RelicSystem::IsMaxLevel(const RelicData& relic) {
    auto* row = RowOf(relic);
    return !row || relic.level >= row->max_level;
}

bool RelicSystem::CanLevelUp(const RelicData& relic) { return !IsMaxLevel(relic) && Owns(LevelUpCost(relic)); }

bool RelicSystem::LevelUp(RelicData& relic) {
    uint64_t price = LevelUpCost(relic);
    if (!CanLevelUp(relic) || !Pay(price, "relic_level_up")) return false;

    ++relic.level;
    relic.usedStone += int(price);
    OnRelicsChanged();
    GameEventDataContainer::LogButtonInteractionDetail("level_up_relic", "role", "relics");
    return true;
}

// --- The grade

uint64_t RelicSystem::GradeUpCost() {
    return SpecDataController::GetOptionValue(fmt::format("RELICS_UPGRADE_{}", Relics().relicGrade));
}

int RelicSystem::NeedStage() { return SpecDataController::GetOptionValue("RELIC_GRADE_5_NEED_STAGE"); }

bool RelicSystem::IsStageShort() {
    return Relics().relicGrade + 1 >= MAX_GRADE &&
           PlayerDataController::Instance()->GetBestStage() < uint64_t(NeedStage());
}

bool RelicSystem::GradeUp() {
    if (GetState() != State::Upgrade) return false;
    if (IsStageShort()) {
        GameUIController::ShowAlertText(ToLocalizedString("relics_grade_up", Utils::GetThousandCommaText(NeedStage())));
        return false;
    }
    if (!Pay(GradeUpCost(), "relic_grade_up")) return false;

    ++Relics().relicGrade;
    RefreshNotifications();
    PlayerDataController::Instance()->AppendSave();
    return true;
}

// --- Starting over

bool RelicSystem::IsResetCheck() {
    return std::ranges::any_of(Relics().relicDatas, [](auto& relic) { return relic->level != 1; });
}

uint64_t RelicSystem::Refund() {
    uint64_t stones = 0;
    for (auto& relic : Relics().relicDatas)
        if (relic->level != 1) stones += relic->usedStone;
    return stones;
}

bool RelicSystem::ResetLevel() {
    constexpr const char* reason = "reset_relics_level";
    auto player = PlayerDataController::Instance();
    if (!IsResetCheck()) {
        GameUIController::ShowAlert("local_59");
        return false;
    }
    if (!player->SubCurrency(CurrencyType::GEM, ResetGems, reason, reason, reason)) {
        GameUIController::ShowAlert("alert_4");
        return false;
    }

    uint64_t refund = Refund();
    for (auto& relic : Relics().relicDatas) *relic = {.id = relic->id, .level = 1};
    player->AddReinforceStone(refund, "relics_reset");

    OnRelicsChanged();
    player->AppendSave();
    return true;
}
}
