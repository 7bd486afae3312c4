// The guide: the player claims the missions and presses what their hand points at, takes the rewards of his tasks, and
// what the hero has found while he was away.
#include "data/save/player_data_controller.h"
#include "engine/base/log.h"
#include "missions/offline_reward_system.h"
#include "missions/screens/ui_mission.h"
#include "missions/task_system.h"
#include "player/player.h"
#include "stage/orv_game.h"
#include "stage/rebirth_rules.h"
#include "ui/dialog_manager.h"
#include "ui/navigator.h"

namespace Orvane {
namespace {
constexpr const char* card = "UIMission/_card";
constexpr double Glance = .6;  // seconds in which a dialog slides in

// --- Missions

const Mission& Current() { return *PlayerDataController::Instance()->GetCurrentMission(); }

bool MayClaim(const Player& player) { return player.IsShown(card) && Current().IsCompleted; }

void Claim(Player& player) {
    int step = Current().step;
    player.Tap(card);
    if (Current().step == step) throw std::runtime_error(fmt::format("mission {} stays", step));
    LogInfo("In minute {:.1f} mission {} is done", player.chronicle.Seconds() / 60, step);
}

// The way into a dungeon and the time for a rush he knows by himself.
bool IsLedAnywhere(const Player& player) {
    const std::string& kind = Current().missionDesc;
    if (kind == "mission_complete_dungeon" || kind == "mission_rush") return false;
    return ORVGame::IsPlaying() && player.IsShown("UIMission/navigateButton");
}

void FollowHand(Player& player) {
    constexpr int mostTaps = 30;

    player.Tap(card);
    Ref<Node> last;
    for (player.PlayFor(Glance); Navigator::Instance()->Current; player.PlayFor(Glance)) {
        last = Navigator::Instance()->Current->GetNode();
        if (!Player::WhyUnreachable(*last).empty() && DialogManager::IsOpened(DialogType::DialogReward)) return;
        player.Click(*last);
    }

    // The last key is pressed again while that helps.
    for (int taps = 0; taps < mostTaps && last && !Current().IsCompleted; ++taps) {
        if (!last->IsActive() || !Player::WhyUnreachable(*last).empty()) return;

        int64_t before = Current().GetCurrentValue();
        player.Click(*last);
        player.PlayFor(Glance);
        if (Current().GetCurrentValue() == before) return;
    }
}

bool IsAskedToBeReborn(const Player&) {
    return Current().missionDesc == "mission_returning_count" && !Current().IsCompleted && ORVGame::IsPlaying() &&
           ORVGame::StageType() == eStageType::Wave && Utils::IsFarEnoughForRebirth() &&
           Utils::RebirthWaitSeconds() == 0;
}

void BeReborn(Player& player) {
    player.GoTo(DialogType::DialogRebirth);
    player.Tap("DialogRebirth/_rebirth");
    player.Await("the hero stays", ORVGame::IsHeroAway);
    player.Await("the hero does not land", [] { return !ORVGame::IsHeroAway(); }, Chronicle::Standstill);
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
        player.Tap("DialogTask/_tabs", size_t(group) - 1);
        while (HasReward(group)) player.Tap("DialogTask/buttonClaim");
    }
}

// --- The offline reward

void TakeOfflineReward(Player& player) { player.Tap("DialogOfflineProgress/normalRewardButton"); }

const Taught missions({
    .ways = {{DialogType::DialogTask, {"buttonTask"}}},
    .exits = {{DialogType::DialogOfflineProgress, TakeOfflineReward}},
    .habits = {{"claims a mission", Urge::Claim, 3, MayClaim, Claim},
               {"follows the mission's hand", Urge::Claim, 20, IsLedAnywhere, FollowHand},
               {"is reborn for the mission", Urge::Grow, 20, IsAskedToBeReborn, BeReborn},
               {"claims tasks", Urge::Claim, 30, HasTaskRewards, ClaimTasks}},
    .milestones = {{"offline_open", [](const Chronicle&) { return OfflineRewardSystem::IsOpen(); }},
                   {"tasks_open",
                    [](const Chronicle&) { return PlayerDataController::Instance()->Option().taskOpened; }}},
});
}
}
