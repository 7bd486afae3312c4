// The upgrade dialog: a card beside its next step, and the three like it that the step uses up. It stays open for
// the step after that.
#pragma once
#include "card_stat_change.h"
#include "freak_card_part.h"
#include "rect_synergy_info.h"
#include "ui/button_common.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogFreakUpgrade : public DialogModel {
public:
    void SetUpgradeTarget(std::shared_ptr<MonsterCard> target,
                          int presetId);  // the preset that synergies are counted in
    void UpdateView();

protected:
    void OnCreated() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    void ShowSynergies(const MonsterCard& next);
    void ShowStats(const MonsterCard& next);
    void ShowMaterials();
    void OnClickUpgrade();
    void PlayFXGradeup();

    std::shared_ptr<MonsterCard> _target;
    int _presetId = 0;
    Tween _animation;  // from a press until the next step is shown

    Ref<Text> monsterCardNameText, materialCountText;
    Ref<FreakCardPart> currentCell, nextCell;
    std::vector<Ref<FreakCardPart>> materials;
    std::vector<Ref<FXIconSynergy>> synergyIcons;
    std::vector<Ref<Node>> synergyIconTags, synergyIconLockers;
    std::vector<Ref<CardStatChange>> stats;
    Ref<CardStatChange> _leaderStat;
    Ref<Node> leaderCardEffect, _arrow, _materialsRoot;
    std::vector<Ref<EffectView>> particles;
    Ref<ButtonCommon> upgradeButton;
    Ref<RectSynergyInfo> synergyInfoRect;
    FIELDS_OF(DialogModel, monsterCardNameText, materialCountText, currentCell, nextCell, materials, synergyIcons,
              synergyIconTags, synergyIconLockers, stats, _leaderStat, leaderCardEffect, _arrow, _materialsRoot,
              particles, upgradeButton, synergyInfoRect)
};
}
