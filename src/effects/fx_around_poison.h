// A mate's poison area: strikes all who stand in it again and again, and may lower their defence meanwhile.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class GhostEntity;

class FXAroundPoison : public Component {
public:
    // At the scale that it has now. `def` is a share; 0 leaves their defence alone.
    void Init(Entity& entity, HitInfo hitInfo, const GhostEntity& ghost, float def);

protected:
    void OnDisabled() override;

private:
    void OnFrame() override;
    void TrackNewcomers();
    void Tick(float seconds);
    void Release(Entity& unit) const;
    void End();

    struct Tracked {
        Lease<Entity> unit;
        float tickTime;  // seconds towards its next hit
    };
    std::vector<Tracked> _enemyList;
    HitInfo _hitInfo;
    std::optional<float> _lifeTime;  // none: it grows, or it is over
    float _maxLifeTime = 0, _def = 0;

    Ref<AttackCollider> _atkColl;
    std::vector<Ref<Node>> _goFx;  // looks that grow by themselves; without any the whole area grows and shrinks
    FIELDS(_atkColl, _goFx)
};
}
