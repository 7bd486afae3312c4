// What is asked of every large dialog: it opens again within a frame, and scrolls without a slow one.
#pragma once
#include "drawn_frames.h"
#include "engine/ui/scroll_area.h"
#include "ui/dialog_manager.h"
#include "ui/dialog_model.h"

namespace Orvane {

// Until the dialog has slid in and its pictures are sharp.
inline void LetSettle() {
    GameLoop::Get().Advance(1);
    Application::Get().Draw();
}

// `turnToPage` is called on the open dialog, since some begin on their first page each time.
inline DialogModel& OpenAgain(
    benchmark::State& state, DialogType type, const std::function<void()>& turnToPage = [] {}) {
    constexpr int openings = 20;
    auto dialogs = DialogManager::Instance();
    auto open = [&] {
        dialogs->Open(type);
        turnToPage();
    };
    dialogs->CloseAll();
    open();
    LetSettle();

    DrawnFrames opening;
    for (int i = 0; i < openings; ++i) {
        dialogs->CloseAll();
        opening.Take(open);
    }
    state.counters["open_ms"] = opening.MedianMs();
    Limit(state, "open_times_bare_call", opening.TimesBareCall(50), 1.6);

    LetSettle();
    DialogModel& dialog = *dialogs->GetDialog(type);
    if (dialogs->LastOpened() != &dialog) state.SkipWithError("the dialog is closed or covered");
    return dialog;
}

// Up and down the longest list that the dialog shows, a frame for each iteration. With none, the dialog only stands.
inline void Browse(benchmark::State& state, DialogModel& dialog) {
    std::vector<ScrollArea*> lists;
    dialog.GetNode().CollectBelow(lists);
    std::erase_if(lists, [](ScrollArea* list) { return !list->IsActive(); });
    ScrollArea* list = lists.empty() ? nullptr : std::ranges::max(lists, {}, &ScrollArea::MaxOffset);
    state.counters["way"] = list ? list->MaxOffset() : 0;

    float step = 50;
    DrawnFrames frames;
    for (auto _ : state)
        frames.Take([&] {
            if (!list) return;

            if (list->Offset() + step > list->MaxOffset() || list->Offset() + step < 0) step = -step;
            list->ScrollTo(list->Offset() + step);
        });
    if (state.iterations() > 0) frames.Report(state);
}

inline void ForBrowsing(benchmark::internal::Benchmark* benchmark) {
    benchmark->Iterations(200)->Unit(benchmark::kMillisecond);
}
}
