#include "effect_view.h"
#include "engine/base/log.h"
#include "graphics.h"

namespace Orvane::inline Engine {

COMPONENT(EffectView)

void EffectView::SetEffect(const std::string& name) {
    effect = name;
    auto& known = Graphics::Get().effects;
    auto found = known.find(name);
    if (found == known.end() && !name.empty()) LogError("{}: no effect named {}", GetNode().name, name);
    SetData(found == known.end() ? nullptr : found->second);
    if (Graphics::Get().HasScreen()) Prepare(Graphics::Get().pictures);
}

void EffectView::OnMade() { SetEffect(effect); }

void EffectView::OnEnabled() {
    View::OnEnabled();
    playsItself ? Play() : Clear();
}

void EffectView::OnFrame() {
    if (staysBehind) source = PlaceOnCanvas();
    Advance(Delta());
}

void EffectView::OnDraw(Painter& painter) {
    if (!Count()) return;
    auto kept = painter.Keep();
    painter.now.place =
        painter.now.place * (staysBehind ? FromPointsOfCanvas() : Affine::Of(GetNode().Area().Centre()) * FromPoints());
    painter.now.crisp = false;  // it moves slowly, and would do so in steps
    Draw(painter, Graphics::Get().pictures);
}
}
