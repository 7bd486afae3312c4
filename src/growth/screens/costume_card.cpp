#include "costume_card.h"

#include "data/tables/collection_rows.h"
#include "growth/wardrobe.h"

namespace Orvane {
COMPONENT(CostumeCard)

void CostumeCard::Show(const SkinSpecData& costume) {
    _costume = &costume;
    _icon->Init(costume);
    _txtName->SetKey(costume.key);
    ViewCostumeSet::ShowEffect(*_txtStats1, costume.stat_key_1, costume.stat_value_1);
    ViewCostumeSet::ShowEffect(*_txtStats2, costume.stat_key_2, costume.stat_value_2);
    costumeSetView->Init(costume);
}

void CostumeCard::ShowPreview(int id) { _goPreview->SetActive(id == _costume->id && !Wardrobe::IsWorn(*_costume)); }
}
