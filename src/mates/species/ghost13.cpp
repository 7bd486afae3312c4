#include "ghost_striker.h"

namespace Orvane {

// The mate with the fire.
class Ghost13 : public GhostStriker {
    Look GetLook() const override { return {&RoleEntity::_goMateFx13, "FXGhost_FireWave", Color::Hex(0xC2FFF9)}; }

    FIELDS_OF(GhostEntity)
};
COMPONENT(Ghost13)
}
