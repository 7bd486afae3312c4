#include "btn_scale2.h"

#include "engine/ui/button.h"
#include "engine/ui/motions.h"

namespace Orvane {
TRAIT(BtnScale2)

namespace {
constexpr Vec2 dip{.1f, .1f}, overshoot{.15f, .15f};
constexpr float shrinkSeconds = .15f, bounceSeconds = .1f;
}

void BtnScale2::OnCreated() {
    auto* button = Find<Button>();
    if (!button || !_aniScale) return;

    button->shrink = 1;
    _tsBtn = _scaleObj ? *_scaleObj : GetNode();
    _vecScale = _tsBtn->Scale();
    Hear(button->onPress, [this] { Shrink(); });
    Hear(button->onRelease, [this] { Bounce(); });
}

void BtnScale2::Shrink() {
    TweenId id{"BtnScale2_", InstanceId()};
    Tweens::Get().Kill(id);
    ScaleTo(*_tsBtn, _vecScale - dip, shrinkSeconds).Real().Id(id);
}

void BtnScale2::Bounce() {
    TweenId id{"BtnScale2_", InstanceId()};
    Tweens::Get().Kill(id);
    Sequence()
        .Append(ScaleTo(*_tsBtn, _vecScale + overshoot, bounceSeconds))
        .Append(ScaleTo(*_tsBtn, _vecScale - dip, bounceSeconds))
        .Append(ScaleTo(*_tsBtn, _vecScale, bounceSeconds))
        .Real()
        .Id(id);
}
}
