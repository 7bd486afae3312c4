// One day of the daily reward: its gift, and whether that is had, ready or still to come.
#pragma once
#include "part_reward.h"

namespace Orvane {

class PartGiftDay : public Component {
public:
    void Show(int index, bool isToday);  // from 0

private:
    std::string _sprOn, _sprOff, _sprOffGold;  // plates: of today, of other days, of the last one
    Ref<Image> _plate;
    Ref<PartReward> _cell;
    Ref<Node> _goCheck, _goRound;
    FIELDS(_sprOn, _sprOff, _sprOffGold, _plate, _cell, _goCheck, _goRound)
};
}
