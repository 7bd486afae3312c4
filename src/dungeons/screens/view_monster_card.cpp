#include "view_monster_card.h"

namespace Orvane {
COMPONENT(ViewMonsterCard)

void ViewMonsterCard::UpdateView(int presetId) {
    monsterCardInventoryUI->SetTargetPresetId(presetId);
    monsterCardInventoryUI->UpdateView();
}
}
