#include "part_gift_day.h"

#include "rewards/gifts.h"

namespace Orvane {
COMPONENT(PartGiftDay)

void PartGiftDay::Show(int index, bool isToday) {
    _goCheck->SetActive(index < Gifts::DaysCollected());
    _goRound->SetActive(isToday);
    _plate->SetPicture(isToday ? _sprOn : index == Gifts::Days - 1 ? _sprOffGold : _sprOff);

    auto gift = Gifts::OfDay(index);
    if (!gift) return;

    _cell->SetDayUI(index + 1, isToday);
    _cell->Init(*gift);
    if (gift->itemType != eItemType::Eq) _cell->HideName();
}
}
