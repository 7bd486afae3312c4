// The stage controller's side of the side dungeons: what a clear pays, and the free entries of a day.
#include <ctime>

#include "analytics/game_event_manager.h"
#include "analytics/thinking_analytice_custom.h"
#include "backend/game_configuration.h"
#include "core/chance.h"
#include "core/dates.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/dungeons/dungeon_records.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/events/biweekly_pass_points.h"
#include "data/save/game_play_data.h"
#include "data/save/growth/title_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/dialogues.h"
#include "data/tables/spec_data_controller.h"
#include "dungeons/dungeon_formulas.h"
#include "effects/orv_sound.h"
#include "engine/stores/data_folder.h"
#include "engine/time/game_clock.h"
#include "growth/title_system.h"
#include "orv_game.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
// What has been paid, for the dialog.
struct Loot {
    std::string subTitle;
    std::vector<RewardData> rewards;
    bool isFirstScroll = false;
};

RewardData Shown(eItemType type, uint64_t count) {
    return {.itemType = type, .cnt = int(std::min<uint64_t>(count, std::numeric_limits<int>::max()))};
}

std::string NameAndLevel(const char* key, int level) { return ToLocalizedString(key) + std::to_string(level); }

// Gives the highest level that is open from now on.
int RecordClear(SideDungeon dungeon, int level, int levels) {
    auto player = PlayerDataController::Instance();
    if (level >= player->GetClearDiff(dungeon)) player->SetClearDiff(dungeon, level);
    return std::min(player->GetClearDiff(dungeon) + 1, levels);
}

Loot PayGold(int level, int collected) {
    auto player = PlayerDataController::Instance();
    int openLevel = RecordClear(SideDungeon::Gold, level, Utils::GOLD_DUNGEON_SIZE);
    uint64_t gold = Utils::GetDungeonGold(collected);
    player->AddGold(gold);

    ++player->GetGamePlayData().repeatAbleDungeonGoldClearCount;
    ThinkingAnalyticeCustom::Open_Dungeon("0", "Gold", "Gold", level, openLevel);
    return {NameAndLevel("reward_2", level), {Shown(eItemType::Gold, gold)}};
}

Loot PayGems(int level) {
    auto player = PlayerDataController::Instance();
    int openLevel = RecordClear(SideDungeon::Jewel, level, Utils::GEM_DUNGEON_SIZE);
    int gems = Utils::GetStoneDungeonReward(level - 1);
    player->AddGem(gems, "jewel_dungeon_reward", "Dungeon");

    ++player->GetGamePlayData().repeatAbleJewelDungeonClearCount;
    ThinkingAnalyticeCustom::Open_Dungeon("1", "Gem", "Gem", level, openLevel);
    return {NameAndLevel("reward_3", level), {Shown(eItemType::Jewel, gems)}};
}

int OptionOfLevel(const char* prefix, int level) {
    return SpecDataController::GetOptionValue(prefix + std::to_string(level));
}

std::shared_ptr<EquipmentItem> DrawPiece(int level) {
    int series = GameLoop::Get().random.Range(1, GameConfiguration::EQUIPMNET_SERIES + 1);
    int roll = Utils::RollPercent();
    int grade = roll <= OptionOfLevel("DUNGEON_EQ_GRADE_A_PER_", level)   ? 3
                : roll <= OptionOfLevel("DUNGEON_EQ_GRADE_B_PER_", level) ? 2
                                                                          : 1;
    return std::make_shared<EquipmentItem>(series, grade, /*star=*/0);
}

Loot PayEquipment(int level) {
    auto player = PlayerDataController::Instance();
    int openLevel = RecordClear(SideDungeon::Equipment, level, Utils::EQ_DUNGEON_SIZE);
    Loot loot{NameAndLevel("reward_7", level)};

    // What the bag has no room for is sold.
    int pieces = OptionOfLevel("DUNGEON_EQ_REWARD_CNT_", level);
    uint64_t proceeds = 0;
    for (int i = 0; i < pieces; ++i) {
        auto piece = DrawPiece(level);
        if (player->GetEquipmentInventory().Add(piece))
            loot.rewards.push_back({.itemType = eItemType::Eq, .itemIdx = piece->id, .cnt = -1, .grade = piece->grade});
        else
            proceeds += piece->SellPrice();
        ThinkingAnalyticeCustom::Open_Dungeon("2", "Equipment", "Equipment", level, openLevel);
    }
    if (proceeds > 0) {
        player->AddGold(proceeds);
        loot.rewards.push_back(Shown(eItemType::Gold, proceeds));
    }

    if (level > Utils::EQ_DUNGEON_DICE_START) {
        int dice = OptionOfLevel("DUNGEON_EQ_REWARD_DICE_CNT_", level);
        player->AddTranscendenceDice(dice);
        loot.rewards.push_back(Shown(eItemType::TranscendenceDice, dice));
    }

    Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::EquipmentSummon, pieces);
    ++player->GetGamePlayData().repeatAbleEquipmentDungeonClearCount;
    return loot;
}

bool HasSameRoll(const EnhanceDungeonData& one, const EnhanceDungeonData& other) {
    auto rollOf = [](const auto& floor) {
        return std::tie(floor.buff1, floor.buff2, floor.buff3, floor.weapon1, floor.weapon2);
    };
    return rollOf(one) == rollOf(other);
}

Loot PayScrolls(int level, const EnhanceDungeonData* floorOfRun) {
    auto player = PlayerDataController::Instance();
    uint64_t scrolls = Utils::GetEnhanceScroll(level - 1);
    player->AddEquipmentStone(scrolls, "RelicsDungeon");

    // A roll that the player has bought during the run is not played yet.
    auto floor = player->GetEnhanceDungeonDataSet().GetEnhanceDungeonData(level - 1);
    if (floorOfRun && HasSameRoll(*floorOfRun, *floor)) floor->ResetData();

    GamePlayData& played = player->GetGamePlayData();
    ++played.scrollDungeonClearCount;
    ++played.repeatAbleScrollDungeonClearCount;
    ThinkingAnalyticeCustom::Open_Dungeon("3", "EqScroll", "EqScroll", level, level + 2);
    return {.subTitle = NameAndLevel("reward_4", level) + ToLocalizedString("reward_5"),
            .rewards = {Shown(eItemType::EnhanceScroll, scrolls)},
            .isFirstScroll = played.scrollDungeonClearCount == 1};
}

// A title has a reward dialog of its own.
Task<> PayTitle(float pause) {
    constexpr float secondsUntilDialogue = 3.5f;

    auto player = PlayerDataController::Instance();
    const GameSession& session = MainController::Instance()->session;
    const TitleSpecData* title = session._sellectedDungeonMasterTitleSpec;
    if (!title) throw std::runtime_error("the master dungeon was cleared without a title to fight for");

    bool isFirst = player->GetTitleDataSet()._titleDatas.empty() && !player->CheckDialogueHistory(Dialogue::FirstTitle);
    DungeonMasterDataSet& floors = player->GetDungeonMasterDataSet();
    floors.DungeonClearLevelUp(title->weapon_class);
    int cleared = floors.GetDungeonDataByWeaponClass(title->weapon_class)->clearedLevel;
    ThinkingAnalyticeCustom::Open_Dungeon("4", "Master", std::string(NameOf(eWeaponClass(title->weapon_class))),
                                          session._masterDungeonLevel,
                                          std::min(cleared + 1, session._masterDungeonLevelAmount));

    co_await TitleSystem::TryAddTitle(title->id, pause);
    if (isFirst) After(secondsUntilDialogue, [] { OrvaneGameEventManager::SendEvent(TriggerEvent::FirstGetTitle); });
}

void OnEventFirstScrollAcq() {
    After(3, [] { OrvaneGameEventManager::SendEvent(TriggerEvent::FirstCurrencyAcquisition, "scroll"); });
}

// By this machine's clock and time zone, under the keys that the file store has for it.
std::array<std::pair<const char*, int>, 3> Today() {
    auto now = std::time_t(Utils::ConvertToUnixTimestamp(GameClock::Get().Date()));
    std::tm date{};
    localtime_r(&now, &date);
    return {{{"lastYear", date.tm_year + 1900}, {"lastMonth", date.tm_mon + 1}, {"lastDay", date.tm_mday}}};
}
}

Task<> ORVGame::DungeonClearReward(eStageType stageType, float pause) {
    using enum eStageType;
    int level = _diff + 1;
    Loot loot;
    switch (stageType) {
        case Gold:
            loot = PayGold(level, _goldStageCount);
            break;
        case Eq:
            loot = PayEquipment(level);
            break;
        case Stone:
            loot = PayGems(level);
            break;
        case Relics:
            loot = PayScrolls(level, _selectEnhanceData.get());
            break;
        case Master:
            co_await PayTitle(pause);
            pause = 0;  // it is over
            break;
        case Wave:
        case Tutorial:
            break;
    }

    if (pause > 0) co_await RealSeconds(pause);
    if (!loot.rewards.empty()) {
        GameUIController::ShowReward(eRewardDialogType::Dungeon, ToLocalizedString("reward_1"), loot.subTitle,
                                     loot.rewards, [isFirstScroll = loot.isFirstScroll] {
                                         if (isFirstScroll) OnEventFirstScrollAcq();
                                     });
        ORVSound::PlaySingleSound(UiSound::Triumph);
        MainController::Instance()->ForceSaveUserData();
    }

    OnEventClearStage.Raise();
    if (stageType != Wave && stageType != Tutorial) ReportDungeonEnd(stageType, "clear");
}

void ORVGame::ReportDungeonEnd(eStageType stageType, const std::string& result) {
    bool wasFree = std::exchange(MainController::Instance()->session._isCurrentDungeonEnterFree, false);
    GameEventManager::ExitDungeon(stageType, _diff, result);
    GameEventManager::DUNGEON_END(stageType, _diff, result, wasFree ? "YES" : "NO");
}

void ORVGame::DungeonCountCheck() {
    auto isStored = [](auto part) { return FileStore().GetInt(part.first) == part.second; };
    if (!std::ranges::all_of(Today(), isStored)) ResetTime();
}

void ORVGame::ResetTime() {
    for (auto [key, number] : Today()) FileStore().SetInt(key, number);
    for (SideDungeon dungeon : sideDungeons)
        FileStore().SetInt(fmt::format("Dungeon{}", int(dungeon)), Utils::GetDungeonFreeCnt(dungeon));
}
}
