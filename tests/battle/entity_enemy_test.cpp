/*
 * Lets summoned enemies fight, die and be weakened on a field with a hero, and checks what the
 * hero loses and what the game is told. Time is moved by hand, so blows are counted over exact
 * spans. The fixture listens to the game's own events, and a test compares these counts with the
 * player's stored totals. Whatever a test leaves on the field keeps fighting, which is why several
 * remove their enemies before they measure.
 */
#include "battle/entity_enemy.h"
#include "core/event_manager.h"
#include "data/save/abilities/weapon_proficiency.h"
#include "data/save/game_play_data.h"
#include "data/save/growth/relic_effect.h"
#include "data/save/growth/relics_data_set.h"
#include "data/tables/spec_data_controller.h"
#include "events/season_event_system.h"
#include "missions/task_system.h"
#include "stats/cc_type.h"
#include "support/hero_field.h"

namespace Orvane {
namespace {
// Adds counters for what the game announces when an enemy falls, beside the health that the hero
// has lost.
class Enemies : public HeroField {
protected:
    Enemies() {
        // The listeners write into the fixture, so their subscriptions are kept in a member and
        // live as long as it does. The middle boss event brings a running total and is stored; the
        // kills and beasts come as amounts and are added up.
        auto events = OrvaneGameEventManager::Instance();
        _heard.push_back(player->GetGamePlayData().OnUpdateTotalKillCount.Subscribe([this] { ++deaths; }));
        _heard.push_back(
            events->RegisterEventHandler(TriggerEvent::MiddleBossKillCount, [this](int n) { middleBosses = n; }));
        _heard.push_back(main->GetTaskSystem().OnNormalMonsterKillCountAdded.Subscribe([this](int n) { kills += n; }));
        _heard.push_back(main->EventSystem().OnBeastKillCountAdded.Subscribe([this](int n) { beasts += n; }));
    }

    static float TimeScale() { return GameClock::Get().scale.Current(); }

    int deaths = 0, middleBosses = 0, kills = 0, beasts = 0;

private:
    std::vector<Subscription> _heard;
};

TEST_F(Enemies, EveryKindWalksUpAndStrikesOnceInTwoSeconds) {
    // The tenth kind fights with hurricanes that strike in another rhythm, so the loop ends before
    // it and the next test takes it.
    constexpr int WithHurricanes = 10;
    for (int kind = 1; kind < WithHurricanes; ++kind) {
        Entity& monster = Summon("EntityEnemy" + std::to_string(kind), {8, 3});
        int64_t before = Lost();
        // Measures from the first blow and not from the spawn, since the kinds take different
        // times to walk up.
        ASSERT_TRUE(PlayUntil([&] { return Lost() > before; }, 8)) << kind;

        loop.Advance(9);
        // The blow that ended the wait and those after 2, 4, 6 and 8 seconds make five. The next
        // would come at 10, after the span of 9.
        EXPECT_EQ(Lost() - before, 5 * EnemyAttack) << kind;
        // Removed before the next kind comes, so that its blows are not mixed with these.
        monster.ForceDeath();
        loop.Advance(3);
    }
}

TEST_F(Enemies, AHurricaneStaysWhereItWasSentAndGoesWithItsSender) {
    Entity& monster = Summon("EntityEnemy10", {2, 0});
    ASSERT_TRUE(PlayUntil([] { return CountOut("FXHurricane") == 1; }, 2));
    // Keeps the enemy from acting, so it neither walks back nor sends another hurricane. Moved far
    // away, it shows that the hurricane does not follow its sender.
    monster._updateLock = true;
    monster.SetAnimation(eState::Idle);
    monster.GetNode().SetPosition({20, 0});

    loop.Advance(.9);
    EXPECT_EQ(Lost(), 0);
    loop.Advance(2.5);
    EXPECT_EQ(Lost(), 3 * EnemyAttack);

    Kill(monster);
    loop.Advance(1);
    EXPECT_EQ(CountOut("FXHurricane"), 0);
}

TEST_F(Enemies, TheBallOfADeadOneFliesOnToWhereItsBlowComes) {
    Spawn("Monster", {30, 0});  // on an empty field nothing hurts the hero anyway
    Entity& monster = Summon("EntityEnemy3", {3, 0});
    ASSERT_TRUE(PlayUntil([] { return CountOut("JumpSphere") == 1; }, 3));
    Kill(monster);
    loop.Advance(1.4);
    EXPECT_FALSE(monster.IsActive());
    // The enemy has already left the field here while its ball is still on the way. The blow
    // belongs to the ball's landing, which falls within the next .2 seconds.
    EXPECT_EQ(CountOut("JumpSphere"), 1);
    EXPECT_EQ(Lost(), 0);

    loop.Advance(.2);
    EXPECT_EQ(CountOut("JumpSphere"), 0);
    EXPECT_EQ(Lost(), EnemyAttack);
}

TEST_F(Enemies, WhatADeathPaysDependsOnRankAndStage) {
    // What one death must bring: the gold, the kills and beasts that are announced, and whether
    // the clock stops.
    struct Case {
        const char* prefab;
        eStageType stage;
        uint64_t gold;
        int kills, beasts;
        bool stopsTime;
    };

    // An ordinary enemy and a boss pay in the wave stage, the boss ten times as much. In the other
    // stages here there is neither gold nor an announced kill. Time stops for the bosses of the
    // wave and Eq stages but not for that of the relics.
    const Case cases[] = {
        {"EntityEnemy1", eStageType::Wave, 100, 1, 0, false}, {"Boss1", eStageType::Wave, 1000, 1, 1, true},
        {"EntityEnemy1", eStageType::Stone, 0, 0, 0, false},  {"BossEq1", eStageType::Eq, 0, 0, 0, true},
        {"BossEq1", eStageType::Relics, 0, 0, 0, false},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.prefab + std::string(NameOf(one.stage)));
        game._stageType = one.stage;
        player->SetGold(0);
        // The heard counts begin anew with each case, but the player's own totals run on and are
        // checked after the loop.
        deaths = kills = beasts = 0;

        EXPECT_TRUE(Kill(Summon(one.prefab, {9, 0})));
        EXPECT_EQ(player->GetCurrency(CurrencyType::GOLD), one.gold);
        EXPECT_EQ(std::tuple(deaths, kills, beasts), std::tuple(1, one.kills, one.beasts));
        EXPECT_EQ(TimeScale() == 0, one.stopsTime);
        // Long enough for the clock to recover from a stop and for the body to disappear, so the
        // next case begins at full speed on an empty field.
        loop.Advance(6);
        EXPECT_EQ(CountOut(one.prefab), 0);
    }
    // Over all five cases: two ordinary enemies and three bosses, whether or not their stage paid.
    EXPECT_EQ(player->GetMonsterKillCnt(), 2u);
    EXPECT_EQ(player->GetMidBossKillCnt(), 3u);
    EXPECT_EQ(player->GetWeaponProficiency(player->WeaponClass())->exp, 50);
}

TEST_F(Enemies, AForcedDeathIsHeardButPaysNothing) {
    Entity& boss = Summon("Boss1", {9, 0});
    int heard = 0;
    // The callback on the enemy itself still comes with a forced death, which is how its owner
    // learns that it is gone. The kill counts and the clock must not notice.
    boss.CallBackDeath([&](Entity&) { ++heard; });

    boss.ForceDeath();
    loop.Advance(.3);
    EXPECT_EQ(boss._skeleton->color.a, 0);
    EXPECT_EQ(std::tuple(heard, deaths, player->GetMidBossKillCnt(), TimeScale()), std::tuple(1, 0, 0u, 1.f));
}

TEST_F(Enemies, TimeCreepsBackAfterABossAndThenItCounts) {
    SetOptions({{"FIRST_BOSS_OPEN_STAGE", 0}});
    Kill(Summon("Boss1", {9, 0}));
    loop.Advance(2.5);
    // Time climbs from a standstill over about five seconds, so half of its speed is back after
    // 2.5.
    EXPECT_NEAR(TimeScale(), .5f, .02f);
    loop.Advance(2.7);
    EXPECT_EQ(TimeScale(), 1);
    // Full speed is back, but the boss has not been reported yet; that follows within the next .3
    // seconds.
    EXPECT_EQ(middleBosses, 0);
    loop.Advance(.3);
    EXPECT_EQ(middleBosses, 1);

    // The pause outranks the slow motion and is held until the end of the test. With no recovery
    // to wait for, the second boss is counted at once.
    auto pause = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    Kill(Summon("Boss1", {9, 0}));
    EXPECT_EQ(middleBosses, 2);
}

TEST_F(Enemies, ABossThatIsShownTwiceIsWeakenedOnce) {
    ChangeTables([](GameSpec& spec) {
        // The table holds a single relic, so the random draw below has no other choice.
        spec.spec_relics = {{.id = 1, .stats_1 = int(RelicEffect::BossWeakenPer), .n_value_1 = 25, .grade = 1}};
    });
    player->GetRelicsDataSet().CreateRandomRelic();
    Entity& monster = Summon("EntityEnemy1", {9, 0});
    Entity& boss = Summon("Boss1", {9, 0});
    // Hidden and shown again, the boss goes through its appearance a second time. A quarter off
    // 100 leaves 75; taken twice it would be less. The ordinary enemy keeps its 100.
    boss.GetNode().SetActive(false);
    loop.Advance(1);
    boss.GetNode().SetActive(true);
    loop.Advance(1);

    EXPECT_EQ(boss.GetDamage(), 75);
    EXPECT_EQ(monster.GetDamage(), 100);
}

TEST_F(Enemies, AMissingOneIsLoggedOnceAndItsStandInFights) {
    // Three are summoned but two names are missing, and the repeated one is logged just the first
    // time.
    expectedErrors = 2;
    for (const char* name : {"EntityEnemy99", "EntityEnemy99", "BossEq99"}) {
        Entity& standIn = Summon(name, {2, 0});
        int64_t before = Lost();
        EXPECT_TRUE(PlayUntil([&] { return Lost() > before; }, 5)) << name;
        EXPECT_EQ(standIn.IsBoss(), name[0] == 'B');
        EXPECT_TRUE(Kill(standIn));
    }
}

TEST_F(Enemies, OneThatIsFrozenWhileItLandsIsSeenInIceWhichBreaksWhenItDies) {
    Entity& monster = Summon("EntityEnemy1", {9, 0});
    // Frozen right after the summoning, while it is still appearing. The ice must end up at its
    // feet and fully opaque, not stay where and as faint as the enemy was at that moment.
    monster.BeHit({._ccData = {{eCCType::Freeze, 2}}});
    loop.Advance(1);
    const Node& ice = *monster._ccEntity->GetNode().FindChild("FXSleep");
    EXPECT_NEAR(Distance(ice.WorldPosition(), monster.GetPosition()), 0, .01f);
    EXPECT_NEAR(ice.WorldPlace().a, 1, .01f);

    Kill(monster);
    // The ice must go with its enemy and leave the breaking effect in its place; it belongs to a
    // pool and would otherwise be seen standing around.
    EXPECT_EQ(CountOut("FXSleep"), 0);
    EXPECT_EQ(CountOut("FXSleepHit"), 1);
}

TEST_F(Enemies, NobodyFallsOnceTheHeroIsDead) {
    Entity& monster = Summon("EntityEnemy1", {9, 0});
    // Sets the health directly, so the hero counts as dead without the course of a real death. The
    // enemy must then refuse the damage altogether and keep its full health.
    hero._hp = 0;
    EXPECT_FALSE(Kill(monster));
    EXPECT_EQ(monster.GetHp(), EnemyHp);
}

TEST_F(Enemies, OneThatIsSentToTheStonePassesTheHeroBy) {
    // Another hero figure serves as the stone. It stands on the far side, so the enemy has to go
    // past the real hero to reach it.
    Entity& stone = Spawn("Hero", {-6, 0});
    static_cast<EntityEnemy&>(Summon("EntityEnemy1", {3, 0})).SetStoneTarget(stone);
    loop.Advance(4);
    EXPECT_EQ(stone.GetHp(), 900);
    EXPECT_EQ(Lost(), 0);
}

TEST_F(Enemies, ADummyStandsWithoutHealth) {
    Entity& dummy = Summon("Dummy", {5, 0});
    // The hit is refused although it is twice what an enemy has. The dummy's health reads 0 all
    // along, which must not be taken for death.
    EXPECT_FALSE(dummy.BeHit(Hit(2 * EnemyHp)));
    loop.Advance(1);
    EXPECT_EQ(dummy.GetHp(), 0);
    EXPECT_FALSE(dummy.IsDeath());
    EXPECT_EQ(dummy.GetPosition().x, 5);
}

TEST_F(Enemies, ABeesStingIsWeakAndLeavesPoison) {
    SetOptions({{"MASTER_POISON_DURATION", 3}});
    Entity& bee = Utils::CreateMonster("PoisonBee", EnemyHp, 250, {1, 0});
    ASSERT_TRUE(PlayUntil([&] { return Lost() > 0; }, 2));
    // The bee was made with an attack of 250, yet the sting takes 7. The poison it leaves has
    // three units, as many as the option above sets.
    EXPECT_EQ(Lost(), 7);
    EXPECT_EQ(hero._ccEntity->GetCnt(eCCType::StingerPoison), 3);

    bee.ForceDeath();
    // The bee is removed so that the poison alone hurts, and a distant enemy keeps the field from
    // being empty, as the hero would lose nothing then.
    Summon("EntityEnemy1", {30, 0});
    loop.Advance(3.5);
    // The sting and three strikes of poison, 7 each, make 28.
    EXPECT_EQ(Lost(), 4 * 7);
}

TEST_F(Enemies, AMarkedOneTakesItsNeighboursAlong) {
    Entity& marked = Summon("EntityEnemy1", {20, 0});
    Entity& near = Summon("EntityEnemy1", {20, 3});
    Entity& far = Summon("EntityEnemy1", {20, -6});
    // The mark carries the hit it will deal later, with the hero as its source. It goes off when
    // the marked enemy dies, whatever killed it.
    HitInfo mark{._ccData = {{eCCType::DeathBoom, 1, std::make_shared<HitInfo>(Hit(300, &hero))}}};
    marked.BeHit(mark);
    Kill(marked);
    loop.Advance(2);

    // The neighbour 3 away takes the 300 and the one 6 away nothing, so the reach of the blast
    // lies between the two.
    EXPECT_EQ(near.GetHp(), EnemyHp - 300);
    EXPECT_EQ(far.GetHp(), EnemyHp);
    EXPECT_EQ(CountOut("FXDeathBoom"), 0);
}
}
}
