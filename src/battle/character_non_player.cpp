/*
 * Plays the animation named after a state, and restarts a running one only when forced.
 */
#include "character_non_player.h"

namespace Orvane {
COMPONENT(CharacterNonPlayer)

void CharacterNonPlayer::SetAnimation(eState state, AnimationOptions options) {
    if (!_skeleton) return;

    // Set before the early return, so a repeated state still takes the new speed.
    _skeleton->speed = options.timeScale;
    if (state == _state && !options.force) return;

    _state = state;
    _skeleton->Play(NameOf(state), options.loop);
}
}
