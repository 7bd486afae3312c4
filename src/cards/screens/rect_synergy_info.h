// The panel that explains a synergy: its levels, and which of them the cards of a preset reach.
#pragma once
#include "card_panel.h"
#include "data/save/cards/synergy.h"
#include "synergy_level_row.h"

namespace Orvane {

class RectSynergyInfo : public CardPanel {
public:
    void Open(const Synergy& synergy, int presetId);

private:
    Ref<Image> synergyIcon;
    Ref<Text> synergyTitleText, synergyDescText;
    std::vector<Ref<SynergyLevelRow>> _levels;
    FIELDS_OF(CardPanel, synergyIcon, synergyTitleText, synergyDescText, _levels)
};
}
