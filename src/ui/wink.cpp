#include "wink.h"

#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Orvane {
TRAIT(Wink)

void Wink::OnEnabled() {
    constexpr int forEver = -1;
    constexpr bool thereAndBack = true;

    _blink = Animate(1.f, endValue, duration / 2, [this](float alpha) { Show(alpha); });
    _blink.Ease(Ease::Linear).Loops(forEver, thereAndBack).Real().Of(*this);
}

void Wink::Show(float alpha) {
    if (auto* text = Find<Text>()) text->SetColor(text->Style().color.WithAlpha(alpha));
    if (auto* image = Find<Image>()) image->color.a = alpha;
}
}
