#include "ability_data_boss.h"

namespace Orvane {
COMPONENT(AbilityDataBoss)
}
