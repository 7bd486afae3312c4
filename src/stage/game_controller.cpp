#include "game_controller.h"

namespace Orvane {
COMPONENT(GameController)

void GameController::ClearInput() {
    // TODO: end the aiming and close its stick.
}

Vec2 GameController::MoveDirection() const {
    // TODO: read the move stick.
    return {};
}

void GameController::RefreshUnlockAbility() {
    // TODO: lock and unlock the ability buttons.
}

bool GameController::IsAllAbilityCoolTimeInProgress() const {
    // TODO: ask the ability buttons.
    return false;
}

void GameController::RefreshBossHealthPointBar(const Entity&) {
    // TODO: fill the boss bar.
}

void GameController::RefreshAbility() {
    // TODO: bind the sticks to the hero's class.
}

void GameController::ShowEnhanceLock(bool isShown) {
    if (_goEnhanceLock) _goEnhanceLock->SetActive(isShown);
}

void GameController::RefreshBossThum(const std::string&) {
    // TODO: show that portrait on the stage panel.
}

void GameController::UpdateReinforceButton() {
    // TODO: show the training key once training is open, but not in the master dungeon.
}

void GameController::CheckPackageShow() {
    // TODO: show the offers that are due.
}

void GameController::RefreshDungeonTitleUI(eStageType) {
    // TODO: the title, the stage panel, the keys and the offers.
}

void GameController::RefreshDailyRwdBtn() {
    // TODO: show the keys that are open.
}

void GameController::AllSlderHide() {
    // TODO: hide the five bars.
}

void GameController::SetActiveWaveBar(bool) {
    // TODO: show or hide it.
}

void GameController::RefreshWaveBar(float) {
    // TODO: fill it.
}

void GameController::RefreshKillsLeft(int) {
    // TODO: the wave bar's SetSubDescText.
}

void GameController::SetActiveBossHealthPointBar(bool) {
    // TODO: show or hide it.
}
}
