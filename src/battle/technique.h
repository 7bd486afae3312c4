// A pick-up: leaps out of the hero, lies on the field, and helps him when he comes near.
//
//   if (auto* pickUp = ORVObjectPool::Instance()->PopComponentFromPool<Technique>("Technique"))
//       pickUp->Init(TechniqueType::Heal, delay, place);
//
// It goes back to its pool by itself, also when the stage ends.
#pragma once
#include "engine/scene/prefab.h"
#include "engine/ui/sprite.h"
#include "pick_up_kinds.h"

namespace Orvane {

class TechniqueFinder;

class Technique : public Component {
public:
    void Init(TechniqueType type, float randomDelay, Vec2 endPos);
    static void PushBuff(TechniqueType type);  // what that kind does for the hero
    static std::vector<Technique*> OnField();  // also those that are still on their way

    TechniqueType Type() const { return _type; }
    bool HasLanded() const { return _endMove; }

protected:
    void OnDisabled() override;

private:
    void OnFrame() override;
    Routine Leap(float delay, Vec2 endPos);
    void UpdatePointer(Vec2 hero);
    void Collect();

    TechniqueType _type{};
    bool _endMove = false;  // it has landed, and can be collected
    double _landed = 0;     // when, on the battle's clock
    Lease<TechniqueFinder> _tsTechniqueFinder;

    Ref<Node> _hovering;
    Ref<Sprite> _goFx;
    Ref<Node> _goShadow;
    FIELDS(_hovering, _goFx, _goShadow)
};
}
