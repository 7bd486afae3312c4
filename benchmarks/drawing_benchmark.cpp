// What the drawing layer adds to the graphics library: 2,000 sprites and 100 texts, against one bare call with the
// same triangles.
#include "bare_call.h"
#include "engine/drawing/pictures.h"
#include "engine/drawing/text_layout.h"
#include "limit.h"

namespace Orvane {
static void DrawSpritesAndTexts(benchmark::State& state) {
    Screen screen({.width = 540, .height = 960, .offscreen = true});
    Pages pages(screen.Renderer());
    Pictures pictures(pages, {SOURCE_FOLDER "/assets/sprites"}, screen.Detail());
    Glyphs glyphs(pages, SOURCE_FOLDER "/assets/fonts.csv", SOURCE_FOLDER "/node_modules");
    Painter painter(screen, pages);
    auto& sprite = pictures.Find("hero/sword/head");
    std::vector<TextLayout> texts(100, TextLayout(glyphs));
    for (int i = 0; i < 100; ++i) {
        texts[i].SetText("Lv. " + std::to_string(i * 37));
        texts[i].SetStyle({.size = 24, .outline = 5});
    }
    auto paint = [&] {
        pictures.Update(screen.Detail());
        painter.Begin();
        for (int i = 0; i < 2000; ++i) {
            auto kept = painter.Keep();
            painter.now.place = Affine::Of({i % 50 * 21.f - 520, i / 50 * 47.f - 930}, i % 2 ? float(i) : 0);
            painter.Draw(pictures.At(sprite, 40), {-20, -20, 40, 40});
        }
        for (int i = 0; i < 100; ++i) texts[i].Draw(painter, {i % 10 * 105.f - 530, i / 10 * 180.f - 900, 100, 40});
        painter.End();
    };
    Painter::Recording triangles;
    paint();
    AwaitRenderer(screen);
    painter.Record(&triangles);
    paint();
    AwaitRenderer(screen);
    painter.Record(nullptr);

    Times painted, bare;
    for (auto _ : state) {
        painted.Take([&] {
            paint();
            AwaitRenderer(screen);
        });
        bare.Take([&] { DrawBare(screen, pages, triangles); });
        state.SetIterationTime(painted.Last());
    }
    Limit(state, "times_bare_call", painted.Median() / bare.Median(), 1.3);
    Limit(state, "calls", painter.Calls(), 39);
}

BENCHMARK(DrawSpritesAndTexts)->Iterations(100)->UseManualTime()->Unit(benchmark::kMillisecond);
}
