#include "text_damage.h"

#include "core/texts.h"
#include "engine/game_loop.h"
#include "engine/ui/motions.h"
#include "orv_pool.h"

namespace Orvane {
COMPONENT(TextDamage)

namespace {
constexpr float FadeSeconds = .25f;
constexpr int ColouredCriticalSize = 50;
}

void TextDamage::CreateTextDamage(int64_t amount, Vec2 position, const Look& look) {
    auto* number = ORVObjectPool::Instance()->PopComponentFromPool<TextDamage>("TextDamage");
    if (!number) return;

    number->GetNode().SetWorldPosition(position);
    number->GetNode().SetActive(true);
    number->ActDamage(amount, look);
}

void TextDamage::ActDamage(int64_t amount, const Look& look) {
    bool isCritical = look.isCritical && look.text.empty();
    Color color = look.color == Color{0, 0, 0, 0} ? txtColor : look.color;
    int size = look.fontSize;
    if (isCritical && look.color == White)
        color = criticalColor;
    else if (isCritical)
        size = ColouredCriticalSize;

    _txtMesh->SetFont(float(size));
    _txtMesh->SetItalic(isCritical);
    _txtMesh->SetColor(color);
    bool isDark = color.g < .3f;  // reds and pinks drown in ink
    _txtMesh->SetOutlineColor(isDark ? lightOutline : look.isWound ? woundOutline : darkOutline);
    _txtMesh->Set(look.text.empty() ? Utils::GetTextDamage(amount) : look.text);
    sprCritical->GetNode().SetActive(isCritical);
    sprCritical->color = {1, 1, 1, 0};
    _root->SetScale(1);
    _root->SetPosition({0, size > UsualSize ? 1.f : 0.f});

    Tween way = look.color == Hurt ? Sink() : Leap(look.direction);
    way.Of(*this).OnComplete([this] { ORVPool::PushToPool(GetNode()); });
}

Tween TextDamage::Leap(int direction) {
    constexpr float nearest = .6f, farthest = .7f, lowest = .3f, highest = .5f, leapSeconds = .5f;
    constexpr float drop = .1f, starSeconds = .15f;

    Random& random = GameLoop::Get().random;
    if (direction == 0) direction = random.Coin() ? 1 : -1;
    Vec2 landing = _root->Position() + Vec2{random.Range(nearest, farthest) * float(direction), 0};

    Sequence way;
    way.Append(JumpTo(*_root, landing, random.Range(lowest, highest), leapSeconds));
    way.Append(FadeTo(*_txtMesh, 0, FadeSeconds));
    way.Join(MoveYTo(*_root, landing.y - drop, FadeSeconds).Ease(Ease::Linear));
    if (sprCritical->GetNode().IsSwitchedOn()) {
        way.Join(FadeTo(*sprCritical, 0, FadeSeconds));
        way.Insert(0, FadeTo(*sprCritical, 1, starSeconds));
    }
    return way;
}

Tween TextDamage::Sink() {
    constexpr float scatter = .5f, drop = .3f, swollen = 1.2f, shrunk = .5f;
    constexpr float swellSeconds = .15f, staySeconds = .2f;

    Random& random = GameLoop::Get().random;
    Vec2 start{random.Range(-scatter, scatter), random.Range(-scatter, scatter)};
    _root->SetPosition(start);

    return Sequence()
        .Append(ScaleTo(*_root, swollen, swellSeconds))
        .AppendInterval(staySeconds)
        .Append(FadeTo(*_txtMesh, 0, FadeSeconds))
        .Join(MoveYTo(*_root, start.y - drop, FadeSeconds).Ease(Ease::Linear))
        .Join(ScaleTo(*_root, shrunk, FadeSeconds));
}
}
