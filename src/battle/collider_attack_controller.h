// An area attack from the pool: strikes every unit in its circle once, or again and again while it lasts.
//
//   if (auto* area = ColliderAttackController::CreateCollider(hero, hit, {.collSize = 2.5f}))
//       area->GetNode().SetWorldPosition(place);
#pragma once
#include "entity.h"

namespace Orvane {

struct AreaAttack {
    std::optional<float> collSize;  // radius; none: that of its prefab
    bool update = false;            // it strikes whoever comes, until its maker removes it; else once, after 0.05 s
    std::optional<float> duration;  // with `update`: seconds after which a unit is struck again; none: never
    std::string hitFxName;
    bool notRemove = false;  // it stays after its one strike
    std::function<void()> onKill;
};

class ColliderAttackController : public Component {
public:
    static ColliderAttackController* CreateCollider(Entity& entity, HitInfo hitInfo, AreaAttack attack = {});
    void Attack(Entity& entity, HitInfo hitInfo, AreaAttack attack = {});
    void SetParentColl(Node& parent);  // it moves with that
    void RemoveCollider();

    Ref<AttackCollider> _atkColl;
    FIELDS(_atkColl)

protected:
    void OnCreated() override { _ownSize = _atkColl->GetCollSize(); }

private:
    void OnStep() override;
    void OnFrame() override;
    Routine ProcessAttack();
    void StrikeAll();
    void Strike(Entity& unit);

    struct Struck {
        Lease<Entity> unit;
        double when;
    };
    float _ownSize = 0;  // its prefab's radius
    HitInfo _hitInfo;
    AreaAttack _attack;
    std::vector<Struck> _listEntity;
};
}
