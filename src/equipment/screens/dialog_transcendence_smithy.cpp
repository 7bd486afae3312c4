#include "dialog_transcendence_smithy.h"

#include "core/texts.h"
#include "data/tables/equipment_rows.h"
#include "effects/orv_sound.h"
#include "slot_equipment_item.h"
#include "ui/flourishes.h"
#include "ui/game_ui_controller.h"
#include "ui/ui_power_text.h"

namespace Orvane {
COMPONENT(DialogTranscendenceSmithy)

using eEquipType = EquipmentItem::eEquipType;

void DialogTranscendenceSmithy::OnCreated() {
    selectEquip->SelectSilently(int(eEquipType::Weapon));
    selectWeapon->SelectSilently(int(eWeaponClass::Greatsword));
    selectEquip->OnEventChangeIndex = [this] { OnSelectEquipChanged(); };
    selectWeapon->OnEventChangeIndex = [this] { UpdateData(); };

    cBtnUnlock->OnClick([this] { OnClickRelease(); });
    _info->OnClick([this] { ToggleBubble(*goInfoDialog); });
}

void DialogTranscendenceSmithy::OnOpened() {
    goInfoDialog->SetActive(false);
    UpdateData();
}

SmithyBench DialogTranscendenceSmithy::Bench() const {
    auto equipType = eEquipType(selectEquip->Selected());
    return {equipType, equipType == eEquipType::Weapon ? eWeaponClass(selectWeapon->Selected()) : eWeaponClass::None};
}

void DialogTranscendenceSmithy::OnSelectEquipChanged() {
    selectWeapon->SelectSilently(int(eWeaponClass::Greatsword));
    selectWeapon->GetNode().SetActive(selectEquip->Selected() == int(eEquipType::Weapon));
    UpdateData();
}

void DialogTranscendenceSmithy::UpdateData() {
    SmithyBench bench = Bench();
    UpdateSlot(bench);
    UpdateSmithyStat(bench);
    UpdateSmithyLockState(bench);
}

void DialogTranscendenceSmithy::UpdateSlot(const SmithyBench& bench) {
    for (size_t place = 0; place < arrSlot.size(); ++place)
        arrSlot[place]->SetItem(place < bench.pieces.size() ? bench.pieces[place] : nullptr);

    std::string count = fmt::format("<color=red>{}</color> / {}", bench.pieces.size(), SmithyBench::PiecesNeeded);
    textSumLevel->Set(bench.IsComplete() ? ToLocalizedString("sum_level", bench.SumLevel())
                                         : ToLocalizedString("equipment_get", count));
}

void DialogTranscendenceSmithy::UpdateSmithyStat(const SmithyBench& bench) {
    for (size_t place = 0; place < arrSmithyStat.size(); ++place) {
        if (place >= bench.bonuses.size()) {
            arrSmithyStat[place]->Hide();
            continue;
        }
        arrSmithyStat[place]->SetData(bench.bonuses[place]);
        arrSmithyStat[place]->SetLock(bench.SumLevel() < bench.bonuses[place].row->level);
    }

    uint64_t cost = bench.Standby() ? bench.Standby()->row->need_scroll : 0;
    goReleasePanel->GetNode().SetActive(cost > 0);
    goReleasePanel->UpdatePrice(cost);
}

void DialogTranscendenceSmithy::UpdateSmithyLockState(const SmithyBench& bench) {
    cBtnUnlock->SetState(bench.Standby() ? ButtonCommon::State::Enabled : ButtonCommon::State::Disabled);
    cBtnUnlock->GetNode().SetActive(!bench.IsAllReleased());
    _allReleased->SetActive(bench.IsAllReleased());
}

void DialogTranscendenceSmithy::OnClickRelease() {
    SmithyBench bench = Bench();
    const SmithyBench::Bonus* standby = bench.Standby();
    UIPowerText::UpdateLatestRoleForce();

    using enum SmithyBench::Outcome;
    switch (bench.ReleaseStat()) {
        case TooFewPieces:
            return GameUIController::ShowAlert("not_enough_sss_equipment");
        case TooLow:
            return GameUIController::ShowAlert("not_enough_sum_level");
        case TooFewStones:
            return GameUIController::ShowAlert("local_134");
        case Released:
            break;
    }

    UpdateData();
    for (const auto& cell : arrSmithyStat)
        if (cell->Data() == standby->data) cell->ShowOpenEffect();
    UIPowerText::Show();
    ORVSound::PlaySound("yinxiao_wupin_chaoyue");
}
}
