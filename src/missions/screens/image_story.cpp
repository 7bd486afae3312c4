#include "image_story.h"

#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(ImageStory)

namespace {
constexpr int pages[] = {0, 2, 1, 1, 2, 2, 2, 3};  // lines of each cut, which count from 1
constexpr int LastCut = 7;

bool HasLoop(int cut) { return cut == 1 || cut == 3; }
}

void ImageStory::OnCreated() {
    constexpr float hintDelay = 1.75f, hintSeconds = .25f;
    touchAlert->SetScale(0);
    ScaleTo(*touchAlert, 1, hintSeconds).Delay(hintDelay);
    _skip->OnClick([this] { OnStoryEnd.Raise(); });
}

void ImageStory::OnPress(Vec2) {
    touchAlert->SetActive(false);
    if (subIndex < pages[cutIndex]) {
        ++subIndex;
    } else if (cutIndex < LastCut) {
        ++cutIndex;
        subIndex = 1;
    } else {
        return OnStoryEnd.Raise();
    }
    UpdateView();
}

void ImageStory::UpdateView() {
    constexpr float rise = 10, seconds = 2;

    storyText->SetKey(fmt::format("story_seq_{}_{}", cutIndex, subIndex));
    auto show = [this](float share) {
        storyText->SetColor(White.WithAlpha(share));
        storyText->GetNode().Shift({0, rise * share});
    };
    show(0);
    _rising.Kill();
    _rising = Animate(0.f, 1.f, seconds, show).Ease(Ease::Linear).Of(*this);
    if (subIndex != 1) return;

    std::string cut = fmt::format("{:02}", cutIndex);
    if (HasLoop(cutIndex))
        spine->PlayOnce(cut, cut + "_Loop");
    else
        spine->Play(cut, /*loop=*/false);
}
}
