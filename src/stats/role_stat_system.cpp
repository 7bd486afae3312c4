#include "role_stat_system.h"

#include <algorithm>

#include "buff_stat_system.h"
#include "clover_stat_system.h"
#include "core/main_controller.h"
#include "data/save/cards/synergy.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/player_data_controller.h"
#include "dungeon_stat_system.h"
#include "elite_stat_system.h"
#include "engine/base/numbers.h"
#include "engine/time/game_clock.h"
#include "equipment_buff_system.h"
#include "equipment_stat_system.h"
#include "mate_stat_system.h"
#include "paid_stat_system.h"
#include "reinforce_stat_system.h"
#include "relic_stat_system.h"
#include "skin_stat_system.h"
#include "title_stat_system.h"
#include "vip_stat_system.h"
#include "weapon_proficiency_stat_system.h"

namespace Orvane {

RoleStatSystem::RoleStatSystem(std::unique_ptr<UnitStatSystem> monsterCards)
    : equipmentStatSystem(std::make_unique<EquipmentStatSystem>()),
      relicStatSystem(std::make_unique<RelicStatSystem>()),
      eliteStatSystem(std::make_unique<EliteStatSystem>()),
      skinStatSystem(std::make_unique<SkinStatSystem>()),
      reinforceStatSystem(std::make_unique<ReinforceStatSystem>()),
      weaponProficiencyStatSystem(std::make_unique<WeaponProficiencyStatSystem>()),
      dungeonStatSystem(std::make_unique<DungeonStatSystem>()),
      buffStatSystem(std::make_unique<BuffStatSystem>()),
      mateStatSystem(std::make_unique<MateStatSystem>()),
      equipmentBuffSystem(std::make_unique<EquipmentBuffSystem>()),
      vipStatSystem(std::make_unique<VipStatSystem>()),
      monsterCardSystem(std::move(monsterCards)),
      paidStatSystem(std::make_unique<PaidStatSystem>()),
      cloverStatSystem(std::make_unique<CloverStatSystem>()),
      titleStatSystem(std::make_unique<TitleStatSystem>()) {
    value = {.attack_damage = 50,
             .attack_speed = 30,
             .hp = 1000,
             .hp_recover_rate = 5,
             .critical_rate = 1,
             .critical_power = 125,
             .move_speed = 5};

    _sources = {
        {equipmentStatSystem.get(), Cached | Independent | Power | Preview},
        {eliteStatSystem.get(), Cached | Independent | Power | Preview},
        {dungeonStatSystem.get(), Cached | Power | Preview},
        {mateStatSystem.get(), Cached | Power | Preview},
        {relicStatSystem.get(), Cached | Independent | Power | Preview},
        {skinStatSystem.get(), Cached | Independent | Power | Preview},
        {reinforceStatSystem.get(), Cached | Independent | Power | Preview},
        {buffStatSystem.get(), Cached | Preview},
        {weaponProficiencyStatSystem.get(), Cached | Power | Preview},
        {equipmentBuffSystem.get(), Cached | Power | Preview},
        {vipStatSystem.get(), Cached | Independent | Power | Preview},
        {monsterCardSystem.get(), Cached | Power | Preview},
        {paidStatSystem.get(), Cached},
        {cloverStatSystem.get(), Cached | Power | Preview},
        {titleStatSystem.get(), Cached | Power},
    };
    HearSources();
}

RoleStatSystem::~RoleStatSystem() = default;

void RoleStatSystem::InitializeSystem() {
    HearSave();
    UpdateSystem();
    UpdateCachedValue(/*isForceUpdate=*/true);
}

void RoleStatSystem::HearSources() {
    for (Source source : _sources) {
        bool isCached = (source.sums & Cached) != 0;
        bool isShown = source.system != cloverStatSystem.get() && source.system != dungeonStatSystem.get();
        _heard.push_back(source.system->OnUpdateValue.Subscribe([=, this] {
            if (isCached) _hasChanged = true;
            if (isShown) UpdateUIPower();
        }));
    }
}

void RoleStatSystem::HearSave() {
    auto hear = [this](AsyncEvent<>& event, auto update) {
        _heard.push_back(event.Subscribe([update] {
            update();
            return []() -> Task<> { co_return; }();
        }));
    };
    auto player = PlayerDataController::Instance();
    hear(player->GetEquipmentInventory().OnUpdateEquipInfo, [this] { UpdateEquipmentStatSystem(); });
    hear(player->OnUpdateProficiencyStats, [this] { weaponProficiencyStatSystem->UpdateValue(); });
    hear(player->OnUpdateProficiencyStats, [this] { relicStatSystem->UpdateValue(); });
    hear(player->OnUpdateVipStats, [this] { vipStatSystem->UpdateValue(); });
    hear(player->OnUpdateTitleStats, [this] { titleStatSystem->UpdateValue(); });
    hear(player->OnUpdateCardStats, [this] { UpdateMonsterCardSystem(); });
}

// --- The sums

Stat RoleStatSystem::Add(Sum sum, int weaponIndex) const {
    Stat total = value;
    for (auto [system, sums] : _sources) {
        if (!(sums & sum)) continue;
        if (sum == Power)
            total = total + system->GetTotalValue(weaponIndex);
        else if (sum == Preview)
            total = total + system->GetValue(weaponIndex);
        else
            total = total + system->Value();
    }
    return total;
}

Stat RoleStatSystem::Value() const { return Add(Cached); }

Stat RoleStatSystem::ValueWith(eWeaponClass weapon) const {
    Stat total = value;
    for (auto [system, sums] : _sources)
        if (sums & Cached) total = total + system->ValueWith(weapon);
    return total;
}

Stat RoleStatSystem::IndependentStat() const { return Add(Independent); }

Stat RoleStatSystem::RoleForceValue() const { return Add(Power, SelectedWeaponIndex); }

Stat RoleStatSystem::GetStatPreview(int weaponIndex) const { return Add(Preview, weaponIndex); }

void RoleStatSystem::UpdateCachedValue(bool isForceUpdate) {
    if (!isForceUpdate && !_hasChanged) return;

    Stat before = std::exchange(_cachedValue, Value());
    _hasChanged = false;
    UpdateDependentSources(before);
    if (std::exchange(_hasChanged, false)) _cachedValue = Value();

    for (auto [system, sums] : _sources)
        if (sums & Cached) system->DirtyFlag = false;
    UpdateUIPower();  // clovers and dungeons change it without a word
}

// These read the sum that they are a part of, and would lag behind it until their own next update.
void RoleStatSystem::UpdateDependentSources(const Stat& before) {
    auto hasMoved = [&](auto... field) { return ((before.*field != _cachedValue.*field) || ...); };
    if (hasMoved(&Stat::training_damage_per, &Stat::training_hp_per, &Stat::training_hp_spd_per))
        reinforceStatSystem->UpdateValue();
    if (hasMoved(&Stat::skin_cnt_damage_per)) skinStatSystem->UpdateValue();
    if (hasMoved(&Stat::buff_cnt_damage_per)) buffStatSystem->UpdateValue();
    if (hasMoved(&Stat::ad_remove)) cloverStatSystem->UpdateValue();
}

const Stat& HeroStat() {
    auto main = MainController::Instance();
    return main ? main->GetRoleStatSystem().CachedValue() : Stat::zero;
}

const CardAreaEffect* RoleStatSystem::GetIsCardArea(eSynergy synergyType) {
    return GetIsCardArea(synergyType, PlayerDataController::Instance()->GetSelectedMonsterCardPresetId());
}

const CardAreaEffect* RoleStatSystem::GetIsCardArea(eSynergy synergyType, int presetId) {
    constexpr int cardsForFirstLevel = 2, cardsForSecondLevel = 4;
    auto main = MainController::Instance();
    int count = main->GetMonsterCardSynergyCount(synergyType, presetId);
    if (synergyType < eSynergy::area_2 || count < cardsForFirstLevel) return nullptr;

    int area = static_cast<int>(synergyType) - static_cast<int>(eSynergy::area_2);
    return &main->GetRoleStatSystem().cardAreaEffects.at(area).at(count >= cardsForSecondLevel ? 1 : 0);
}

// --- The power figure

int64_t RoleStatSystem::RoleForceOf(const Stat& stat) {
    float defense = ((1 + stat.defense_per) * static_cast<float>(stat.defense) + 2250) / 2250;
    float recovery = (stat.hp_recover_rate * (1 + stat.hp_recover_rate_per) + 100000) / 100000;
    float survival = recovery * ((1 + stat.hp_per) * static_cast<float>(stat.hp) * defense) / 10;

    auto attack = static_cast<float>(stat.attack_damage);
    float critical = stat.critical_rate * 0.01f;
    float blow = (1 - critical) * attack + critical * attack * (1 + stat.critical_power * 0.01f);
    float blows = (stat.attack_speed + 300) / 300 * ((1 + stat.attack_damage_per) * blow);
    float offence = (1 + stat.ability_damage * 0.01f) * ((stat.ability_cooltime_reduce + 75) / 75 * blows);

    int64_t both = Plus(ToWhole<int64_t>(survival), ToWhole<int64_t>(offence));
    return ToWhole<int64_t>(static_cast<float>(both) * 2);
}

void RoleStatSystem::UpdateUIPower() {
    if (auto main = MainController::Instance(); !main || !main->Initialized) return;

    const GameClock& clock = GameClock::Get();
    bool isSameFrame = clock.Now() - std::exchange(_lastUpdated, clock.Now()) < clock.Delta();
    if (!isSameFrame)
        RefreshUIPower();
    else if (!_lateRefresh || !_lateRefresh.IsRunning())
        _lateRefresh = After(clock.Delta(), RefreshUIPower).Real();
}

void RoleStatSystem::RefreshUIPower() {
    if (auto main = MainController::Instance()) main->GetRoleStatSystem().OnUpdateUIPower.Raise();
}

// --- Updates

void RoleStatSystem::UpdateSystem() {
    UpdateEquipmentStatSystem();
    eliteStatSystem->UpdateValue();
    skinStatSystem->UpdateValue();
    reinforceStatSystem->UpdateValue();
    weaponProficiencyStatSystem->UpdateValue();
    vipStatSystem->UpdateValue();
    monsterCardSystem->UpdateValue();
    paidStatSystem->UpdateValue();
    cloverStatSystem->UpdateValue();
    titleStatSystem->UpdateValue();
}

void RoleStatSystem::UpdateEquipmentStatSystem() {
    equipmentStatSystem->UpdateValue();
    equipmentBuffSystem->UpdateValue();
    relicStatSystem->UpdateValue();  // some relics go by the weapon's grade and level
    UpdateUIPower();                 // both weapons count for it, also the one that is not in hand
}

void RoleStatSystem::UpdateRelicStatSystem() {
    UpdateEquipmentStatSystem();
    monsterCardSystem->UpdateValue();
    mateStatSystem->UpdateValue();
    skinStatSystem->UpdateValue();
}

void RoleStatSystem::UpdateMonsterCardSystem() { monsterCardSystem->UpdateValue(); }

void RoleStatSystem::OnUpdateCostumeStats() {
    skinStatSystem->UpdateValue();
    monsterCardSystem->UpdateValue();
}

void RoleStatSystem::OnUpdateReinforceStats() { reinforceStatSystem->UpdateValue(); }

void RoleStatSystem::OnUpdateEliteStats() { eliteStatSystem->UpdateValue(); }

void RoleStatSystem::OnUpdateDungeonStats() { dungeonStatSystem->UpdateValue(); }

void RoleStatSystem::OnUpdateBuffStats() { buffStatSystem->UpdateValue(); }

void RoleStatSystem::OnUpdateMateStats() {
    mateStatSystem->UpdateValue();
    monsterCardSystem->UpdateValue();  // the cards of one land count the best mates
}

void RoleStatSystem::OnUpdateCloverStats() { cloverStatSystem->UpdateValue(); }

void RoleStatSystem::OnUpdatePaidStats() { paidStatSystem->UpdateValue(); }
}
