#include "motions.h"
#include <cmath>
#include <numbers>
#include "canvas.h"
#include "puppet_view.h"
#include "sprite.h"

namespace Orvane::inline Engine {
namespace {
// From what `get` reads at the beginning to `to`.
template <class Target, class Value, class Get, class Set>
Tween Change(Target& target, Value to, float seconds, Get get, Set set) {
    auto from = std::make_shared<Value>();
    return MakeTween(
               seconds,
               [=, object = Ref<Target>(target)](float way) { set(*object, way == 1 ? to : Lerp(*from, to, way)); },
               [=, object = Ref<Target>(target)] { *from = get(*object); })
        .Of(target);
}

template <class Target> Tween ChangeAlpha(Target& target, float alpha, float seconds) {
    return Change(
        target, alpha, seconds, [](Target& it) { return it.color.a; }, [](Target& it, float to) { it.color.a = to; });
}

template <class Target> Tween ChangeColor(Target& target, Color color, float seconds) {
    return Change(
        target, color, seconds, [](Target& it) { return it.color; }, [](Target& it, Color to) { it.color = to; });
}

// A direction for each tremor. Neighbours point away from each other, and no two runs differ.
Vec2 Direction(int tremor) {
    float angle = float(tremor) * 2.4f + float(tremor % 2) * std::numbers::pi_v<float>;
    return {std::cos(angle), std::sin(angle)};
}

Vec2 Tremble(float way, float seconds, float vibrato, bool fadesOut) {
    float at = way * std::max(1.f, seconds * vibrato);
    int tremor = int(at);
    float swing = std::sin((at - float(tremor)) * std::numbers::pi_v<float>);
    return Direction(tremor) * (way >= 1 ? 0 : swing * (fadesOut ? 1 - way : 1));
}
}

Tween MoveTo(Node& node, Vec2 position, float seconds) {
    return Change(
        node, position, seconds, [](Node& it) { return it.Position(); }, [](Node& it, Vec2 at) { it.SetPosition(at); });
}

Tween MoveXTo(Node& node, float x, float seconds) {
    return Change(
        node, x, seconds, [](Node& it) { return it.Position().x; },
        [](Node& it, float to) { it.SetPosition({to, it.Position().y}); });
}

Tween MoveYTo(Node& node, float y, float seconds) {
    return Change(
        node, y, seconds, [](Node& it) { return it.Position().y; },
        [](Node& it, float to) { it.SetPosition({it.Position().x, to}); });
}

Tween MoveWorldTo(Node& node, Vec2 position, float seconds) {
    return Change(
        node, position, seconds, [](Node& it) { return it.WorldPosition(); },
        [](Node& it, Vec2 at) { it.SetWorldPosition(at); });
}

Tween JumpTo(Node& node, Vec2 position, float height, float seconds, int jumps) {
    auto from = std::make_shared<Vec2>();
    auto apply = [=, it = Ref<Node>(node)](float way) {
        float arc = way >= 1 ? 0 : std::fmod(way * float(jumps), 1.f);
        it->SetPosition(Lerp(*from, position, way) + Vec2{0, 4 * height * arc * (1 - arc)});
    };
    return MakeTween(seconds, apply, [=, it = Ref<Node>(node)] { *from = it->Position(); }).Ease(Ease::Linear).Of(node);
}

Tween MoveAlong(Node& node, std::vector<Curve> curves, float seconds) {
    auto from = std::make_shared<Vec2>();
    auto apply = [=, it = Ref<Node>(node)](float way) {
        float along = way * float(curves.size());
        size_t at = std::min(size_t(std::max(along, 0.f)), curves.size() - 1);
        float t = along - float(at), rest = 1 - t;
        auto& [leave, arrive, end] = curves[at];
        Vec2 start = at ? curves[at - 1][2] : *from;
        it->SetPosition(start * (rest * rest * rest) + leave * (3 * rest * rest * t) + arrive * (3 * rest * t * t) +
                        end * (t * t * t));
    };
    return MakeTween(seconds, apply, [=, it = Ref<Node>(node)] { *from = it->Position(); }).Of(node);
}

Tween ScaleTo(Node& node, Vec2 scale, float seconds) {
    return Change(
        node, scale, seconds, [](Node& it) { return it.Scale(); }, [](Node& it, Vec2 to) { it.SetScale(to); });
}

Tween ScaleXTo(Node& node, float scale, float seconds) {
    return Change(
        node, scale, seconds, [](Node& it) { return it.Scale().x; },
        [](Node& it, float to) { it.SetScale(Vec2{to, it.Scale().y}); });
}

Tween RotateTo(Node& node, float degrees, float seconds) {
    return Change(
        node, degrees, seconds, [](Node& it) { return it.Rotation(); }, [](Node& it, float to) { it.SetRotation(to); });
}

Tween Shake(Node& node, float strength, float seconds, float vibrato, bool fadesOut) {
    return MakeTween(seconds, [=, it = Ref<Node>(node)](
                                  float way) { it->Shift(Tremble(way, seconds, vibrato, fadesOut) * strength); })
        .Ease(Ease::Linear)
        .Of(node);
}

Tween ShakeScale(Node& node, float strength, float seconds, float vibrato) {
    auto from = std::make_shared<Vec2>();
    auto apply = [=, it = Ref<Node>(node)](float way) {
        it->SetScale(*from + Tremble(way, seconds, vibrato, true) * strength);
    };
    return MakeTween(seconds, apply, [=, it = Ref<Node>(node)] { *from = it->Scale(); }).Ease(Ease::Linear).Of(node);
}

Tween FadeTo(Group& group, float alpha, float seconds) {
    return Change(
        group, alpha, seconds, [](Group& it) { return it.alpha; }, [](Group& it, float to) { it.alpha = to; });
}

Tween FadeTo(Image& image, float alpha, float seconds) { return ChangeAlpha(image, alpha, seconds); }

Tween FadeTo(Sprite& sprite, float alpha, float seconds) { return ChangeAlpha(sprite, alpha, seconds); }

Tween FadeTo(PuppetView& puppet, float alpha, float seconds) { return ChangeAlpha(puppet, alpha, seconds); }

Tween FadeTo(Text& text, float alpha, float seconds) {
    return Change(
        text, alpha, seconds, [](Text& it) { return it.Style().color.a; },
        [](Text& it, float to) { it.SetColor(it.Style().color.WithAlpha(to)); });
}

Tween ColorTo(Image& image, Color color, float seconds) { return ChangeColor(image, color, seconds); }

Tween ColorTo(Text& text, Color color, float seconds) {
    return Change(
        text, color, seconds, [](Text& it) { return it.Style().color; }, [](Text& it, Color to) { it.SetColor(to); });
}

Tween ZoomTo(World& world, float size, float seconds) {
    return Change(
        world, size, seconds, [](World& it) { return it.camera.size; },
        [](World& it, float to) { it.camera.size = to; });
}
}
