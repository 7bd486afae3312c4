#include "mates/ghost_entity.h"

#include "core/event_manager.h"
#include "mates/mate_entity.h"
#include "stage/orv_game.h"
#include "stats/cc_type.h"
#include "support/hero_field.h"

namespace Orvane {
namespace {
using enum eMateElemType;

// The hero's attack is 1000, and he does nothing but aim at the enemy that came last.
class Ghosts : public HeroField {
protected:
    Ghosts() {
        main->GetRoleStatSystem().SetCachedValue({.attack_damage = 1000, .hp = 12000});
        hero.ResetEntity();
        hero._updateLock = true;
        game._isPlaying = true;
    }

    GhostEntity& Wear(int id, int grade, eMateElemType element = None) {
        GhostEntity& ghost = Prefabs::Get().Make<GhostEntity>(fmt::format("Ghost{}", id), &game.GetNode(), false);
        ghost._mateGrade = grade;
        ghost._elementType = int(element);
        ghost._tsTarget = hero._mateSlot.at(0);
        ghost.GetNode().SetActive(true);
        return ghost;
    }

    // With the species that only shields.
    GhostEntity& Wear(eMateElemType element) { return Wear(2, 6, element); }

    Entity& Enemy(Vec2 place, int64_t hp = 100'000'000) {
        Entity& enemy = Spawn("Monster", place, {.hp = hp});
        hero._target = enemy;
        return enemy;
    }

    static int64_t Lost(const Entity& unit) { return unit.GetMaxHp() - unit.GetHp(); }

    static void Send(auto event, int times = 1) {
        for (int i = 0; i < times; ++i) OrvaneGameEventManager::SendEvent(event, 0);
    }

    static void PullEveryTrigger() {
        Send(WaveEvent::WaveStart);
        for (auto event : {RoleActionEvent::Attack, RoleActionEvent::Ability, RoleActionEvent::Hit}) Send(event, 10);
    }

    static std::vector<std::string> ShownFromPool() {
        std::vector<std::string> names;
        for (Node* node : ORVObjectPool::Instance()->GetNode().Children())
            if (node->IsActive()) names.push_back(node->name);
        return names;
    }
};

TEST_F(Ghosts, CountTheirTriggerAnewWithEachWave) {
    Wear(13, 1);  // 70 % after three attacks
    Entity& near = Enemy({3, 0});
    Entity& far = Enemy({6, 0});

    Send(RoleActionEvent::Attack, 2);
    Send(WaveEvent::WaveStart);
    Send(RoleActionEvent::Attack, 2);
    Send(RoleActionEvent::Ability, 5);
    loop.Advance(.2);
    EXPECT_EQ(Lost(near), 0);

    Send(RoleActionEvent::Attack, 4);
    loop.Advance(.2);
    EXPECT_EQ(Lost(near), 2 * 700);
    EXPECT_EQ(Lost(far), 0);
}

TEST_F(Ghosts, FollowSoftlyInTheAuraOfTheirLandAndGrade) {
    GhostEntity& ghost = Wear(7, 4);
    EXPECT_EQ(CountOut("FXArea2_Ghost_Aura_2"), 1);

    float start = ghost.GetNode().WorldPosition().x;
    hero.GetNode().SetPosition(hero.GetPosition() + Vec2{10, 0});
    for (int i = 0; i < 20; ++i) loop.Frame(GameLoop::FrameLength);
    EXPECT_NEAR(ghost.GetNode().WorldPosition().x - start, 5.1, .05);

    ghost.GetNode().SetActive(false);
    EXPECT_EQ(CountOut("FXArea2_Ghost_Aura_2"), 0);
}

TEST_F(Ghosts, ShootMoreAndSoonerWithTheirGrade) {
    Entity& enemy = Enemy({8, 0});
    GhostEntity& ghost = Wear(1, 5);
    Send(RoleActionEvent::Attack, 3);
    loop.Advance(2);
    EXPECT_EQ(Lost(enemy), 12 * 400);

    // The same figure serves a mate of its kind of a lower grade.
    ghost.GetNode().SetActive(false);
    ghost._mateGrade = 1;
    ghost.GetNode().SetActive(true);
    Send(RoleActionEvent::Attack, 4);
    loop.Advance(2);
    EXPECT_EQ(Lost(enemy), 12 * 400);
    Send(RoleActionEvent::Attack);
    loop.Advance(2);
    EXPECT_EQ(Lost(enemy), 15 * 400);
}

TEST_F(Ghosts, ThrowTheirMarksAtTheNearestThatStillLive) {
    Entity* enemies[]{&Enemy({2, 0}), &Enemy({3, 0}), &Enemy({4, 0}), &Enemy({9, 0})};
    Wear(6, 3);
    loop.Advance(5.3);
    EXPECT_EQ(CountOut("FXPoison_Emissive"), 3);

    enemies[0]->_hp = 0;
    loop.Advance(.1);
    EXPECT_EQ(CountOut("FXPoison_Emissive"), 2);
    loop.Advance(2.5);
    EXPECT_EQ(Lost(*enemies[2]), 2 * 250);
    EXPECT_EQ(Lost(*enemies[3]), 0);
}

TEST_F(Ghosts, FreezeWithMoreThanTheHerosAttack) {
    Entity& enemy = Enemy({5, 0});
    Wear(14, 1);
    loop.Advance(4.7);
    EXPECT_EQ(Lost(enemy), 0);
    loop.Advance(.3);
    EXPECT_EQ(Lost(enemy), 1200);
    EXPECT_TRUE(enemy.Has(eCCType::Freeze));
}

TEST_F(Ghosts, StrengthenTheHeroForAWhile) {
    Wear(2, 3);
    Wear(5, 1);
    Wear(10, 5);
    Send(WaveEvent::WaveStart);
    Send(RoleActionEvent::Attack, 4 * 5);
    loop.Advance(1);
    EXPECT_EQ(hero._ccEntity->_curShieldHp, 1800);
    EXPECT_FLOAT_EQ(hero._ccEntity->_mateAtkSpeedNesting, .3f);
    EXPECT_GT(hero._mateMaxHpBuff, .49f);
    EXPECT_EQ(hero.GetHp(), hero.GetMaxHp());

    loop.Advance(15);
    EXPECT_EQ(hero._ccEntity->_mateAtkSpeedNesting, 0);
    EXPECT_EQ(hero._mateMaxHpBuff, 0);
    EXPECT_EQ(hero.GetHp(), hero.GetMaxHp());
    EXPECT_EQ(hero.GetNode().Scale().x, 1);
}

TEST_F(Ghosts, LetGoOfWhatTheWheelHoldsWhenTheStageIsOver) {
    Entity& enemy = Enemy({5, 0});
    Wear(12, 5);
    Send(RoleActionEvent::Ability, 2);
    loop.Advance(1.1);
    EXPECT_EQ(CountOut("FXWheelWave"), 1);
    EXPECT_EQ(Lost(enemy), 1650);
    EXPECT_TRUE(enemy._moveLock);

    game._isPlaying = false;
    loop.Advance(.1);
    EXPECT_EQ(CountOut("FXWheelWave"), 0);
    EXPECT_FALSE(enemy._moveLock);

    Send(RoleActionEvent::Ability);
    EXPECT_EQ(CountOut("FXWheelWave"), 0);
}

TEST_F(Ghosts, LeaveNothingBehindWhenTakenOffInTheMiddleOfAnAction) {
    Entity* enemies[]{&Enemy({2, 0}), &Enemy({3, 1})};
    for (int id = 1; id <= 15; ++id) {
        SCOPED_TRACE(id);
        GhostEntity& ghost = Wear(id, 6, eMateElemType(id % 10 + 1));
        loop.Advance(8.4);
        PullEveryTrigger();
        loop.Advance(1.3);
        ghost.GetNode().SetActive(false);
        for (Entity* enemy : enemies) EXPECT_FALSE(enemy->_moveLock || enemy->Has(eCCType::DefDecrease));

        loop.Advance(15);
        int64_t lost = Lost(*enemies[0]);
        PullEveryTrigger();
        loop.Advance(1);
        EXPECT_EQ(Lost(*enemies[0]), lost);
        EXPECT_EQ(ShownFromPool(), std::vector<std::string>());
        EXPECT_EQ(hero._ccEntity->GetBuffCnt() + enemies[0]->_ccEntity->GetBuffCnt(), 0);
        for (auto& sign :
             {hero._goMateFx3, hero._goMateFx13, hero._goMateCriFx, hero._goMateAttackSpdFx, hero._goMateHpUpFx})
            EXPECT_FALSE(sign->IsSwitchedOn());
    }
}

TEST_F(Ghosts, StrikeTheHealthiestWithDarknessOnTheAttackAfterSoMany) {
    Entity* enemies[]{&Enemy({2, 0}, 50'000), &Enemy({3, 0}, 70'000), &Enemy({4, 0}, 70'000)};
    Wear(DARKNESS);
    Send(RoleActionEvent::Attack, 9);
    EXPECT_EQ(Lost(*enemies[1]), 0);
    Send(RoleActionEvent::Attack);
    EXPECT_EQ(Lost(*enemies[1]), 6000);
    EXPECT_EQ(Lost(*enemies[0]) + Lost(*enemies[2]), 0);
}

TEST_F(Ghosts, RestOnlyAfterTheAcidsLastStrike) {
    Entity& enemy = Enemy({5, 0});
    Wear(ACID);
    loop.Advance(14.9);
    EXPECT_EQ(Lost(enemy), 5 * 2000);
    loop.Advance(1.3);
    EXPECT_GT(Lost(enemy), 5 * 2000);
}

TEST_F(Ghosts, OpenAVoidThatGrowsWithTheHerosNeed) {
    Entity& enemy = Enemy({3, 0});
    for (auto [hp, factor] : {std::pair{12000, 1}, {6000, 2}, {1200, 3}}) {
        hero._hp = hp;
        int64_t before = Lost(enemy);
        GhostEntity& ghost = Wear(VOIDNESS);
        loop.Advance(16);
        ghost.GetNode().SetActive(false);
        EXPECT_EQ(Lost(enemy) - before, 7000 * factor);
    }
}

TEST_F(Ghosts, OpenLightAndVoidInTheirTimeWhereverTheEnemiesAre) {
    Wear(LIGHTNESS);
    Wear(VOIDNESS);
    loop.Advance(7.9);
    EXPECT_EQ(CountOut("FXSSS_Light_Parent"), 0);
    loop.Advance(1.2);
    EXPECT_EQ(CountOut("FXSSS_Light_Parent"), 1);

    EXPECT_EQ(CountOut("FXSSS_Void_Parent"), 0);
    loop.Advance(2);
    EXPECT_EQ(CountOut("FXSSS_Void_Parent"), 1);

    game._isRush = true;
    loop.Advance(7);
    EXPECT_EQ(CountOut("FXSSS_Light_Parent"), 0) << "he flies, and has no ground around him";
}

TEST_F(Ghosts, WaitWithTheBeamUntilTheHeroIsLeftAlone) {
    main->GetRoleStatSystem().SetCachedValue({.hp = 12000, .hp_recover_rate = 2});
    Entity& enemy = Enemy({9, 0});
    Wear(VISION);
    loop.Advance(5);
    Send(RoleActionEvent::Hit);
    loop.Advance(5.9);
    EXPECT_EQ(Lost(enemy), 0);
    loop.Advance(1);
    EXPECT_EQ(Lost(enemy), 20000);
}

TEST_F(Ghosts, SendTheOrbOnceTheWaveHasEnemies) {
    Wear(ENERGY);
    Send(WaveEvent::WaveStart);
    loop.Advance(2);
    EXPECT_EQ(CountOut("FXSSSEnergy_Emissive"), 0);

    Entity* enemies[]{&Enemy({6, 0}), &Enemy({-6, 0})};
    loop.Advance(2);
    for (Entity* enemy : enemies) EXPECT_GE(Lost(*enemy), 4000);
}

TEST_F(Ghosts, SlowOnlyWithTheAreaOfTheLightItself) {
    Entity& enemy = Enemy({2, 0});
    enemy._stats.attack_speed = 50;
    GhostEntity& ghost = Wear(13, 1, LIGHTNESS);
    loop.Advance(9.2);
    EXPECT_FLOAT_EQ(enemy._ccEntity->_mateMoveSpeedNesting, -.3f);
    EXPECT_FLOAT_EQ(enemy.GetAttackSpeed(), .35f);

    loop.Advance(3);
    Send(RoleActionEvent::Attack, 3);
    loop.Advance(.2);
    EXPECT_EQ(Lost(enemy), 8000 + ghost.Row(1).n_value_1 * 10);
    EXPECT_EQ(enemy._ccEntity->_mateMoveSpeedNesting, 0);
}

TEST_F(Ghosts, LeaveNothingBehindThatStrikesInTheNextStage) {
    struct {
        const char* area;
        double seconds;
        eMateElemType element;
        int species = 2;
    } cases[]{{"FXSSS_Acid_Parent", 7, ACID}, {"FXSSS_Void_Parent", 12, VOIDNESS}, {"FXAroundPoison", 12, None, 9}};

    Enemy({2, 0});
    auto& fade = ORVGame::Instance()->_sprInGameFade;
    fade = Prefabs::Get().Make<Image>("Backdrop", &game.GetNode());
    for (const auto& [area, seconds, element, species] : cases) {
        SCOPED_TRACE(area);
        fade->color.a = 0;
        GhostEntity& ghost = Wear(species, 6, element);
        loop.Advance(seconds);
        EXPECT_EQ(CountOut(area), 1);

        fade->color.a = ORVGame::Opaque;
        loop.Advance(.1);
        fade->color.a = 0;
        Entity& newcomer = Enemy({2, 0});
        loop.Advance(1.5);
        EXPECT_EQ(CountOut(area), 0);
        EXPECT_EQ(Lost(newcomer), 0);
        ghost.GetNode().SetActive(false);
    }
}

TEST_F(Ghosts, OnTheGroundShootAtTheNearestEnemy) {
    Entity& enemy = Enemy({6, 0});
    Spawn("MateEntity", {}, {.attack_damage = 50, .attack_speed = 100, .hp = 100});
    loop.Advance(3);
    EXPECT_GT(Lost(enemy), 0);
}
}
}
