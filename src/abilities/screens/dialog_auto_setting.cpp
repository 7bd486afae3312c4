#include "dialog_auto_setting.h"

#include "data/save/abilities/ability_counts.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data_controller.h"
#include "engine/stores/data_folder.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(DialogAutoSetting)

namespace {
constexpr const char* SwapKey = "AUTO_SWAP_TOGGLE";

std::string AbilityKey(size_t place) { return fmt::format("AUTO_ABILITY_TOGGLE{}", place); }

bool IsOn(std::string_view key) { return FileStore().GetInt(key, /*absent=*/1) != 0; }
}

void DialogAutoSetting::OnCreated() {
    autoSwapToggle->SetValueSilently(IsOn(SwapKey));
    Hear(autoSwapToggle->onChanged, [](bool isOn) { FileStore().SetInt(SwapKey, isOn); });

    for (size_t place = 0; place < toggleList.size(); ++place) {
        toggleList[place]->SetValueSilently(IsOn(AbilityKey(place)));
        Hear(toggleList[place]->onChanged, [this](bool) { StoreAbilities(); });
    }
}

void DialogAutoSetting::StoreAbilities() {
    for (size_t place = 0; place < toggleList.size(); ++place)
        FileStore().SetInt(AbilityKey(place), toggleList[place]->on);
}

void DialogAutoSetting::OnOpened() {
    auto player = PlayerDataController::Instance();
    auto picture = abilityThumImageList.begin();
    for (const auto& weapon : {player->Weapon1(), player->Weapon2()}) {
        for (int ability = 1; ability <= AbilitiesOfOneClass; ++ability, ++picture) {
            (*picture)->GetNode().SetActive(weapon != nullptr);
            if (!weapon) continue;

            int id = (int(weapon->weaponClass) - 1) * AbilitiesOfOneClass + ability;
            (*picture)->SetPicture(GameResourceController::GetAbilityIcon(id));
        }
    }
}
}
