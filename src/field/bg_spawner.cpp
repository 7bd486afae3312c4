#include "bg_spawner.h"

#include "core/main_controller.h"
#include "core/weapon_class.h"
#include "data/tables/collection_rows.h"

namespace Orvane {
COMPONENT(BGSpawner)

namespace {
constexpr int FirstLandId = 5;
constexpr int FirstMasterId = 21;

int BackgroundId(eStageType stageType, int backgroundIndex) {
    if (stageType == eStageType::Wave) return FirstLandId + backgroundIndex;
    if (stageType != eStageType::Master) return int(stageType);

    const TitleSpecData* title = MainController::Instance()->session._sellectedDungeonMasterTitleSpec;
    auto weapon = title ? eWeaponClass(title->weapon_class) : eWeaponClass::None;
    if (weapon <= eWeaponClass::None || weapon >= eWeaponClass::End) return int(stageType);
    return FirstMasterId + int(weapon) - int(eWeaponClass::Greatsword);
}
}

// The battle is never without ground, also before its first stage.
void BGSpawner::OnStarted() {
    if (!_current) Show(eStageType::Wave, 0);
}

Task<> BGSpawner::Show(eStageType stageType, int backgroundIndex) {
    int id = BackgroundId(stageType, backgroundIndex);
    Background& next = spawned.at(size_t(id)) ? *spawned[size_t(id)] : Spawn(id);

    if (_current) _current->GetNode().SetActive(false);
    if (_current && _current != &next) _current->Release();

    _current = &next;
    next.GetNode().SetActive(true);
    co_return;
}

Background& BGSpawner::Spawn(int id) {
    const std::string& address = id >= FirstMasterId ? masterDungeonBackgroundPrefabs.at(size_t(id - FirstMasterId))
                                                     : backgroundPrefabs.at(size_t(id));
    Background& made = Prefabs::Get().Make<Background>(address, &GetNode(), /*active=*/false);
    spawned[size_t(id)] = &made;
    return made;
}
}
