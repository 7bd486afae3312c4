#include "synergy_filter.h"

#include "core/texts.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(SynergyFilter)

namespace {
// A list begins with all, and goes on with its synergies in their order.
struct SynergyList {
    int ChoiceOf(int id) const { return id == CardFilter::All ? 0 : id - int(first) + 1; }

    int IdOf(int choice) const { return choice == 0 ? CardFilter::All : int(first) + choice - 1; }

    const char* allKey;
    eSynergy first, last;
};

constexpr SynergyList weaponList{"synergy_all_2", eSynergy::sword, eSynergy::staff};
constexpr SynergyList areaList{"synergy_all_1", eSynergy::area_2, eSynergy::area_7};

void Fill(DropDown& dropDown, const SynergyList& list, int chosenId) {
    using GameResourceController::GetMonsterCardFXIconSynergy;
    std::vector<DropDown::Choice> choices{
        {ToLocalizedString(list.allKey), GetMonsterCardFXIconSynergy(CardFilter::All)}};
    for (int id = int(list.first); id <= int(list.last); ++id)
        choices.push_back({ToLocalizedString("synergy_name_" + std::to_string(id)), GetMonsterCardFXIconSynergy(id)});

    dropDown.SetChoices(std::move(choices));
    dropDown.SetValue(list.ChoiceOf(chosenId));
}
}

void SynergyFilter::OnCreated() {
    for (auto& dropDown : {dropdownWeapons, dropdownAreas})
        Hear(dropDown->onChanged, [this](int) { onChanged.Raise(Chosen()); });
}

void SynergyFilter::Show(CardFilter filter) {
    Fill(*dropdownWeapons, weaponList, filter.weaponId);
    Fill(*dropdownAreas, areaList, filter.areaId);
}

CardFilter SynergyFilter::Chosen() const {
    return {.weaponId = weaponList.IdOf(dropdownWeapons->Value()), .areaId = areaList.IdOf(dropdownAreas->Value())};
}
}
