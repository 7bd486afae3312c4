#include "ability_range.h"

#include "ability_kind.h"
#include "battle/fight.h"
#include "battle/orv_pool.h"
#include "data/save/abilities/card_abilities.h"

namespace Orvane {
COMPONENT(AbilityRange)

AbilityRange* AbilityRange::CreateAbilityRange(eAbilityType abilityType) {
    RoleEntity& hero = *Fight::Instance()->_roleEntity;
    std::string address = fmt::format("{}Range", NameOf(abilityType));
    auto* range = ORVObjectPool::Instance()->PopComponentFromPool<AbilityRange>(address, &hero.GetNode());
    if (!range) return nullptr;

    range->GetNode().SetWorldPosition(hero.GetCenterPos());
    range->_abilityType = abilityType;
    range->RefreshRuneRange();  // a cast may come before the first refresh
    return range;
}

void AbilityRange::RemoveObject() {
    _value1 = 0;
    ORVPool::PushToPool(GetNode());
}

void AbilityRange::RefreshRuneRange() {
    const AbilityKind& kind = AbilityKind::Of(_abilityType);
    _pressedTimeSpeedPer = 1 + kind.chargeHaste();
    _addMaxSize = _minSize * kind.reachGrowth();

    float scale = _baseRange + kind.growth();
    if (!_notSize && scale != 0) GetNode().SetScale(scale);

    bool hasTwin = HasCardTwin(int(_abilityType));
    if (_plain) _plain->SetActive(!hasTwin);
    if (_twin) _twin->SetActive(hasTwin);
}

void AbilityRange::OnRefresh(Vec2 val, float pressedTime, bool autoCharge) {
    using enum eAbilityRangeType;
    RefreshRuneRange();

    float deflection = val.Length();
    if (_tsRange) _tsRange->SetActive(!autoCharge);
    GetNode().SetActive(deflection >= Utils::ABILITY_AUTO_TARGET_RANGE || _abilityRangeType == Charge);

    switch (_abilityRangeType) {
        case Circle:
            return;
        case CircleInCircle:
            if (!_notSize) _ts1->SetScale(_range);
            _ts2->SetPosition(val * _range);
            return;
        case Straight:
            SetLength(std::min(std::max(deflection * _maxSize, _minSize), _maxSize));
            break;
        case Charge:
            ShowCharge(pressedTime);
            break;
        case Rotate:
            break;
    }
    GetNode().SetRotation(val.Angle());
}

void AbilityRange::ShowCharge(float pressedTime) {
    constexpr float LeastCharge = .1f;
    bool isInstant = AbilityKind::Of(_abilityType).chargesAtOnce.Has();
    _value1 = isInstant ? 1 : std::clamp(_pressedTimeSpeed * _pressedTimeSpeedPer * pressedTime, LeastCharge, 1.f);

    _ts1->SetScale(GetMaxSize());
    _ts2->SetScale(Lerp(GetMinSize(), GetMaxSize(), _value1));
    SetLength(GetMaxSize());
}

void AbilityRange::SetLength(float length) {
    if (_line) _line->size.x = length;
}

float AbilityRange::Reach() const {
    bool isPlaced = _abilityRangeType == eAbilityRangeType::CircleInCircle;
    bool isDrawnOut = _abilityRangeType == eAbilityRangeType::Straight;
    return (isPlaced ? _range : isDrawnOut ? _maxSize : 1) * GetNode().Scale().x;
}

AbilityAim AbilityRange::Aim(Vec2 val) const {
    return {._abilityType = _abilityType,
            .Direction = val,
            ._range = _range * GetNode().Scale().x,
            ._maxSize = GetMaxSize(),
            ._value1 = _value1};
}
}
