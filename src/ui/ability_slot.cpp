#include "ability_slot.h"

#include <fmt/core.h>

#include "data/save/abilities/ability.h"
#include "data/save/abilities/card_abilities.h"
#include "data/save/cards/synergy.h"
#include "engine/base/numbers.h"
#include "game_resource_controller.h"
#include "stats/role_stat_system.h"

namespace Orvane {
COMPONENT(AbilitySlot)

void AbilitySlot::OnCreated() {
    Hear(onClick, [this] { OnClickSlot(); });
}

void AbilitySlot::SetSlot(std::shared_ptr<Ability> ability) {
    _ability = std::move(ability);
    UpdateSlot();
}

std::string AbilitySlot::IconOf(int abilityType) {
    int shownType = HasCardTwin(abilityType) ? ConverCardAbilityType(abilityType) : abilityType;
    return GameResourceController::GetAbilityIcon(shownType + 1);
}

void AbilitySlot::UpdateSlot() {
    bool isLocked = _ability && _ability->level == 0;
    abilityIcon->GetNode().SetActive(_ability != nullptr);
    levelRect->SetActive(_ability && !isLocked);
    blocker->SetActive(isLocked);
    lockIcon->SetActive(isLocked);
    if (!_ability) return;

    int type = _ability->id - 1;
    bool isCard = HasCardTwin(type);
    abilityCardIcon1->SetActive(!isCard);
    abilityCardIcon2->SetActive(isCard);
    abilityIcon->SetPicture(IconOf(type));

    abilityLevel->Set(LevelText());
    AbilityEdge->color = GameResourceController::GetSkillRingColor(int(_ability->WeaponClass()));
}

std::string AbilitySlot::LevelText() const {
    auto* synergy = RoleStatSystem::GetIsCardArea(eSynergy::area_7);
    int bonus = synergy ? ToWhole<int>(synergy->val_4) : 0;
    if (bonus == 0) return std::to_string(_ability->level);

    return fmt::format("<size=24>{0}<color=#85FF62>\n+{1}</color></size>", _ability->level, bonus);
}

void AbilitySlot::OnClickSlot() {
    if (auto tell = OnSlotClicked) tell(*this);
}
}
