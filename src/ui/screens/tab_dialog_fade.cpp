// A fade that follows the dialogs of the bottom tabs: the group that it joins leaves while one is open, so that no half
// key looks out around the panel.
//
//   <Canvas order="10"><Group/><TabDialogFade/> … </Canvas>
#include "bar_bottom.h"
#include "engine/ui/motions.h"

namespace Orvane {
namespace {
constexpr float FadeSeconds = .12f;

class TabDialogFade : public Component {
    void OnFrame() override {
        auto bar = BarBottom::Instance();
        bool isOpen = bar && bar->ShowsCloseButton();
        if (std::exchange(_wasOpen, isOpen) == isOpen) return;

        Group& group = *Find<Group>();
        bool isShown = isOpen == comesWithDialog;
        if (switchesTouches) group.touchable = isShown;
        Tweens::Get().KillAllOf(group);
        FadeTo(group, isShown ? 1 : 0, FadeSeconds).Real();
    }

    bool _wasOpen = false;

    bool comesWithDialog = false;  // the other way round: it is seen only with one
    bool switchesTouches = false;  // it takes touches only while it is seen
    FIELDS(comesWithDialog, switchesTouches)
};

TRAIT(TabDialogFade)
}
}
