#include "dialog_mate_collection_detail.h"

#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/ui/motions.h"
#include "ui/flourishes.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(DialogMateCollectionDetail)

namespace {
constexpr int Left = -1, Right = 1;
}

void DialogMateCollectionDetail::OnCreated() {
    _previous->OnClick([this] { TurnPage(Left); });
    _next->OnClick([this] { TurnPage(Right); });
}

void DialogMateCollectionDetail::OnOpened() { UpdateView(); }

void DialogMateCollectionDetail::UpdateView() {
    const Mate sample{.id = MateId, .grade = 1};
    bool isAcquired = PlayerDataController::Instance()->IsMateAcquired(MateId);

    mateName->Set(sample.Name());
    mateImage->SetPicture(GameResourceController::GetMateSprite(sample.SpriteId()));
    mateImage->color = isAcquired ? White : Color::Hex(0x000000);

    areaImage->SetPicture(areaSprites.at(sample.Area() - 1));
    areaIcon->SetPicture(GameResourceController::GetRegionIcon(sample.Area()));
    _areaName->Set(sample.AreaName());

    stroyDesc->SetKey(fmt::format("mate_story_desc_{}", MateId));
    stroyDesc->GetNode().SetActive(isAcquired);
    hidedDesc->SetActive(!isAcquired);

    UpdateGrades(isAcquired);
    _previous->SetInteractable(Neighbour(Left).has_value());
    _next->SetInteractable(Neighbour(Right).has_value());
}

void DialogMateCollectionDetail::UpdateGrades(bool isAcquired) {
    for (size_t row = 0; row < mateSlots.size(); ++row) {
        auto sample = Mate::Create(MateId, int(row) + 1);
        std::vector<std::string> lines = sample->Desc();

        mateSlots[row]->SetData(sample);
        mateDescs[row]->Set(row < lines.size() ? lines[row] : "");
        mateDescs[row]->GetNode().SetActive(isAcquired);
        lockers[row]->SetActive(!isAcquired);
    }
}

std::optional<int> DialogMateCollectionDetail::Neighbour(int step) const {
    auto kinds = SpecDataController::Instance()->GetMateSpecDataAll();
    std::ranges::stable_sort(kinds, {}, &MateSpecData::region);

    auto place = std::ranges::find(kinds, MateId, &MateSpecData::id) - kinds.begin() + step;
    if (place < 0 || place >= std::ssize(kinds)) return std::nullopt;
    return kinds[place].id;
}

void DialogMateCollectionDetail::TurnPage(int step) {
    constexpr float smallest = .7f, popSeconds = .25f;

    SetData(Neighbour(step).value_or(MateId));
    UpdateView();

    Node& portrait = mateImage->GetNode();
    Tweens::Get().KillAllOf(portrait);
    SpringFrom(portrait, smallest, popSeconds);
}
}
