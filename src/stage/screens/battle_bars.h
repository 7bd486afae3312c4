// The five bars at the top of the battle, and the portrait of the boss. Rules reach them through the GameController.
#pragma once
#include "core/mono_singleton.h"
#include "slider_in_game.h"

namespace Orvane {

class BattleBars : public MonoSingleton<BattleBars> {
public:
    std::vector<Ref<SliderInGame>> _inGameSlider;  // by eSliderInGameType
    Ref<Image> _goBossThum;
    FIELDS(_inGameSlider, _goBossThum)
};
}
