/*
 * While enabled, a routine swaps the picture once a second, starting from the first each time.
 */
#include "icon_equip_random.h"

#include "ui/flourishes.h"

namespace Orvane {
COMPONENT(IconEquipRandom)

namespace {
constexpr float CHANGE_SHOW_ICON_DURATION = 1, CHANGE_ICON_SCALE_TWEEN_DURATION = .1f;
}

void IconEquipRandom::OnEnabled() {
    _activeIdx = 0;
    // An empty list must not start the cycle: ChangeIcon would index into nothing and take a
    // remainder by zero.
    if (!listIconSprite.empty()) enabled.Start([this] { return Cycle(); });
}

Routine IconEquipRandom::Cycle() {
    while (true) {
        ChangeIcon();
        co_await Seconds(CHANGE_SHOW_ICON_DURATION);
    }
}

void IconEquipRandom::ChangeIcon() {
    imageRandom->SetPicture(listIconSprite[_activeIdx]);
    // Wraps at the end: three pictures run 0, 1, 2, 0.
    _activeIdx = (_activeIdx + 1) % listIconSprite.size();

    SpringFrom(imageRandom->GetNode(), 0, CHANGE_ICON_SCALE_TWEEN_DURATION);
}
}
