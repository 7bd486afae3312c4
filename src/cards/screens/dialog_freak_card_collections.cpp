/*
 * Builds sample cards with the highest star count, groups them by grade, and lays those that pass
 * the filter out in lines of cells. A new grade or filter is stored, the list goes back to its
 * top, and UpdateView builds the lines anew.
 */
#include "dialog_freak_card_collections.h"

#include "card_catalogue_row.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {
COMPONENT(DialogFreakCardCollections)

void DialogFreakCardCollections::OnCreated() {
    for (const MonsterCardSpecData& row : SpecDataController::Instance()->GetMonsterCardSpecDatas())
        if (row.star == MonsterCard::MAX_STAR)
            _samples[row.grade].push_back(MonsterCard::Create(row.monster_type, row.grade, row.star));

    // Tab 1 gives AllGrades (0), tab 2 gives grade 1.
    Hear(_gradeTabs->onSelect, [this](int tab) { OnClickGrade(tab - 1); });
    Hear(_filter->onChanged, [this](CardFilter filter) {
        _chosen = filter;
        _lines->ScrollTo(0);
        UpdateView();
    });
}

void DialogFreakCardCollections::OnOpened() {
    _detail->Close();
    _filter->Show(_chosen);
    UpdateView();
}

void DialogFreakCardCollections::OnClickGrade(int grade) {
    _grade = grade;
    _lines->ScrollTo(0);
    UpdateView();
}

void DialogFreakCardCollections::OnClickCell(const FreakCardPart& cell) {
    _detail->Open(cell.Data(), PlayerDataController::Instance()->GetCurrentMonsterCardPresetId());
}

void DialogFreakCardCollections::UpdateView() {
    using Line = CardCatalogueRow::Line;
    std::vector<Line> lines;
    size_t allFound = 0, all = 0;

    for (auto& [grade, samples] : _samples) {
        MonsterCards found = samples;
        // The list is a copy, so erasing from it leaves the samples whole.
        std::erase_if(found, [&](auto& card) { return !_chosen.Passes(*card); });
        allFound += found.size();
        all += samples.size();
        // This comes after the sums, so the total covers every grade whichever tab is chosen.
        if (_grade != AllGrades && _grade != grade) continue;

        // A grade without a match still gets its heading, such as (0/12).
        lines.push_back({.grade = grade, .heading = fmt::format("({}/{})", found.size(), samples.size())});
        for (auto& card : found) {
            // Twelve cards make lines of 5, 5 and 2.
            if (lines.back().cards.size() == CardCatalogueRow::Columns) lines.push_back({.grade = grade});
            lines.back().cards.push_back(card);
        }
    }

    _txtCardCnt->Set(fmt::format("{}/{}", allFound, all));
    _lines->Show<CardCatalogueRow>(std::move(lines), [](CardCatalogueRow& row, const Line& line) { row.Show(line); });
}
}
