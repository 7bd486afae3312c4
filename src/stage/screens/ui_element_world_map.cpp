#include "ui_element_world_map.h"

#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "dialog_world_map.h"
#include "progress_root_wave.h"
#include "stage/dungeon_wave.h"
#include "stats/role_stat_system.h"
#include "ui/game_resource_controller.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(UIElementWorldMap)

using WorldMap::State;

namespace {
void Show(const std::vector<Ref<Node>>& nodes, bool shown) {
    for (auto& node : nodes) node->SetActive(shown);
}
}

void UIElementWorldMap::OnCreated() {
    buttonReward->OnClick([this] { TryGetReward(); });
}

void UIElementWorldMap::OnEnabled() {
    HearWhileEnabled(OrvaneGameEventManager::Instance()->RegisterEventHandler(WaveEvent::WaveStart, [this] {
        if (_worldData) UpdateState();
    }));
}

void UIElementWorldMap::SetData(const WorldData& data, bool isLast) {
    _worldData = data;
    _isLast = isLast;

    for (size_t layer = 0; layer < backgroundImage.size(); ++layer)
        backgroundImage[layer]->SetPicture(fmt::format(fmt::runtime(worldBackgroundSprites[layer]), data.monsterId));
    std::string land = ToLocalizedString(fmt::format("bg_title_{}", data.monsterId));
    stageNameText->Set(isLast ? "" : fmt::format("{}. {}", data.id, land));
    stageText->Set(Utils::GetThousandCommaText(data.wave));
    leftSideRect->SetActive(data.id == 1);
    Show(lastRects, isLast);

    bossIcon->SetPicture(GameResourceController::GetBossThumIcon(data.monsterId));
    std::string king = GameResourceController::GetEqBossAsset(data.monsterId);
    if (bossSpine->puppet != king) bossSpine->SetPuppet(king);

    for (size_t i = 0; i < rewardCells.size(); ++i) {
        rewardCells[i]->GetNode().SetActive(data.rewardDatas[i] != nullptr);
        if (data.rewardDatas[i]) rewardCells[i]->Init(*data.rewardDatas[i]);
    }
    ShowPower();
    UpdateState();
}

void UIElementWorldMap::ShowPower() {
    bool isUnder = MainController::Instance()->GetRoleStatSystem().GetRoleForce() < _worldData->recommendedPower;
    recommendedPowerText->Set(Utils::GetThousandCommaText(_worldData->recommendedPower));
    recommendedPowerText->SetColor(powerTextColors[isUnder]);
    powerInfoBg->color = powerBackColors[isUnder];
    powerAlert->SetActive(isUnder);
}

void UIElementWorldMap::UpdateState() {
    auto player = PlayerDataController::Instance();
    auto share = [this](uint64_t stage) {
        return (float(stage) - float(_worldData->from)) / float(std::max(1, _worldData->wave - _worldData->from));
    };
    gauge->SetValue(share(player->GetStage()));
    bestGauge->SetValue(share(player->GetBestStage()));
    UpdateView(WorldMap::StateOf(*_worldData));
}

void UIElementWorldMap::UpdateView(State state) {
    Show(activeOnStateLocked, state == State::Locked);
    Show(activeOnStateRewardable, state == State::Rewardable);
    Show(activeOnStateRewarded, state == State::Rewarded);

    bool kingStands = (state == State::Locked || state == State::InProgress) && !_isLast;
    bossSpine->GetNode().SetActive(kingStands);
    bossSpine->color = state == State::Locked ? Color{0, 0, 0, 1} : White;
    bossShadow->SetActive(kingStands);
    powerInfoRoot->SetActive(kingStands);
    chestBox->SetActive(state == State::Rewardable);
    rewardInfoRoot->SetActive(state != State::Rewarded && !_isLast);

    bossIcon->GetNode().SetActive(state == State::InProgress || state == State::Rewardable);
    bossIconMark->SetActive(state == State::Locked);
    bossCompleted->SetActive(state == State::Rewarded);
}

void UIElementWorldMap::TryGetReward() {
    State state = WorldMap::StateOf(*_worldData);
    if (state == State::Rewarded) GameUIController::ShowAlert("ui_alert_already_claimed_wave_reward");
    if (state != State::Rewardable) return;

    RewardDatas rewards;
    for (auto& reward : _worldData->rewardDatas)
        if (reward) rewards.push_back(*reward);
    DungeonWave::ClaimBossWaveReward(_worldData->id, _worldData->wave, std::move(rewards));
    UpdateState();
    ProgressRootWave::CanClaimReward();
    if (auto* map = GetNode().FindAbove<DialogWorldMap>()) map->GoOnFromChest(_worldData->id);
}
}
