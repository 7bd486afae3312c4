#include "drop_ability_stone.h"

#include "battle/homing.h"
#include "battle/orv_pool.h"
#include "effects/effect_controller.h"
#include "effects/orv_sound.h"
#include "engine/game_loop.h"
#include "field/follower_controller.h"
#include "game_controller.h"

namespace Orvane {
COMPONENT(DropAbilityStone)

namespace {
constexpr float Turning = 350;  // degrees a second
constexpr float CurlingSeconds = .95f;

Node* HeroTab() {
    auto controls = GameController::Instance();
    return controls ? controls->_tsAbilityStoneDropPos.Get() : nullptr;
}
}

void DropAbilityStone::Init(Vec2 pos) {
    Random& random = GameLoop::Get().random;
    int aside = random.Range(50, 100);
    _flown = 0;

    GetNode().SetWorldPosition(pos);
    GetNode().SetRotation(float(random.Coin() ? aside : -aside));
    GetNode().SetActive(true);
}

void DropAbilityStone::OnFrame() {
    constexpr float nearEnough = .34f;
    _flown += GameClock::Get().Delta();
    Node* tab = HeroTab();
    if (!tab || _flown >= _duration) return EndFx();

    Vec2 goal = FollowerController::Instance()->GetCamera().ToWorld(PlaceOnScreen(*tab));
    UpdateHomingMove(goal);
    if (Distance(GetNode().WorldPosition(), goal) <= nearEnough) EndFx();
}

void DropAbilityStone::UpdateHomingMove(Vec2 goal) {
    if (_flown < CurlingSeconds) return CurlTowards(GetNode(), goal, _moveSpeed, Turning);
    GetNode().SetWorldPosition(Approach(GetNode().WorldPosition(), goal, _moveSpeed * GameClock::Get().Delta()));
}

void DropAbilityStone::EndFx() {
    ORVPool::PushToPool(GetNode());
    ORVSound::PlaySound("yinxiao_yingbi_dedao");
    if (Node* tab = HeroTab()) {
        EffectController::CreateFx("Ui_GoldGoal", tab);
        GameController::Instance()->BottomRoleIconScaleTween();
    }
}
}
