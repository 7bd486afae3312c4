#include "relics_panel.h"

#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/dungeons/dungeon_records.h"
#include "dungeons/dungeon_relics.h"
#include "stats/dungeon_stat_system.h"
#include "stats/role_stat_system.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(RelicsPanel)

void RelicsPanel::OnCreated() {
    MonoSingleton::OnCreated();
    if (!IsAlive()) return;

    _exit->OnClick([] { DungeonRelics::Instance()->OnClickExit(); });
}

void RelicsPanel::Show(const EnhanceDungeonData& floor) {
    WriteBuffs(floor, _txtEnhanceBuff);
    int favoured[] = {floor.weapon1, floor.weapon2};
    for (size_t i = 0; i < std::size(favoured); ++i)
        _favouredWeapons[i]->SetPicture(GameResourceController::GetWeaponClassIcon(eWeaponClass(favoured[i])));
    _root->SetActive(true);
}

void RelicsPanel::OnLateFrame() {
    if (!_root->IsSwitchedOn()) return;

    bool isShown = MainController::Instance()->GetRoleStatSystem().dungeonStatSystem->value == Stat::zero;
    if (_goEnhanceLock->IsSwitchedOn() == isShown) return;
    constexpr Color held = Color::Hex(0xFFE346), resting = Color::Hex(0xC9BBD6);
    _goEnhanceLock->SetActive(isShown);
    for (const auto& buff : _txtEnhanceBuff) buff->SetColor(isShown ? resting : held);
}

void RelicsPanel::ShowTime(float time, float maxTime) {
    sliderTime->SetValue(std::min(time / maxTime, 1.f));
    sliderTime->_bar->grey = time >= maxTime;
    _txtTime->Set(Utils::GetReplaceTime3(int(std::ceil(std::max(maxTime - time, 0.f)))));
}

void RelicsPanel::WriteBuffs(const EnhanceDungeonData& floor, const std::vector<Ref<Text>>& lines) {
    int buffs[] = {floor.buff1, floor.buff2, floor.buff3};
    for (size_t i = 0; i < std::size(buffs); ++i) lines[i]->SetKey(fmt::format("dungeon_stats_{}", buffs[i]));
}
}
