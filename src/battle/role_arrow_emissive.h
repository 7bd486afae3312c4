// A projectile of the hero's side: an arrow, a staff's shot, or what an ability or a mate throws.
//
//   Node& made = EffectController::CreateFx("Orvane_Archer_Base");
//   made.SetWorldPosition(hero.GetCenterPos());
//   if (auto* arrow = made.Find<RoleArrowEmissive>()) arrow->InitArrow(hero, hit, angle);
//
// Each Init begins a new flight; speed, turning and piercing may be changed after it.
#pragma once
#include "emissive.h"

namespace Orvane {

struct StraightShot {
    std::string fxHitName;
    float speed = 35;
};

struct GuidedShot {
    std::optional<float> delay;  // seconds for which it curls; none: 0.2 to 0.4
    bool endTarget = true;       // then it turns to its end point; else it keeps its heading
};

class RoleArrowEmissive : public Emissive {
public:
    void InitArrow(Entity& entity, HitInfo hitInfo, float rotateAngle, StraightShot shot = {});
    // Is drawn back first, and moves with its parent meanwhile.
    void InitCannon(Entity& entity, HitInfo hitInfo, float rotateAngle, StraightShot shot = {});
    // Pierces, and only its trail is seen.
    void InitChain(Entity& entity, HitInfo hitInfo, float rotateAngle);
    // Sets off in any direction, curls slowly towards `endPos`, and then darts straight on.
    void InitGuidShot(Entity& entity, HitInfo hitInfo, Vec2 endPos, GuidedShot shot = {});

    float _homingAngle = 0;  // degrees a second

    float drawSeconds = 0;                        // for which a cannon shot is drawn back
    Ref<Node> rootPosObject;                      // holds its looks
    Optional<Node> _goSprite, _goGuid, _goLaser;  // each flight begins with the first; the others are for its maker
    FIELDS_OF(Emissive, drawSeconds, rootPosObject, _goSprite, _goGuid, _goLaser)

protected:
    void ResetData() override;
    void UpdateMove() override;

private:
    enum class Flight { Straight, Homing, Drawn };
    void Start(Entity& entity, HitInfo hitInfo, float angle, float speed);
    void UpdateHomingMove();
    void UpdateCannon();
    void AnimationCallback();

    Flight _type = Flight::Straight;
    Vec2 _endTarget;
    Tween _release;  // ends the curling or the drawing back
};
}
