// Screens: a list of a thousand cells that opens and scrolls, and what a frame costs in which nothing happens.
#include "core/app/program.h"
#include "engine/ui/canvas.h"
#include "engine/ui/cell_list.h"
#include "engine/ui/drop_down.h"
#include "engine/ui/puppet_view.h"
#include "limit.h"
#include "support/allocations.h"

namespace Orvane {
namespace {

// Builds a canvas with a list of a thousand cells and measures it in three ways: opening it,
// scrolling it, and leaving it alone. Each benchmark makes its Program first, because the screen
// hangs its nodes on the game loop's root, and the screen goes before the Program does. Frame
// advances the loop by one step and then draws, so both halves count.
class ScreenOfCells {
public:
    ScreenOfCells() {
        auto& canvas = (new Node("canvas", &GameLoop::Get().Root()))->Add(MakeComponent<Canvas>());
        auto made = MakeComponent<CellList>();
        made->cell = "DropDownOption";
        made->cellSize = {500, 72};
        made->columns = 2;
        list = (new Node("list", &canvas.GetNode()))->Add(std::move(made));
        // Two columns of 500 fill the width, and 1800 / 72 = 25 rows the height: without gaps, 50
        // of the thousand cells fit at once.
        list->GetNode().EditPlacement([](Placement& place) { place.size = {1000, 1800}; });
        list->Show<DropDownOption>(std::vector<int>(1000), [](DropDownOption& cell, int, int index) {
            cell.Show(index % 2 ? "classes/sword" : "classes/bow", "Feather of the wind " + std::to_string(index));
        });
    }

    // The parent is the canvas node, so all that was built under it goes too.
    ~ScreenOfCells() { list->GetNode().Parent()->Destroy(); }

    Ref<CellList> list;
};

const Program::Options offscreen{
    .date = FirstDate, .screen = Screen::Options{.width = 540, .height = 960, .offscreen = true}, .scene = ""};

void Frame() {
    GameLoop::Get().Frame(GameLoop::FrameLength);
    Application::Get().DrawPicture();
}

void OpenAThousandCells(benchmark::State& state) {
    Program program(offscreen);
    {
        // Built, drawn and destroyed before the timing starts, so that what is loaded only once
        // does not burden the first opening.
        ScreenOfCells warm;
        program.application.Draw();
    }
    Times opening;
    for (auto _ : state) {
        // Lives outside the timed part, so that its destruction at the end of the iteration is not
        // counted.
        std::optional<ScreenOfCells> screen;
        opening.Take([&] {
            screen.emplace();
            Frame();
        });
        state.SetIterationTime(opening.Last());
    }
    Limit(state, "ms", opening.Median() * 1000, 16);
}

BENCHMARK(OpenAThousandCells)->Iterations(50)->UseManualTime()->Unit(benchmark::kMillisecond);

void ScrollAThousandCells(benchmark::State& state) {
    Program program(offscreen);
    ScreenOfCells screen;
    program.application.Draw();
    Times frames;
    for (auto _ : state)
        frames.Take([&] {
            // 600 iterations move the list by 30,000. Its 500 rows of 72 are 36,000 high, less
            // 1,800 in view, so the end is not reached.
            screen.list->ScrollTo(screen.list->Offset() + 50);
            Frame();
        });
    Limit(state, "ms", frames.Median() * 1000, 1000 / 60.);
}

BENCHMARK(ScrollAThousandCells)->Iterations(600)->Unit(benchmark::kMillisecond);

void IdleScene(benchmark::State& state) {
    Program program(offscreen);
    ScreenOfCells screen;
    auto hero = MakeComponent<PuppetView>();
    hero->puppet = "Hero1";
    (new Node("hero", screen.list->GetNode().Parent()))->Add(std::move(hero));
    program.application.Draw();
    // Lets the scene settle, so that allocations of the first frames are not counted.
    for (int i = 0; i < 120; ++i) Frame();
    long before = CountAllocations();
    for (auto _ : state) Frame();
    // The sum over all iterations, not a mean: a single allocation in any frame breaks the limit.
    Limit(state, "allocations", double(CountAllocations() - before), 0);
}

BENCHMARK(IdleScene)->Iterations(300)->Unit(benchmark::kMicrosecond);
}
}
