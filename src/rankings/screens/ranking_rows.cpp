/*
 * Turns a ranking row into texts and, on the podium, into a dressed figure. SetInfo switches a
 * place between taken and vacant, reuses SetData for the texts and then lets RefreshSkin dress the
 * puppet.
 */
#include "ranking_rows.h"

#include "battle/costume.h"
#include "core/texts.h"
#include "data/tables/spec_data_controller.h"
#include "ui/foreign_text.h"

namespace Orvane {
COMPONENT(DialogRankingCellView)
COMPONENT(DialogRankingRankerView)

void DialogRankingCellView::SetData(const RankingCellData& row) {
    constexpr int lastNumberedRank = 100, longestName = 12;

    // Rank 0 shows a dash, 100 is still a number, and from 101 on the percentage stands in its
    // place.
    _txtRank->Set(row.rank == 0                  ? "–"
                  : row.rank <= lastNumberedRank ? std::to_string(row.rank)
                                                 : fmt::format("{}%", row.percent));
    _txtStage->Set(Utils::GetThousandCommaText(row.stage));
    if (_txtReward) _txtReward->Set(Utils::GetThousandCommaText(row.reward));

    // A player without a name gets a general, localized one.
    if (row.nickName.empty())
        _txtName->SetKey("tab_hero");
    else
        _txtName->Set(Abridged(row.nickName, longestName));
}

void DialogRankingRankerView::SetInfo(const RankingCellData* row) {
    _goTaken->SetActive(row != nullptr);
    _goVacant->SetActive(row == nullptr);
    if (!row) return;

    SetData(*row);
    // Replaces the bare number that SetData has just written, so it must come after it. The stage
    // is captured by value, since row points into a list that the next answer replaces.
    _txtStage->SetSource(
        [stage = row->stage] { return ToLocalizedString("ranking_best_stage", Utils::GetThousandCommaText(stage)); });
    RefreshSkin(row->equipments);
}

// Another player's game may know weapons and costumes that this one does not.
void DialogRankingRankerView::RefreshSkin(const EquipmentData& looks) {
    bool isKnown = looks.weapon > int(eWeaponClass::None) && looks.weapon < int(eWeaponClass::End);
    // An unknown weapon falls back to the greatsword, and the filter below then keeps the costumes
    // made for that.
    auto weapon = isKnown ? eWeaponClass(looks.weapon) : eWeaponClass::Greatsword;
    std::string figure = Utils::GetSkeletonDataAsset(weapon);
    if (_skeleton->puppet != figure) _skeleton->SetPuppet(figure);

    std::vector<int> costumes = looks.costumes;
    std::erase_if(costumes, [&](int id) {
        auto* costume = SpecDataController::Instance()->GetSkinSpecData(id);
        return !costume || costume->weapon_type != int(weapon);
    });

    // Levels are saved from 0 and shown from 1, so 4 becomes 5. The minimum keeps the largest int
    // from overflowing.
    int shownVip = std::min(looks.vip, INT_MAX - 1) + 1;
    Utils::SetSkin(costumes, *_skeleton, Utils::GetVipTailCnt(shownVip));
}
}
