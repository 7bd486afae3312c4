// The HUD's key to the tasks. Until the last mission has opened them, it is pale and shows how far that is.
#pragma once
#include "core/mono_singleton.h"
#include "engine/ui/gauge.h"
#include "engine/ui/text.h"

namespace Orvane {

class ButtonTask : public MonoSingleton<ButtonTask> {
public:
    void UpdateState();

protected:
    void OnStarted() override;

private:
    Ref<Image> taskImage, taskbgImage;
    Ref<Text> taskProgressText;
    Ref<Gauge> taskProgress;
    std::vector<Ref<Node>> taskRectsOnActivated, taskRectsOnDeactivated;
    FIELDS(taskImage, taskbgImage, taskProgressText, taskProgress, taskRectsOnActivated, taskRectsOnDeactivated)
};
}
