#include "clone_entity.h"

namespace Orvane {
COMPONENT(CloneEntity)
}
