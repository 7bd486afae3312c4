// A figure on the field that does not fight: it only plays the animation of a state.
#pragma once
#include "entity.h"

namespace Orvane {

class CharacterNonPlayer : public Component {
public:
    void SetAnimation(eState state, AnimationOptions options = {});

private:
    eState _state = eState::None;
    Optional<PuppetView> _skeleton;
    FIELDS(_skeleton)
};
}
