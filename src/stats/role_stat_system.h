// The hero's stats: base values, fifteen sources, and their sums. A door: every layer above the engine may include it.
//
//   HeroStat().attack_speed                                             what the battle reads
//   MainController::Instance()->GetRoleStatSystem().OnUpdateEliteStats()    after a change of the save
//
// A source follows at once, and with it the power figure. The cached sum follows within a second.
#pragma once
#include <array>

#include "engine/time/tween.h"
#include "stat_system.h"

namespace Orvane {

class BuffStatSystem;
class CloverStatSystem;
class DungeonStatSystem;
class EliteStatSystem;
class EquipmentBuffSystem;
class EquipmentStatSystem;
class MateStatSystem;
class PaidStatSystem;
class ReinforceStatSystem;
class RelicStatSystem;
class SkinStatSystem;
class TitleStatSystem;
class VipStatSystem;
class WeaponProficiencyStatSystem;
enum class eSynergy;

// What one level of an area synergy gives: the numbers of its row, read once because every blow asks for them.
struct CardAreaEffect {
    float val_4 = 0;  // a percentage; for area_7 levels of all abilities
    float val_5 = 0;  // a second value, where the effect has one
};

class RoleStatSystem : public UnitStatSystem {
public:
    explicit RoleStatSystem(std::unique_ptr<UnitStatSystem> monsterCards);
    ~RoleStatSystem() override;
    void InitializeSystem();  // once the save is ready: listens to it, and works everything out for the first time

    // The sums
    const Stat& CachedValue() const { return _cachedValue; }
    void SetCachedValue(const Stat& stat) { _cachedValue = stat; }
    void UpdateCachedValue(bool isForceUpdate);  // unless forced, only when a source has changed
    Stat Value() const override;                 // what would be cached now
    Stat ValueWith(eWeaponClass weapon) const override;
    Stat IndependentStat() const;                // for reports
    Stat RoleForceValue() const;                 // behind the power figure
    Stat GetStatPreview(int weaponIndex) const;  // with that weapon in hand; throws for another slot than 0 and 1

    // The power figure
    int64_t GetRoleForce() const { return RoleForceOf(RoleForceValue()); }
    static int64_t RoleForceOf(const Stat& stat);
    void UpdateUIPower();         // shows it anew, at most once a frame
    Event<> OnUpdateUIPower;      // for screens that show stats
    int SelectedWeaponIndex = 0;  // the slot that the status screen shows, 0 without it: relics count for its weapon

    // Whoever has changed something says so here. The save's own rules need not: their events are heard.
    void UpdateSystem();               // all that the save holds
    void UpdateEquipmentStatSystem();  // a worn piece, or which weapon is in hand
    void UpdateRelicStatSystem();      // also updates the sources that relics strengthen
    void UpdateMonsterCardSystem();
    void OnUpdateCostumeStats();
    void OnUpdateReinforceStats();
    void OnUpdateEliteStats();
    void OnUpdateDungeonStats();
    void OnUpdateBuffStats();
    void OnUpdateMateStats();
    void OnUpdateCloverStats();
    void OnUpdatePaidStats();

    const std::unique_ptr<EquipmentStatSystem> equipmentStatSystem;
    const std::unique_ptr<RelicStatSystem> relicStatSystem;
    const std::unique_ptr<EliteStatSystem> eliteStatSystem;
    const std::unique_ptr<SkinStatSystem> skinStatSystem;
    const std::unique_ptr<ReinforceStatSystem> reinforceStatSystem;
    const std::unique_ptr<WeaponProficiencyStatSystem> weaponProficiencyStatSystem;
    const std::unique_ptr<DungeonStatSystem> dungeonStatSystem;
    const std::unique_ptr<BuffStatSystem> buffStatSystem;
    const std::unique_ptr<MateStatSystem> mateStatSystem;
    const std::unique_ptr<EquipmentBuffSystem> equipmentBuffSystem;
    const std::unique_ptr<VipStatSystem> vipStatSystem;
    const std::unique_ptr<UnitStatSystem> monsterCardSystem;
    const std::unique_ptr<PaidStatSystem> paidStatSystem;
    const std::unique_ptr<CloverStatSystem> cloverStatSystem;
    const std::unique_ptr<TitleStatSystem> titleStatSystem;

    static const CardAreaEffect* GetIsCardArea(eSynergy synergyType);  // null with too few cards in use
    static const CardAreaEffect* GetIsCardArea(eSynergy synergyType, int presetId);
    std::array<std::array<CardAreaEffect, 2>, 6> cardAreaEffects;  // by area from the second on, and by level

private:
    enum Sum : unsigned { Cached = 1, Independent = 2, Power = 4, Preview = 8 };
    struct Source {
        StatSystem* system;
        unsigned sums;  // that it enters
    };

    Stat Add(Sum sum, int weaponIndex = 0) const;
    void HearSources();
    void HearSave();
    void UpdateDependentSources(const Stat& before);
    static void RefreshUIPower();

    std::vector<Source> _sources;
    std::vector<Subscription> _heard;
    Stat _cachedValue;
    bool _hasChanged = false;  // since the cache was made; a source's own flag tells only of its last update
    double _lastUpdated = 0;   // when the power figure was last asked for, on the battle's clock
    Tween _lateRefresh;
};

const Stat& HeroStat();  // the cached value; all zero while there is no game
}
