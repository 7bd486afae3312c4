#include "ability_range.h"

#include "battle/orv_pool.h"
#include "data/save/abilities/card_abilities.h"
#include "data/tables/spec_data_controller.h"
#include "stage/orv_game.h"
#include "stats/skin_stat_system.h"

namespace Orvane {
COMPONENT(AbilityRange)

namespace {
using enum eAbilityType;

// The runes and costume abilities that change an ability's indicator. 0: none.
struct Widening {
    eAbilityType type;
    std::array<int, 2> runes;
    int skinAbility;
};

constexpr Widening widenings[] = {
    {Ability_2, {8}, 1},      {RollingSpear, {40}, 19}, {PoisonBall, {43, 105}, 21},
    {Thunder, {118, 56}, 34}, {Meteor, {57, 121}, 30},
};

struct Charging {
    eAbilityType type;
    int speedRune, reachRune, reachSkinAbility, instantSkinAbility;
};

constexpr Charging chargings[] = {{Ability_3, 9, 11, 6, 62}, {ChainShooting, 25, 0, 0, 68}};

constexpr float LeastCharge = .1f;

template <class Row, size_t Count> const Row* RowOf(const Row (&rows)[Count], eAbilityType type) {
    const Row* row = std::ranges::find(rows, type, &Row::type);
    return row == std::end(rows) ? nullptr : row;
}

float RuneShare(int rune) {
    return rune != 0 && IsHaveRune(rune) ? SpecDataController::Instance()->GetRuneSpecdata(rune)->value_1 * .01f : 0;
}

float SkinShare(int skinAbility) { return SkinStatSystem::GetSkinAbilityData(skinAbility).GetValue() * .01f; }
}

AbilityRange* AbilityRange::CreateAbilityRange(eAbilityType abilityType) {
    RoleEntity& hero = *ORVGame::Instance()->_roleEntity;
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
    if (const Charging* charging = RowOf(chargings, _abilityType)) {
        _pressedTimeSpeedPer = 1 + RuneShare(charging->speedRune);
        _addMaxSize = _minSize * (RuneShare(charging->reachRune) + SkinShare(charging->reachSkinAbility));
    }

    float scale = _baseRange;
    if (const Widening* widening = RowOf(widenings, _abilityType)) {
        for (int rune : widening->runes) scale += RuneShare(rune);
        scale += SkinShare(widening->skinAbility);
    }
    if (!_notSize && scale != 0) GetNode().SetScale(scale);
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
    const Charging* charging = RowOf(chargings, _abilityType);
    bool isInstant = charging && SkinStatSystem::GetSkinAbilityData(charging->instantSkinAbility)._have;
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
