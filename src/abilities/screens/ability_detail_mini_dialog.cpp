#include "ability_detail_mini_dialog.h"

#include "abilities/ability_formulas.h"
#include "core/text_colors.h"
#include "core/texts.h"
#include "data/save/abilities/ability.h"
#include "data/save/abilities/ability_counts.h"
#include "data/save/abilities/card_abilities.h"
#include "data/save/cards/synergy.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dialog_rune.h"
#include "effects/orv_sound.h"
#include "engine/base/numbers.h"
#include "growth/ability_growth.h"
#include "stage/orv_game.h"
#include "stats/cc_type.h"
#include "stats/role_stat_system.h"
#include "ui/dialog_manager.h"
#include "ui/flourishes.h"
#include "ui/game_resource_controller.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(AbilityDetailMiniDialog)

namespace {
using AbilityGrowth::Obstacle;
using Utils::ByWeapon;

constexpr bool AsTwinWithCards = true;

std::string GreenPercent(float factor) { return Green(Utils::GetThousandCommaText(factor * 100)); }

std::string UpToOneDecimal(float value) { return Utils::LocalNumber(fmt::format("{:g}", std::round(value * 10) / 10)); }
}

void AbilityDetailMiniDialog::OnCreated() {
    buttonLevelUp->OnEventSubCurrency = [this](ButtonCurrency&) { OnClickLevelUp(); };
    for (const auto& slot : runeSlots) slot->OnSlotClicked = [this](SlotRune& own) { OnSlotRuneClicked(own); };
}

void AbilityDetailMiniDialog::OnEnabled() {
    HearWhileEnabled(PlayerDataController::Instance()->OnUpdateCurrency, [this](CurrencyType type) {
        if (_ability && type == CurrencyType::ABILITY_STONE) ShowLevelUp();
    });
}

void AbilityDetailMiniDialog::SetAbilityData(std::shared_ptr<Ability> ability) {
    if (ability != _ability && !IsOpen()) PopIn();
    _ability = std::move(ability);
    UpdateView();
}

void AbilityDetailMiniDialog::PopIn() {
    constexpr float seconds = .125f;
    _pop.Kill();
    _pop = SpringFrom(GetNode(), 0, seconds);
}

void AbilityDetailMiniDialog::UpdateView() {
    if (!_ability) return Close();

    abilitySlot->SetSlot(_ability);
    lockRoot->SetActive(_ability->level == 0);
    levelUpRoot->SetActive(_ability->level > 0);
    ShowTexts();
    ShowRunes();
    ShowLevelUp();
}

void AbilityDetailMiniDialog::ShowTexts() {
    auto* synergy = RoleStatSystem::GetIsCardArea(eSynergy::area_7);
    int bonus = synergy ? ToWhole<int>(synergy->val_4) : 0;
    std::string name = _ability->Name() + " " + ToLocalizedString("label_level_number", _ability->level);
    abilityName->Set(bonus == 0 ? name : fmt::format("{} +{}", name, bonus));

    auto type = eAbilityType(_ability->id - 1);
    desc->Set(GetDesc(GreenPercent(
        Utils::GetAbilityDamagePer(type, Utils::fromTable, Utils::fromTable, AsTwinWithCards, ByWeapon::OfItsClass))));
    coolTime->Set(UpToOneDecimal(Utils::GetAbilityCoolTime(type, AsTwinWithCards, ByWeapon::OfItsClass)) +
                  ToLocalizedString("local_second"));

    const RoleEntity* hero = ORVGame::Hero();
    _boosted->SetActive(hero && (hero->Has(eCCType::TechniqueAbilityDmg) || hero->Has(eCCType::TechniqueCool)));

    int place = int(type) % AbilitiesOfOneClass;
    unlockDesc->Set(ToLocalizedString(place == 0 ? "unlock_ability_desc2" : "unlock_ability_desc", place + 1));
}

// A text with two places and a row with two values: the values are a second damage and its rise with each level.
std::string AbilityDetailMiniDialog::GetDesc(const std::string& damage) const {
    int type = _ability->id - 1;
    bool isTwin = HasCardTwin(type);
    if (isTwin) type = ConverCardAbilityType(type);
    const AbilitySpecData& row = *SpecDataController::Instance()->GetAbilitySpecData(type + 1);

    std::string format = _ability->Desc();
    auto has = [&](std::string_view place) { return format.find(place) != format.npos; };
    if (!has("{1}") || has("{2}") || row.value_2 == 0)
        return FillPlaces(format, {damage, Green(row.value_1), Green(row.value_2)});
    if (!isTwin) return "";

    float second = Utils::GetAbilityDamagePer(eAbilityType(type), row.value_1, row.value_2, /*cardAbilityCheck=*/false,
                                              ByWeapon::OfItsClass);
    return FillPlaces(format, {damage, GreenPercent(second)});
}

void AbilityDetailMiniDialog::ShowRunes() {
    int freeSlots = _ability->runeSlotCapacity - _ability->RuneSlotsInUse();
    bool offersSlot = false;

    for (int place = 0; place < std::ssize(runeSlots); ++place) {
        SlotRune& slot = *runeSlots[place];
        const auto& rune = _ability->runes.at(place);
        bool isReached = _ability->level >= Rune::UnlockLevels[place];
        slot.txtUnlockLv->Set(isReached ? "" : ToLocalizedString("label_level_number", Rune::UnlockLevels[place]));

        slot.SetData(rune->enabled ? rune : nullptr);
        if (rune->enabled || !HasCardsFor(rune->id)) continue;

        bool isFree = isReached && freeSlots-- > 0;
        slot.addSlotIcon->SetPicture(isFree ? "plus-key" : GameResourceController::GetCurrencyIcon(CurrencyType::GEM));
        offersSlot |= slot.SetToLock(place, _ability->level);
    }
    notificationUI->UpdateView(offersSlot);
}

void AbilityDetailMiniDialog::ShowLevelUp() {
    Obstacle obstacle = AbilityGrowth::FindObstacle(*_ability);
    _goCardUpDesc->SetActive(obstacle == Obstacle::NeedsCards);
    rectOnMaxLevel->SetActive(obstacle == Obstacle::MaxLevel);
    buttonLevelUp->GetNode().SetActive(obstacle != Obstacle::NeedsCards && obstacle != Obstacle::MaxLevel);

    using enum ButtonCommon::State;
    buttonLevelUp->UpdateButton(_ability->GetLevelUpCost(), obstacle == Obstacle::None ? Enabled : Disabled);
}

void AbilityDetailMiniDialog::OnClickLevelUp() {
    if (!_ability) return;

    Obstacle obstacle = AbilityGrowth::FindObstacle(*_ability);
    if (AbilityGrowth::TryLevelUp(*_ability)) {
        FXAbilityLevelUp->Play();
        ORVSound::PlaySingleSound(UiSound::LevelUp);
    } else if (obstacle == Obstacle::Locked) {
        GameUIController::ShowAlertText(ToLocalizedString("alert_3", _ability->Spec()->need_level));
    } else if (obstacle == Obstacle::MaxLevel) {
        GameUIController::ShowAlert("alret_2");
    } else if (obstacle == Obstacle::TooFewStones) {
        GameUIController::ShowAlert("local_128");
    }
    UpdateView();
}

void AbilityDetailMiniDialog::OnSlotRuneClicked(const SlotRune& runeSlot) {
    if (_ability->level == 0) return;

    auto* runes = DialogManager::Instance()->GetDialog<DialogRune>(DialogType::DialogRune);
    runes->BindedAbilityData = _ability;
    runes->BindedRuneData = runeSlot.BindedData();
    _runesClosed = runes->OnDialogClosed.Subscribe([this] { UpdateView(); });
    runes->Open();
}
}
