#include "tutorial_controller.h"

#include "data/save/player_data_controller.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"

namespace Orvane {

void TutorialController::Initialize() {
    // TODO: a new player sees the story and the first fight, which set these two.
    auto player = PlayerDataController::Instance();
    if (!std::exchange(player->GetGamePlayData().tutorialFinished, true)) player->Option().reinforceOpened = true;

    ORVGame::Instance()->OnGameInitialized();
}

void TutorialController::StartDialogue(int step) {
    // TODO: play it. It only counts as seen, so that what waits for it opens.
    PlayerDataController::Instance()->AddDialogueHistory(step);
    if (auto hud = GameController::Instance(); hud && step == Dialogue::Clovers) hud->isCloverFree = true;
}

void TutorialController::AddDialogueEvent(DialogueEvent) {
    // TODO: keep it in reservedDialougeEvent.
}

void TutorialController::SetEquipmentTutorial(const EquipmentItem&) {
    // TODO: keep its id, grade, class and type.
}

void TutorialController::SetLastStep(int) {
    // TODO: keep it in lastStep.
}

int TutorialController::LastStep() {
    // TODO: give lastStep.
    return 0;
}

bool TutorialController::IsTutorialMode() {
    // TODO: true from the opening story to the end of the first fight.
    return false;
}

void TutorialController::HideDialogueCanvas() {
    // TODO: hide the overlay's canvas.
}

void TutorialController::ShowDialogueCanvas() {
    // TODO: show it again.
}

void TutorialController::HideHandFor(float) {
    // TODO: scale IconHand to 0, and back to 1 after so many seconds of the player's clock.
}

std::optional<eWeaponClass> TutorialController::EquipmentTutorialClass() {
    // TODO: equipmentTutorialClass, while equipmentTutorialType is not None.
    return std::nullopt;
}

bool TutorialController::IsDialogueReserved() {
    // TODO: true while one waits for its turn.
    return false;
}

bool TutorialController::IsHoldingOn() {
    // TODO: true without canStartDialogue, or with IsDialogueReserved.
    return false;
}
}
