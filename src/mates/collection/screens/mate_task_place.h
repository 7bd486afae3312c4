// One place of an expedition in its panel: the cell of its mate, the key that frees it, and the arrow of the picker.
#pragma once
#include "engine/time/tween.h"
#include "mate_slot.h"

namespace Orvane {

class MateTaskPlace : public Component {
public:
    void Show(MateCondition condition, std::shared_ptr<Mate> mate);  // or nobody
    void SetChoosing(bool choosing);                                 // the picker is open for it

    Ref<MateSlot> _cell;
    Ref<Button> _reset;

private:
    Tween _bounce;

    Ref<Node> _arrow;
    FIELDS(_cell, _reset, _arrow)
};
}
