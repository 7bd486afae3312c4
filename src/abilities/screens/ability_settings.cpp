#include "ability_settings.h"

#include "core/event_manager.h"
#include "core/texts.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data_controller.h"
#include "growth/ability_growth.h"
#include "ui/game_ui_controller.h"
#include "ui/navigation.h"
#include "ui/screens/dialog_ask.h"

namespace Orvane {
COMPONENT(AbilitySettings)

namespace {
constexpr std::array levels = {2, 3, 4, 5, 10, 15, 20, 25, 30};  // the milestones of proficiency

std::vector<eWeaponClass> ClassesWornFirst() {
    std::vector<eWeaponClass> classes;
    auto add = [&](eWeaponClass weaponClass) {
        if (!std::ranges::count(classes, weaponClass)) classes.push_back(weaponClass);
    };

    auto player = PlayerDataController::Instance();
    for (const auto& weapon : {player->Weapon1(), player->Weapon2()})
        if (weapon) add(weapon->weaponClass);
    for (int number = 1; number < int(eWeaponClass::End); ++number) add(eWeaponClass(number));
    return classes;
}
}

void AbilitySettings::OnCreated() {
    for (const auto& box : abilityBoxes) {
        Hear(box->onEventShowInfo, [this](eWeaponClass weaponClass) { OnClickInfo(weaponClass); });
        for (const auto& slot : box->Slots()) slot->OnSlotClicked = [this](AbilitySlot& own) { OnSlotClicked(own); };
    }
    _reset->OnClick([this] { OnClickReset(); });
}

void AbilitySettings::OnEnabled() {
    UpdateView();
    HearWhileEnabled(OrvaneGameEventManager::Instance()->RegisterEventHandler(
        PlayerEvent::AbilityLevelUp, [this](std::shared_ptr<Ability>) { UpdateView(); }));
}

void AbilitySettings::OnDisabled() {
    miniDialog->Close();
    CloseInfoRect();
}

void AbilitySettings::UpdateView() {
    std::vector<eWeaponClass> classes = ClassesWornFirst();
    for (size_t place = 0; place < abilityBoxes.size(); ++place) abilityBoxes[place]->UpdateBox(classes.at(place));
    MarkShownAbility();
}

void AbilitySettings::SetScroll(eWeaponClass weaponClass) {
    for (const auto& box : abilityBoxes)
        if (box->BindedWeaponClass() == weaponClass) _scroll->Reveal(box->GetNode());
}

Navigation* AbilitySettings::GetAbilitySlot(int abilityId) const {
    for (const auto& box : abilityBoxes)
        for (const auto& slot : box->Slots())
            if (slot->BindedData() && slot->BindedData()->id == abilityId) return slot->Find<Navigation>();
    return nullptr;
}

// The two panels

// A press on another ability is left to its slot: the panel only changes what it shows.
void AbilitySettings::OnPressedInside(Vec2 at) {
    const Node* hit = Touches::Get().Hit(at);
    if (!hit) return;

    if (!hit->IsIn(miniDialog->GetNode()) && !hit->FindAbove<AbilitySlot>()) CloseMiniDialog();
    if (!hit->IsIn(*infoRect)) CloseInfoRect();
}

void AbilitySettings::OnSlotClicked(AbilitySlot& slot) {
    if (miniDialog->IsOpen() && miniDialog->BindedData() == slot.BindedData()) return;

    miniDialog->SetAbilityData(slot.BindedData());
    miniDialog->Open();
    CloseInfoRect();
    MarkShownAbility();
}

bool AbilitySettings::ClosePanel() {
    if (!miniDialog->IsActive() && !infoRect->IsActive()) return false;

    CloseMiniDialog();
    CloseInfoRect();
    return true;
}

void AbilitySettings::CloseMiniDialog() {
    miniDialog->Close();
    MarkShownAbility();
}

void AbilitySettings::MarkShownAbility() {
    for (const auto& box : abilityBoxes) box->Mark(miniDialog->IsOpen() ? miniDialog->BindedData() : nullptr);
}

void AbilitySettings::OnClickInfo(eWeaponClass weaponClass) {
    CloseMiniDialog();
    infoRect->SetActive(true);
    InitProficiencyInfoRect(weaponClass);
}

void AbilitySettings::InitProficiencyInfoRect(eWeaponClass weaponClass) {
    infoBoxTitle->SetKey(fmt::format("weapon_proficiency_{}", int(weaponClass)));

    size_t reached = 0;
    for (size_t row = 0; row < proficiencyDescUIs.size(); ++row)
        reached += proficiencyDescUIs[row]->SetDescData(weaponClass, levels.at(row));
    if (reached > 0) proficiencyDescUIs[reached - 1]->SetSpecialDesc();
}

// Starting over

void AbilitySettings::OnClickReset() {
    CloseMiniDialog();
    if (AbilityGrowth::UsedStones() == 0) return GameUIController::ShowAlert("dialog_ability_reset_fail");

    uint64_t price = AbilityGrowth::ResetPrice(), refund = AbilityGrowth::UsedStones();
    ResetQuestion question{
        .titleKey = "dialog_ask_ability_reset_title",
        .text = ToLocalizedString("dialog_ask_ability_reset_content", Utils::GetThousandCommaText(price),
                                  Utils::GetThousandCommaText(refund)),
        .agreeKey = "local_86",
        .gems = price,
        .refund = {{"ui_ask_desc_reset_ability_point", CurrencyType::ABILITY_STONE, refund}}};
    DialogAsk::AskToReset(question, [this] { Reset(); });
}

void AbilitySettings::Reset() {
    GameUIController::ShowAlert(AbilityGrowth::TryReset() ? "dialog_ability_reset_success" : "alert_4");
    UpdateView();
    DialogAsk::Leave();
}
}
