/*
 * Holds back work for the crash service until Prepare reports success. CacheTask may be called
 * before that; OnFrame then runs one task per frame, oldest first.
 */
#include "crashlytics_helper.h"

#include "engine/base/log.h"
#include "engine/scene/prefab.h"
#include "engine/stores/data_folder.h"
#include "outside_services.h"

namespace Orvane {
COMPONENT(CrashlyticsHelper)

void CrashlyticsHelper::CacheTask(TaskDelegate task) {
    if (auto helper = Instance()) helper->taskQueue.push_back(std::move(task));
}

void CrashlyticsHelper::OnStarted() {
    // Queued before Prepare starts, and sent only once the service is ready.
    CacheTask([] { OutsideServices::Get().crashReports.SetCustomKey("deviceUniqueIdentifier", DeviceId()); });
    Prepare();
}

Task<> CrashlyticsHelper::Prepare() {
    int status = co_await OutsideServices::Get().crashReports.Prepare();
    // Only status 0 opens the queue; with another status the tasks stay in it.
    FirebaseEnabled = status == 0;
    if (FirebaseEnabled)
        LogInfo("crash reports are ready");
    else
        LogError("crash reports cannot be used: status {}", status);
}

void CrashlyticsHelper::OnFrame() {
    if (taskQueue.empty() || !FirebaseEnabled) return;
    TaskDelegate task = std::move(taskQueue.front());
    // Taken off before it runs, so a task that throws is reported and not tried again.
    taskQueue.pop_front();
    try {
        if (task) task();
    } catch (const std::exception& error) {
        LogError("{}", error.what());
        OutsideServices::Get().crashReports.Report(error.what());
    }
}
}
