#include "battle/collider_attack_controller.h"
#include "battle/text_damage.h"
#include "effects/effect_controller.h"
#include "stats/cc_type.h"
#include "support/casting_hero.h"

namespace Orvane {
namespace {
using Units = Battlefield;

TEST_F(Units, DamageIsShapedInOrder) {
    struct Case {
        const char* what;
        const char* target;
        HitInfo hit;
        int64_t lost;
    };

    const Case cases[] = {
        {"defence leaves 1", "Monster", {._damage = 100}, 1},
        {"true damage", "Monster", {._damage = 100, ._trueDamage = true}, 100},
        {"bonus before defence", "Monster", {._damage = 100, ._bossDamagePer = 9, ._monsterDamagePer = 1}, 50},
        {"a boss's own bonus", "Boss", {._damage = 100, ._bossDamagePer = 2, ._monsterDamagePer = 9}, 150},
        {"health share after the minimum", "Boss", {._damage = 100, ._hpPerDamage = .25f}, 251},
        {"final share last", "Boss", {._damage = 250, ._hpPerDamage = .25f, ._finalDamagePer = 1}, 700},
        {"not frozen", "Monster", {._damage = 200, ._moveNotDamage = 1, ._frostDamage = 1}, 50},
        {"outright death", "Monster", {._damage = 1, ._forceNormalMonsterDeath = true}, 1000},
        {"spares a boss", "Boss", {._damage = 1, ._forceNormalMonsterDeath = true}, 1},
    };
    for (const Case& one : cases) {
        Entity& unit = Spawn(one.target, {}, {.defense = 150, .hp = 1000});
        EXPECT_EQ(unit.BeHit(HitInfo(one.hit)), one.lost == 1000) << one.what;
        EXPECT_EQ(1000 - unit.GetHp(), one.lost) << one.what;
    }
}

TEST_F(CastingHero, TheCardsOfTheWoodSaveHimOneBlowInTen) {
    UseCards("area_2");
    for (auto [prefab, blows] : {std::pair{"Monster", 9}, {"Boss", 10}}) {
        Entity& unit = Spawn(prefab);
        for (int blow = 1; blow <= blows; ++blow) EXPECT_EQ(unit.BeHit(Hit(100)), blow == blows) << prefab << blow;
    }
}

TEST_F(Units, OnlyTheHerosCriticalHitsHurtMore) {
    Stat sharp{.attack_damage = 100, .hp = 1000, .critical_rate = 100, .critical_power = 125};
    Entity& hero = Spawn("Hero", {}, sharp);
    Entity& monster = Spawn("Monster", {}, sharp);

    monster.BeHit(hero.GetHitInfo(Blow::BaseAttack));
    hero.BeHit(monster.GetHitInfo());
    EXPECT_EQ(monster.GetHp(), 875);
    EXPECT_EQ(hero.GetHp(), 900);
}

TEST_F(Units, EachTargetWorksOnItsOwnCopyAndTheCallbackComesOnce) {
    int calls = 0;
    HitInfo hit{._damage = 100, ._monsterDamagePer = 1, ._hitCallBack = [&] { ++calls; }};
    for (int i = 0; i < 3; ++i) {
        Entity& monster = Spawn("Monster");
        monster.BeHit(hit);
        EXPECT_EQ(monster.GetHp(), 800);
    }
    EXPECT_EQ(calls, 1);
}

TEST_F(Units, NumbersThatComeTogetherStartApart) {
    constexpr size_t blows = 6;
    Entity& monster = Spawn("Monster");
    for (size_t i = 0; i < blows; ++i) monster.BeHit(Hit(10));

    std::set<float> heights;
    for (const Node* node : ORVObjectPool::Instance()->GetNode().Children())
        if (node->IsActive() && node->Find<TextDamage>()) heights.insert(node->Position().y);
    EXPECT_EQ(heights.size(), blows);
}

TEST_F(Units, AUnitDiesOnceHoweverHitsNest) {
    Entity& monster = Spawn("Monster");
    int deaths = 0;
    monster.CallBackDeath([&](Entity&) { ++deaths; });

    HitInfo hit = Hit(600);
    hit._hitCallBack = [&] { EXPECT_TRUE(monster.BeHit(Hit(600))); };
    EXPECT_FALSE(monster.BeHit(hit));
    EXPECT_FALSE(monster.BeHit(Hit(600)));
    EXPECT_EQ(deaths, 1);

    // Its next life knows nothing of those who waited for this death.
    loop.Advance(1);
    ASSERT_EQ(&Spawn("Monster"), &monster);
    monster.BeHit(Hit(1000));
    EXPECT_EQ(deaths, 1);
}

TEST_F(Units, DrainAndReflectionReachTheAttacker) {
    Entity& hero = Spawn("Hero", {}, {.hp = 1'000'000'000'000});
    Entity& boss = Spawn("Boss", {}, {.hp = 1'000'000'000'000});
    hero._hp = 1;
    boss.BeHit({._entity = hero, ._damage = int64_t(1) << 36, ._hpDrain = .5f});
    EXPECT_EQ(hero.GetHp(), 1 + (int64_t(1) << 35));

    int64_t before = boss.GetHp();
    int64_t own = hero.GetHp();
    hero._reflectHitInfo = std::make_shared<HitInfo>(Hit(70, &hero));
    hero._protectPer = 1.5f;
    hero.BeHit(Hit(500, &boss));
    EXPECT_EQ(boss.GetHp(), before - 70);
    EXPECT_EQ(hero.GetHp(), own) << "more than full protection does not heal";
}

TEST_F(Units, PoisonBurstsForAllItsStacks) {
    Entity& monster = Spawn("Monster");
    monster.BeHit({._ccData = {{eCCType::Poison, 3}}});
    EXPECT_EQ(monster.GetHp(), 1000);

    monster.BeHit({._damage = 100, ._poisonBoom = true});
    EXPECT_EQ(monster.GetHp(), 700);
    EXPECT_FALSE(monster.Has(eCCType::Poison));
}

TEST_F(Units, AKnockBackLocksOnlyWhileItMoves) {
    Entity& hero = Spawn("Hero");
    Entity& monster = Spawn("Monster", {1, 0});
    HitInfo push{._entity = hero, ._damage = 1, ._knockBackValue = 2};

    monster.BeHit(push);
    EXPECT_TRUE(monster._updateLock);
    loop.Advance(.2);
    EXPECT_NEAR(monster.GetPosition().x, 3, .1f);
    EXPECT_FALSE(monster._updateLock);

    // A pull that runs already, and ends in the middle of the field.
    int arrivals = 0;
    monster.ForceMove({0, 0}, 10, 1, [&] { ++arrivals; });
    monster.BeHit(push);
    loop.Advance(1);
    EXPECT_EQ(arrivals, 1);
    EXPECT_FALSE(monster._updateLock);

    monster.ForceMove({50, 0}, 100, 5, [&] { ++arrivals; });
    loop.Advance(.5);
    EXPECT_EQ(monster.GetPosition().x, 33) << "the wall";
    EXPECT_EQ(arrivals, 2);
}

TEST_F(Units, RegenerationComesInWholePoints) {
    for (auto [rate, healed] : {std::pair{5.f, 5}, {19.f, 19}, {25.f, 25}, {.5f, 0}}) {
        Entity& monster = Spawn("Monster", {}, {.hp = 1000, .hp_recover_rate = rate});
        monster._hp = 100;
        loop.Advance(1.05);
        EXPECT_EQ(monster.GetHp(), 100 + healed) << rate;
    }

    Entity& restless = Spawn("Monster", {}, {.hp = 1000});
    restless._hp = 100;
    for (float rate : {5, 10, 5, 10, 5, 10, 5, 10}) {
        restless._stats.hp_recover_rate = rate;
        loop.Advance(.5);
    }
    EXPECT_NEAR(restless.GetHp(), 100 + 30, 1);
}

TEST_F(Units, AnimationsFollowLocksAndStuns) {
    Entity& monster = Spawn("Monster");
    monster.SetAnimation(eState::Attack);
    loop.Advance(1.1);
    EXPECT_EQ(monster._state, eState::Idle);

    monster._ccEntity->PushCnt(eCCType::Stun, 1);
    monster.SetAnimation(eState::Attack);
    EXPECT_EQ(monster._state, eState::Attack);
    EXPECT_EQ(monster._skeleton->Playing(), "Stun");

    monster.animationLock = true;
    monster.BeHit(Hit(1000));
    EXPECT_EQ(monster._skeleton->Playing(), "Death");
    loop.Advance(1);
    EXPECT_EQ(CountOut("Monster"), 0);
}

TEST_F(Units, TheNearestTargetIsTheFirstOfEqualsWithinTheLimit) {
    Entity& hero = Spawn("Hero", {1, 0});
    Entity& first = Spawn("Monster", {16, 0});
    Entity& second = Spawn("Monster", {-14, 0});
    auto units = ORVEntity::Instance();
    const Lease<Entity> struck[] = {first};

    EXPECT_EQ(units->GetTarget(hero, {.distanceLimit = 15}), &first);
    EXPECT_EQ(units->GetTarget(hero, {.distanceLimit = 14.99f}), nullptr);
    EXPECT_EQ(units->GetTarget(hero, {.myPos = Vec2{-1, 0}}), &second);
    EXPECT_EQ(units->GetTarget(hero, {.exceptEntity = struck}), &second);
    for (int i = 0; i < 8; ++i)
        EXPECT_EQ(units->GetTarget(hero, {.type = eTargetFindType::Radnom, .exceptEntity = struck}), &second);
    EXPECT_EQ(units->GetTarget(first), &hero);
}

TEST_F(Units, KillingAllGetsThoseThatHaveJustRisen) {
    Spawn("Monster");
    ORVMonsterPool::Instance()->PopFromPool("Monster").Find<Entity>()->_stats.hp = 1000;
    for (Node* unit : ORVMonsterPool::Instance()->GetNode().Children()) unit->SetActive(true);

    ORVEntity::Instance()->EntityEnemyAllKill();
    loop.Advance(1);
    EXPECT_TRUE(ORVEntity::Instance()->_enemyTeamList.empty());
    EXPECT_EQ(CountOut("Monster"), 0);
}

TEST_F(Units, AnAreaFindsWhoStandsInItEvenWhenFramesAreSlow) {
    Entity& hero = Spawn("Hero");
    Entity& monster = Spawn("Monster", {1, 0}, {.hp = 1000});
    After(0, [&] { ColliderAttackController::CreateCollider(hero, Hit(100), {.collSize = 2}); });
    for (int frames = 0; frames < 3; ++frames) loop.Frame(GameLoop::LongestFrame);
    EXPECT_EQ(monster.GetHp(), 900);
}

TEST_F(Units, AreasStrikeOnceOrAgainAndAgain) {
    Entity& hero = Spawn("Hero");
    Entity& boss = Spawn("Boss", {1, 0});
    Entity& outside = Spawn("Monster", {5, 0});
    for (int i = 0; i < 2; ++i) Spawn("Monster", {0, 1}, {.hp = 10});

    int kills = 0;
    ColliderAttackController::CreateCollider(hero, Hit(100), {.collSize = 2, .onKill = [&] { ++kills; }});
    loop.Advance(1);
    EXPECT_EQ(boss.GetHp(), 900);
    EXPECT_EQ(kills, 1);
    EXPECT_EQ(CountOut("ColliderAttackController"), 0);

    ColliderAttackController::CreateCollider(hero, Hit(100))->GetNode().SetPosition({7, .7f});
    loop.Advance(1);
    EXPECT_EQ(outside.GetHp(), 1000) << "the radius of its last use is forgotten";

    ColliderAttackController::CreateCollider(hero, Hit(100), {.collSize = 2, .update = true, .duration = .5f});
    loop.Advance(1.25);
    EXPECT_EQ(boss.GetHp(), 600);
    EXPECT_EQ(hero.GetHp() + outside.GetHp(), 2000);
}

TEST_F(Units, AKillThatEndsTheStageInTheMiddleOfAStrikeLetsEachDieOnce) {
    Entity& hero = Spawn("Hero");
    std::vector<Entity*> monsters;
    for (int i = 0; i < 4; ++i) monsters.push_back(&Spawn("Monster", {1, 0}));
    Lease<ColliderAttackController> area =
        ColliderAttackController::CreateCollider(hero, Hit(1000), {.collSize = 2, .update = true});

    int deaths = 0;
    monsters[1]->CallBackDeath([&](Entity&) {
        ++deaths;
        area->RemoveCollider();
        ORVEntity::Instance()->EntityEnemyAllKill();
    });
    monsters[0]->CallBackDeath([&](Entity&) { ++deaths; });
    loop.Advance(2);
    EXPECT_EQ(deaths, 2);
    EXPECT_EQ(CountOut("Monster") + CountOut("ColliderAttackController"), 0);
}

TEST_F(Units, EffectsGoBackByTimeOrWithTheirOwnerButNeverInTheirNextUse) {
    Entity& monster = Spawn("Monster");
    EffectController::CreateFx("FXSleep", nullptr, monster);
    Node& timed = EffectController::CreateFx("FXSmoke");
    loop.Advance(2);
    ORVPool::PushToPool(timed);
    ASSERT_EQ(&EffectController::CreateFx("FXSmoke"), &timed);
    loop.Advance(2);
    EXPECT_EQ(CountOut("FXSmoke") + CountOut("FXSleep"), 2);

    ORVPool::PushToPool(monster.GetNode());
    loop.Advance(2);
    EXPECT_EQ(CountOut("FXSmoke") + CountOut("FXSleep"), 0);
}

TEST_F(Units, AMissingEffectIsLoggedOnceAndHasAStandIn) {
    expectedErrors = 1;
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(EffectController::CreateFx("FXNobodyDrew").IsActive());
    EXPECT_TRUE(log.Has("pool=FXNobodyDrew is null"));
}
}
}
