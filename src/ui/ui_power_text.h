// The popup that shows how much the hero's power has risen.
//
//   UIPowerText::UpdateLatestRoleForce();
//   Upgrade();
//   UIPowerText::Show();
//
// Both do nothing where the scene has no such popup.
#pragma once
#include "core/mono_singleton.h"
#include "engine/ui/group.h"
#include "engine/ui/text.h"

namespace Orvane {

class UIPowerText : public MonoSingleton<UIPowerText> {
public:
    static void UpdateLatestRoleForce();
    static void Show();  // only a gain; a loss ends the one that is shown
    static void Hide();
    static bool IsShown();

    int64_t LastValue = 0;  // the power before the change

private:
    void CountUpTo(int64_t power);

    int64_t _shown = 0;  // what it has counted up to last

    Ref<Group> canvasGroup;
    Ref<Text> currentForce, diffForce;
    Ref<Node> _goFx;
    FIELDS(canvasGroup, currentForce, diffForce, _goFx)
};
}
