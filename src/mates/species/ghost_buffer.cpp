#include "ghost_buffer.h"

namespace Orvane {

void GhostBuffer::OnRefresh() {
    GhostEntity::OnRefresh();
    ShortenActionDelay();
}

void GhostBuffer::OnAction() {
    GhostEntity::OnAction();
    _entity->_ccEntity->PushBuff(GetBuff());
}

void GhostBuffer::OnFrame() {
    GhostEntity::OnFrame();
    if (IsInBattle()) ShowSigns(_entity->Has(GetBuff()._ccType));
}

void GhostBuffer::OnDisabled() {
    ShowSigns(false);
    GhostEntity::OnDisabled();
}

void GhostBuffer::ShowSigns(bool shown) {
    if (_goFx) _goFx->SetActive(shown);
    if (_entity && HeroSign()) HeroSign()->SetActive(shown);
}
}
