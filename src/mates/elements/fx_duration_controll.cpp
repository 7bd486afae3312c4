/*
 * Applies one duration or scale to all listed particles; a new duration restarts them, a new scale
 * does not.
 */
#include "fx_duration_controll.h"

namespace Orvane {
TRAIT(FXDurationControll)

void FXDurationControll::SetDuration(float duration, bool isEditStartLifetile, bool isEditDuration) {
    for (const auto& particles : listParticle) {
        // Both values are set before Play, so the new run starts with them.
        if (isEditStartLifetile) particles->lifetime = duration;
        if (isEditDuration) particles->length = duration;
        particles->Play();
    }
}

void FXDurationControll::SetScale(float scale) {
    for (const auto& particles : listParticle) particles->GetNode().SetScale(scale);
}
}
