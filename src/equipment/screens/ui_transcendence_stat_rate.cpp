/*
 * Fills a screen with the odds of a transcendence roll: a row for each entry of
 * Transcendence::Kinds() with the range of its stat, and a plate for each grade with its chance at
 * the star that is shown. The rows are filled whenever the screen is enabled, while the two arrows
 * just move _activeGradeIdx and have the grades drawn again.
 */
#include "ui_transcendence_stat_rate.h"

#include "core/texts.h"
#include "data/tables/spec_data_controller.h"
#include "equipment/transcendence.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(TranscendenceStatInfo)
COMPONENT(TranscendenceGradeRateInfo)
COMPONENT(UITranscendenceStatRate)

void TranscendenceStatInfo::Show(const std::string& statKey) {
    _name->SetKey(Transcendence::StatNameKey(statKey));
    auto rows = SpecDataController::Instance()->GetTranscendenceSpecDataListForKey(statKey);
    if (rows.empty()) return textValue->Set("");

    // The range spans the rows of the stat together: rows of 1 to 3 and 2 to 6 give 1 ~ 6.
    float least = std::ranges::min(rows, {}, &TranscendenceSpecData::min_stat)->min_stat;
    float most = std::ranges::max(rows, {}, &TranscendenceSpecData::max_stat)->max_stat;
    textValue->Set(
        fmt::format("({} ~ {})", Transcendence::StatText(statKey, least), Transcendence::StatText(statKey, most)));
}

void TranscendenceGradeRateInfo::Show(int grade, int perMille, bool isNew) {
    _plate->SetPicture(GameResourceController::GetGradedSlotBackgroundSprite(grade));
    _letter->SetPicture(GameResourceController::GetGradeAlfabatIcon(grade));
    // 125 is shown as 12.5% and 120 as 12%, since {:g} drops the idle zero.
    textRate->Set(Utils::LocalNumber(fmt::format("{:g}", perMille / 10.)) + "%");
    goNew->SetActive(isNew);
    goDimmed->SetActive(perMille == 0);
}

void UITranscendenceStatRate::OnCreated() {
    // UpdateData walks rows and kinds side by side, so by then there must be a row for each kind.
    while (listInfoData.size() < Transcendence::Kinds().size())
        listInfoData.emplace_back(Prefabs::Get().Copy(*listInfoData.front()));

    _previous->OnClick([this] { Turn(-1); });
    _next->OnClick([this] { Turn(+1); });
}

void UITranscendenceStatRate::UpdateData() {
    auto row = listInfoData.begin();
    // A kind of weight 0 can't be rolled, so its row is filled but hidden.
    for (const Transcendence::Kind& kind : Transcendence::Kinds()) {
        (*row)->Show(std::string(NameOf(kind.stat)));
        (*row)->GetNode().SetActive(kind.Weight() > 0);
        ++row;
    }
    ShowGradeInfo();
}

void UITranscendenceStatRate::Turn(int stars) {
    _activeGradeIdx = std::clamp(_activeGradeIdx + stars, 0, GradedItem::MAX_TRANSCENDENCE);
    ShowGradeInfo();
}

void UITranscendenceStatRate::ShowGradeInfo() {
    auto weights = Transcendence::GetGradeWeights(_activeGradeIdx);
    auto before = Transcendence::GetGradeWeights(std::max(0, _activeGradeIdx - 1));
    // A grade is new when the star before gave it no chance. At star 0 both sets are the same, so
    // nothing is new.
    for (int place = 0; place < std::ssize(weights); ++place)
        arrTextGradeRate.at(place)->Show(place + 1, weights[place], before[place] == 0 && weights[place] > 0);

    for (int star = 0; star < std::ssize(_stars); ++star)
        _stars[star]->SetPicture(star < _activeGradeIdx ? "icons/star" : "icons/star_empty");
    _previous->SetGrey(_activeGradeIdx == 0);
    _next->SetGrey(_activeGradeIdx == GradedItem::MAX_TRANSCENDENCE);
}
}
