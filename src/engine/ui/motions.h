// Ready-made tweens for place, scale, colour and numbers:
//
//   ScaleTo(panel, 1, .1f).Ease(Ease::OutBack).Real();
//   JumpTo(coin, Vec2{0, 300}, 100, .65f).OnComplete([this] { Land(); });
//   CountTo(*_gold, from, to, .3f, Utils::GetThousandCommaText<int>).Real();
//
// They start where their object is when they begin, and end with it. On a canvas places are canvas units, in the world
// world units.
#pragma once
#include <array>
#include "engine/time/tween.h"
#include "group.h"
#include "image.h"
#include "text.h"

namespace Orvane::inline Engine {

class PuppetView;
class Sprite;
class World;

Tween MoveTo(Node& node, Vec2 position, float seconds);
// One axis, while another tween or a rule moves the other.
Tween MoveXTo(Node& node, float x, float seconds);
Tween MoveYTo(Node& node, float y, float seconds);
Tween MoveWorldTo(Node& node, Vec2 position, float seconds);
// In arcs of this height; with a negative one it dips.
Tween JumpTo(Node& node, Vec2 position, float height, float seconds, int jumps = 1);
// Along cubic curves: each takes two control points and its end, from where the last one ended.
using Curve = std::array<Vec2, 3>;
Tween MoveAlong(Node& node, std::vector<Curve> curves, float seconds);

Tween ScaleTo(Node& node, Vec2 scale, float seconds);
inline Tween ScaleTo(Node& node, float scale, float seconds) { return ScaleTo(node, Vec2{scale, scale}, seconds); }
Tween ScaleXTo(Node& node, float scale, float seconds);
Tween RotateTo(Node& node, float degrees, float seconds);  // not the shorter way: the way of the numbers

// Trembles about its place: `strength` units far, `vibrato` times a second.
Tween Shake(Node& node, float strength, float seconds, float vibrato = 10, bool fadesOut = true);
Tween ShakeScale(Node& node, float strength, float seconds, float vibrato = 1);

Tween FadeTo(Group& group, float alpha, float seconds);
Tween FadeTo(Image& image, float alpha, float seconds);
Tween FadeTo(Text& text, float alpha, float seconds);
Tween FadeTo(Sprite& sprite, float alpha, float seconds);
Tween FadeTo(PuppetView& puppet, float alpha, float seconds);
Tween ColorTo(Image& image, Color color, float seconds);
Tween ColorTo(Text& text, Color color, float seconds);

Tween ZoomTo(World& world, float size, float seconds);  // see Camera::size

// A number that runs from one value to another in a text.
template <class Number, class Write> Tween CountTo(Text& text, Number from, Number to, float seconds, Write write) {
    return Animate(from, to, seconds,
                   [label = Ref<Text>(text), write](Number now) { label->SetSource([=] { return write(now); }); })
        .Ease(Ease::Linear)
        .Of(text);
}
}
