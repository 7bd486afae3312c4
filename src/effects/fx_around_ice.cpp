#include "fx_around_ice.h"

#include "battle/orv_pool.h"
#include "engine/ui/motions.h"
#include "looks.h"
#include "mates/ghost_entity.h"
#include "stats/cc_type.h"
#include "strike_all.h"

namespace Orvane {
COMPONENT(FXAroundIce)

namespace {
enum IceLook { IceRing, IceBurst, IceSplinters };

constexpr float IceBurstsAt = .65f, IceStrikesAt = .8f, IceShatterSeconds = .3f;
}

void FXAroundIce::Init(const GhostEntity& ghostEntity, HitInfo hitInfo) {
    _hero = ghostEntity._entity;
    _endsCritical = ghostEntity.HasGrade(5);
    _hitInfo = std::move(hitInfo);

    GetNode().SetScale(ghostEntity.AreaScale());
    GetNode().SetActive(true);
    _atkColl->Init(*_hero);
    ShowOnly(_goFx, IceRing);
    _goFx.at(IceBurst)->SetScale(1);

    float endsAt = IceBurstsAt + ghostEntity.Row(2).condition_value;
    Sequence()
        .InsertCall(IceBurstsAt, [this] { _goFx.at(IceBurst)->SetActive(true); })
        .InsertCall(IceStrikesAt, [this] { StrikeAll(*_atkColl, _hitInfo); })
        .InsertCall(endsAt - IceShatterSeconds, [this] { Shatter(); })
        .InsertCall(endsAt, [this] { ORVPool::PushToPool(GetNode()); })
        .Of(*this);
}

void FXAroundIce::Shatter() {
    if (_endsCritical) _hero->_ccEntity->PopCnt(eCCType::Mate14Critical, FXEntity::AllStacks);
    _hero->_ccEntity->PopCnt(eCCType::MateAtkUp, FXEntity::AllStacks);

    _goFx.at(IceRing)->SetActive(false);
    _goFx.at(IceSplinters)->SetActive(true);
    ScaleTo(*_goFx.at(IceBurst), 0, IceShatterSeconds);
}
}
