// The staff's thundercloud: for some seconds it strikes each enemy below it again and again, then goes back.
#pragma once
#include "effects/caught_units.h"
#include "engine/ui/effect_view.h"

namespace Orvane {

class FXThunders : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo);  // the hit of a plain blow: each bolt is raised by the ability

protected:
    void OnDisabled() override { _enemyList.ReleaseAll(); }

private:
    void OnFrame() override;
    void ShowCloud();
    void Catch();
    void CreateThunder(Entity& target);
    void HitTarget(Entity& target);
    void RemoveObject();

    Ref<Entity> _entity;
    HitInfo _hitInfo;
    float _lifeTime = 0, _maxLifeTime = 0;  // seconds
    CaughtUnits _enemyList{"ThundersSlow"};

    Ref<AttackCollider> _atkColl;
    std::vector<Ref<EffectView>> _particle;
    Ref<Node> _cloud;
    FIELDS(_atkColl, _particle, _cloud)
};
}
