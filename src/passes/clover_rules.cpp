#include "clover_rules.h"

#include "core/main_controller.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "stats/clover_stat_system.h"
#include "stats/role_stat_system.h"

namespace Orvane::CloverRules {
namespace {
using enum CloverSlot;

Clover& Record() { return PlayerDataController::Instance()->GetPlayerData().clover; }

int Duration() { return SpecDataController::GetOptionValue("CLOVER_BUFF_DURATION"); }

void UpdateStats() { MainController::Instance()->GetRoleStatSystem().OnUpdateCloverStats(); }

int SpeedCount() { return int(SpecDataController::Instance()->GameSpeedList().size()); }

int SpeedIdx() { return std::clamp(PlayerDataController::Instance()->GetPlayerData().gameSpeedIdx, 0, SpeedCount()); }

float Share(int part, int whole) { return std::clamp(float(part) / float(std::max(whole, 1)), 0.f, 1.f); }
}

const CloverSpecData* RowOf(CloverSlot slot) {
    return SpecDataController::Instance()->GetCloverSpecData(slot, Record().GetLevel(slot));
}

float GetEndTimePer(CloverSlot slot) {
    if (HeroStat().ad_remove != 0 || slot == GameSpeed) return 1;
    return Share(Record().GetBuffEndTimeSeconds(slot), Duration());
}

float ExpShare(CloverSlot slot) {
    int exp = Record().GetExp(slot);
    const CloverSpecData *now = RowOf(slot), *next = SpecDataController::Instance()->GetCloverNeedExp(slot, exp);
    if (!now || !next || Utils::CloverLevelUpCheck(slot)) return 1;

    return Share(exp - now->need_exp, next->need_exp - now->need_exp);
}

void Activate(CloverSlot slot) {
    Record().SetBuffEndTime(slot, Duration());
    UpdateStats();
}

void LevelUp(CloverSlot slot) {
    if (!Utils::CloverLevelUpCheck(slot)) return;

    Record().LevelUp(slot);
    UpdateStats();
    if (slot != GameSpeed) return;

    SpecDataController::Instance()->LoadGameSpeedList(Record().GetLevel(slot));
    ChangeGameSpeed(1);
}

// The stats are dear to work out, and only change when a clover runs out.
void CountDownOneSecond() {
    if (HeroStat().ad_remove != 0) return;

    bool hasOneEnded = false;
    for (CloverSlot slot : {Attack, Hp, Gold, CriticalPower}) {
        int left = Record().GetBuffEndTimeSeconds(slot);
        if (left > 0) Record().SetBuffEndTime(slot, left - 1);
        if (left == 1) hasOneEnded = true;
    }
    if (hasOneEnded) UpdateStats();
}

void ChangeGameSpeed(int addIdx) {
    PlayerDataController::Instance()->GetPlayerData().gameSpeedIdx = std::clamp(SpeedIdx() + addIdx, 0, SpeedCount());
}

float ChosenGameSpeed() { return SpeedIdx() > 0 ? SpecDataController::Instance()->GameSpeedList()[SpeedIdx() - 1] : 1; }

bool CanGoSlower() { return SpeedIdx() > 0; }

bool CanGoFaster() { return SpeedIdx() < SpeedCount(); }
}
