// A livelier press for the button in which it stands: squash and stretch in place of the plain shrinking.
//
//   <Button name="_rush"><ButtonCommonAnimation/></Button>
#pragma once
#include "engine/scene/prefab.h"
#include "engine/time/tween.h"

namespace Orvane {

enum class eButtonSound { None, yinxiao_dianji, yinxiao_guan, yinxiao_duihua };  // by the names of their sounds

class ButtonCommonAnimation : public Component {
public:
    bool IsLocked = false;  // it does not move

protected:
    void OnCreated() override;

private:
    void Squash();
    void Stretch();
    Node& Root() const { return root ? *root : GetNode(); }

    float multiplier = 1;  // the scale at rest
    bool pressed = false;
    Tween tween;

    bool sameSizeTween = false;                    // it grows evenly
    eButtonSound _eBtnSound = eButtonSound::None;  // in place of the button's own
    bool muteSFX = false;
    float amount = .05f;
    float duration = .05f;  // seconds in which it comes to rest
    Optional<Node> root;    // what moves in place of the whole button
    FIELDS(IsLocked, sameSizeTween, _eBtnSound, muteSFX, amount, duration, root)
};
}
