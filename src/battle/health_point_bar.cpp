#include "health_point_bar.h"

#include "engine/ui/motions.h"
#include "entity.h"

namespace Orvane {
COMPONENT(HealthPointBar)

void HealthPointBar::Init(Entity& entity) {
    _entity = entity;
    _tsHealthPointBar->SetPicture(entity.IsEnemy() ? _sprEntityEnemyHP : _sprMyHP);
}

void HealthPointBar::RefreshHealthPointBar() {
    int64_t full = _entity->GetMaxHp();
    if (full != 0 && !RefreshShield()) _health.SlideTo(_tsHealthPointBar->GetNode(), _entity->GetHp(), full);
}

bool HealthPointBar::RefreshShield() {
    const FXEntity& status = *_entity->_ccEntity;
    bool hasShield = status._curShieldHp != 0 && status._maxShieldHp != 0;
    _tsShieldBar->SetActive(hasShield);
    if (hasShield) _shield.SlideTo(*_tsShieldBar, status._curShieldHp, status._maxShieldHp);
    return hasShield;
}

void HealthPointBar::Fill::SlideTo(Node& node, int64_t amount, int64_t full) {
    float wanted = std::clamp(float(amount) / float(full), 0.f, 1.f);
    if (wanted == (sliding.IsRunning() ? share : node.Scale().x)) return;

    share = wanted;
    sliding.Kill();
    sliding = ScaleXTo(node, share, .1f);
}
}
