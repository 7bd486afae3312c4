// Loading overlay: covers the screen while something that takes its time is under way.
#pragma once
#include <functional>

#include "core/mono_singleton.h"
#include "engine/scene/prefab.h"

namespace Orvane {

class CommonLoadingController : public MonoSingleton<CommonLoadingController> {
public:
    // With a duration it hides itself after so many seconds, and then tells.
    static void SetActive(bool active, float duration = -1, std::function<void()> callBack = {});

private:
    Ref<Node> _goLoading;
    FIELDS(_goLoading)
};
}
