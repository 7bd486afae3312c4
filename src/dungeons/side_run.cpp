#include "side_run.h"

#include "effects/effect_controller.h"
#include "enemies/monsters.h"
#include "engine/game_loop.h"
#include "screens/dialog_dungeon_exit.h"
#include "stage/orv_game.h"

namespace Orvane {

void SideRun::Stop() {
    if (std::exchange(play, false)) DialogDungeonExit::Withdraw();
    for (Tween& call : std::exchange(_pending, {})) call.Kill();
}

SideRun::Strength SideRun::StrengthOf(eStageType stageType, Rank rank) {
    auto level = uint64_t(ORVGame::Instance()->_diff + 1);
    bool isBoss = rank == Rank::Boss;
    return {Utils::GetMonsterHp(stageType, level, isBoss), Utils::GetMonsterAtkDamage(stageType, level, isBoss)};
}

Vec2 SideRun::NearPlace() {
    constexpr int reach = 5;
    Random& random = GameLoop::Get().random;
    return {float(random.Range(-reach, reach)), float(random.Range(-reach, reach))};
}

void SideRun::Announce(Vec2 place, Rank rank, std::function<void()> rise) {
    constexpr float risingSeconds = 1, smallRing = .5f;
    Node& ring = EffectController::CreateFx("FXReturn");
    ring.SetWorldPosition(place);
    if (rank == Rank::Monster) ring.SetScale(smallRing);

    Later(risingSeconds, std::move(rise));
}

void SideRun::Later(float seconds, std::function<void()> call) {
    std::erase_if(_pending, [](const Tween& earlier) { return !earlier.IsRunning(); });
    _pending.push_back(After(seconds, std::move(call)).Of(*this));
}
}
