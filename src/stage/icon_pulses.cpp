// The pulses of the HUD's icons, when something that flew to them arrives.
#include "engine/ui/motions.h"
#include "game_controller.h"

namespace Orvane {
namespace {
constexpr float IconPeak = 1.25f, ButtonPeak = 1.08f, HalfPulseSeconds = .05f;

void Pulse(const Ref<Node>& target, float peak, TweenId id) {
    if (!target) return;

    Tweens::Get().Kill(id);
    Sequence()
        .Append(ScaleTo(*target, peak, HalfPulseSeconds))
        .Append(ScaleTo(*target, 1, HalfPulseSeconds))
        .Real()
        .Id(id);
}
}

void GameController::GoldIconScaleTween() { Pulse(_tsGoldDropPos, IconPeak, "GoldIconScaleTween"); }

void GameController::GemIconScaleTween() { Pulse(_tsGemDropPos, IconPeak, "GemIconScaleTween"); }

void GameController::SeasonPassIconScaleTween() { Pulse(_tsSeasonPassDropPos, ButtonPeak, "SeasonPassIconScaleTween"); }

void GameController::BottomRoleIconScaleTween() { Pulse(_tsAbilityStoneDropPos, IconPeak, "BottomRoleIconScaleTween"); }
}
