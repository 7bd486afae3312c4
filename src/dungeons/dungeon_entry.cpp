#include "dungeon_entry.h"

#include "analytics/ad_manager.h"
#include "analytics/button_log.h"
#include "analytics/game_event_manager.h"
#include "cards/monster_card_system.h"
#include "class_presets.h"
#include "core/main_controller.h"
#include "data/save/abilities/ability.h"
#include "data/save/cards/monster_card_data_set.h"
#include "data/save/dungeons/dungeon_records.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/preset.h"
#include "data/save/game_play_data.h"
#include "data/save/mates/mate_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/season_points.h"
#include "data/tables/spec_data_controller.h"
#include "dungeon_formulas.h"
#include "dungeon_master.h"
#include "effects/orv_sound.h"
#include "missions/task_kinds.h"
#include "screens/dialog_dungeon_exit.h"
#include "side_run.h"
#include "stage/orv_game.h"
#include "stats/dungeon_stat_system.h"
#include "stats/mate_stat_system.h"
#include "stats/reinforce_stat_system.h"
#include "stats/role_stat_system.h"
#include "ui/common_loading_controller.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"

namespace Orvane::DungeonEntry {
namespace {
struct Gate {
    const char* key;  // of its token; its options begin with it
    eStageType stageType;
    int Stat::* sweep;
    std::span<const uint64_t> advisedPower;  // by level; the relic dungeon's floors have no end
};

constexpr Gate gates[] = {
    {"GOLD_DUNGEON", eStageType::Gold, &Stat::gold_dungeon_skip, Utils::DUNGEON_1_ROLE_FORCE},
    {"JEWEL_DUNGEON", eStageType::Stone, &Stat::jewel_dungeon_skip, Utils::DUNGEON_2_ROLE_FORCE},
    {"EQUIPMENT_DUNGEON", eStageType::Eq, &Stat::equipment_dungeon_skip, Utils::DUNGEON_3_ROLE_FORCE},
    {"SCROLL_DUNGEON", eStageType::Relics, &Stat::scroll_dungeon_skip, {}},
};

enum class Fee { Token, Advert, None };

const Gate& GateOf(SideDungeon dungeon) { return gates[size_t(dungeon)]; }

DungeonMasterData& RecordOf(eWeaponClass weaponClass) {
    return *PlayerDataController::Instance()->GetDungeonMasterDataSet().GetDungeonDataByWeaponClass(int(weaponClass));
}

bool HoldsAny(const auto& uids) {
    return std::ranges::any_of(uids, [](int uid) { return uid != 0; });
}

// Another entry would be dropped now, would change the level of a run whose end is still to be reported, or would close
// the reward of a rebirth unseen.
bool RefusesForNow() {
    auto game = ORVGame::Instance();
    bool isBetweenRuns = game->_stageType != eStageType::Wave && !game->_isPlaying;
    if (!game->_isCoroutine && !ORVGame::IsHeroAway() && !ORVGame::RushLocked() && !isBetweenRuns) return false;

    GameUIController::ShowAlert("dungeon_alert_on_the_way");
    return true;
}

// Whoever would lose what he has paid for is asked first.
void LeaveRunFor(std::function<void()> enter) {
    if (RefusesForNow()) return;

    auto game = ORVGame::Instance();
    auto* paidRun = dynamic_cast<SideRun*>(game->_dungeonList[size_t(game->_stageType)].Get());
    paidRun && paidRun->play ? DialogDungeonExit::Ask(std::move(enter)) : enter();
}

// The stage controller plays and pays what stands there. A floor may be rolled anew while it is played.
void Choose(SideDungeon dungeon, int level) {
    auto game = ORVGame::Instance();
    game->_diff = level;
    if (dungeon == SideDungeon::Scroll)
        game->_selectEnhanceData = std::make_shared<EnhanceDungeonData>(
            *PlayerDataController::Instance()->GetEnhanceDungeonDataSet().GetEnhanceDungeonData(level));
}

void Pay(SideDungeon dungeon, Fee fee) {
    if (fee == Fee::Token)
        Token(dungeon).Use();
    else
        --Token(dungeon).adFreeCount;
    PlayerDataController::Instance()->AppendSave();
}

void GiveBack(SideDungeon dungeon, Fee fee) {
    ++(fee == Fee::Token ? Token(dungeon).count : Token(dungeon).adFreeCount);
    PlayerDataController::Instance()->AppendSave();
}

// For a token, or else after an advert.
void Admit(SideDungeon dungeon, const std::function<void(Fee)>& go) {
    auto count = [dungeon](std::string way) {
        GameEventDataContainer::LogButtonInteractionDetail(way + GateOf(dungeon).key, "dungeon", "enter");
    };
    if (Token(dungeon).count > 0) {
        go(Fee::Token);
        return count("free_enter_");
    }

    auto onClosed = [go, count](bool rewarded) {
        if (rewarded)
            go(Fee::Advert);
        else
            CommonLoadingController::SetActive(false);
        count("ad_enter_");
    };
    AdManager::ShowRewardAVIAd(onClosed, fmt::format("dungeon_free_enter{}", int(dungeon)));
}

void Report(eStageType stageType, int level, Fee fee) {
    GameEventManager::EnterDungeon(stageType, level);
    GameEventManager::DUNGEON_START(stageType, level, fee == Fee::Token ? "YES" : "NO");
    if (stageType != eStageType::Master) Utils::AddSeasonPoint(eSeasonTaskType::Dungeon);

    CountDeed(&Deeds::OnDungeonEnterCountAdded);
}

Task<bool> GoIn(eStageType stageType, Fee fee) {
    ORVSound::PlaySingleSound("yinxiao_changjing_gaibian");
    // First: the entry waits for a wave that is on its way, and nothing can be pressed meanwhile.
    DialogManager::Instance()->Close(DialogType::DialogDungeon);
    if (ORVGame::Instance()->_isChangeStage) GameUIController::ShowAlert("dungeon_alert_next");
    bool isTaken = co_await ORVGame::Instance()->EnterStage(stageType);
    if (isTaken) MainController::Instance()->session._isCurrentDungeonEnterFree = fee == Fee::Token;
    co_return isTaken;
}

Task<> Enter(SideDungeon dungeon, int level, Fee fee) {
    if (RefusesForNow()) co_return;  // an advert takes its time

    ORVGame::Instance()->GiveUpRun();
    Choose(dungeon, level);
    Pay(dungeon, fee);
    bool isTaken = co_await GoIn(GateOf(dungeon).stageType, fee);
    if (!isTaken) co_return GiveBack(dungeon, fee);

    Report(GateOf(dungeon).stageType, level, fee);
}

// A run may be going on behind the dialog: it keeps its own level, floor and gold.
void Sweep(SideDungeon dungeon, int level, Fee fee) {
    auto game = ORVGame::Instance();
    bool& isFree = MainController::Instance()->session._isCurrentDungeonEnterFree;
    auto running = std::tuple(game->_diff, game->_goldStageCount, game->_selectEnhanceData, isFree);

    Pay(dungeon, fee);
    Choose(dungeon, level);
    isFree = fee == Fee::Token;
    game->_goldStageCount = Utils::GetDungeonGoldReward(level);
    game->DungeonClearReward(GateOf(dungeon).stageType);
    Report(GateOf(dungeon).stageType, level, fee);

    std::tie(game->_diff, game->_goldStageCount, game->_selectEnhanceData, isFree) = running;
}

bool IsFirstEnterMasterLevel(eWeaponClass weaponClass, int floor) {
    int& highest = RecordOf(weaponClass).lastEnteredHighLevel;
    if (highest >= floor) return false;

    highest = floor;
    return true;
}

Task<> EnterTrial(eWeaponClass weaponClass) {
    ORVGame::Instance()->GiveUpRun();
    int floor = ClearedFloors(weaponClass) + 1;
    GameSession& session = MainController::Instance()->session;
    session._masterDungeonLevel = floor;
    session._sellectedDungeonMasterTitleSpec =
        SpecDataController::Instance()->GetTitleSpecDataByWeaponAndLevel(int(weaponClass), floor);
    ORVGame::Instance()->_diff = floor - 1;

    co_await DungeonMaster::OnEnterDungeonMaster();
    bool isTaken = co_await GoIn(eStageType::Master, Fee::None);
    if (!isTaken) co_return;

    Report(eStageType::Master, floor - 1, Fee::None);
    if (IsFirstEnterMasterLevel(weaponClass, floor)) Utils::AddSeasonPoint(eSeasonTaskType::Dungeon);
}
}

// --- The four that cost a token

int GetUnlockLevel(SideDungeon dungeon) {
    return SpecDataController::GetOptionValue(fmt::format("{}_UNLOCK_LEVEL", GateOf(dungeon).key));
}

bool IsUnlocked(SideDungeon dungeon) { return PlayerDataController::Instance()->GetLevel() >= GetUnlockLevel(dungeon); }

PeriodicItem& Token(SideDungeon dungeon) {
    return *PlayerDataController::Instance()->GetDungeonToken(GateOf(dungeon).key);
}

// Only who is free of adverts gets the extra entry, for there is none to watch.
bool NeedsAdvert(SideDungeon dungeon) {
    return HeroStat().ad_remove > 0 && Token(dungeon).count < 1 && Token(dungeon).adFreeCount > 0;
}

int GetDungeonMaxLevel(SideDungeon dungeon) {
    if (dungeon == SideDungeon::Scroll) return std::numeric_limits<int>::max();
    return int(GateOf(dungeon).advisedPower.size());
}

int HighestOpenLevel(SideDungeon dungeon) {
    int last = GetDungeonMaxLevel(dungeon) - 1;
    if (dungeon == SideDungeon::Scroll) return last;
    return std::clamp(PlayerDataController::Instance()->GetClearDiff(dungeon), 0, last);
}

bool IsCleared(SideDungeon dungeon, int level) {
    auto player = PlayerDataController::Instance();
    return dungeon == SideDungeon::Scroll ? level <= player->GetEnhanceStage() : level < player->GetClearDiff(dungeon);
}

bool OffersSweep(SideDungeon dungeon, int level) {
    return HeroStat().*GateOf(dungeon).sweep >= 1 && IsCleared(dungeon, level);
}

uint64_t AdvisedPower(SideDungeon dungeon, int level) {
    auto powers = GateOf(dungeon).advisedPower;
    return size_t(level) < powers.size() ? powers[size_t(level)] : 0;
}

void StartDungeon(SideDungeon dungeon, int level, eDungeonEnterType type) {
    bool isSweep = type == eDungeonEnterType::ImmediateClear;
    if (isSweep && !IsCleared(dungeon, level)) return GameUIController::ShowAlert("ui_alert_failed_to_sweep");
    if (level > HighestOpenLevel(dungeon)) return GameUIController::ShowAlert("local_16");
    if (Token(dungeon).count < 1 && !NeedsAdvert(dungeon))
        return GameUIController::ShowAlert("ui_alert_not_enough_dungeon_token");

    if (isSweep) return Admit(dungeon, [=](Fee fee) { Sweep(dungeon, level, fee); });
    LeaveRunFor([=] { Admit(dungeon, [=](Fee fee) { Enter(dungeon, level, fee); }); });
}

bool RerollFloor(int floor) {
    constexpr char reason[] = "reroll_enhance_dungeon_stat";
    auto player = PlayerDataController::Instance();
    if (!player->SubCurrency(CurrencyType::GEM, RerollGems, reason, reason, reason)) return false;

    player->GetEnhanceDungeonDataSet().GetEnhanceDungeonData(floor)->ResetData();
    player->AppendSave();
    return true;
}

// --- The masters

int MasterUnlockStage() { return SpecDataController::GetOptionValue("UNLOCK_DUNGEON_MASTER_STAGE"); }

bool AreMastersUnlocked() {
    return PlayerDataController::Instance()->GetGamePlayData().maxReachedStage >= MasterUnlockStage();
}

int ClearedFloors(eWeaponClass weaponClass) { return RecordOf(weaponClass).clearedLevel; }

bool IsAllclear(eWeaponClass weaponClass) {
    return ClearedFloors(weaponClass) >= MainController::Instance()->session._masterDungeonLevelAmount;
}

bool IsPrsetReady(eWeaponClass weaponClass) {
    auto preset = PlayerDataController::Instance()->GetPreset(ClassPresets::IdOf(weaponClass));
    return preset && preset->equippedItemUIDs[0] != 0;
}

bool LeavesCardsAtHome(eWeaponClass weaponClass) {
    auto player = PlayerDataController::Instance();
    auto preset = player->GetMonsterCardPreset(ClassPresets::IdOf(weaponClass));
    return !player->GetMonsterCards().empty() && !(preset && HoldsAny(preset->equippedCardUIDs));
}

bool LeavesMatesAtHome(eWeaponClass weaponClass) {
    auto player = PlayerDataController::Instance();
    auto preset = player->GetMatePreset(ClassPresets::IdOf(weaponClass));
    return !player->GetAllMates().empty() && !(preset && HoldsAny(preset->equippedMateUIDs));
}

int64_t PowerInTrial(eWeaponClass weaponClass) {
    int preset = ClassPresets::IdOf(weaponClass);
    auto power = [preset] {
        const RoleStatSystem& stats = MainController::Instance()->GetRoleStatSystem();
        Stat others = stats.RoleForceValue() - stats.reinforceStatSystem->Value() - stats.dungeonStatSystem->Value() -
                      stats.mateStatSystem->Value() - stats.monsterCardSystem->Value();
        return RoleStatSystem::RoleForceOf(others + MateStatSystem::ValueOf(preset) +
                                           MonsterCardSystem::Get().ValueOf(preset, preset));
    };

    constexpr auto hands = EquipmentItem::eEquipType::Weapon;
    auto player = PlayerDataController::Instance();
    EquipmentInventory& bag = player->GetEquipmentInventory();
    auto outfit = player->GetPreset(preset);
    auto weapon = outfit ? bag.uidDic.Find(outfit->equippedItemUIDs[0]) : nullptr;
    return bag.TryOn(hands, weapon, EquipmentInventory::FirstHand,
                     [&] { return bag.TryOn(hands, nullptr, EquipmentInventory::SecondHand, power); });
}

int GetPlayerMeanAbilityLevel(eWeaponClass weaponClass) {
    const auto& abilities = PlayerDataController::Instance()->GetActiveAbilityList(weaponClass);
    int sum = 0;
    for (const auto& ability : abilities) sum += ability->level;
    return abilities.empty() ? 0 : sum / int(abilities.size());
}

void EnterMaster(eWeaponClass weaponClass) {
    if (IsAllclear(weaponClass)) return GameUIController::ShowAlert("dungeon_master_allclear_text");
    if (!IsPrsetReady(weaponClass)) return GameUIController::ShowAlert("dungeon_master_alert_set_preset");

    LeaveRunFor([=] { EnterTrial(weaponClass); });
}
}
