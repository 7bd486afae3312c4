#include "camera_shake.h"

#include "battle/fight.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "engine/game_loop.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(CameraShake)

namespace {
bool MayShake() {
    auto player = PlayerDataController::Instance();
    return player->Option().camShake && player->Option().weatherFX && !GameUIController::IsSafeMode();
}
}

Vec2 CameraShake::Random(float factor) const {
    auto& random = GameLoop::Get().random;
    float x = random.Range(-factor, factor);
    return {x, random.Range(-factor, factor)};
}

void CameraShake::Start(float duration, float delay, float factor) {
    if (!_isTaken && MayShake()) life.Start([=, this] { return Jolt(duration, delay, factor); });
}

Routine CameraShake::Jolt(float duration, float delay, float factor) {
    _isTaken = true;
    co_await RealSeconds(delay);
    _isTaken = false;
    if (duration <= 0 || !Fight::IsPlaying()) co_return;
    _fading.Kill();
    _fading = Animate(Random(factor), Vec2(), duration, [this](Vec2 now) { offset = now; }).Real().Of(*this);
}

void CameraShake::StartRepeat(float duration, float delay, float factor, float minus) {
    if (MayShake()) life.Start([=, this] { return Repeat(duration, delay, factor, minus); });
}

Routine CameraShake::Repeat(float duration, float delay, float factor, float minus) {
    _isTaken = true;
    co_await RealSeconds(delay);
    _fading.Kill();

    const GameClock& clock = GameClock::Get();
    for (double end = clock.RealNow() + duration; clock.RealNow() < end && Fight::IsPlaying();) {
        offset = Random(factor);
        if (factor > 0) factor -= minus;
        co_await NextStep{};
    }
    offset = {};
    _isTaken = false;
}

void Utils::StartNewEarthQuake(float duration, float delay, float factor) {
    if (auto shake = CameraShake::Instance()) shake->Start(duration, delay, factor);
}

void Utils::StartNewEarthQuakeRepeat(float duration, float delay, float factor, float minus) {
    if (auto shake = CameraShake::Instance()) shake->StartRepeat(duration, delay, factor, minus);
}
}
