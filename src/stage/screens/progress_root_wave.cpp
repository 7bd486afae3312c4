#include "progress_root_wave.h"

#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/ui/motions.h"
#include "stage/orv_game.h"
#include "stage/world_map.h"
#include "ui/dialog_manager.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(ProgressRootWave)

void ProgressRootWave::OnStarted() {
    buttonWorldmap->OnClick([] { DialogManager::Instance()->Open(DialogType::DialogWorldMap); });
}

void ProgressRootWave::RefreshUI() {
    _root->SetActive(ORVGame::StageType() == eStageType::Wave);

    auto player = PlayerDataController::Instance();
    const WaveRewardSpecData& segment = *SpecDataController::Instance()->GetWaveReward(int(player->GetBestStage()));
    txtBossWave->Set(std::to_string(segment.wave));
    imageBoss->SetPicture(GameResourceController::GetBossThumIcon(segment.monster_id));
    CanClaimReward();
    if (emphasizeIncreaseCoroutine && !emphasizeIncreaseCoroutine->IsOver()) return;

    uint64_t before = _lastStage ? _lastStage : player->GetStage();
    ShowStages();
    if (std::exchange(emphasizeIncrease, false))
        emphasizeIncreaseCoroutine = enabled.Start([=, this] { return StartEmphasizeIncrease(before); });
}

void ProgressRootWave::ShowStages() {
    auto player = PlayerDataController::Instance();
    auto tables = SpecDataController::Instance();
    uint64_t stage = player->GetStage();
    uint64_t best = player->GetBestStage();
    _lastStage = stage;

    bool isBehind = stage < best;
    std::string highlighted = fmt::format("<size=40><color=#fff479>{}</color></size>", stage);
    txtWaveAndBest->Set(isBehind ? fmt::format("{}/{}", highlighted, best) : highlighted);

    // The gauges span the best stage's piece of the map, or the whole way while the hero is on an earlier one.
    const WaveRewardSpecData* earlier = tables->GetWaveRewardPrev(int(best));
    float from = earlier && uint64_t(earlier->wave) < stage ? float(earlier->wave) : 0;
    float length = float(tables->GetWaveReward(int(best))->wave) - from;
    sldWave->SetValue((float(stage) - from) / length);
    sldBest->SetValue((float(best) - from) / length);
    sldBest->GetNode().SetActive(isBehind);
}

// The number swells, runs through the first five stages that were jumped, and settles on the new one.
Routine ProgressRootWave::StartEmphasizeIncrease(uint64_t from) {
    constexpr float UsualScale = .4f, SwellSeconds = .3f, RestSeconds = .2f, StepSeconds = .09f;
    constexpr int MostSteps = 5;

    uint64_t to = _lastStage;
    Node& number = _txtCounting->GetNode();
    txtWaveAndBest->GetNode().SetActive(false);
    number.SetActive(true);
    number.SetScale(UsualScale);
    _txtCounting->Set(std::to_string(from));
    co_await ScaleTo(number, 1, SwellSeconds).Ease(Ease::OutCirc).Real();
    co_await RealSeconds(RestSeconds);

    _fxSprinkles->Play();
    for (int64_t i = 0; i < std::clamp<int64_t>(int64_t(to - from), 1, MostSteps); ++i) {
        _txtCounting->Set(std::to_string(from + i));
        co_await RealSeconds(StepSeconds);
    }
    _txtCounting->Set(std::to_string(to));
    co_await RealSeconds(RestSeconds);

    co_await ScaleTo(number, UsualScale, SwellSeconds).Ease(Ease::OutCirc).Real();
    number.SetActive(false);
    txtWaveAndBest->GetNode().SetActive(true);
    ShowStages();
}

void ProgressRootWave::CanClaimReward() {
    MainController::Instance()->SetNotification(NotificationPath::BossReward, WorldMap::HasRewardWaiting());
}
}
