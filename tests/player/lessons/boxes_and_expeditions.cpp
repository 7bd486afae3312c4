// Boxes and expeditions: the player keeps his slots full, lets out who is ready, and sends his mates away for rewards.
#include "data/save/game_play_data.h"
#include "data/save/mates/mate_box_item.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "engine/ui/cell_list.h"
#include "mates/collection/mate_task_system.h"
#include "player/player.h"

namespace Orvane {
namespace {
constexpr const char* matesTab = "BarBottom/bottomTabImages[3]";
constexpr const char* boxesPage = "DialogMate/selectGroup/_tabs[0]";
constexpr const char* expeditionsPage = "DialogMate/selectGroup/_tabs[2]";

PlayerDataController& Save() { return *PlayerDataController::Instance(); }

// What is to be done next stands first in its list.
void OpenPage(Player& player, const char* page, const char* list) {
    player.Tap(matesTab);
    player.Tap(page);
    player.Find<CellList>(list).ScrollTo(0);
}

// --- Boxes

int64_t CountBoxes(CountDownState state) {
    return Save().Option().mateOpened ? std::ranges::count(Save().GetAllMateBoxes(), state, &MateBoxItem::State) : 0;
}

bool CanStartBox(const Player&) {
    return CountBoxes(CountDownState::WAIT) > 0 && !Save().GetAvailablePurificationSlotIndexes().empty();
}

void StartBoxes(Player& player) {
    OpenPage(player, boxesPage, "boxModel/mateBoxes");

    while (CanStartBox(player)) {
        int slot = Save().GetAvailablePurificationSlotIndex();
        player.Tap("boxModel/boxOpenButton");
        player.Tap("mateBoxDetail/buttonStartPurify");
        if (!Save().GetPurifyingSlot(slot)) throw std::runtime_error("the box is not in its slot");
    }
}

bool IsBoxReady(const Player&) { return CountBoxes(CountDownState::EXPIRE) > 0; }

void OpenBox(Player& player) {
    int opened = Save().GetGamePlayData().mateOpenCnt;
    OpenPage(player, boxesPage, "boxModel/mateBoxes");

    player.Tap("spawningPool/touchAlertRect");
    if (Save().GetGamePlayData().mateOpenCnt == opened) throw std::runtime_error("the box stays shut");
}

// --- Expeditions

bool IsExpeditionHome(const Player&) { return Save().Option().MateTaskOpened() && MateTaskSystem::CompletedExist(); }

void ClaimExpedition(Player& player) {
    OpenPage(player, expeditionsPage, "mateTaskUIElementSet");
    int listed = Save().GetMateTaskCount();

    player.Tap("mateTaskUIElementSet/buttonClaimReward");
    if (Save().GetMateTaskCount() == listed) throw std::runtime_error("the expedition does not pay");
}

bool CanSendExpedition(const Player& player) {
    return Save().Option().MateTaskOpened() && MateTaskSystem::AvailableExist() && !IsExpeditionHome(player);
}

void SendExpedition(Player& player) {
    OpenPage(player, expeditionsPage, "mateTaskUIElementSet");
    for (const char* key : {"mateTaskUIElementSet/buttonStart", "autoSelectButton", "startTaskButton"}) player.Tap(key);
    if (!player.IsShown("mateTaskDetail/onProgressRoot")) throw std::runtime_error("the mates do not leave");
}

const Taught boxesAndExpeditions({
    .habits = {{"opens a mate box", Urge::Claim, 10, IsBoxReady, OpenBox},
               {"puts boxes into their slots", Urge::Claim, 10, CanStartBox, StartBoxes},
               {"claims an expedition", Urge::Claim, 10, IsExpeditionHome, ClaimExpedition},
               {"sends mates on an expedition", Urge::Grow, 10, CanSendExpedition, SendExpedition}},
    .milestones = {{"first_box", [](const Chronicle&) { return Save().GetGamePlayData().mateOpenCnt > 0; }}},
});
}
}
