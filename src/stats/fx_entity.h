// The status holder of a unit: its stacks of every status, its timed buffs and its shield. It lets them run out, burns
// and poisons, and shows their icons above the health bar.
#pragma once
#include "battle/hit_info.h"
#include "core/extend_behaviour.h"
#include "engine/ui/text.h"

namespace Orvane {

struct Buff {
    static constexpr float Permanent = -1;

    int _rNo = 0;  // pushed again under this number, it is renewed
    eCCType _ccType{};
    float _duration = 0;  // seconds left
    float _value1 = 0;    // a share for the two damage kinds, else percent
    int _maxCnt = 0;      // of stacks, for the mates' kinds
};

class FXEntity : public ExtendBehaviour {
public:
    static constexpr int AllStacks = -1;

    FXEntity();

    void PushBuff(const Buff& buff);
    void PopBuff(int rNo);
    int GetBuffCnt() const;  // icons that are shown

    int GetCnt(eCCType kind) const;
    void PushCnt(eCCType kind, int cnt);
    void PopCnt(eCCType kind, int cnt);
    void ResetData(eCCType kind, int resetCnt);

    void PushHitInfo(eCCType kind, std::shared_ptr<const HitInfo> hit);
    std::shared_ptr<const HitInfo> GetHitInfo(eCCType kind) const { return _stacks[int(kind)].hit; }

    int64_t AbsorbByShield(int64_t damage);  // gives what goes through
    void AllReset();

    Ref<Entity> _entity;  // whose it is
    std::string stunFXKey = "FXStun";
    float _protectTime = 0;  // seconds in which the hero is not hit
    int64_t _maxShieldHp = 0, _curShieldHp = 0;

    // What its buffs add up to
    float _damagePerBuff = 0, _damagePerNesting = 0, _mateAtkUp = 0, _mateCriticalDmg = 0, _defDecrease = 0;  // shares
    float _atkSpeedNesting = 0, _mateAtkSpeedNesting = 0;  // a second
    float _mateMoveSpeedNesting = 0;
    int _dodgePerNesting = 0, _mate14Critical = 0;  // percent

protected:
    void OnEnabled() override { AllReset(); }

private:
    void OnFrame() override;
    bool IsTickDue(eCCType kind, float period);
    void UpdateDamageOverTime();
    void UpdateFreeze();
    void UpdateStun();
    void UpdateBuff();

    void AddStack(const Buff& buff);
    void AddUpBuffs();
    void SetShield(const HitInfo& hit);
    void Thaw();
    Node& ShowOnUnit(const std::string& effect, Vec2 place);
    void TellHeroStats() const;

    void SetCnt(eCCType kind, int cnt);
    void RefreshPoisonCnt();
    void SortingUI();

    struct Stacks {
        int count = 0;
        float tick = 0;  // seconds towards the next one that is spent
        std::shared_ptr<const HitInfo> hit;
    };
    std::vector<Stacks> _stacks;  // by kind
    std::vector<Buff> _buffList;
    Lease<Node> _goFreeze, _goStun, _goShield;

    Ref<Node> _icons;                // off while none of them is shown
    std::vector<Ref<Node>> _goIcon;  // by kind
    Ref<Text> _txtPoisonCnt;
    FIELDS(stunFXKey, _icons, _goIcon, _txtPoisonCnt)
};
}
