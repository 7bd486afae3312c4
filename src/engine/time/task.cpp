#include "task.h"

#include "engine/base/log.h"

namespace Orvane::inline Engine {

// The frame of a routine that has ended still pins its object. It is freed here and in FreeCutOff, or an object that
// keeps what it has started would keep itself.
void Period::Running::Stop() {
    if (IsOver()) return routine.FreeUnlessOnStack();

    cutOff = true;
    routine.CutOff();

    auto frame = std::make_shared<Routine>(std::move(routine));
    discarded = frame;
    Scheduler::Get().Discard(std::move(frame));
}

void Period::StopAll() {
    for (auto& running : std::exchange(_running, {})) {
        running->Stop();
        if (!running->discarded.expired()) _running.push_back(running);  // for FreeCutOff
    }
}

void Period::End() {
    _open = false;
    if (auto hasEnded = std::exchange(_hasEnded, nullptr)) *hasEnded = true;
    StopAll();
}

void Period::FreeCutOff() {
    // Taken out of the list first: their destructors may start or stop others.
    std::vector<Started> over;
    for (auto& running : _running)
        if (running->IsOver()) over.push_back(std::move(running));
    std::erase(_running, nullptr);

    for (auto& running : over) {
        running->routine.FreeUnlessOnStack();
        if (auto routine = running->discarded.lock()) routine->FreeUnlessOnStack();
    }
}

void Object::FreeWhenDone() {
    _mayBeFreed = true;
    if (_pins == 0) Scheduler::Get().Discard(std::shared_ptr<Object>(this));
}

void ReportFailure(std::exception_ptr error, std::string_view work) {
    try {
        std::rethrow_exception(error);
    } catch (const Stopped&) {
    } catch (const std::exception& failure) {
        LogError("{} failed: {}", work, failure.what());
    } catch (...) {
        LogError("{} failed", work);
    }
}
}
