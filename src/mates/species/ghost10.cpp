#include "engine/ui/motions.h"
#include "mates/ghost_entity.h"
#include "stats/cc_type.h"

namespace Orvane {

// The mate with the heart: for a while the hero is bigger, has more health, and all of it.
class Ghost10 : public GhostEntity {
    void OnAction() override;

    void OnWaveEnd() override { EndBuff(); }

    void EndBuff();
    void ShowSigns(bool shown);

    bool _scaleUp = false;  // a surge is running
    Tween _ending;          // comes also when the mate was taken off meanwhile

    Ref<Node> _goFx;
    FIELDS_OF(GhostEntity, _goFx)
};
COMPONENT(Ghost10)

void Ghost10::OnAction() {
    constexpr float HeroScale = 1.15f, GrowSeconds = .43f;
    constexpr Vec2 LongBar{1.35f, 1}, BigBar{1.5f, 1.3f};
    if (_scaleUp || _entity->IsDeath()) return;
    GhostEntity::OnAction();

    _scaleUp = true;
    _entity->_mateMaxHpBuff = float(Percent()) / 100;
    _entity->_hp = _entity->GetMaxHp();
    _entity->_ccEntity->PushCnt(eCCType::MateHp, 1);
    _ending = After(Row(1).condition_value + float(Bonus(3)), [this] { EndBuff(); }).Of(*this);

    ShowSigns(true);
    ScaleTo(_entity->GetNode(), HeroScale, GrowSeconds);
    ScaleTo(*_entity->_hpBar->_tsRoot, HasGrade(5) ? BigBar : LongBar, GrowSeconds);
    _entity->RefreshHealthPointBar();
}

void Ghost10::EndBuff() {
    constexpr float HeroSeconds = .35f, BarSeconds = .5f;
    _ending.Kill();
    _scaleUp = false;
    _entity->_mateMaxHpBuff = 0;
    _entity->_hp = std::min(_entity->_hp, _entity->GetMaxHp());
    _entity->_ccEntity->PopCnt(eCCType::MateHp, FXEntity::AllStacks);

    ShowSigns(false);
    ScaleTo(_entity->GetNode(), 1, HeroSeconds);
    ScaleTo(*_entity->_hpBar->_tsRoot, 1, BarSeconds);
    _entity->RefreshHealthPointBar();
}

void Ghost10::ShowSigns(bool shown) {
    _goFx->SetActive(shown);
    _entity->_goMateHpUpFx->SetActive(shown);
}
}
