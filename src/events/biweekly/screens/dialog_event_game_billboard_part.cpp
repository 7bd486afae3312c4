/*
 * Draws one cell and animates it with two separate tweens, one for the border's light and one for
 * the pop of a won prize. Each tween is killed before its successor starts, so that two never pull
 * at the same value.
 */
#include "dialog_event_game_billboard_part.h"

#include "effects/orv_sound.h"
#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(DialogEventGameBillboardPart)

void DialogEventGameBillboardPart::Initialize(const std::optional<RewardData>& prize, bool isAlreadyRewarded) {
    GetNode().SetActive(prize.has_value());
    if (prize) _cellReward->Init(*prize);
    _iconCheck->SetActive(isAlreadyRewarded);

    _light.Kill();
    // A redrawn cell starts dark, whatever fade was under way.
    _borderSellect->GetNode().SetActive(false);
}

void DialogEventGameBillboardPart::Light(float from, float to, float duration) {
    _light.Kill();
    _borderSellect->GetNode().SetActive(true);
    // The fade starts from a fixed value, so a cell lit again halfway through fading out begins at
    // 0.
    _borderSellect->alpha = from;
    _light = FadeTo(*_borderSellect, to, duration).Real();
}

void DialogEventGameBillboardPart::PlayRewardFx() {
    constexpr float swelling = 1.35f, popSeconds = .6f, fxSeconds = 1;
    ORVSound::PlaySound("yinxiao_juan_baochou");
    _fxReward->GetNode().SetActive(true);
    After(fxSeconds, [this] { _fxReward->GetNode().SetActive(false); }).Real().Of(*this);

    _pop.Kill();
    // The cell jumps to 1.35 times its size and springs back to 1 in .6 seconds, while the effect
    // stays for a full second.
    GetNode().SetScale(swelling);
    _pop = ScaleTo(GetNode(), 1, popSeconds).Ease(Ease::OutElastic).Real();
}
}
