// The aiming indicator: the line, circle or charging ring around the hero while an ability's stick is held. Each
// ability has a prefab "<type>Range", which also says how far it reaches. Lengths are world units.
#pragma once
#include "ability_aim.h"
#include "engine/ui/sprite.h"

namespace Orvane {

enum class eAbilityRangeType { Straight, Circle, Rotate, CircleInCircle, Charge };

class AbilityRange : public Component {
public:
    static AbilityRange* CreateAbilityRange(eAbilityType abilityType);  // at the hero's centre, switched off
    void RemoveObject();

    void OnRefresh(Vec2 val, float pressedTime, bool autoCharge);  // `val`: the stick's vector
    void RefreshRuneRange();

    float GetMaxSize() const { return _maxSize + _addMaxSize; }
    float GetMinSize() const { return _minSize + _addMinSize; }
    float Reach() const;  // where a full deflection points
    AbilityAim Aim(Vec2 val) const;

    eAbilityType _abilityType{};
    eAbilityRangeType _abilityRangeType{};
    float _range = 0;                  // radius within which an ability is placed
    float _minSize = 0, _maxSize = 0;  // of the line, or of the charging ring
    float _value1 = 0;                 // the charge, 0.1 to 1

    Optional<Node> _ts1, _ts2;  // the outer circle; the marker in it, or the ring that grows
    Optional<Node> _tsRange;    // hidden while the charge runs by itself; a marker's scale is its diameter

private:
    void ShowCharge(float pressedTime);
    void SetLength(float length);

    Optional<Sprite> _line;
    Optional<Node> _plain, _twin;  // one of them is shown, where the card twin strikes another area
    float _baseRange = 1;          // scale of the whole, before runes and costumes
    bool _notSize = false;
    float _pressedTimeSpeed = 1, _pressedTimeSpeedPer = 1;  // charge a second, and the runes' factor
    float _addMinSize = 0, _addMaxSize = 0;
    FIELDS(_abilityRangeType, _range, _minSize, _maxSize, _ts1, _ts2, _tsRange, _line, _plain, _twin, _baseRange,
           _notSize, _pressedTimeSpeed, _addMinSize)
};
}
