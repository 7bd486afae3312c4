// The bars of a stage.
#include "game_controller.h"

namespace Orvane {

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

void GameController::RefreshBossHealthPointBar(const Entity&) {
    // TODO: fill the boss bar.
}

void GameController::RefreshBossThum(const std::string&) {
    // TODO: show that portrait on the stage panel.
}
}
