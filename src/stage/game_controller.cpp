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

void GameController::BottomRoleIconScaleTween() {
    // TODO: punch the hero's tab.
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

void GameController::GoldIconScaleTween() {
    // TODO: punch the gold icon.
}

void GameController::CheckPackageShow() {
    // TODO: show the offers that are due.
}
}
