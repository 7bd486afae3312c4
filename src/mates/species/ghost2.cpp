#include "effects/orv_sound.h"
#include "mates/ghost_entity.h"
#include "stats/cc_type.h"

namespace Orvane {

// The mate with the shield: it takes a share of the hero's health in his place.
class Ghost2 : public GhostEntity {
    void OnAction() override;

    void OnWaveEnd() override { RemoveShield(); }

    void OnDisabled() override;
    void RemoveShield();

    FIELDS_OF(GhostEntity)
};
COMPONENT(Ghost2)

void Ghost2::OnAction() {
    GhostEntity::OnAction();

    auto shield = std::make_shared<HitInfo>();
    shield->_shieldCnt = Tier();
    shield->_shield = ToWhole<int64_t>(float(Percent() + Bonus(3)) / 100 * float(_entity->GetMaxHp()));
    _entity->_ccEntity->PushCnt(eCCType::Shield, 1);
    _entity->_ccEntity->PushHitInfo(eCCType::Shield, std::move(shield));
    ORVSound::PlaySingleSound("yinxiao_gui_dun");
}

void Ghost2::OnDisabled() {
    RemoveShield();
    GhostEntity::OnDisabled();
}

void Ghost2::RemoveShield() {
    if (_entity && _entity->IsActive()) _entity->_ccEntity->PopCnt(eCCType::Shield, FXEntity::AllStacks);
}
}
