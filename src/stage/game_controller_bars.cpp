// The bars at the top of the battle, as the stages ask for them. A field without a HUD has none.
#include "battle/entity.h"
#include "core/texts.h"
#include "game_controller.h"
#include "orv_game.h"
#include "stage/screens/battle_bars.h"
#include "ui/game_resource_controller.h"

namespace Orvane {

using enum eSliderInGameType;

namespace {
constexpr int MasterLayers = 30;

SliderInGame* GetSlider(eSliderInGameType type) {
    auto bars = BattleBars::Instance();
    return bars ? bars->_inGameSlider[size_t(type)].Get() : nullptr;
}
}

void GameController::AllSlderHide() {
    for (eSliderInGameType type : {Wave, Boss, Gold, Stone, Relics}) SetActiveSlider(type, false);
}

void GameController::SetActiveSlider(eSliderInGameType type, bool active) {
    if (SliderInGame* bar = GetSlider(type)) bar->SetActive(active);
}

void GameController::SetActiveWaveBar(bool active) { SetActiveSlider(Wave, active); }

void GameController::SetActiveBossHealthPointBar(bool active) { SetActiveSlider(Boss, active); }

void GameController::ValueChangeSlider(eSliderInGameType type, float per, const std::string& text) {
    bool isMaster = type == Boss && ORVGame::StageType() == eStageType::Master;
    if (SliderInGame* bar = GetSlider(type)) bar->ValueChangeSlider(per, text, isMaster ? MasterLayers : 1);
}

void GameController::RefreshWaveBar(float per) {
    per = std::clamp(per, 0.f, 1.f);
    ValueChangeSlider(Wave, per, fmt::format("{}%", ToWhole<int>(per * 100)));
}

void GameController::RefreshKillsLeft(int kills) {
    if (SliderInGame* bar = GetSlider(Wave)) bar->SetSubDescText(std::to_string(kills));
}

void GameController::RefreshBossHealthPointBar(const Entity& boss) {
    float per = std::clamp(boss.GetHpPer(), 0.f, 1.f);
    if (SliderInGame* bar = GetSlider(Boss); bar && per >= 1) bar->ForgetLayers();
    ValueChangeSlider(Boss, per, Utils::GetTextDamage(boss.GetHp()) + " / " + Utils::GetTextDamage(boss.GetMaxHp()));
}

void GameController::RefreshBossThum(const Entity& boss) {
    auto bars = BattleBars::Instance();
    if (!bars) return;

    bool isDressed = boss._skeleton && !boss._skeleton->Skins().empty();
    std::string skin = isDressed ? boss._skeleton->Skins().front() : "Skin1";
    bars->_goBossThum->SetPicture(GameResourceController::GetBossPortrait(boss.GetNode().name, skin));
}
}
