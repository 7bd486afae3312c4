// The hero's base attack: when it starts, and the blow of each class with what relics, mastery and costumes add.
#include "abilities/warrior/warrior_ability_b.h"
#include "core/angles.h"
#include "core/chance.h"
#include "core/event_manager.h"
#include "core/grades.h"
#include "data/save/equipment/equipped_weapon.h"
#include "effects/camera_shake.h"
#include "effects/effect_controller.h"
#include "effects/fx_rolling_slash.h"
#include "effects/fx_rolling_spear.h"
#include "effects/orv_sound.h"
#include "enemies/solid_body.h"
#include "role_arrow_emissive.h"
#include "role_entity.h"
#include "stats/bonuses.h"
#include "stats/cc_type.h"
#include "stats/skin_stat_system.h"

namespace Orvane {
namespace {
constexpr float BladeKnockBack = .2f;

// Skin abilities
constexpr int RollingSlash = 2, RedSlashEvery = 60, RedSlashStunChance = 61;
constexpr int PiercingArrows = 8;
constexpr int RollingSpear = 18, LuckyPoisonStacks = 52, TwoMorePoisonChance = 72;
constexpr int MorePiercingShots = 27;

SkinAbilityData Costume(int skinAbility) { return SkinStatSystem::GetSkinAbilityData(skinAbility); }

// Two relics add up their percents; the second counts only with a weapon of grade S or better.
bool RollRelics(RelicEffect always, RelicEffect withGradeS) {
    float percent = Relic(always);
    if (Utils::GetEqWeaponGrade() >= GradeS) percent += Relic(withGradeS);
    return Utils::Happens(percent);
}
}

void RoleEntity::StartAttack() {
    if (RollRelics(RelicEffect::DoubleAttackChance, RelicEffect::DoubleAttackChanceWithGradeS)) _doubleAttackCnt = 2;

    float haste = _doubleAttackCnt != 0 ? 3 : 1;
    SetAnimation(eState::Attack, {.timeScale = GetAttackSpeed() * haste});
    if (_doubleAttackCnt > 0) --_doubleAttackCnt;
}

void RoleEntity::Attack() {
    if (_updateLock) return;
    if (!_target) return SetAnimation(eState::Idle, {.force = true});

    // Mates answer this, and what they kill may end the stage.
    OrvaneGameEventManager::SendEvent(RoleActionEvent::Attack, 0);
    if (!_target) return;

    PushMasteryBuffs();
    HitInfo hit = RollBaseAttack();
    float angle = Utils::GetZangleFromTwoPosition(GetPosition(), _target->GetPosition());

    switch (_weaponType) {
        case eWeaponClass::Greatsword:
            return AttackByGreatsword(std::move(hit), angle);
        case eWeaponClass::Bow:
            return ProcessAttackByBow(std::move(hit), angle);
        case eWeaponClass::Dagger:
            return AttackByDagger(std::move(hit), angle);
        case eWeaponClass::Staff:
            return AttackByStaff(std::move(hit));
        default:
            return;
    }
}

// Each blow renews them, so they last as long as he keeps attacking.
void RoleEntity::PushMasteryBuffs() {
    struct Source {
        MasteryNode node;
        eCCType kind;
        float factor;
    };

    constexpr Source Sources[] = {
        {MasteryNode::DodgeAfterAttack, eCCType::DodgePerNesting, 1},
        {MasteryNode::AttackDamageStack, eCCType::DamagePerNesting, .01f},
        {MasteryNode::AttackSpeedStack, eCCType::AtkSpeedNesting, 1},
    };
    for (auto [node, kind, factor] : Sources)
        if (float value = Mastery(node); value != 0)
            _ccEntity->PushBuff({._rNo = int(node), ._ccType = kind, ._duration = 3, ._value1 = value * factor});
}

HitInfo RoleEntity::RollBaseAttack() {
    HitInfo hit = GetHitInfo(Blow::BaseAttack);
    if (RollRelics(RelicEffect::StunChance, RelicEffect::StunChanceWithGradeS))
        hit._ccData.push_back({eCCType::Stun, 1});
    hit._isChainThunder = Utils::Happens(Mastery(MasteryNode::ChainThunderChance));
    return hit;
}

Node& RoleEntity::ShowAtCenter(const std::string& effect, float angle, Node* parent) {
    Node& shown = EffectController::CreateFx(effect, parent);
    shown.SetRotation(angle);
    shown.SetWorldPosition(GetCenterPos());
    return shown;
}

// --- The four classes

void RoleEntity::AttackByGreatsword(HitInfo hit, float angle) {
    ORVSound::PlaySingleSound("yinxiao_juese_gongji_jian");
    hit._knockBackValue = BladeKnockBack;
    bool toTheLeft = GetPosition().x > _target->GetPosition().x;

    if (!Costume(RollingSlash)._have)
        _target->BeHit(hit);
    else if (auto* slash = ShowAtCenter("FXRollingSlash", angle, &GetNode()).Find<FXRollingSlash>())
        slash->Init(*this, hit, /*hideParticle=*/false);

    if (auto every = Costume(RedSlashEvery); every._have && every.GetValue() <= float(_skinAbility60AttackCount)) {
        RedSlash(std::move(hit), angle, toTheLeft);
        _skinAbility60AttackCount = 0;
    }
    ++_skinAbility60AttackCount;
}

void RoleEntity::RedSlash(HitInfo hit, float angle, bool toTheLeft) {
    constexpr float Spread = 5;  // degrees
    if (Utils::Happens(Costume(RedSlashStunChance).GetValue())) hit._ccData.push_back({eCCType::Stun, 2});

    Node& shown = ShowAtCenter("warrior_ability_2_red", angle + GameLoop::Get().random.Range(-Spread, Spread));
    shown.SetScale({toTheLeft ? -1.f : 1.f, 1});
    if (auto* slash = shown.Find<WarriorAbilityB>()) slash->Init(*this, hit);
}

void RoleEntity::AttackByDagger(HitInfo hit, float angle) {
    constexpr float OneInNine = 100 / 9.f;
    ORVSound::PlaySingleSound("yinxiao_juese_gongji_jian");

    int stacks = 1;
    if (Utils::Happens(Costume(TwoMorePoisonChance).GetValue())) stacks += 2;
    if (Utils::Happens(OneInNine)) stacks += ToWhole<int>(Costume(LuckyPoisonStacks).GetValue());
    hit._ccData.push_back({eCCType::Poison, stacks});
    hit._knockBackValue = BladeKnockBack;

    if (!Costume(RollingSpear)._have)
        _target->BeHit(hit);
    else if (auto* spear = ShowAtCenter("FXRollingSpear", angle, &GetNode()).Find<FXRollingSpear>())
        spear->Init(*this, hit);
}

void RoleEntity::ProcessAttackByBow(HitInfo hit, float angle) {
    constexpr float Speed = 45, TwangSeconds = .02f, Twang = .02f;
    constexpr Vec2 NockFacingRight{-.5f, .1f}, NockFacingLeft{-.25f, .33f};
    if (IsDeath()) return;

    ORVSound::PlaySingleSound("yinxiao_juese_gongji_gong");
    Utils::StartNewEarthQuake(TwangSeconds, /*delay=*/0, Twang);

    Node& shown = EffectController::CreateFx("Orvane_Archer_Base");
    shown.SetWorldPosition(GetCenterPos() + (GetDirection() == 1 ? NockFacingRight : NockFacingLeft));
    if (auto* arrow = shown.Find<RoleArrowEmissive>()) {
        arrow->InitArrow(*this, std::move(hit), angle, {.speed = Speed});
        arrow->_isSpear = Costume(PiercingArrows)._have;
    }
}

void RoleEntity::AttackByStaff(HitInfo hit) {
    ORVSound::PlaySingleSound("yinxiao_juese_gongji_dun");
    SkinAbilityData more = Costume(MorePiercingShots);
    int shots = 2 + ToWhole<int>(more.GetValue());

    // Every shot carries the frost of the whole volley.
    for (int i = 0; i < shots; ++i) hit._ccData.push_back({eCCType::Freeze, 2});

    for (int i = 0; i < shots; ++i) {
        Node& shown = EffectController::CreateFx("Orvane_Staff_Base");
        shown.SetWorldPosition(GetCenterPos());
        if (auto* shot = shown.Find<RoleArrowEmissive>()) {
            shot->InitGuidShot(*this, hit, _target->GetCenterPos());
            shot->_isSpear = more._have;
        }
    }
}

// --- The lunge

// His reach is a circle, but a blade swings sideways: the figure leaps to where it meets the target's body.
Vec2 RoleEntity::LungeAt(const Entity& target) const {
    constexpr float Sword = 1.15f, Dagger = .75f, Longest = 2.2f;  // world units
    if (_weaponType != eWeaponClass::Greatsword && _weaponType != eWeaponClass::Dagger) return {};

    float blade = _weaponType == eWeaponClass::Greatsword ? Sword : Dagger;
    float apart = blade + (target._hitColl ? target._hitColl->radius : 0);
    Vec2 way = target.GetPosition() - GetPosition();
    way.x -= float(GetDirection()) * apart;
    return way.AtMost(Longest);
}

void RoleEntity::ShowLunge() {
    constexpr float AimsUntil = .14f, StaysUntil = .42f;  // seconds into the animation
    constexpr float Out = 22, Back = 9;                   // how fast the way is made up, a second
    bool strikes = _state == eState::Attack && !_updateLock && _skeleton->Time() < StaysUntil;

    if (!strikes)
        _lunge = {};
    else if (_target && _skeleton->Time() < AimsUntil)
        _lunge = LungeAt(*_target);

    bool keepsOut = _solidBody && _solidBody->IsActive() && !IsJoystickMove();
    Vec2 wanted = keepsOut ? _solidBody->KeepOut(*this, _lunge) : _lunge;
    if (_shownLunge == wanted) return;

    float pace = (wanted != Vec2{} ? Out : Back) * std::max(_skeleton->speed, 1.f);
    _shownLunge = Lerp(wanted, _shownLunge, std::exp(-pace * GameClock::Get().Delta()));
    if (Distance(_shownLunge, wanted) < .01f) _shownLunge = wanted;

    for (Node* part : {&_skeleton->GetNode(), _goShadow.Get(), &_hpBar->GetNode()}) part->Shift(_shownLunge);
}
}
