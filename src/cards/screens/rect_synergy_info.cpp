/*
 * Fills the panel for one synergy before opening it, passing each level row the number of matching
 * cards in the given preset.
 */
#include "rect_synergy_info.h"

#include "cards/monster_card_system.h"
#include "core/main_controller.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(RectSynergyInfo)

void RectSynergyInfo::Open(const Synergy& synergy, int presetId) {
    auto type = eSynergy(synergy.Id);
    const auto& rows = MonsterCardSystem::Options().SynergyInfoDic.at(synergy.Id);
    int cards = MainController::Instance()->GetMonsterCardSynergyCount(type, presetId);

    synergyIcon->SetPicture(GameResourceController::GetMonsterCardFXIconSynergy(synergy.Id));
    synergyTitleText->SetKey("synergy_name_" + std::to_string(synergy.Id));
    synergyDescText->SetKey("synergy_desc_" + std::to_string(synergy.Id));

    for (size_t i = 0; i < _levels.size(); ++i) {
        // With three table rows and four level rows, the fourth is hidden; table rows beyond the
        // last level row are left out.
        _levels[i]->GetNode().SetActive(i < rows.size());
        if (i >= rows.size()) continue;

        // The split relies on the order of eSynergy: values below area_2 are shown as weapon
        // synergies, the rest as area ones.
        if (type < eSynergy::area_2)
            _levels[i]->ShowWeapon(rows[i], cards);
        else
            _levels[i]->ShowArea(rows[i], cards);
    }
    CardPanel::Open();
}
}
