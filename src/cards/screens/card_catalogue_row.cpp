/*
 * Fills the fixed cells of a catalogue row from one line of cards, and passes a press on a cell up
 * to the catalogue dialog above it in the node tree.
 */
#include "card_catalogue_row.h"

#include "dialog_freak_card_collections.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(CardCatalogueRow)

void CardCatalogueRow::OnCreated() {
    for (auto& cell : _cells)
        cell->OnClick([this, cell] { GetNode().FindAbove<DialogFreakCardCollections>()->OnClickCell(*cell); });
}

void CardCatalogueRow::Show(const Line& line) {
    // A line of three cards in a row of five cells hands the last two a null card.
    for (size_t i = 0; i < _cells.size(); ++i) _cells[i]->Show(i < line.cards.size() ? line.cards[i] : nullptr);

    _heading->SetActive(!line.heading.empty());
    if (line.heading.empty()) return;

    _frame->SetPicture(GameResourceController::GetGradedSlotBackgroundSprite(line.grade));
    _letter->SetPicture(GameResourceController::GetGradeAlfabatIcon(line.grade));
    _letter->SetNaturalSize();
    _count->Set(line.heading);
}
}
