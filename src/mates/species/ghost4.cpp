#include "effects/orv_sound.h"
#include "ghost_thrower.h"
#include "stats/cc_type.h"

namespace Orvane {

// The mate with the bomb: whoever falls while he carries one blows up.
class Ghost4 : public GhostThrower {
    std::string MarkName() const override { return "CC_DeathBoom_Emissive"; }

    void Land(Entity& target) override {
        HitInfo blast = MateHit(Percent(), Color::Hex(0x79FF7B));
        blast._fontSize = 70;
        Mark(target, eCCType::DeathBoom, Row(2).n_value_1, std::move(blast));
        ORVSound::PlaySingleSound("yinxiao_gui_siwangfanrong_1");
    }

    FIELDS_OF(GhostEntity)
};
COMPONENT(Ghost4)
}
