// The side dungeons: the player spends his entries on the best level that his power allows, and visits the masters.
#include "core/main_controller.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dungeons/dungeon_entry.h"
#include "engine/base/log.h"
#include "engine/ui/cell_list.h"
#include "player/player.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "stats/role_stat_system.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {
constexpr const char* dungeonTab = "BarBottom/bottomTabImages[4]";

int64_t PowerNow() { return MainController::Instance()->GetRoleStatSystem().GetRoleForce(); }

bool IsOnAWave() { return ORVGame::StageType() == eStageType::Wave && !ORVGame::IsHeroAway(); }

// He watches the run to its end, and uses every ability that is ready. Tells whether he has won.
bool FightItOut(Player& player) {
    constexpr double longestRun = 300, glance = .5;
    player.Await("no run begins", [] { return ORVGame::StageType() != eStageType::Wave; });

    auto game = ORVGame::Instance();
    Player::Runs& runs = player.runs[fmt::format("{} {}", NameOf(game->_stageType), game->_diff + 1)];
    ++runs.begun;
    int wonBefore = runs.won;
    auto onClear = game->OnEventClearStage.Subscribe([game, &runs] {
        if (game->_isChangeStage) return;  // the reward of the wave that he has just left
        ++runs.won;
        LogInfo("He wins level {} of {} with a power of {}", game->_diff + 1, NameOf(game->_stageType), PowerNow());
    });

    LogInfo("He enters level {} of {} at level {} with a power of {}", game->_diff + 1, NameOf(game->_stageType),
            PlayerDataController::Instance()->GetLevel(), PowerNow());

    double giveUpAt = player.chronicle.Seconds() + longestRun;
    while (ORVGame::StageType() != eStageType::Wave) {
        player.LeaveDialogs();
        if (player.chronicle.Seconds() > giveUpAt) {
            player.Tap("RelicsPanel/_exit");
            player.Tap("DialogDungeonExit/_exit");
            return false;
        }

        for (Key key : {Key::N1, Key::N2, Key::N3, Key::N4}) player.Press(key);
        player.PlayFor(glance);
    }
    return runs.won > wonBefore;
}

// --- The four that cost a token

// The tower gives no advice, so he remembers what was not enough there, and repeats the floor below until he is
// stronger.
int FloorToClimb(const Player& player) {
    constexpr double timesStronger = 1.5;
    int next = PlayerDataController::Instance()->GetEnhanceStage() + 1;
    auto last = player.powerAtFloor.find(next);
    bool hasLostThere = last != player.powerAtFloor.end();
    bool isTooWeak = hasLostThere && double(PowerNow()) < timesStronger * double(last->second);
    return isTooWeak ? std::max(next - 1, 0) : next;
}

// The highest that is open and advised for him, or else the first.
std::optional<int> LevelFor(const Player& player, SideDungeon dungeon) {
    if (!DungeonEntry::IsUnlocked(dungeon) || DungeonEntry::Token(dungeon).count == 0) return {};
    if (dungeon == SideDungeon::Scroll) return FloorToClimb(player);

    for (int level = DungeonEntry::HighestOpenLevel(dungeon); level > 0; --level)
        if (std::cmp_greater_equal(PowerNow(), DungeonEntry::AdvisedPower(dungeon, level))) return level;
    return 0;
}

template <SideDungeon dungeon> bool WantsToEnter(const Player& player) {
    return IsOnAWave() && LevelFor(player, dungeon);
}

template <SideDungeon dungeon> void EnterDungeon(Player& player) {
    int level = *LevelFor(player, dungeon);
    player.GoTo(DialogType::DialogDungeon);
    player.Tap("DialogDungeon/DungeonCell/_button", size_t(dungeon));

    if (dungeon == SideDungeon::Scroll) {
        player.powerAtFloor[level] = PowerNow();
        int lowestShown = std::max(PlayerDataController::Instance()->GetEnhanceStage(), 0);
        player.Tap("dialogEnhanceDetail/_cells/_button", size_t(level - lowestShown));
    } else {
        // The strip follows his choice, so the neighbour is always in sight.
        for (int next = DungeonEntry::HighestOpenLevel(dungeon) - 1; next >= level; --next) {
            player.PlayFor(1);
            player.ClickCell(player.Find<CellList>("_dialogDungeonDetail/_scrollRect"), next);
        }
    }
    player.Tap("DialogDungeon/_start");
    FightItOut(player);
}

void TurnBackInTower(Player& player) {
    player.GoTo(DialogType::DialogDungeon);
    player.Tap("DialogDungeon/DungeonCell/_button", size_t(SideDungeon::Scroll));
    player.Tap("dialogEnhanceDetail/_cells/_button");
    player.Tap("DialogDungeon/_start");

    auto isClimbing = [] { return ORVGame::StageType() == eStageType::Relics && ORVGame::IsPlaying(); };
    player.Await("no run begins", isClimbing, Chronicle::Standstill);
    player.Tap("RelicsPanel/_exit");
}

void LeaveTower(Player& player) {
    player.Tap("DialogDungeonExit/_exit");
    player.Await("he stays in the tower", [] { return IsOnAWave() && ORVGame::IsPlaying(); }, Chronicle::Standstill);
}

template <SideDungeon dungeon> bool IsOpen(const Chronicle&) { return DungeonEntry::IsUnlocked(dungeon); }

template <SideDungeon dungeon> bool HasWon(const Chronicle&) { return DungeonEntry::IsCleared(dungeon, 0); }

// --- The masters

// As their panel advises. A master who has beaten him is left alone until he is stronger.
bool IsUpTo(const Player& player, eWeaponClass weaponClass) {
    constexpr double timesStronger = 1.2;
    auto lost = player.powerAtMaster.find(weaponClass);
    int64_t power = DungeonEntry::PowerInTrial(weaponClass);
    if (lost != player.powerAtMaster.end() && double(power) < timesStronger * double(lost->second)) return false;

    auto isOfClass = [weaponClass](const auto& piece) { return piece->weaponClass == weaponClass; };
    if (DungeonEntry::IsAllclear(weaponClass) ||
        std::ranges::none_of(PlayerDataController::Instance()->GetEquipmentInventory().itemList, isOfClass))
        return false;

    const TitleSpecData* title = SpecDataController::Instance()->GetTitleSpecDataByWeaponAndLevel(
        int(weaponClass), DungeonEntry::ClearedFloors(weaponClass) + 1);
    return title->dungeon_level == 1 || power >= title->recommended_role_power;
}

constexpr double SecondsBetweenMasters = 240;

// Each in his turn, so that one who is too strong does not keep him from the others.
std::optional<eWeaponClass> MasterToVisit(const Player& player) {
    std::vector<eWeaponClass> open;
    std::ranges::copy_if(GameController::WeaponClasses, std::back_inserter(open),
                         [&](eWeaponClass one) { return IsUpTo(player, one); });
    if (open.empty() || !DungeonEntry::AreMastersUnlocked()) return {};
    return open[size_t(player.chronicle.Seconds() / SecondsBetweenMasters) % open.size()];
}

void PickWeapon(Player& player) {
    player.Tap("_readyButton");
    player.Tap("DialogDungeonPreset/equipmentInventoryModel/BagCell");
    player.Tap("DialogDungeonPreset/equipButton");
    player.Tap("DialogDungeonPreset/_close");
}

bool WantsATitle(const Player& player) { return IsOnAWave() && MasterToVisit(player); }

void VisitMaster(Player& player) {
    eWeaponClass weaponClass = *MasterToVisit(player);
    player.GoTo(DialogType::DialogDungeon);
    player.Tap("_classButtons", size_t(weaponClass) - 1);
    if (!DungeonEntry::IsPrsetReady(weaponClass)) PickWeapon(player);
    int64_t power = DungeonEntry::PowerInTrial(weaponClass);
    LogInfo("He calls on the master of the {} with a power of {}", NameOf(weaponClass), power);
    player.Tap("_dialogMasterDetail/_enterButton");
    if (FightItOut(player))
        player.powerAtMaster.erase(weaponClass);
    else
        player.powerAtMaster[weaponClass] = power;
}

bool HasBeatenAMaster(const Chronicle&) {
    return std::ranges::any_of(GameController::WeaponClasses, DungeonEntry::ClearedFloors);
}

template <SideDungeon dungeon> Habit Visits(const char* name) {
    constexpr double everySeconds = 180;
    return {name, Urge::Grow, everySeconds, WantsToEnter<dungeon>, EnterDungeon<dungeon>};
}

const Taught dungeons({
    .ways = {{DialogType::DialogDungeon, {dungeonTab}},
             {DialogType::DialogDungeonPreset, {dungeonTab, "_classButtons[0]", "_readyButton"}}},
    .detours = {{DialogType::DialogDungeonExit, TurnBackInTower}},
    .exits = {{DialogType::DialogDungeonExit, LeaveTower}},
    .habits = {Visits<SideDungeon::Gold>("hunts money bags"),
               Visits<SideDungeon::Jewel>("guards the stone"),
               Visits<SideDungeon::Equipment>("duels for equipment"),
               Visits<SideDungeon::Scroll>("climbs the tower"),
               {"visits a master", Urge::Claim, SecondsBetweenMasters, WantsATitle, VisitMaster}},
    .milestones = {{"gold_dungeon_open", IsOpen<SideDungeon::Gold>},
                   {"gold_dungeon_won", HasWon<SideDungeon::Gold>},
                   {"gem_dungeon_open", IsOpen<SideDungeon::Jewel>},
                   {"gem_dungeon_won", HasWon<SideDungeon::Jewel>},
                   {"equipment_dungeon_open", IsOpen<SideDungeon::Equipment>},
                   {"equipment_dungeon_won", HasWon<SideDungeon::Equipment>},
                   {"relic_dungeon_open", IsOpen<SideDungeon::Scroll>},
                   {"relic_dungeon_won", HasWon<SideDungeon::Scroll>},
                   {"master_dungeon_open", [](const Chronicle&) { return DungeonEntry::AreMastersUnlocked(); }},
                   {"master_dungeon_won", HasBeatenAMaster}},
});
}
}
