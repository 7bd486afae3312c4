// The guide: the player claims the missions and presses what their hand points at, takes the rewards of his tasks, and
// what the hero has found while he was away.
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dungeons/dungeon_entry.h"
#include "engine/base/log.h"
#include "engine/game_loop.h"
#include "missions/offline_reward_system.h"
#include "missions/screens/ui_mission.h"
#include "missions/task_system.h"
#include "player/player.h"
#include "stage/orv_game.h"
#include "stage/rebirth_rules.h"
#include "stats/role_stat_system.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/navigator.h"

namespace Orvane {
namespace {
// Keeps the player moving through the game's own guidance: missions, tasks and the reward for
// being away. The current mission is read afresh from the save through Current(), and its
// missionDesc decides which habits apply and how FollowHand ends. FollowHand taps the card, clicks
// wherever the navigator points, and then plays a dungeon, waits out a rush or repeats the last
// key. Waiting runs on game time, and a step that brings no result throws, which names what got
// stuck.
constexpr const char* card = "UIMission/_card";
constexpr double Glance = .6;  // seconds in which a dialog slides in

// --- Missions

const Mission& Current() { return *PlayerDataController::Instance()->GetCurrentMission(); }

// The card is tapped only after a folded panel has been opened by its touch area.
void TapCard(Player& player) {
    if (GameUIController::GetUIMission()->IsFolded()) player.Tap("UIMission/touchArea");
    player.Tap(card);
}

bool MayClaim(const Player& player) { return player.IsShown(card) && Current().IsCompleted; }

void Claim(Player& player) {
    // Kept from before the tap: a claim counts only if the mission has moved on to another step,
    // and the log names the one just done.
    int step = Current().step;
    TapCard(player);
    if (Current().step == step) throw std::runtime_error(fmt::format("mission {} stays", step));
    LogInfo("In minute {:.1f} mission {} is done", player.chronicle.Seconds() / 60, step);
}

bool AsksForDungeon() { return Current().missionDesc == "mission_complete_dungeon"; }

bool AsksForRush() { return Current().missionDesc == "mission_rush"; }

bool CanRush() {
    auto save = PlayerDataController::Instance();
    // There must be ground to regain. At stage 40 with a best of 40 there is no rush, at 39 there
    // is.
    return !ORVGame::RushLocked() && save->GetPlayerData().rushCnt > 0 && save->GetStage() < save->GetBestStage();
}

SideDungeon AskedDungeon() {
    const std::map<std::string, SideDungeon> dungeons = {
        {"1", SideDungeon::Gold}, {"2", SideDungeon::Jewel}, {"4", SideDungeon::Scroll}, {"6", SideDungeon::Equipment}};
    // Call this only while AsksForDungeon() holds. A parameter that the map lacks, such as "3",
    // makes at() throw std::out_of_range.
    return dungeons.at(SpecDataController::Instance()->GetMissionSpecData(Current().step)->object_param_1);
}

bool IsLedAnywhere(const Player& player) {
    // Checked first, so the mission's kind matters only while a stage is played and the navigate
    // button is shown. After that a dungeon needs a token, a rush needs CanRush, and other
    // missions need nothing more.
    if (!ORVGame::IsPlaying() || !player.IsShown("UIMission/navigateButton")) return false;
    if (AsksForDungeon()) return DungeonEntry::Token(AskedDungeon()).count > 0;
    return !AsksForRush() || CanRush();
}

// He thinks of it more often than of rushing by himself.
bool IsLedToRush(const Player& player) { return AsksForRush() && IsLedAnywhere(player); }

// The hand ends at its gate.
void PlayDungeon(Player& player) {
    constexpr double longestRun = 300;
    // A run counts as begun once the stage is no longer a wave, and as ended once it is one again.
    auto isInside = [] { return ORVGame::StageType() != eStageType::Wave; };

    // The scroll dungeon has one more key to press before the start key.
    if (AskedDungeon() == SideDungeon::Scroll) player.Tap("dialogEnhanceDetail/_cells/_button");
    player.Tap("DialogDungeon/_start");
    player.Await("no run begins", isInside);
    // The limit is game time: a run entered at second 1000 must be over by second 1300. Dialogs
    // that open meanwhile are left on each turn, so that they do not stay in the way.
    for (double end = player.chronicle.Seconds() + longestRun; isInside(); player.PlayFor(Glance)) {
        if (player.chronicle.Seconds() > end) throw std::runtime_error("the run does not end");
        player.LeaveDialogs();
    }
}

void AwaitLanding(Player& player) {
    // The departure has to be seen first. Without this wait the next one would be met at once,
    // while the hero still stands where he was.
    player.Await("the hero stays", ORVGame::IsHeroAway);
    player.Await("the hero does not land", [] { return !ORVGame::IsHeroAway(); }, Chronicle::Standstill);
}

void FollowHand(Player& player) {
    constexpr int mostTaps = 30;

    TapCard(player);
    // Remembers the node clicked last, because the navigator no longer points at it once the loop
    // below has ended.
    Ref<Node> last;
    // Time is played before the first look and after each click, so that the hand can appear or
    // move on before it is asked for.
    for (player.PlayFor(Glance); player.IsShown("Navigator/image"); player.PlayFor(Glance)) {
        last = Navigator::Instance()->Current->GetNode();
        player.Click(*last);
    }

    if (!last) return;  // a dialogue has come instead
    if (AsksForDungeon()) return PlayDungeon(player);
    if (AsksForRush()) return AwaitLanding(player);

    // The last key is pressed again while that helps.
    for (int taps = 0; taps < mostTaps && !Current().IsCompleted; ++taps) {
        // The key may vanish or be covered after a press. That ends the pressing quietly, as the
        // habit can follow the hand again later.
        if (!last->IsActive() || !Player::WhyUnreachable(*last).empty()) return;

        // Progress decides whether to go on. A mission that counts from 1 to 3 gets two presses
        // and is complete, while a press that leaves the count at 1 is the last one.
        int64_t before = Current().GetCurrentValue();
        player.Click(*last);
        player.PlayFor(Glance);
        if (Current().GetCurrentValue() == before) return;
    }
}

// A rush needs a way back too, and an absence may have taken him all of it.
bool IsAskedToBeReborn(const Player&) {
    const std::string& kind = Current().missionDesc;
    // A completed mission is left to Claim. Rebirth also needs a wave in play, so he is not reborn
    // out of a dungeon.
    return (kind == "mission_returning_count" || kind == "mission_rush") && !Current().IsCompleted &&
           ORVGame::IsPlaying() && ORVGame::StageType() == eStageType::Wave && Utils::MayBeReborn();
}

void BeReborn(Player& player) {
    player.GoTo(DialogType::DialogRebirth);
    player.Tap("DialogRebirth/_rebirth");
    // Rebirth sends the hero away as a rush does, so the habit ends only when he is back.
    AwaitLanding(player);
}

// --- Tasks

bool HasReward(eTaskGroup group) {
    return std::ranges::any_of(*PlayerDataController::Instance()->GetPlayerTaskGroup(group),
                               [](const auto& task) { return TaskSystem::IsClaimable(*task); });
}

bool HasTaskRewards(const Player& player) {
    return player.IsShown("buttonTask") && (HasReward(eTaskGroup::Daily) || HasReward(eTaskGroup::Weekly));
}

void ClaimTasks(Player& player) {
    player.GoTo(DialogType::DialogTask);
    for (eTaskGroup group : {eTaskGroup::Daily, eTaskGroup::Weekly}) {
        // Task groups count from 1 and tabs from 0, so the first group lies on tab 0.
        player.Tap("DialogTask/_tabs", size_t(group) - 1);
        while (HasReward(group)) player.Tap("DialogTask/buttonClaim");
    }
}

// --- The offline reward

// From a run: between two stages the reward would wait for the next.
void StayAway(Player&) {
    constexpr double threeHours = 3 * 60 * 60, longestChange = 20;
    Player::Await("no run begins", [] { return ORVGame::IsPlaying(); }, longestChange);
    // The absence is a single frame of 3 * 60 * 60 = 10800 seconds, not three hours of played
    // frames.
    GameLoop::Get().Frame(threeHours);
}

// He watches no adverts, but takes the bonus once it asks for none.
void TakeOfflineReward(Player& player) {
    bool isBonusFree = HeroStat().ad_remove >= 1;
    player.Tap(isBonusFree ? "DialogOfflineProgress/adRewardButton" : "DialogOfflineProgress/normalRewardButton");
}

bool HasDoneAWeeksTasks(const Chronicle&) {
    const auto& tasks = *PlayerDataController::Instance()->GetPlayerTaskGroup(eTaskGroup::Weekly);
    // all_of is true for an empty list, so a week without tasks has to be ruled out first. A task
    // that is done but not yet claimed counts as well.
    return !tasks.empty() && std::ranges::all_of(tasks, [](const auto& task) {
        return task->completed || TaskSystem::IsClaimable(*task);
    });
}

constexpr bool guided = true;

// No key leads to the offline dialog, so it has a detour in place of a way. FollowHand serves two
// habits: the rush has its own narrower condition and interval beside the general one.
const Taught missions({
    .ways = {{DialogType::DialogTask, {"buttonTask"}}},
    .detours = {{DialogType::DialogOfflineProgress, StayAway}},
    .exits = {{DialogType::DialogOfflineProgress, TakeOfflineReward}},
    .habits = {{"claims a mission", Urge::Claim, 3, MayClaim, Claim, guided},
               {"follows the mission's hand", Urge::Claim, 20, IsLedAnywhere, FollowHand, guided},
               {"rushes for the mission", Urge::Claim, 1, IsLedToRush, FollowHand, guided},
               {"is reborn for the mission", Urge::Grow, 20, IsAskedToBeReborn, BeReborn, guided},
               {"claims tasks", Urge::Claim, 30, HasTaskRewards, ClaimTasks}},
    .milestones = {{"offline_open", [](const Chronicle&) { return OfflineRewardSystem::IsOpen(); }},
                   {"weeks_tasks_done", HasDoneAWeeksTasks},
                   {"tasks_open",
                    [](const Chronicle&) { return PlayerDataController::Instance()->Option().taskOpened; }}},
});
}
}
