#include "battle_bars.h"

namespace Orvane {
COMPONENT(BattleBars)
}
