/*
 * Fills a relic cell from its table row and, if the relic is owned, its save record. Init settles
 * ownership first by keeping the record or null in _relicData; the picture, the level-up key and
 * IsMaxLevel then read that member. A long press is passed to the DialogRelics above the cell, so
 * the cell itself neither pays nor raises a level.
 */
#include "part_relic.h"

#include <cmath>

#include "core/text_colors.h"
#include "core/texts.h"
#include "data/save/growth/relics_data_set.h"
#include "data/tables/equipment_rows.h"
#include "dialog_relics.h"
#include "growth/relic_system.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(PartRelic)

namespace {
void Describe(Text& line, int stat, float value) {
    constexpr double fourDecimals = 10'000;
    line.GetNode().SetActive(stat != 0);
    if (stat == 0) return;

    // Rounds to four decimals before printing: 1.23456 becomes 12345.6, then 12346, and shows as
    // 1.2346.
    auto worth = Green(Utils::LocalNumber(fmt::format("{:.7g}", std::nearbyint(value * fourDecimals) / fourDecimals)));
    line.SetSource([=] { return ToLocalizedString(fmt::format("relics_desc_{}", stat), worth); });
}
}

void PartRelic::OnCreated() {
    if (_btnLevelUp)
        Hear(_btnLevelUp->onLongPress, [this] { GetNode().FindAbove<DialogRelics>()->OnClickLevelUp(*this); });
}

void PartRelic::Init(const RelicsSpecData& relicsSpec, std::shared_ptr<RelicData> relicData) {
    // A record at level 0 counts as not owned, just like null.
    _relicData = relicData && relicData->level > 0 ? std::move(relicData) : nullptr;
    int level = _relicData ? _relicData->level : 1;
    // Level 1 gives the plain base value, so a base of 2 with a step of 0.5 shows 4 at level 5. A
    // relic that is not owned shows its level 1 values.
    auto gains = float(level - 1);

    _txtName->SetKey(fmt::format("relics_name_{}", relicsSpec.id));
    Describe(*_txtStats2, relicsSpec.stats_1, relicsSpec.n_value_1 + relicsSpec.up_value_1 * gains);
    Describe(*_txtStats3, relicsSpec.stats_2, relicsSpec.n_value_2 + relicsSpec.up_value_2 * gains);

    // The icon stands for its whole group: ShowPicture uses the grade, level and mark fields
    // unchecked, so a layout with the icon needs them too. The key and _cost are paired in the
    // same way.
    if (_imgIcon) ShowPicture(relicsSpec, level);
    if (_btnLevelUp) ShowLevelUp();
}

bool PartRelic::IsMaxLevel() const { return _relicData && RelicSystem::IsMaxLevel(*_relicData); }

void PartRelic::ShowPicture(const RelicsSpecData& relicsSpec, int level) {
    _imgIcon->SetPicture(GameResourceController::GetRelicIcon(relicsSpec.id));
    _imgIcon->grey = !_relicData;
    _imgGrade->SetPicture(GameResourceController::GetGradeAlfabatIcon(relicsSpec.grade));
    _imgGrade->SetNaturalSize();
    _imgGradeBg->SetPicture(GameResourceController::GetGradedSlotBackgroundSprite(relicsSpec.grade));

    _txtLevel->Set(std::to_string(level));
    _goMaxLevelRoot->SetActive(IsMaxLevel());
    _goNotHave->SetActive(!_relicData);
}

void PartRelic::ShowLevelUp() {
    // IsMaxLevel is also false without a record, so ownership is tested separately; the early
    // return then protects the dereferences below.
    bool canRise = _relicData && !IsMaxLevel();
    _btnLevelUp->GetNode().SetActive(canRise);
    if (!canRise) return;

    _cost->UpdatePrice(RelicSystem::LevelUpCost(*_relicData));
    _btnLevelUp->SetState(RelicSystem::CanLevelUp(*_relicData) ? ButtonCommon::State::Enabled
                                                               : ButtonCommon::State::Disabled);
}
}
