/*
 * Draws a monster card into a cell; Show keeps the shared card and UpdateView rebuilds the
 * pictures from it, so a change to the card is seen only after another UpdateView.
 */
#include "freak_card_part.h"

#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(FreakCardPart)

void FreakCardPart::OnMade() {
    Button::OnMade();
    Find<Group>()->touchable = cellType == CellType::Inventory || cellType == CellType::Collection;
}

void FreakCardPart::Show(std::shared_ptr<MonsterCard> card) {
    _data = std::move(card);
    UpdateView();
}

void FreakCardPart::UpdateView() {
    using namespace GameResourceController;
    GetNode().SetActive(_data != nullptr);
    if (!_data) return;

    // The scale follows the height alone: a cell 330 high over a card 220 high gives 1.5.
    _card->SetScale(GetNode().GetBox().Placed().size.y / _card->GetBox().Placed().size.y);
    background->SetPicture(GetMonsterCardBackgroundSprite(_data->grade));
    outline->SetPicture(GetMonsterCardOutlineSprite(_data->grade));
    underBackground->SetPicture(GetMonsterCardUnderBackgroundSprite(_data->grade));
    gradeIcon->SetPicture(GetGradeAlfabatIcon(_data->grade));
    gradeIcon->SetNaturalSize();
    potrait->SetPicture(GetMonsterCardPortraitSprite(_data->SpriteKey()));

    for (int i = 0; i < std::ssize(stars); ++i)
        stars[i]->SetPicture(i < _data->star ? "icons/star" : "icons/star_empty");
    FXIconSynergy::ShowAll(synergyIcons, _data->Synergies());
    // IsLeaderCard is asked only of a card that has its Spec.
    _leaderMark->SetActive(_data->Spec() && _data->IsLeaderCard());
    equipped->SetActive(cellType == CellType::Inventory && _data->IsEquipped(presetId));
}

// Show and UpdateView do not set this colour, so a reused cell must be unveiled with false.
void FreakCardPart::SetVeiled(bool veiled) { potrait->color = veiled ? Color::Hex(0x000000) : White; }
}
