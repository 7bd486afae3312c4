#include "puppet_view.h"
#include "engine/base/log.h"
#include "graphics.h"

namespace Orvane::inline Engine {

COMPONENT(PuppetView)

void PuppetView::SetPuppet(const std::string& name) {
    puppet = name;
    auto& known = Graphics::Get().puppets;
    auto found = known.find(name);
    if (found == known.end() && !name.empty()) LogError("{}: no puppet named {}", GetNode().name, name);
    SetData(found == known.end() ? nullptr : found->second);
    Play("Idle");
    if (Graphics::Get().HasScreen()) Prepare(Graphics::Get().pictures);
}

void PuppetView::OnMade() {
    Wear(skins);
    SetPuppet(puppet);
}

void PuppetView::OnEnabled() {
    View::OnEnabled();
    if (!greeting.empty()) PlayOnce(greeting, "Idle");
    if (!entrance.empty()) PlayOver(entrance);
}

void PuppetView::OnDraw(Painter& painter) {
    auto kept = painter.Keep();
    Rect box = GetNode().Area();
    painter.now.place = painter.now.place * Affine::Of({box.Centre().x, box.y}) * FromPoints();
    painter.now.crisp = false;  // it moves slowly, and would do so in steps
    Draw(painter, Graphics::Get().pictures);
}
}
