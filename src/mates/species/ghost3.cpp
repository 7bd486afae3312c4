#include "ghost_striker.h"

namespace Orvane {

// The mate with the sun.
class Ghost3 : public GhostStriker {
    Look GetLook() const override { return {&RoleEntity::_goMateFx3, "FXGhost_SunWave", Color::Hex(0xFFE69E)}; }

    FIELDS_OF(GhostEntity)
};
COMPONENT(Ghost3)
}
