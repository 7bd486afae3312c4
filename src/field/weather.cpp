#include "weather.h"

#include "engine/time/game_clock.h"
#include "engine/ui/graphics.h"

namespace Orvane {
COMPONENT(Weather)

namespace {
constexpr float Square = 24;

// The first place from `low` on where a flake is seen, which is there once in every square.
float FirstFrom(float low, double place) { return float(place + std::ceil((low - place) / Square) * Square); }
}

void Weather::OnDraw(Painter& painter) {
    Pictures& pictures = Graphics::Get().pictures;
    Picture& flake = pictures.Find(picture);
    Patch patch = pictures.At(flake, sizes.y * UnitsPerWorldUnit);
    Rect view = ViewOf(painter);
    view = Rect::Around(view.Centre(), view.Size() + Vec2{sizes.y, sizes.y} * 2);
    double now = GameClock::Get().Now();

    auto kept = painter.Keep();
    Affine world = painter.now.place;
    painter.now.light = glows;
    Random random(seed);
    for (int i = 0; i < count; ++i) {
        double time = now * random.Range(.6f, 1.4f) + random.Range(0.f, 100.f);
        double x = random.Range(0.f, Square) + wind.x * time + flutter * std::sin(time * 1.1);
        double y = random.Range(0.f, Square) + wind.y * time + flutter * std::cos(time * .7) / 2;
        float turn = float(std::fmod(time * random.Range(-spin, spin), 360));
        Rect shape = Rect::Around({}, flake.Size() * (random.Range(sizes.x, sizes.y) / flake.Size().x));
        Color color = ColorAt(colors, random.Unit());
        if (glows) color.a *= float(.55 + .45 * std::sin(time * 2));

        for (float atY = FirstFrom(view.y, y); atY < view.Top(); atY += Square)
            for (float atX = FirstFrom(view.x, x); atX < view.Right(); atX += Square) {
                painter.now.place = world * Affine::Of({atX, atY}, turn);
                painter.Draw(patch, shape, color);
            }
    }
}
}
