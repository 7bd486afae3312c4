// The detail panel of a card: its stats, synergies and leader effect. In an inventory it offers to wear, take off
// and merge the card; in the catalogue it shows a sample with any number of stars.
#pragma once
#include "freak_card_part.h"
#include "freak_card_stat_rect.h"
#include "rect_synergy_info.h"
#include "ui/select_team.h"

namespace Orvane {

class FreakCardInventoryUI;

class DialogFreakCardDetail : public Component {
public:
    void Open(std::shared_ptr<MonsterCard> card, int presetId);
    void Close();
    void UpdateView();
    void OnClickStar(int star);

protected:
    void OnCreated() override;

private:
    void ShowLeaderEffect();
    void OnClickUnequip();
    void OnClickUpgrade();
    void OnUpgradeDialogClosed();
    FreakCardInventoryUI& Inventory() const;

    int _presetId = 0;
    Subscription _upgradeClosing;

    Ref<FreakCardPart> cell;
    Ref<Text> nameText, textLeader;
    Ref<Image> iconLeader;
    std::vector<Ref<FXIconSynergy>> icons;
    std::vector<Ref<FreakCardStatRect>> stats;
    Ref<Node> leaderEffectTag, _actions;
    Ref<Button> equipButton, unEquipButton, upgradeButton, closeButton;
    Ref<RectSynergyInfo> synergyInfoRect;
    Ref<SelectTeam> _sg;  // a sample's stars
    FIELDS(cell, nameText, textLeader, iconLeader, icons, stats, leaderEffectTag, _actions, equipButton, unEquipButton,
           upgradeButton, closeButton, synergyInfoRect, _sg)
};
}
