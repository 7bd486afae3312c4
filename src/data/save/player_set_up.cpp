/*
 * Creates a new save, brings any save into a playable state at the start, and launches the loops
 * that run during play. A save must be in place before Initialize, which first lets
 * PlayerData::Init fill gaps and drop what no longer fits. Only then are the presets settled, the
 * current one equipped and the loops started. Most repairs act only where something is lacking, so
 * a start with a complete save changes little.
 */
#include <algorithm>

#include "abilities/ability_counts.h"
#include "backend/game_protocol.h"
#include "backend/network_manager.h"
#include "core/dates.h"
#include "core/timer.h"
#include "core/timer_manager.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/enum_names.h"
#include "engine/base/log.h"
#include "engine/stores/data_folder.h"
#include "follow_clock_back.h"
#include "local_save.h"
#include "player_data.h"
#include "player_data_controller.h"

namespace Orvane {
namespace {
template <class Preset> std::shared_ptr<Preset> Active(const std::vector<std::shared_ptr<Preset>>& presets) {
    auto active = std::ranges::find(presets, true, &Preset::activated);
    return active == presets.end() ? nullptr : *active;
}

// One preset is in use, and after a start never one of the master dungeon.
template <class Preset> void SettlePreset(std::vector<std::shared_ptr<Preset>>& presets, int& lastOrdinary) {
    // The id is a reference into the saved record, so a 0 is replaced there by 1 for later starts
    // too.
    if (!lastOrdinary) lastOrdinary = 1;
    // Needs at least one preset. Init sees to empty lists before this is reached.
    if (!Active(presets)) presets.front()->activated = true;
    auto ordinary = std::ranges::find(presets, lastOrdinary, &Preset::presetId);
    // An ordinary active preset stays as it is. A dungeon one gives way only if the remembered
    // ordinary preset still exists, as otherwise none would be left active.
    if (Active(presets)->presetId < firstDungeonPreset || ordinary == presets.end()) return;
    // Compares pointers, not ids, so exactly one preset ends up active.
    for (auto& preset : presets) preset->activated = preset == *ordinary;
}

std::shared_ptr<EquipmentItem> StartingWeapon() {
    constexpr int id = 1, grade = 1, star = 0;
    return std::make_shared<EquipmentItem>(id, grade, star);
}

// The hero cannot fight without one. It is no find: nothing counts it, and a full bag takes it too.
void EnsureWeapon(Inventory<EquipmentItem>& bag) {
    if (!std::ranges::count(bag.itemList, EquipmentItem::eEquipType::Weapon, &EquipmentItem::equipType))
        bag.Add(StartingWeapon());
}

// Takes out of the presets who is no longer there.
void CheckUid(auto& presets, auto uids, const auto& owned) {
    // The member pointer lets one function serve mates and cards alike. Uids are changed in place:
    // if 15 is gone, 12, 15, 0 becomes 12, 0, 0, and the other slots keep their positions.
    for (auto& preset : presets)
        for (int& uid : (*preset).*uids)
            if (!owned.Has(uid)) uid = 0;
}

// In an older save he may be hours away.
void HurryFirstMate(MateDataSet& mates) {
    if (mates.acquiredMateCount > 0) return;
    for (auto& box : mates.mateBoxList)
        if (box->State() == CountDownState::UPDATE) box->StartPurifty(box->slotIndex);
}
}

// InitPreset and abilityDataSet.Init have to run here, because CreateNewPlayerData goes on to use
// the first preset and ability 1.
void PlayerData::CreatePlayerData() {
    currency._goldObscuredULong = 1000;
    InitPreset();
    InitMatePreset();
    InitMonsterCardPreset();
    abilityDataSet.Init();
    eliteDataSet.InitializeDataCheck();
    AddLocalPost("gem", 1000, "firstuser_reward");
}

void PlayerDataController::CreateNewPlayerData() {
    _playerData = std::make_shared<PlayerData>();
    _playerData->CreatePlayerData();

    auto& inventory = _playerData->equipmentInventory;
    auto weapon = StartingWeapon();
    inventory.Add(weapon);
    inventory.TryEquipItem(weapon->uid, 0);
    // Read after equipping, so that the first preset includes the starting weapon. Taken earlier,
    // it would lack it.
    _playerData->presets[0]->equippedItemUIDs = inventory.WornUids();
    _playerData->abilityDataSet.GetAbility(1)->level = 1;

    // These switches live in the file store, not in the save, so a new game has to overwrite what
    // an earlier one left there.
    for (int ability = 1; ability <= AbilityCount; ++ability)
        FileStore().SetInt(fmt::format("AUTO_ABILITY_TOGGLE{}", ability), 1);
    for (int swap = 1; swap <= 4; ++swap) FileStore().SetInt(fmt::format("AUTO_SWAP_TOGGLE_{}", swap), 1);
    // The time of this entry is what AreOfOneGame compares to tell whether two saves stem from the
    // same game.
    GetGamePlayData().Log("FIRST_LAUNCH");
}

void PlayerData::Init() {
    FollowClockBack(*this);
    obscuredlevel = std::max(obscuredlevel, 1);
    // Comes after the level was raised to at least 1, as that is the upper limit here. At level
    // 10, a value of 12 falls back to 0.
    if (untoldLevel < 0 || untoldLevel > obscuredlevel) untoldLevel = 0;
    if (presets.empty()) InitPreset();
    if (matePresets.empty()) InitMatePreset();
    if (cardPresets.empty()) InitMonsterCardPreset();
    // An empty time means the cooldown was never begun, so the player gets the full number of
    // rushes, counted from now.
    if (rushCoolStartTime.empty()) {
        rushCnt = SpecDataController::Instance()->GetOptionValue("RUSH_MAX_CNT");
        rushCoolStartTime = Timer::TimeString();
    }
    for (SideDungeon dungeon : sideDungeons) gamePlayData.GetDungeonInfo(dungeon);
    equipmentInventory.InitializeInventory();
    EnsureWeapon(equipmentInventory);
    // The mates are checked before their presets, because CheckUid looks each uid up in uidDic.
    // The cards follow the same order.
    mateDataSet.CheckUID();
    CheckUid(matePresets, &MatePreset::equippedMateUIDs, mateDataSet.uidDic);
    monsterCardDataSet.CheckUID();
    CheckUid(cardPresets, &MonsterCardPreset::equippedCardUIDs, monsterCardDataSet.uidDic);
    abilityDataSet.InitializeDataSet();
    if (auto first = abilityDataSet.GetAbility(1); first->level < 1) first->level = 1;
    relicsDataSet.RefreshStatData();
    eliteDataSet.InitializeDataCheck();
    masterDungeonDataSet.InitializeDataSet();
    smithyDataSet.InitializeDataSet();
    shopProduct.FirstUserSetting();
    seasonEvent.InitializeData();
    vipInfo.InitAccumulated();

    // An early tower let players in too high. That is mended once.
    if (enhanceStageFix2 == 0) {
        // 57 becomes 40, and 12 stays 12. The marker set next keeps later starts from cutting a
        // stage above 40 that was reached since.
        enhanceStage = std::min(enhanceStage, 40);
        enhanceStageFix2 = -1;
    }
    isValid = true;
    syncCompleted = syncRewarded = false;
}

Task<> PlayerDataController::Initialize() {
    auto& player = *_playerData;
    auto& record = player.gamePlayData;
    stepsToCome = FileStore().GetText(LocalSave::stepsToCome);
    player.Init();
    CheckEquipmentValidation();
    // Settled before EquipCurrentPreset, so that an ordinary preset is active by then and not one
    // left over from the dungeon.
    SettlePreset(player.presets, record.lastEquippedEquipmentPresetId);
    SettlePreset(player.matePresets, record.lastEquippedMatePresetId);
    SettlePreset(player.cardPresets, record.lastEquippedMonsterCardPresetId);
    ReturnLentArmors();
    co_await EquipCurrentPreset();
    player.LightDots();

    for (const char* key : {"GOLD_DUNGEON", "JEWEL_DUNGEON", "EQUIPMENT_DUNGEON", "SCROLL_DUNGEON"})
        if (!GetDungeonToken(key)) player.periodicItems.emplace_back(std::make_shared<PeriodicItem>())->Init(key);
    // Comes after the missing tokens were added, so that the new ones are enrolled as well.
    for (auto& item : player.periodicItems) item->Enroll();
    life.Start([this] { return CheckGrowUpPackage(); });
    // More than three presets are taken as a sign that the dungeon groups were already added, so
    // they are not added again at each start.
    if (player.presets.size() <= 3)
        for (int group = firstDungeonPreset; group <= 7; ++group) player.AddPresetGroup(group);
    MateOpenCheck();  // the game may have been closed over the reward that opens them
    HurryFirstMate(player.mateDataSet);
    life.Start([this] { return AutoSave(); });
}

Routine PlayerDataController::CheckGrowUpPackage() {
    for (;;) {  // a package may be bought at any time
        // Checked before the wait, so the first check comes at the start and not ten seconds
        // later.
        GetGamePlayData().CheckGrowUpPackageTime();
        co_await RealSeconds(10);
    }
}

void PlayerDataController::SetAccount(const AccountRecord& account, bool isFirst) {
    UID = account.user.id;
    NickName = account.user.username;
    IsFirst = isFirst;
    // A creation time that cannot be read gives a default date instead of stopping the sign-in.
    SignUpDate = Utils::TryConvertStringToDateTime(account.user.create_time).value_or(DateTime());
}

// Each call starts another loop, so call it once, or the play time would run at double speed.
void PlayerDataController::StartPlayTime() {
    life.Start([this] { return AddPlayTimeRoutine(); });
}

Routine PlayerDataController::AddPlayTimeRoutine() {
    for (;;) {
        auto network = NetworkManager::Instance();
        // Pauses and a stopped network do not count, but a missing network manager does not hold
        // the clock. One is added per pass, which makes playtime a number of seconds.
        if (!TimerManager::Instance()->paused && !(network && network->IsStopNetwork)) ++GetGamePlayData().playtime;
        co_await RealSeconds(1);
    }
}

bool PlayerDataController::ProcessRewardSync() {
    if (!SyncCompleted() || SyncRewarded()) return false;
    // Set before the gems are given, so a repeated call within this session does not pay again.
    _playerData->syncRewarded = true;
    return AddCurrency(CurrencyType::GEM, 3000);
}
}
