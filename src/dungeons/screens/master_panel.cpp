#include "master_panel.h"

#include "dungeons/dungeon_master.h"
#include "ui/flourishes.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(MasterPanel)

void MasterPanel::OnCreated() {
    MonoSingleton::OnCreated();
    if (!IsAlive()) return;

    buttonDungeonMasterExit->OnClick([] { DungeonMaster::Instance()->OnClickExit(); });
}

void MasterPanel::Show(int weaponClass) {
    constexpr float unrollSeconds = .3f;

    _portrait->SetPicture(GameResourceController::GetBossPortrait(fmt::format("BossMaster{}", weaponClass)));
    _masterNameText->SetKey(fmt::format("master_name_{}", weaponClass));

    masterDungeonExitRoot->SetActive(true);
    SpringFrom(*masterDungeonExitRoot, {1, 0}, unrollSeconds);
}
}
