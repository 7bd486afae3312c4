/*
 * Moves the hero over the board, one short tween for each tile. SetItem must place him before the
 * first Move, and the caller ends a run with Rest, since Move leaves animation and trail on
 * between steps.
 */
#include "player_event_board.h"

#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(PlayerEventBoard)

void PlayerEventBoard::SetItem(ItemEventBoard& tile) {
    _step.Kill();
    item = tile;
    GetNode().SetPosition(tile.Pos());
    Rest();
}

Tween PlayerEventBoard::Move(ItemEventBoard& target) {
    constexpr float PLAYER_MOVE_SPEED = .1f;  // seconds a step

    // A straight step up or down has no x difference, so he keeps facing as before.
    if (float way = target.Pos().x - item->Pos().x; way != 0) _figure->mirrored = way < 0;
    if (_figure->Playing() != "Move") _figure->Play("Move");
    goDefaultTaleFx->SetActive(_trail == Trail::Dust);
    goFlowerTaleFx->SetActive(_trail == Trail::Flowers);

    item = target;
    _step.Kill();
    _step = MoveTo(GetNode(), target.Pos(), PLAYER_MOVE_SPEED).Ease(Ease::Linear).Real();
    return _step;
}

void PlayerEventBoard::Rest() {
    _figure->Play("Idle");
    goDefaultTaleFx->SetActive(false);
    goFlowerTaleFx->SetActive(false);
}
}
