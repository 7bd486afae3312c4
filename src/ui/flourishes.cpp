#include "flourishes.h"

#include "engine/ui/motions.h"

namespace Orvane {

Tween SpringFrom(Node& node, Vec2 scale, float seconds) {
    node.SetScale(scale);
    return ScaleTo(node, 1, seconds).Ease(Ease::OutBack).Real();
}

void PopCell(Component& cell) {
    constexpr float swollen = 1.18f, seconds = .3f;
    TweenId pop{"slot_pop_", cell.InstanceId()};

    Tweens::Get().Kill(pop);
    Animate(swollen, 1.f, seconds, [&cell](float factor) { cell.GetNode().Swell(factor); })
        .Ease(Ease::OutBack)
        .Real()
        .Of(cell)
        .Id(pop);
}

void Replay(Node& effect) {
    effect.SetActive(false);
    effect.SetActive(true);
}

void ToggleBubble(Node& bubble) { bubble.SetActive(!bubble.IsSwitchedOn()); }

void FlyInto(Node& material, const Node& target, float seconds) {
    Vec2 way = target.WorldPosition() - material.WorldPosition();
    auto fly = [node = Ref<Node>(material), way](float share) {
        node->Shift(way * share);
        node->SetScale(1 - share * share);
    };
    Animate(0.f, 1.f, seconds, fly).Ease(Ease::InQuad).Real().Of(material);
}

void PutBack(Node& material) {
    Tweens::Get().KillAllOf(material);
    material.Shift({});
    material.SetScale(1);
}
}
