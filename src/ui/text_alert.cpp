#include "text_alert.h"

#include <algorithm>

#include "engine/ui/motions.h"
#include "engine/ui/touches.h"

namespace Orvane {
COMPONENT(TextAlert)

namespace {
constexpr float FadeInSeconds = .2f, HoldSeconds = .7f, FadeOutSeconds = 1.5f;

// Beyond those in which any few words are read. A letter of the scripts that need few of them is wide.
float SecondsToRead(Text& text) {
    constexpr float readAtOnce = 14, each = .09f;  // for letters as wide as they are high
    float letters = text.Wish(Axis::X, 0) / text.Style().size;
    return std::max(0.f, letters - readAtOnce) * each;
}
}

void TextAlert::ShowAlert(const std::string& text, float intervalTime) {
    Tweens::Get().Kill(Showing());
    double act = Touches::Get().LastAct();
    _answeredAct = act == GameClock::Get().RealNow() ? std::optional(act) : std::nullopt;
    GetNode().SetActive(true);
    alertText->Set(text);
    KeepClearOfTopDialog();
    if (fxShow) fxShow->Play();

    Fade(1, FadeInSeconds, Ease::OutCirc);
    float seconds = intervalTime + HoldSeconds + SecondsToRead(*alertText);
    After(seconds, [this] { Fade(0, FadeOutSeconds, Ease::Linear); }).Real().Id(Showing()).Of(*this);
}

void TextAlert::GoWithScreen() {
    if (_answeredAct && _answeredAct < Touches::Get().LastAct()) HideAlert();
}

void TextAlert::HideAlert() {
    Tweens::Get().Kill(Showing());
    GetNode().SetActive(false);
}

void TextAlert::KeepClearOfTopDialog() {
    if (auto* places = Find<PositionModifierRectTransform>()) SetPosition(places->ForTopDialog());
}

void TextAlert::SetPosition(const PositionSet& set) {
    GetNode().EditPlacement([&](Placement& place) {
        place.anchorMin = set.anchorMin;
        place.anchorMax = set.anchorMax;
        place.at = {0, set.anchoredPosY};
        place.size.x = 0;  // from anchor to anchor
    });
}

void TextAlert::Fade(float alpha, float seconds, Ease ease) {
    auto fade = [&](auto& part) { FadeTo(part, alpha, seconds).Ease(ease).Real().Id(Showing()); };
    if (group) return fade(*group);

    fade(*alertText);
    for (auto& background : alertBgs)
        if (background) fade(*background);
}
}
