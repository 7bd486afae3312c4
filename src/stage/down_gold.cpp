#include "down_gold.h"

#include "battle/orv_pool.h"
#include "coin_layer.h"
#include "core/angles.h"
#include "effects/effect_controller.h"
#include "effects/orv_sound.h"
#include "engine/game_loop.h"
#include "engine/ui/canvas.h"
#include "game_controller.h"
#include "ui/ui_element_currency.h"

namespace Orvane {
COMPONENT(DownGold)

namespace {
constexpr int LeastTilt = 50, MostTilt = 99;  // degrees from straight up
constexpr float DegreesPerSecond = 350;
constexpr float HomingSeconds = .95f;  // then it flies straight, or it might circle its goal for ever
constexpr float NearEnough = .34f;

Node* GoldIcon() {
    auto controls = GameController::Instance();
    return controls ? controls->_tsGoldDropPos.Get() : nullptr;
}

UIElementCurrency* GoldCounter() {
    Node* icon = GoldIcon();
    return icon ? icon->FindAbove<UIElementCurrency>() : nullptr;
}
}

void DownGold::Init(Vec2 pos, uint64_t gold) {
    if (auto layer = CoinLayer::Instance()) GetNode().SetParent(&layer->GetNode());

    Random& random = GameLoop::Get().random;
    float tilt = float(random.Range(LeastTilt, MostTilt + 1));
    GetNode().SetRotation(random.Coin() ? tilt : -tilt);
    GetNode().SetWorldPosition(pos);

    _flown = 0;
    _update = true;
    _gold = gold;
    if (auto* counter = GoldCounter()) counter->Await(gold);
}

void DownGold::OnDisabled() {
    _update = false;
    if (auto* counter = GoldCounter()) counter->Land(std::exchange(_gold, 0));
}

std::optional<Vec2> DownGold::Goal() const {
    const Node* icon = GoldIcon();
    const Canvas* world = CanvasOf(GetNode());
    if (!icon || !world) return {};
    return world->View().Inverse() * PlaceOnScreen(*icon);
}

void DownGold::OnFrame() {
    if (!_update) return;

    auto goal = Goal();
    float seconds = GameClock::Get().Delta();
    _flown += seconds;
    if (!goal || _flown >= _duration) return EndFx();

    Vec2 place = GetNode().WorldPosition();
    if (_flown >= HomingSeconds)
        GetNode().SetWorldPosition(place + (*goal - place).AtMost(_moveSpeed * seconds));
    else
        Home(*goal, seconds);

    _goCoin->SetRotation(-GetNode().Rotation());  // its face stays upright
    if (Distance(GetNode().WorldPosition(), *goal) <= NearEnough) EndFx();
}

void DownGold::Home(Vec2 goal, float seconds) {
    Vec2 place = GetNode().WorldPosition();
    float heading = GetNode().Rotation();
    float wantedTurn = std::remainder(Utils::GetZangleFromTwoPosition(place, goal) - heading, 360.f);
    float mostTurn = DegreesPerSecond * seconds;

    GetNode().SetRotation(heading + std::clamp(wantedTurn, -mostTurn, mostTurn));
    GetNode().SetWorldPosition(place + Vec2{0, _moveSpeed * seconds}.Rotated(heading));
}

void DownGold::EndFx() {
    ORVPool::PushToPool(GetNode());
    ORVSound::PlaySound("yinxiao_yingbi_dedao");

    if (Node* icon = GoldIcon()) {
        EffectController::CreateFx("Ui_GoldGoal", icon);
        GameController::Instance()->GoldIconScaleTween();
    }
}
}
