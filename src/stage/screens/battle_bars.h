// The five bars at the top of the battle, and the portrait of the boss. Rules reach them through the GameController.
#pragma once
#include "core/mono_singleton.h"
#include "slider_in_game.h"

namespace Orvane {

class BattleBars : public MonoSingleton<BattleBars> {
public:
    static void SetNote(eSliderInGameType type, const std::string& text);  // what a side dungeon is worth

    std::vector<Ref<SliderInGame>> _inGameSlider;  // by eSliderInGameType
    Ref<Image> _goBossThum;
    Ref<Text> _txtWave;  // of the gem dungeon
    FIELDS(_inGameSlider, _goBossThum, _txtWave)
};
}
