// The cell of a monster card, wherever one is seen: grade, portrait, stars, synergies and the worn mark.
//
//   <FreakCardPart name="_card" size="255 330"/>     it takes any height; 170 x 220 is its own
#pragma once
#include "data/save/cards/monster_card.h"
#include "engine/ui/group.h"
#include "fx_icon_synergy.h"

namespace Orvane {

class FreakCardPart : public Button {
public:
    enum class CellType { None, Inventory, EquipSlot, Collection };  // the second and the last take touches

    void Show(std::shared_ptr<MonsterCard> card);  // none hides the cell
    void UpdateView();
    const std::shared_ptr<MonsterCard>& Data() const { return _data; }
    void SetVeiled(bool veiled);  // its monster is only a shadow

    int presetId = 0;  // whose cards an inventory's cell marks as worn

protected:
    void OnMade() override;

private:
    std::shared_ptr<MonsterCard> _data;

    CellType cellType = CellType::None;
    Ref<Node> _card, equipped, _leaderMark;
    Ref<Image> background, outline, underBackground, gradeIcon, potrait;
    std::vector<Ref<Image>> stars;
    std::vector<Ref<FXIconSynergy>> synergyIcons;
    FIELDS_OF(Button, cellType, _card, equipped, _leaderMark, background, outline, underBackground, gradeIcon, potrait,
              stars, synergyIcons)
};
}
