// Whom a master calls onto the field: bees and their combs, goats, eggs, and its own likenesses.
#include "battle/fight.h"
#include "battle/wall.h"
#include "comb_honey.h"
#include "data/tables/spec_data_controller.h"
#include "dungeon_master_boss.h"
#include "effects/effect_controller.h"
#include "effects/orv_sound.h"
#include "egg_condor.h"
#include "enemies/ability_entity_boss.h"
#include "enemies/monsters.h"
#include "engine/game_loop.h"
#include "engine/ui/motions.h"
#include "master_band.h"

namespace Orvane {
namespace {
const std::string SwarmSound = "yinxiao_laoban_nüwangfeng_chanluanfeng";

int64_t ShareByOption(int64_t whole, std::string_view option) {
    return Utils::PercentOf(whole, SpecDataController::GetOptionValue(option));
}

Vec2 InsideArena(Vec2 place) { return Wall::Stop({}, place); }

Vec2 PlaceNearHero() {
    Random& random = GameLoop::Get().random;
    float radius = random.Range(11.f, 13.f);
    return InsideArena(Fight::Hero()->GetPosition() + random.InCircle(radius));
}

void PuffAt(Vec2 place) { EffectController::CreateFx("FXBossGoat_Trick").SetWorldPosition(place); }
}

void DungeonMasterBoss::SpawnFX(Vec2 pos) {
    Node& marker = EffectController::CreateFx("FXReturn");
    marker.SetScale(.5f);
    marker.SetWorldPosition(pos);
}

Vec2 DungeonMasterBoss::ScatterAround(Vec2 place) {
    Random& random = GameLoop::Get().random;
    float x = random.Range(-2.5f, 2.5f);
    return InsideArena(place + Vec2{x, random.Range(-2.f, 2.f)});
}

// --- Bees and goats

Entity& DungeonMasterBoss::Summon(const Brood& brood, Vec2 offset) {
    Vec2 place = ScatterAround(_entity->GetPosition() + offset);
    SpawnFX(place);
    return Utils::CreateMonster(brood.monster, ShareByOption(_entity->GetMaxHp(), brood.hpOption),
                                ShareByOption(_entity->GetDamage(), brood.attackOption), place);
}

void DungeonMasterBoss::SummonNormalBees(int summonCount) {
    ORVSound::PlaySingleSound(SwarmSound);
    for (const char* kind : {"EntityEnemyBeeNormal_1", "EntityEnemyBeeNormal_2"})
        for (int i = 0; i < summonCount; ++i) Summon({kind, "MASTER_NORMAL_BEE_HP_PER", "MASTER_NORMAL_BEE_ATK_PER"});
}

void DungeonMasterBoss::SummonArcherBees(int summonCount) {
    constexpr float wayBehind = 7;
    Vec2 behind = (_entity->GetPosition() - Fight::Hero()->GetPosition()).Normalized() * wayBehind;

    ORVSound::PlaySingleSound(SwarmSound);
    for (int i = 0; i < summonCount; ++i)
        Summon({"EntityEnemyBeeArcher_1", "MASTER_ARCHER_BEE_HP_PER", "MASTER_ARCHER_BEE_ATK_PER"}, behind);
}

void DungeonMasterBoss::SummonPoisonBees(int summonCount) {
    ORVSound::PlaySingleSound(SwarmSound);
    for (int i = 0; i < summonCount; ++i)
        Summon({"EntityEnemyBeePoison_1", "MASTER_POISON_BEE_HP_PER", "MASTER_POISON_BEE_ATK_PER"});
}

void DungeonMasterBoss::SummonCombs(int summonCount) {
    ORVSound::PlaySingleSound(SwarmSound);
    for (int i = 0; i < summonCount; ++i) {
        Entity& unit = Summon({"EntityEnemyBeeHive_1", "MASTER_HONEY_COMB_HP_PER", "MASTER_DEFENDER_BEE_ATK_PER"});
        if (auto* comb = unit.Find<CombHoney>()) {
            comb->SetHpMaxDefender(ShareByOption(_entity->GetMaxHp(), "MASTER_DEFENDER_BEE_HP_PER"));
            comb->StartSpawn(*_entity);
        }
    }
}

void DungeonMasterBoss::SummonGoats(int summonCount) {
    constexpr int goatsToAMaster = 5;
    ORVSound::PlaySingleSound("yinxiao_guaiwu_laoban_nengli_jijide");
    for (int i = 0; i < summonCount; ++i) {
        Utils::CreateMonster("EntityEnemyGoatSmall", _entity->GetMaxHp() / goatsToAMaster, _entity->GetDamage(),
                             ScatterAround(_entity->GetPosition()));
    }
}

// --- Eggs

Routine DungeonMasterBoss::FlyWithEggs(int summonCount) {
    constexpr float flightSeconds = 3, secondsBetweenEggs = .75f, side = 15;
    Hold(eState::Move, Pose::Looped);
    _entity->_updateLock = true;

    Vec2 goal{_entity->GetPosition().x > 0 ? -side : side, float(GameLoop::Get().random.Range(-4, 6))};
    _entity->UpdateTargetLook(goal);
    _flight = MoveTo(GetNode(), goal, flightSeconds).Ease(Ease::Linear).OnUpdate([this] { _entity->RefreshOrder(); });
    ORVSound::PlaySingleSound("yinxiao_laoban_tuying_dan_chuxian");

    int64_t hp = ShareByOption(Fight::Hero()->GetDamage(), "MASTER_CONDOR_EGG_HP_PER");
    int64_t damage = ShareByOption(_entity->GetDamage(), "MASTER_CONDOR_EGG_ATK_PER");
    for (int i = 0; i < summonCount; ++i)
        enabled.Start([=, this] { return ProcessSummonEggs(float(i) * secondsBetweenEggs, hp, damage); });
    co_await Seconds(flightSeconds);

    // The storm's pose may have begun in the air.
    if (_entity->_state == eState::Move) Release();
    _entity->LetGo();
}

Routine DungeonMasterBoss::ProcessSummonEggs(float delay, int64_t hp, int64_t dmg) {
    if (delay > 0) co_await Seconds(delay);

    Random& random = GameLoop::Get().random;
    float x = random.Range(-.25f, .025f);
    Vec2 place = _entity->GetPosition() + Vec2{x, random.Range(-.25f, .25f)};
    SpawnFX(place);
    if (auto* egg = Utils::CreateMonster("EntityEnemyEggCondor_1", hp, dmg, place).Find<EggCondor>()) egg->Init();
}

// --- The cloning trick

Routine DungeonMasterBoss::SummonClones(int summonCount) {
    constexpr float gatheringSeconds = 2, bowSeconds = 1;
    for (const auto& clone : std::exchange(clones, {})) {
        if (!clone || clone->IsDeath()) continue;
        PuffAt(clone->GetPosition());
        clone->ForceDeath();
    }

    Find<AbilityEntityBoss>()->SetUpdateAbilityLock(true);
    Hold(eState::Spell_2);
    ORVSound::PlaySingleSound("yinxiao_laoban_shanyang_kelong_kaishi");
    co_await Seconds(gatheringSeconds);

    for (int i = 0; i < summonCount; ++i) {
        Entity& clone = Utils::CreateMonster(GetPrefabName() + "_Clone", _entity->GetMaxHp(), _entity->GetDamage(),
                                             PlaceNearHero());
        clone._hp = _entity->_hp;
        clone.RefreshHealthPointBar();
        clone._skeleton->Wear(Utils::GetMasterBand() == 3 ? "03" : "02");
        clone.SetAnimation(eState::Spell_1, {.loop = false});
        clone.animationLock = true;
        PuffAt(clone.GetPosition());
        clones.push_back(clone);
    }
    ORVSound::PlaySingleSound("yinxiao_laoban_shanyang_kelong_chuxian");
    SetRandomPositionNearRole();
    Hold(eState::Spell_1);
    co_await Seconds(bowSeconds);

    Release();
    for (const auto& clone : clones)
        if (clone) clone->animationLock = false;
}

void DungeonMasterBoss::SetRandomPositionNearRole() {
    PuffAt(_entity->GetPosition());
    GetNode().SetPosition(PlaceNearHero());
    PuffAt(_entity->GetPosition());
}
}
