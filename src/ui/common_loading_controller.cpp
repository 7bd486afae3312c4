#include "common_loading_controller.h"

#include "engine/time/tween.h"

namespace Orvane {
COMPONENT(CommonLoadingController)

void CommonLoadingController::SetActive(bool active, float duration, std::function<void()> callBack) {
    auto overlay = Instance();
    if (!overlay) return;
    TweenId timeOut{"COMMON_LOADING_", overlay->InstanceId()};
    overlay->_goLoading->SetActive(active);
    Tweens::Get().Kill(timeOut);
    if (duration < 0) return;
    auto hide = [overlay, callBack] {
        overlay->_goLoading->SetActive(false);
        if (callBack) callBack();
    };
    After(duration, hide).Real().Id(timeOut).Of(*overlay);
}
}
