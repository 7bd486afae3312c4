#include "ghost_buffer.h"
#include "stats/cc_type.h"

namespace Orvane {

// The mate with the lightning: attack speed, which adds up.
class Ghost5 : public GhostBuffer {
    Buff GetBuff() const override {
        return {._rNo = 2000001,
                ._ccType = eCCType::MateAtkSpeedNesting,
                ._duration = float(Row(2).condition),
                ._value1 = float(Percent()),
                ._maxCnt = ToWhole<int>(Row(2).condition_value)};
    }

    Ref<Node> HeroSign() const override { return _entity->_goMateAttackSpdFx; }

    FIELDS_OF(GhostBuffer)
};
COMPONENT(Ghost5)
}
