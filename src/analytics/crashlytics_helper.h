// Crash reporting: queues keys and log lines until the service is ready, then passes on one a frame, in order.
//
//   CrashlyticsHelper::CacheTask([] { OutsideServices::Get().crashReports.SetUserId(id); });
#pragma once
#include <deque>
#include <functional>

#include "core/mono_singleton.h"
#include "engine/base/fields.h"

namespace Orvane {

class CrashlyticsHelper : public MonoSingleton<CrashlyticsHelper> {
public:
    using TaskDelegate = std::function<void()>;
    static void CacheTask(TaskDelegate task);

protected:
    void OnStarted() override;
    void OnFrame() override;

private:
    Task<> Prepare();
    bool FirebaseEnabled = false;
    std::deque<TaskDelegate> taskQueue;
    FIELDS()
};
}
