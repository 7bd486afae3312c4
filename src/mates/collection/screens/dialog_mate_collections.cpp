#include "dialog_mate_collections.h"

#include <numeric>

#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "part_mate_element.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogMateCollections)

namespace {
constexpr int KindsTab = 1, ElementsTab = 2;
}

void DialogMateCollections::OnCreated() {
    tabGroup->SetPages({mateRoot, elemRoot});
    tabGroup->SelectSilently(KindsTab);
    tabGroup->isLocked = [](int tab) { return tab == ElementsTab && !CheckSSSMate(); };
    Hear(tabGroup->onLocked, [](int) { GameUIController::ShowAlert("alert_mate_need_grade_sss"); });
}

void DialogMateCollections::OnOpened() {
    tabGroup->ShowLocks();

    if (collectionGroups.empty()) InitMateView();
    UpdateMateView();
    UpdateElementView();
}

bool DialogMateCollections::CheckSSSMate() {
    return std::ranges::any_of(PlayerDataController::Instance()->GetAllMates(), &Mate::IsMaxGrade);
}

void DialogMateCollections::InitMateView() {
    std::map<int, std::vector<const MateSpecData*>> byRegion;
    for (const auto& row : SpecDataController::Instance()->GetMateSpecDataAll()) byRegion[row.region].push_back(&row);

    for (const auto& [region, rows] : byRegion) {
        collectionGroups.emplace_back(Prefabs::Get().Make<MateCollectionGroup>("MateCollectionGroup", _shelves.Get()));
        collectionGroups.back()->SetSlots(region, rows);
    }
}

void DialogMateCollections::UpdateMateView() {
    int met = 0, all = 0;
    for (const auto& group : collectionGroups) {
        group->UpdateView();
        met += group->Uncovered();
        all += group->Total();
    }
    countMateText->Set(fmt::format("{:02}/{:02}", met, all));
}

void DialogMateCollections::UpdateElementView() {
    std::vector<int> elements(static_cast<size_t>(eMateElemType::EARTH));
    std::iota(elements.begin(), elements.end(), int(eMateElemType::DARKNESS));

    mateElementScrollRoot->Show<PartMateElement>(
        std::move(elements), [](PartMateElement& cell, int element) { cell.InitializeCell(element); });
}
}
