#include "chronicle.h"

#include "battle/orv_entity.h"
#include "core/main_controller.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "engine/base/log.h"
#include "engine/game_loop.h"
#include "lesson.h"
#include "missions/screens/ui_element_tutorial.h"
#include "stage/orv_game.h"
#include "stats/role_stat_system.h"
#include "support/audit.h"
#include "ui/dialog_manager.h"
#include "ui/dialog_model.h"

namespace Orvane {
namespace {
constexpr int FramesBetweenAudits = 60;

double SecondsOf(int64_t frames) { return double(frames) * GameLoop::FrameLength; }

// Also while a king waits with his words until the player has closed what he opened in the last moment.
bool DialogHoldsTheBattle() {
    bool isFrozen = GameClock::Get().scale.Current() == 0 || ORVEntity::LockEntities();
    return UIElementTutorial::IsTalking() || (DialogManager::IsAnyOpened() && isFrozen);
}
}

void Chronicle::Watch() {
    _stillFrames = 0;
    _counts.reset();
    _openings.reset();
    _frameEnd = GameLoop::Get().onFrameEnd.Subscribe([this] { OnFrame(); });
}

double Chronicle::Seconds() const { return SecondsOf(_frames); }

void Chronicle::OnFrame() {
    ++_frames;
    WatchDialogs();
    if (auto game = MainController::Instance(); !game || !game->Initialized) return;

    WatchFlow();
    WatchSave();
    if (_frames % FramesBetweenAudits == 0) WatchNumbers();
    WatchMilestones();
}

void Chronicle::WatchDialogs() {
    auto manager = DialogManager::Instance();
    if (_openings || !manager) return;

    _openings = manager->onOpened.Subscribe([this](DialogModel& dialog) { dialogs.insert(dialog.DialogKey()); });
}

void Chronicle::WatchFlow() {
    const ORVGame& game = *ORVGame::Instance();
    const auto& enemies = ORVEntity::Instance()->_enemyTeamList;
    Flow flow{PlayerDataController::Instance()->GetStage(), game._isPlaying, game._isChangeStage, enemies.size()};
    for (const auto& enemy : enemies)
        if (enemy) flow.enemyHealth += double(enemy->GetHp());

    if (std::exchange(_flow, flow) != flow) _stillFrames = 0;
    if (DialogHoldsTheBattle()) return;

    bool wasStandstill = SecondsOf(_stillFrames) > Standstill;
    double still = SecondsOf(++_stillFrames);
    longestStill = std::max(longestStill, still);
    if (still <= Standstill || wasStandstill) return;

    LogError(
        "Standstill in minute {:.1f}: stage {}, playing {}, changing {}, waiting {}, hero away {}, {} enemies, speed "
        "{}",
        Seconds() / 60, flow.stage, flow.isPlaying, flow.isChanging, game._isCoroutine, ORVGame::IsHeroAway(),
        flow.enemies, GameClock::Get().scale.Current());
}

void Chronicle::WatchSave() {
    auto save = PlayerDataController::Instance();
    Counts now{save->GetGamePlayData().wavefailCount, save->GetReturningCount(), save->GetStage(),
               save->GetNowBestStage()};
    Counts before = std::exchange(_counts, now).value_or(now);

    if (now.defeats > before.defeats) {
        Note("loses", before.stage);
        ++defeats;
        ++defeatsWithoutProgress;
    }
    if (now.rebirths > before.rebirths) ++rebirths;
    if (now.bestOfLife != before.bestOfLife) {
        Note("reaches", now.bestOfLife);
        defeatsWithoutProgress = 0;
        _progressAt = Seconds();
    }
}

void Chronicle::WatchNumbers() {
    for (const auto& [path, number] : ImpossibleNumbersOf(PlayerDataController::Instance()->GetPlayerData()))
        if (_impossible.insert(path).second)
            LogError("Below zero or wrapped in minute {:.1f}: {} is {}", Seconds() / 60, path, number);
}

void Chronicle::Note(std::string_view deed, uint64_t stage) const {
    LogInfo("In minute {:.1f} the hero {} stage {}, at level {} with a power of {}", Seconds() / 60, deed, stage,
            PlayerDataController::Instance()->GetLevel(),
            MainController::Instance()->GetRoleStatSystem().GetRoleForce());
}

void Chronicle::WatchMilestones() {
    for (const auto& [name, holds] : AllLessons().milestones)
        if (!reached.contains(name) && holds(*this)) reached[name] = std::round(Seconds() / 6) / 10;
}
}
