// The card tab of the dungeon preset dialog: the card inventory, on one class's preset.
#pragma once
#include "cards/screens/freak_card_inventory_ui.h"
#include "preset_view.h"

namespace Orvane {

class ViewMonsterCard : public PresetView {
public:
    void UpdateView(int presetId) override;

private:
    Ref<FreakCardInventoryUI> monsterCardInventoryUI;
    FIELDS(monsterCardInventoryUI)
};
}
