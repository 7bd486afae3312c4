/*
 * Lets the player leaf through numbered picks and shows what each may bring. The base class keeps
 * the index, the arrows and the cells; the two subclasses say how many picks there are and
 * describe one from the tables. Every change by an arrow goes through Select, which redraws first
 * and then raises onPicked.
 */
#include "rect_select.h"

#include "data/tables/spec_data_controller.h"
#include "engine/ui/motions.h"
#include "mates/collection/region_name.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(RectSelectEquipment)
COMPONENT(RectSelectArea)

namespace {
constexpr int WeaponPicks = 4, ArmourPicks = 5, RegionPicks = 3;
}

void RectSelect::OnMade() {
    // Both arrows wrap around, and 0 counts as lying before the first. With nine picks, left goes
    // from 0 or 1 to 9; right goes from 0 to 1 and from 9 to 9 % 9 + 1 = 1.
    _btnLeft->OnClick([this] { Select(_index > 1 ? _index - 1 : PickCount()); });
    _btnRight->OnClick([this] { Select(_index % PickCount() + 1); });

    for (size_t place = 0; place < _cells.size(); ++place)
        _cells[place]->OnClick([this, place] { onInspected.Raise(Describe(_index).candidates.at(place).id); });
}

void RectSelect::Reset() {
    // Raises no onPicked, so whoever resets must refresh what depends on the pick.
    _index = 0;
    RefreshUI();
}

void RectSelect::Select(int pick) {
    _index = pick;
    RefreshUI();
    onPicked.Raise();
}

void RectSelect::RefreshUI() {
    bool hasPick = _index != 0;
    _goNonSelect->SetActive(!hasPick);
    _goList->SetActive(hasPick);
    _icon->GetNode().SetActive(hasPick);
    PulseArrows(!hasPick);
    if (!hasPick) return _txtName->Set("-");

    Pick pick = Describe(_index);
    _txtName->SetKey(pick.nameKey);
    _icon->SetPicture(pick.picture);

    // _cells and _cellRewards run in parallel: the same place in both is one cell.
    for (size_t place = 0; place < _cells.size(); ++place) {
        _cells[place]->GetNode().SetActive(place < pick.candidates.size());
        if (place >= pick.candidates.size()) continue;

        _cellRewards[place]->Init(pick.candidates[place].look);
        _cellRewards[place]->SetCount("");
    }
}

void RectSelect::PulseArrows(bool isPulsing) {
    constexpr float swollen = 1.1f, halfPulseSeconds = .3f;
    auto swell = [this](float scale) {
        _btnLeft->GetNode().SetScale(scale);
        _btnRight->GetNode().SetScale(scale);
    };

    // The old pulse ends before the scale is set back; otherwise it could go on changing it, or
    // leave the arrows half swollen.
    if (_pulse) _pulse.Kill();
    swell(1);
    if (isPulsing)
        _pulse = Animate(1.f, swollen, halfPulseSeconds, swell).Loops(-1, /*thereAndBack=*/true).Real().Of(*this);
}

int RectSelectEquipment::PickCount() const { return WeaponPicks + ArmourPicks; }

RectSelect::Pick RectSelectEquipment::Describe(int pick) const {
    constexpr int weaponType = 1, anyClass = -1;
    bool isWeapon = pick <= WeaponPicks;
    // Picks 1 to 4 all have type 1 and differ by class. From 5 on the type counts up: 5 gives 1 +
    // 5 - 4 = 2, and 9 gives 6.
    int type = isWeapon ? weaponType : weaponType + pick - WeaponPicks;

    Pick kind{.nameKey = isWeapon ? fmt::format("weapon_{}", pick) : fmt::format("package_eq_type_{}", type)};
    auto tables = SpecDataController::Instance();
    for (const EquipmentSpecData* row : tables->GetEquipmentSpecDatas(type, OfferedGrade, isWeapon ? pick : anyClass)) {
        if (row->star != 0) continue;

        // The first piece found lends its picture to the whole pick.
        if (kind.candidates.empty())
            kind.picture = GameResourceController::GetSprite(fmt::format("qingshang_{}", row->group));
        kind.candidates.push_back(
            {row->id, {.itemType = eItemType::Eq, .itemIdx = row->group, .cnt = 1, .grade = OfferedGrade}});
    }
    return kind;
}

int RectSelectArea::PickCount() const { return RegionPicks; }

// All who live there, as the grant draws among all.
RectSelect::Pick RectSelectArea::Describe(int pick) const {
    Pick region{.nameKey = RegionNameKey(pick), .picture = GameResourceController::GetRegionIcon(pick)};
    for (const MateSpecData& row : SpecDataController::Instance()->GetMateSpecDataAll())
        if (row.region == pick)
            region.candidates.push_back(
                {row.id, {.itemType = eItemType::Mate, .itemIdx = row.id, .cnt = 1, .grade = OfferedGrade}});
    return region;
}
}
