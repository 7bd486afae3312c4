// Frames of the real game, each timed from its first line until the renderer has finished its picture. They are judged
// against one bare call with the same triangles, as a slow or busy machine slows both.
#pragma once
#include "limit.h"
#include "started_game.h"

namespace Orvane {

class DrawnFrames {
public:
    // `deed` is what the player does in this frame.
    void Take(const std::function<void()>& deed = [] {}) {
        _whole.Take([&] {
            _game.Take([&] {
                deed();
                StartedGame::Frame();
                Application::Get().DrawPicture();
            });
            AwaitRenderer(Graphics::Get().GetScreen());
        });
        _calls = std::max(_calls, Graphics::Get().GetPainter().Calls());
        if (_taken++ % FramesToBareCall == 0) TakeBareCall();
    }

    double MedianMs() const { return _whole.Median() * 1000; }
    double TimesBareCall(int percent) const { return _whole.Percentile(percent) / _bare.Median(); }
    int MostCalls() const { return _calls; }

    // Beside the limit, what tells a slow game from a slow renderer or a busy machine.
    void Report(benchmark::State& state) {
        Limit(state, "p99_times_bare_call", TimesBareCall(99), 2.5);
        state.counters["bare_ms"] = _bare.Median() * 1000;
        state.counters["longest_ms"] = _whole.Longest() * 1000;
        state.counters["median_ms"] = MedianMs();
        state.counters["game_ms"] = _game.Median() * 1000;
        state.counters["calls"] = _calls;
        Limit(state, "overdraw", Overdraw(), 12);
        if (const char* file = std::getenv("PICTURE")) Application::Get().Draw().Save(file);
    }

private:
    static constexpr int FramesToBareCall = 10;

    static Painter::Recording Triangles() {
        Painter& painter = Graphics::Get().GetPainter();
        Painter::Recording drawn;
        painter.Record(&drawn);
        StartedGame::Draw();
        painter.Record(nullptr);
        return drawn;
    }

    void TakeBareCall() {
        Painter::Recording drawn = Triangles();
        Graphics& graphics = Graphics::Get();
        _bare.Take([&] { DrawBare(graphics.GetScreen(), graphics.pages, drawn); });
    }

    // How often the present picture covers the window.
    static double Overdraw() {
        Painter::Recording drawn = Triangles();
        double pixels = 0;
        for (size_t i = 0; i < drawn.indices.size(); i += 3) {
            auto corner = [&](size_t which) { return drawn.corners[drawn.indices[i + which]].position; };
            SDL_FPoint a = corner(0), b = corner(1), c = corner(2);
            pixels += std::abs((b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y)) / 2;
        }
        return pixels / (window.width * window.height);
    }

    ThreadTimes _whole, _game, _bare;
    int _calls = 0, _taken = 0;
};
}
