#include "dialog_relics_collection.h"

#include "bg_grade_relic.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/ui/gauge.h"
#include "growth/relic_system.h"
#include "part_relic.h"

namespace Orvane {
COMPONENT(DialogRelicsCollection)

namespace {
constexpr int AllGradesTab = 1;

struct CollectionEntry {
    int grade;
    const RelicsSpecData* relic = nullptr;  // none: the heading of the grade
};

int CountOwnedRelics(int grade) {
    const RelicsDataSet& owned = PlayerDataController::Instance()->GetRelicsDataSet();
    return int(std::ranges::count_if(SpecDataController::Instance()->GetRelicsArray(),
                                     [&](auto& row) { return row.grade == grade && owned.GetRelicData(row.id); }));
}

class RelicCollectionLine : public Component {
public:
    void Show(const CollectionEntry& entry) {
        _tsGrade->SetActive(!entry.relic);
        _relic->GetNode().SetActive(entry.relic != nullptr);
        if (!entry.relic) return ShowHeading(entry.grade);

        _relic->Init(*entry.relic, PlayerDataController::Instance()->GetRelicsDataSet().GetRelicData(entry.relic->id));
    }

private:
    void ShowHeading(int grade) {
        int have = CountOwnedRelics(grade), all = SpecDataController::Instance()->GetRelicsSpecCnt(grade);
        _badge->SetGrade(grade);
        txtGradeHaveCnt->Set(fmt::format("{}/{}", have, all));
        _share->SetValue(float(have) / float(all));
    }

    Ref<PartRelic> _relic;
    Ref<Node> _tsGrade;
    Ref<BGGradeRelic> _badge;
    Ref<Text> txtGradeHaveCnt;
    Ref<Gauge> _share;
    FIELDS(_relic, _tsGrade, _badge, txtGradeHaveCnt, _share)
};

COMPONENT(RelicCollectionLine)
}

void DialogRelicsCollection::OnCreated() {
    selectGroup->SelectSilently(AllGradesTab);
    Hear(selectGroup->onSelect, [this](int) {
        UpdateView();
        cellRelics->ScrollTo(0);
    });
}

void DialogRelicsCollection::OnOpened() { UpdateView(); }

void DialogRelicsCollection::UpdateView() {
    const auto& rows = SpecDataController::Instance()->GetRelicsArray();
    size_t owned = PlayerDataController::Instance()->GetRelicsDataSet().relicDatas.size();
    txtTotalCnt->Set(fmt::format("{}/{}", owned, rows.size()));

    int tab = selectGroup->Selected();
    std::vector<CollectionEntry> entries;
    for (int grade = 1; grade <= RelicSystem::MAX_GRADE; ++grade) {
        if (tab != AllGradesTab && tab != AllGradesTab + grade) continue;

        entries.push_back({grade});
        auto first = std::ssize(entries);
        for (const RelicsSpecData& row : rows)
            if (row.grade == grade) entries.push_back({grade, &row});
        if (tab == AllGradesTab) std::reverse(entries.begin() + first, entries.end());
    }

    cellRelics->Show<RelicCollectionLine>(
        std::move(entries), [](RelicCollectionLine& line, const CollectionEntry& entry) { line.Show(entry); });
}
}
