#include "fx_entity.h"

#include <algorithm>

#include "battle/entity.h"
#include "battle/orv_pool.h"
#include "battle/pick_up_kinds.h"
#include "cc_type.h"
#include "core/main_controller.h"
#include "effects/effect_controller.h"
#include "effects/fx_shield.h"
#include "effects/orv_sound.h"
#include "engine/time/game_clock.h"
#include "role_stat_system.h"

namespace Orvane {
COMPONENT(FXEntity)

using enum eCCType;

namespace {
constexpr int MostStacks = 5;  // of the hero's stacking buffs, and of the stinger's poison
constexpr float BossEffectScale = 2;

struct DamageOverTime {
    eCCType kind;
    float period;  // seconds
    const char* effect;
    bool isHeard;
};

constexpr DamageOverTime damagesOverTime[] = {
    {PoisonDot, 1, "FXPoisonDot", true},
    {StingerPoison, 1, "Boss_Bee_PoisonDebuff", true},
    {Fire, .5f, "FXFire", false},
};
}

// Here, as all that knows a unit would else be built anew for a new kind.
FXEntity::FXEntity() : _stacks(CCTypeCount) {}

// --- Buffs

void FXEntity::PushBuff(const Buff& buff) {
    AddStack(buff);

    if (auto running = std::ranges::find(_buffList, buff._rNo, &Buff::_rNo); running != _buffList.end()) {
        *running = buff;
    } else {
        if (buff._ccType == DodgePerNesting || buff._ccType == DamagePerUp) PushCnt(buff._ccType, 1);
        _buffList.push_back(buff);
    }
    AddUpBuffs();
    TellHeroStats();
}

// These kinds grow with every push, also with one that only renews the buff.
void FXEntity::AddStack(const Buff& buff) {
    auto stack = [&](float& sum, float amount, int most) {
        if (GetCnt(buff._ccType) >= most) return;
        sum += amount;
        PushCnt(buff._ccType, 1);
    };

    float share = buff._value1 * .01f;
    switch (buff._ccType) {
        case MateCriticalDmg:
            return stack(_mateCriticalDmg, share, buff._maxCnt);
        case MateAtkSpeedNesting:
            return stack(_mateAtkSpeedNesting, share, buff._maxCnt);
        case MateMoveSpeedNesting:
            return stack(_mateMoveSpeedNesting, share, buff._maxCnt);
        case AtkSpeedNesting:
            return stack(_atkSpeedNesting, share, MostStacks);
        case DamagePerNesting:
            return stack(_damagePerNesting, buff._value1, MostStacks);
        default:
            if (IsPickUp(buff._ccType)) PushCnt(buff._ccType, 1);
    }
}

void FXEntity::PopBuff(int rNo) {
    auto running = std::ranges::find(_buffList, rNo, &Buff::_rNo);
    if (running == _buffList.end()) return;
    Buff buff = *running;
    _buffList.erase(running);

    switch (buff._ccType) {
        case DamagePerUp:
        case DodgePerNesting:
            PopCnt(buff._ccType, 1);
            break;
        case MateCriticalDmg:
        case AtkSpeedNesting:
        case DamagePerNesting:
        case MateAtkSpeedNesting:
        case MateMoveSpeedNesting:
            PopCnt(buff._ccType, AllStacks);
            break;
        default:
            if (IsPickUp(buff._ccType)) PopCnt(buff._ccType, AllStacks);
    }
    AddUpBuffs();
    TellHeroStats();
}

// Of several furies the strongest that still runs counts, of dodges each for as long as it lasts.
void FXEntity::AddUpBuffs() {
    _damagePerBuff = 0;
    _dodgePerNesting = 0;
    for (const Buff& buff : _buffList) {
        if (buff._ccType == DamagePerUp) _damagePerBuff = std::max(_damagePerBuff, buff._value1);
        if (buff._ccType == DodgePerNesting) _dodgePerNesting += ToWhole<int>(buff._value1);
    }
}

void FXEntity::TellHeroStats() const {
    if (_entity && _entity->IsHero()) MainController::Instance()->GetRoleStatSystem().OnUpdateBuffStats();
}

// --- Stacks

int FXEntity::GetCnt(eCCType kind) const {
    int count = _stacks[int(kind)].count;
    return count && (kind == Freeze || kind == Stun) && _entity->_ccProtected ? 0 : count;
}

void FXEntity::PushCnt(eCCType kind, int cnt) {
    int count = _stacks[int(kind)].count;
    switch (kind) {
        case Freeze:
        case Stun:
            return SetCnt(kind, std::max(count, cnt));
        case Shield:
            return SetCnt(kind, 1);
        case DeathBoom:
            return SetCnt(kind, count ? count : cnt);
        case DefDecrease:
        case MateAtkUp:
        case Mate14Critical:
        case MateCriticalDmg:
            return SetCnt(kind, 1 + cnt);
        case StingerPoison:
            return SetCnt(kind, std::min(count + cnt, MostStacks));
        default:
            return SetCnt(kind, Plus(count, cnt));
    }
}

void FXEntity::PopCnt(eCCType kind, int cnt) {
    int left = cnt < 0 ? 0 : _stacks[int(kind)].count - cnt;

    // These end with any pop.
    if (kind == Shield) {
        ORVPool::PushToPool(_goShield);
        _curShieldHp = 0;
        if (std::exchange(_maxShieldHp, 0) != 0) _entity->RefreshHealthPointBar();
    }
    if (kind == DefDecrease) _defDecrease = 0;
    if (kind == MateAtkUp) _mateAtkUp = 0;
    if (kind == Mate14Critical) _mate14Critical = 0;
    if (kind == MateCriticalDmg) _mateCriticalDmg = 0;

    // These with their last stack.
    if (left < 1) {
        if (kind == DamagePerUp) _damagePerBuff = 0;
        if (kind == AtkSpeedNesting) _atkSpeedNesting = 0;
        if (kind == DamagePerNesting) _damagePerNesting = 0;
        if (kind == DodgePerNesting) _dodgePerNesting = 0;
        if (kind == MateAtkSpeedNesting) _mateAtkSpeedNesting = 0;
        if (kind == MateMoveSpeedNesting) _mateMoveSpeedNesting = 0;
    }
    SetCnt(kind, left);
}

void FXEntity::ResetData(eCCType kind, int resetCnt) { SetCnt(kind, resetCnt); }

// Never below 0: a count that is not 0 would tick, and show its icon, for ever.
void FXEntity::SetCnt(eCCType kind, int cnt) {
    size_t place = size_t(kind);
    _stacks[place].count = std::max(cnt, 0);
    if (cnt <= 0) _stacks[place].hit = nullptr;
    if (kind == Poison && cnt > 0) RefreshPoisonCnt();

    if (place >= _goIcon.size() || !_goIcon[place] || _goIcon[place]->IsSwitchedOn() == (cnt > 0)) return;
    _goIcon[place]->SetActive(cnt > 0);
    SortingUI();
}

void FXEntity::PushHitInfo(eCCType kind, std::shared_ptr<const HitInfo> hit) {
    if (!hit) return;

    auto& stored = _stacks[int(kind)].hit;
    bool burnsWeaker = kind == Fire && stored && hit->_damage <= stored->_damage;
    if (!burnsWeaker) stored = hit;
    if (kind == Shield) SetShield(*hit);
}

// --- The shield

void FXEntity::SetShield(const HitInfo& hit) {
    _maxShieldHp = hit._shield;
    _curShieldHp = hit._shield;
    _entity->RefreshHealthPointBar();
    if (_goShield) return;

    Node& shield = ShowOnUnit("FXShield", _entity->GetPosition());
    if (!_entity->IsBoss()) shield.SetScale(.8f);
    if (auto* looks = shield.Find<FXShield>()) looks->Init(hit._shieldCnt);
    _goShield = shield;
}

int64_t FXEntity::AbsorbByShield(int64_t damage) {
    if (_curShieldHp == 0) return damage;

    int64_t absorbed = std::min(_curShieldHp, damage);
    _curShieldHp -= absorbed;
    if (_curShieldHp == 0) PopCnt(Shield, 1);
    return damage - absorbed;
}

// --- Time

void FXEntity::OnFrame() {
    if (!_entity || _entity->IsDeath()) return;

    UpdateDamageOverTime();
    UpdateFreeze();
    UpdateStun();
    if (_protectTime > 0) _protectTime -= GameClock::Get().Delta();
    UpdateBuff();
    if (IsTickDue(DeathBoom, 1)) PopCnt(DeathBoom, 1);
}

bool FXEntity::IsTickDue(eCCType kind, float period) {
    if (GetCnt(kind) == 0) return false;

    float& tick = _stacks[int(kind)].tick;
    tick += GameClock::Get().Delta();
    if (tick < period) return false;
    tick = 0;
    return true;
}

void FXEntity::UpdateDamageOverTime() {
    for (const DamageOverTime& damage : damagesOverTime) {
        if (!IsTickDue(damage.kind, damage.period)) continue;

        // Stacks that came without a hit run out without hurting.
        if (auto stored = GetHitInfo(damage.kind)) {
            if (damage.isHeard) ORVSound::PlaySound("yinxiao_gui_du");
            EffectController::CreateFx(damage.effect, nullptr, *this).SetWorldPosition(_entity->GetPosition());
            _entity->BeHit(HitInfo(*stored));
        }
        PopCnt(damage.kind, 1);
    }
}

// Freeze and stun end with their last stack, whoever has taken it.
void FXEntity::UpdateFreeze() {
    if (GetCnt(Freeze) != 0 && !_goFreeze) _goFreeze = ShowOnUnit("FXSleep", _entity->GetPosition());
    if (IsTickDue(Freeze, 1)) PopCnt(Freeze, 1);
    if (GetCnt(Freeze) == 0 && _goFreeze) Thaw();
}

void FXEntity::Thaw() {
    ORVPool::PushToPool(_goFreeze);
    EffectController::CreateFx("FXSleepHit", nullptr, *this).SetWorldPosition(_entity->GetPosition());
}

void FXEntity::UpdateStun() {
    if (GetCnt(Stun) != 0 && !_goStun) {
        _entity->_updateLock = true;
        _entity->SetAnimation(eState::Stun, {.force = true});
        _goStun = ShowOnUnit(stunFXKey, _entity->GetHpPosition());
    }
    if (IsTickDue(Stun, 1)) PopCnt(Stun, 1);
    if (GetCnt(Stun) != 0 || !_goStun) return;

    _entity->SetAnimation(eState::Idle, {.force = true});
    _entity->LetGo();
    ORVPool::PushToPool(_goStun);
}

void FXEntity::UpdateBuff() {
    for (size_t i = 0; i < _buffList.size();) {
        Buff& buff = _buffList[i];
        if (buff._duration != Buff::Permanent) {
            buff._duration -= GameClock::Get().Delta();
            if (buff._duration <= 0) {
                PopBuff(buff._rNo);
                continue;
            }
        }
        ++i;
    }
}

Node& FXEntity::ShowOnUnit(const std::string& effect, Vec2 place) {
    Node& shown = EffectController::CreateFx(effect, &_entity->GetNode(), *this);
    if (_entity->IsBoss()) shown.SetScale(BossEffectScale);
    shown.SetWorldPosition(place);
    return shown;
}

void FXEntity::AllReset() {
    ORVPool::PushToPool(_goShield);
    ORVPool::PushToPool(_goStun);
    bool diesFrozen = GetCnt(Freeze) != 0 && _entity->IsDeath();  // its ice has gone back with its bar
    if (_goFreeze || diesFrozen) Thaw();

    // Each pop clears what its kind has added up.
    for (int kind = 0; kind < CCTypeCount; ++kind) {
        PopCnt(eCCType(kind), AllStacks);
        _stacks[kind].tick = 0;
    }
    _protectTime = 0;

    // Else the hero would keep what the buffs gave until the next one comes.
    if (!std::exchange(_buffList, {}).empty()) TellHeroStats();
}

// --- Icons

int FXEntity::GetBuffCnt() const {
    return int(std::ranges::count_if(_goIcon, [](auto& icon) { return icon && icon->IsSwitchedOn(); }));
}

void FXEntity::RefreshPoisonCnt() {
    int count = GetCnt(Poison);
    _txtPoisonCnt->Set("x" + std::to_string(count));
    _txtPoisonCnt->SetColor(Color::Hex(count < 20 ? 0xFFFFFF : count < 80 ? 0xFFF000 : 0xFF0600));
}

// Rows of four from the bottom up, the last one centred.
void FXEntity::SortingUI() {
    constexpr int Columns = 4;
    int count = GetBuffCnt();
    _icons->SetActive(count > 0);
    int place = 0;
    for (auto& icon : _goIcon) {
        if (!icon || !icon->IsSwitchedOn()) continue;

        int row = place / Columns;
        int inRow = std::min(Columns, count - row * Columns);
        icon->SetPosition({(Columns - inRow) * .25f - .75f + .5f * (place % Columns), .333f + .4f * row});
        ++place;
    }
}
}
