// Frames of the real game, each timed from its first line until the renderer has finished its picture.
#pragma once
#include "limit.h"
#include "started_game.h"

namespace Orvane {

class DrawnFrames {
public:
    static constexpr double LongestMs = 16;

    // `deed` is what the player does in this frame.
    void Take(const std::function<void()>& deed = [] {}) {
        _whole.Take([&] {
            _game.Take([&] {
                deed();
                StartedGame::Frame();
                Application::Get().DrawPicture();
            });
            StartedGame::AwaitRenderer();
        });
        _calls = std::max(_calls, Graphics::Get().GetPainter().Calls());
    }

    double MedianMs() { return _whole.Median() * 1000; }
    int MostCalls() const { return _calls; }

    // Beside the limit, what tells a slow game from a slow renderer or a busy machine.
    void Report(benchmark::State& state) {
        Limit(state, "p99_ms", _whole.Percentile(99) * 1000, LongestMs);
        state.counters["longest_ms"] = _whole.Longest() * 1000;
        state.counters["median_ms"] = MedianMs();
        state.counters["game_ms"] = _game.Median() * 1000;
        state.counters["calls"] = _calls;
        state.counters["overdraw"] = Overdraw();
        if (const char* file = std::getenv("PICTURE")) Application::Get().Draw().Save(file);
    }

private:
    // How often the present picture covers the window.
    static double Overdraw() {
        Painter& painter = Graphics::Get().GetPainter();
        Painter::Recording drawn;
        painter.Record(&drawn);
        StartedGame::Draw();
        painter.Record(nullptr);

        double pixels = 0;
        for (size_t i = 0; i < drawn.indices.size(); i += 3) {
            auto corner = [&](size_t which) { return drawn.corners[drawn.indices[i + which]].position; };
            SDL_FPoint a = corner(0), b = corner(1), c = corner(2);
            pixels += std::abs((b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y)) / 2;
        }
        return pixels / (window.width * window.height);
    }

    Times _whole, _game;
    int _calls = 0;
};
}
