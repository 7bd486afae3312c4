// The two drop-down lists over a list of cards: by weapon, and by area.
#pragma once
#include "cards/card_filter.h"
#include "engine/ui/drop_down.h"

namespace Orvane {

class SynergyFilter : public Component {
public:
    void Show(CardFilter filter);  // in the player's present language
    Event<CardFilter> onChanged;   // by the player

protected:
    void OnCreated() override;

private:
    CardFilter Chosen() const;

    Ref<DropDown> dropdownWeapons, dropdownAreas;
    FIELDS(dropdownWeapons, dropdownAreas)
};
}
