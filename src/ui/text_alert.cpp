#include "text_alert.h"

#include <algorithm>

#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(TextAlert)

namespace {
constexpr float FadeInSeconds = .2f, HoldSeconds = .7f, FadeOutSeconds = 1.5f;

// Beyond those in which any few words are read.
float SecondsToRead(int letters) {
    constexpr int readAtOnce = 25;
    constexpr float perLetter = .05f;
    return float(std::max(0, letters - readAtOnce)) * perLetter;
}
}

void TextAlert::ShowAlert(const std::string& text, float intervalTime) {
    Tweens::Get().Kill(Showing());
    GetNode().SetActive(true);
    alertText->Set(text);
    KeepClearOfTopDialog();
    if (fxShow) fxShow->Play();

    Fade(1, FadeInSeconds, Ease::OutCirc);
    FadeOutAfter(intervalTime + HoldSeconds + SecondsToRead(alertText->CountLetters()));
}

void TextAlert::FadeOutAfter(float seconds) {
    _holding = After(seconds, [this] { Fade(0, FadeOutSeconds, Ease::Linear); }).Real().Id(Showing()).Of(*this);
}

void TextAlert::GoSoon() {
    if (!_holding.IsRunning()) return;
    _holding.Kill();
    FadeOutAfter(HoldSeconds);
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
