// A wheel wave: drifts from one unit of the other side to the next, and strikes each half a second after catching it.
// A mate's wheel, and the griffin's tornado. It goes back after its time, or when the stage is over.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class FXWheelWave : public Component {
public:
    // With `cc` it also drags and holds those that it has caught.
    void Init(Entity& entity, HitInfo hitInfo, bool cc, float endTime, std::function<void()> endAction = {});
    void SetSpeed(float to) { speed = to; }
    void HoldBack(float seconds) { _playTime -= seconds; }  // after Init: it stands still and harmless so much longer

    float speed = 0;  // of its drift, world units a second; said after Init

protected:
    void OnDisabled() override;

private:
    void OnFrame() override;
    void Catch(float seconds);
    void End();
    void StrikeCaught(float seconds);
    void Drift(float seconds);

    struct Caught {
        Lease<Entity> unit;
        float tickTime;  // seconds since it was caught
    };
    std::vector<Caught> _enemyList;
    std::vector<Lease<Entity>> _hitList;  // visited in this round
    Lease<Entity> _target;
    Ref<Entity> _entity;
    HitInfo _hitInfo;
    std::function<void()> _endCallBack;
    float _playTime = 0, _endTime = 0;
    bool _cc = false, _end = true;

    Ref<AttackCollider> _atkColl;
    float _moveSpeed = 3;  // of the dragging
    FIELDS(_atkColl, _moveSpeed)
};
}
