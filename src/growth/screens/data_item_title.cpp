#include "data_item_title.h"

#include "data/save/player_data_controller.h"
#include "growth/title_system.h"
#include "settings/nickname.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(DataItemTitle)

void DataItemTitle::SetTitleData(std::shared_ptr<TitleData> title) {
    CurrentTitleData = std::move(title);
    if (!CurrentTitleData) return;

    _iconImage->SetPicture(GameResourceController::GetTitleIconSprite(CurrentTitleData->_id));
    _iconImage->SetNaturalSize();
}

void DataItemTitle::SetTitleDataRestrictSize(std::shared_ptr<TitleData> title, float width) {
    SetTitleData(std::move(title));

    Vec2 size = _iconImage->NaturalSize();
    if (size.x > 0)
        _iconImage->GetNode().EditPlacement([&](Placement& place) { place.size = size * (width / size.x); });
}

void DataItemTitle::UpdateState() {
    _iconImage->GetNode().SetActive(CurrentTitleData != nullptr);
    _nameText->GetNode().SetActive(CurrentTitleData != nullptr);
    if (!CurrentTitleData) return;

    if (!TitleSystem::IsAcquiredTitle(CurrentTitleData->_id))
        CurrentState = eState::Locked;
    else
        CurrentState = TitleSystem::IsEquippedTitle(CurrentTitleData->_id) ? eState::Equipped : eState::Unlocked;
}

void DataItemTitle::UpdateView() {
    UpdateState();
    if (_playerNicknameText) Nickname::Show(*_playerNicknameText, PlayerDataController::Instance()->NickName);
    if (!CurrentTitleData) return;

    _nameText->SetSource([title = CurrentTitleData] { return title->Name(); });

    for (auto& line : _descTexts) line->GetNode().SetActive(false);
    if (_descTexts.empty() || CurrentTitleData->StatDescription().empty()) return;

    _descTexts.front()->SetSource([title = CurrentTitleData] { return title->StatDescription(); });
    _descTexts.front()->GetNode().SetActive(true);
}
}
