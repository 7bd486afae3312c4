// A projectile from the pool: flies the way its upper side points, and strikes the first unit that it touches.
//
//   if (auto* shot = ORVObjectPool::Instance()->PopComponentFromPool<Emissive>("EntityEnemyB_Emissive")) {
//       shot->GetNode().SetWorldPosition(hand);
//       shot->Init(shooter, target);
//   }
#pragma once
#include "engine/ui/trail_view.h"
#include "entity.h"

namespace Orvane {

class Emissive : public Component {
public:
    void Init(Entity& shooter, Entity& target);  // from where it lies, at the target's centre
    void SetCCData(CCData ccData) { _ccData = std::move(ccData); }
    void RemoveObject();

    float _speed = 10;       // world units a second
    std::string _hitFxName;  // none: the usual spark
    bool _isSpear = false;   // it flies on through whoever it strikes; said after the start of each flight
    Ref<AttackCollider> _atkColl;
    Optional<TrailView> _trail;
    FIELDS(_speed, _hitFxName, _atkColl, _trail)

protected:
    void OnFrame() override;

    virtual void ResetData();
    virtual void UpdateMove();
    void Launch(Entity& shooter, float angle);
    Vec2 Heading() const { return Vec2{0, 1}.Rotated(GetNode().Rotation()); }

    std::optional<HitInfo> _hitInfo;  // none: the shooter's usual hit, built for each target

private:
    void Attack(Entity& unit);

    Ref<Entity> _entity;            // the shooter
    std::optional<CCData> _ccData;  // goes with every hit, also in later flights
    std::vector<Lease<Entity>> _hitEntityList;
    bool _isEnd = false;
};
}
