#include "battle_bars.h"

namespace Orvane {
COMPONENT(BattleBars)

void BattleBars::SetNote(eSliderInGameType type, const std::string& text) {
    if (auto bars = Instance()) bars->_inGameSlider[size_t(type)]->SetSubDescText(text);
}
}
