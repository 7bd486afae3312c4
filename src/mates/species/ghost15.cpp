#include "ghost_buffer.h"
#include "stats/cc_type.h"

namespace Orvane {

// The mate with the star: critical damage.
class Ghost15 : public GhostBuffer {
    Buff GetBuff() const override {
        return {._rNo = 2000201,
                ._ccType = eCCType::MateCriticalDmg,
                ._duration = Row(2).condition_value,
                ._value1 = float(Percent()),
                ._maxCnt = 1};
    }

    Ref<Node> HeroSign() const override { return _entity->_goMateCriFx; }

    FIELDS_OF(GhostBuffer)
};
COMPONENT(Ghost15)
}
