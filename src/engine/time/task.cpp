#include "task.h"

#include "engine/base/log.h"

namespace Orvane::inline Engine {

void Period::StopAll() {
    for (auto& running : std::exchange(_running, {})) running->Stop();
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
