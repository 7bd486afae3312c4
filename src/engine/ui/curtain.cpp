#include "curtain.h"
#include "image.h"

namespace Orvane::inline Engine {

TRAIT(Curtain)

static bool ShowsSomething(const Node& node) {
    auto shows = [](const Node* child) { return ShowsSomething(*child); };
    return node.IsActive() && (node.Find<Image>() || std::ranges::any_of(node.Children(), shows));
}

void Curtain::SetOpaque(bool isOpaque) {
    if (std::exchange(_isOpaque, isOpaque) != isOpaque) MarkChanged();
}

void Curtain::Hurry() {
    constexpr int framesForAnAnswer = 40;
    _hurriedFrames = framesForAnAnswer;
}

std::span<Canvas* const> Curtain::SeenCanvases() {
    std::span canvases(CanvasesFromBackToFront());
    for (size_t i = canvases.size(); i-- > 0;)
        if (auto* curtain = canvases[i]->Find<Curtain>(); curtain && curtain->_isOpaque) return canvases.subspan(i);
    return canvases;
}

Curtain* Curtain::Current() { return Behind(SeenCanvases()); }

Curtain* Curtain::Behind(std::span<Canvas* const> seen) {
    Curtain* curtain = seen.empty() ? nullptr : seen.front()->Find<Curtain>();
    return curtain && curtain->_isOpaque ? curtain : nullptr;
}

Curtain::Frame Curtain::TakeFrame() {
    Frame frame{.canvases = SeenCanvases()};
    Curtain* curtain = Behind(frame.canvases);
    if (!curtain) return frame;

    for (Canvas* inFront : frame.canvases.subspan(1))
        if (ShowsSomething(inFront->GetNode())) curtain->MarkChanged(2);  // this one, and the one in which it has gone

    frame.hurries = curtain->_hurriedFrames > 0;
    if (frame.hurries)
        --curtain->_hurriedFrames;
    else if (curtain->_picturesDue > 0)
        --curtain->_picturesDue;
    else
        frame.needsPicture = false;
    return frame;
}
}
