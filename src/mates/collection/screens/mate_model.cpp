/*
 * Shows a mate's picture or none, and moves it about; each call of Wander makes a single move, so
 * the caller must repeat it.
 */
#include "mate_model.h"

#include "engine/game_loop.h"
#include "engine/ui/motions.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(MateModel)

void MateModel::SetData(const Mate* mate) {
    mateImage->GetNode().SetActive(mate != nullptr);
    if (mate) mateImage->SetPicture(GameResourceController::GetMateSprite(mate->SpriteId()));
}

void MateModel::Wander(float seconds) {
    constexpr int reach = 30;
    auto step = [] { return float(GameLoop::Get().random.Range(-reach, reach)); };

    // The last move is ended first, or two would pull at one node.
    _wandering.Kill();
    _wandering = MoveTo(mateImage->GetNode(), {step(), step()}, seconds).Ease(Ease::Linear).Real();
}
}
