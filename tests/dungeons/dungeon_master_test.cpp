/*
 * Plays master dungeon runs and checks what a run leaves behind, how its clock and the bee's
 * script go, and how the masters' abilities behave. The tests share one fixture, which starts a
 * game and reaches hero, master, pools and save through global instances. A test enters a run with
 * EnterMaster or Face, sets both figures down with Place where distance matters, triggers an
 * ability through Use and lets game time pass with PlayFor or PlayUntil. Face has to come before
 * Place, because it zeroes the attack that Place sets and starts the hit count that Place resets.
 */
#include "dungeons/dungeon_master.h"
#include "data/save/dungeons/dungeon_records.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/mates/mate.h"

#include "battle/orv_entity.h"
#include "battle/orv_pool.h"
#include "data/save/player_data_controller.h"
#include "dungeons/dungeon_formulas.h"
#include "engine/scene/pool.h"
#include "engine/time/game_clock.h"
#include "masters/arena_column.h"
#include "masters/dungeon_master_boss.h"
#include "masters/firepit_area.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "stats/cc_type.h"
#include "support/master_run.h"
#include "support/played_game.h"
#include "ui/screens/bar_bottom.h"

namespace Orvane {
namespace {
using enum eWeaponClass;
using enum eEntityEnemyAbility;

struct MasterDungeon : PlayedGame {
    MasterDungeon() { StartGame(); }

    static Entity& Hero() { return *ORVGame::Hero(); }

    // Looked up afresh at each call, because a test may enter several runs with a different master
    // in each. The result is dereferenced unchecked, so a run has to be on.
    static Entity& Boss() { return *DungeonMaster::BossEntity(); }

    static DungeonMasterBoss& Master() { return *Boss().Find<DungeonMasterBoss>(); }

    static int CountOut(const std::string& prefab) { return Pools::Get().CountOut(prefab); }

    // A quarter of the largest int64 can still be multiplied by four on its way through the damage
    // code without overflowing.
    static void Slay(Entity& unit) { unit.BeHit({._damage = INT64_MAX / 4, ._trueDamage = true}); }

    // Filters a copy of the enemy list, so a test can slay units while it walks the result. Empty
    // leases go first, before a name is read from them, and the name has to match in full, number
    // at the end included.
    static std::vector<Lease<Entity>> Living(const std::string& prefab) {
        auto units = ORVEntity::Instance()->_enemyTeamList;
        std::erase_if(units, [&](auto& unit) { return !unit || unit->GetNode().name != prefab; });
        return units;
    }

    // A master who does only what the test asks, on an empty field, and a hero who stands still and counts his hits.
    void Face(eWeaponClass weaponClass, int floor) {
        EnterMaster(weaponClass, floor);
        PlayFor(.5);
        Master().StopBattle();
        Boss()._stats.attack_damage = 0;
        Boss()._updateLock = true;
        Hero()._updateLock = true;
        Hero()._ccProtected = true;
        counting = Hero().CallBackBeHit.Subscribe([this](Entity&) { ++hits; });
    }

    // Restores an attack of 4 after Face has set it to zero. The hits are cleared after a tenth of
    // a second, so a blow that the move itself brings about is not counted.
    void Place(Vec2 boss, Vec2 hero) {
        Boss()._stats.attack_damage = 4;
        Boss().GetNode().SetPosition(boss);
        Hero().GetNode().SetPosition(hero);
        PlayFor(.1);
        hits = 0;
    }

    // Bypasses the master's own choice of abilities, so a test fixes the moment and can give a
    // master an ability whatever his weapon class.
    static void Use(eEntityEnemyAbility ability, std::vector<float> params) {
        Master().ExecuteAbility({ability, 1, std::move(params)});
    }

    // The order is equipment, mate, monster card, and the expected arrays in the tests rely on it.
    static std::array<int, 3> Presets() {
        return {Save().GetSelectedPresetId(), Save().GetSelectedMatePresetId(),
                Save().GetSelectedMonsterCardPresetId()};
    }

    // Looks at the equipment preset alone. That is enough because the tests leave the player's own
    // one at 1, while a run selects the class number plus 3.
    static bool HasOwnPreset() { return Presets()[0] == 1; }

    // The alpha has to be exactly 1, so a fade that is still under way does not count as hidden.
    static bool IsFieldHidden() {
        return IsShown("_sprInGameFade") && ORVGame::Instance()->_sprInGameFade->color.a == 1;
    }

    static bool IsBackOnAWave() { return ORVGame::StageType() == eStageType::Wave && ORVGame::IsPlaying(); }

    int hits = 0;
    // Held as a member so that the subscription lasts as long as the fixture whose hits it raises.
    Subscription counting;
};

TEST_F(MasterDungeon, EveryEndLeadsBackToThePlayersOwnPresetsAndOnlyAWinIsPaid) {
    struct End {
        eWeaponClass weaponClass;
        std::function<void()> bring;
        int cleared;
    };

    // The exit button, the master's death, the hero's death and the clock running out. The Staff
    // run has no event of its own: the hero is merely kept alive until time is up. The win is
    // fought on floor 3 but raises clearedLevel from 0 to 1, so the record does not simply take
    // the floor's number.
    const End ends[] = {
        {Greatsword, [] { Click("buttonDungeonMasterExit"); }, 0},
        {Bow, [] { Slay(Boss()); }, 1},
        {Dagger, [] { Slay(Hero()); }, 0},
        {Staff, [] { Hero()._protected = true; }, 0},
    };
    // With equipment left at 1, the player's own presets are 1, 2 and 3. Three different numbers
    // reveal a restore that mixes them up.
    Save().SetMatePreset(2);
    Save().SetMonsterCardPreset(3);
    auto ownWeapon = Save().Weapon1();
    auto ownMate = Mate::Create(1, 1);
    Save().AddMate(ownMate);
    // The mate goes into preset 2, the one just selected, so he stands on the field before and
    // after a run but not during it.
    ASSERT_TRUE(Save().TryEquipMate(*ownMate, /*slot=*/1, /*presetId=*/2));
    ORVGame::Instance()->MateRefreshIngame();
    auto matesOnField = [] {
        return std::ranges::count_if(ORVGame::Instance()->MateListRoot->Children(), &Node::IsActive);
    };

    GameController::Instance()->_auto = true;
    for (const End& end : ends) {
        int number = int(end.weaponClass);
        SCOPED_TRACE(number);
        EnterMaster(end.weaponClass, 3);
        // A class numbered 1, for example, would have to select preset 4 in all three places.
        EXPECT_EQ(Presets(), (std::array{number + 3, number + 3, number + 3}));
        EXPECT_EQ(ORVGame::Hero()->_weaponType, end.weaponClass);
        EXPECT_EQ(matesOnField(), 0);

        // Protection keeps the hero alive through the abilities and is lifted before the end is
        // brought, or the blow meant to slay him could fail.
        Hero()._protected = true;
        for (auto ability : {SummonCombHoney, SummonEggs, SummonStone, TrapBear, SummonFieldMagnetic})
            Use(ability, {1, 2});
        PlayFor(2.5);
        Use(WindStorm, {30});
        PlayFor(2.5);
        // The bee's defenders make a master invincible while they stand, so they must fall before
        // the Bow run can slay its master.
        for (auto& defender : Living("EntityEnemyBeeDefender_1")) Slay(*defender);
        Hero()._protected = false;
        end.bring();

        // The 70 seconds are there for the Staff run, which has to wait for the clock. The presets
        // must change while the field is still black.
        ASSERT_TRUE(PlayUntil(HasOwnPreset, 70));
        EXPECT_TRUE(IsFieldHidden()) << "he changes in full sight";
        ASSERT_TRUE(PlayUntil([] { return IsShown("_autoButton"); }, 3));
        EXPECT_TRUE(IsShown("autoActiveObject"));
        ASSERT_TRUE(PlayUntil(IsBackOnAWave, 12));
        EXPECT_EQ(Presets(), (std::array{1, 2, 3}));
        EXPECT_EQ(Save().Weapon1(), ownWeapon);
        EXPECT_EQ(matesOnField(), 1);
        EXPECT_EQ(ORVGame::Hero()->_weaponType, ownWeapon->weaponClass);
        EXPECT_EQ(Save().GetDungeonMasterDataSet().GetDungeonDataByWeaponClass(number)->clearedLevel, end.cleared);
        EXPECT_FALSE(IsShown("masterDungeonExitRoot"));
        EXPECT_FALSE(IsShown("_goBossTimer"));
        // A count of zero means that whatever the run and the abilities took from these pools has
        // gone back.
        for (const char* prefab :
             {"FirepitArea_1", "FirepitArea_2", "FirepitArea_3", "laoban_gongniu_Columns", "laoban_gongniu_Collapse",
              "laoban_tuying_Tornado", "laoban_tuying_Border", "Boss_Goat_Beartrap", "EntityEnemyBeeHive_1",
              "EntityEnemyBeeDefender_1", "EntityEnemyEggCondor_1", "BossMaster4_Clone", "BossBee_Shield"})
            EXPECT_EQ(CountOut(prefab), 0) << prefab;
    }
}

TEST_F(MasterDungeon, ATabThatIsPressedRightAfterItOpensOnceHeIsHimselfAgain) {
    Save().SetLevel(40);
    EnterMaster(Bow, 3);
    PlayFor(3);
    Click("buttonDungeonMasterExit");
    ASSERT_TRUE(PlayUntil([] { return ORVGame::StageType() != eStageType::Master; }));
    // Two presses with no game time between them. The dialog must still open, and not before the
    // hero has his own preset back.
    BarBottom::Instance()->ProcessClickBtn(BarBottom::RoleTab);
    BarBottom::Instance()->ProcessClickBtn(BarBottom::RoleTab);
    EXPECT_FALSE(HasOwnPreset());
    ASSERT_TRUE(PlayUntil([] { return DialogManager::IsOpened(DialogType::DialogRole); }, 2));
    EXPECT_TRUE(HasOwnPreset());
}

// The start is read as soon as EnterMaster returns, so time spent on getting there is not part of
// the measured span.
TEST_F(MasterDungeon, TheClockRunsFromTheMomentTheMasterStands) {
    EnterMaster(Staff, 1);
    Hero()._protected = true;
    double start = GameClock::Get().Now();

    ASSERT_TRUE(PlayUntil([] { return !DungeonMaster::Instance()->play; }, 70));
    EXPECT_NEAR(GameClock::Get().Now() - start, Utils::GetMasterBossMaxTime(), .1);
}

TEST_F(MasterDungeon, ARefusedEntryAndAKilledProgramLeaveNoClassPresetOn) {
    auto game = ORVGame::Instance();
    game->EnterStage(eStageType::Wave);
    game->EnterStage(eStageType::Wave);  // waits for its turn

    // An optional tells a refusal from no answer yet: if the coroutine were still waiting, the
    // value would be empty and would not equal false.
    std::optional<bool> wasTaken;
    ChooseMaster(Bow, 1);
    // The pointer is passed as a parameter because a coroutine keeps its parameters in its own
    // frame, while captures would die with this temporary lambda.
    [](std::optional<bool>* answer) -> Task<> {
        *answer = co_await ORVGame::Instance()->EnterStage(eStageType::Master);
    }(&wasTaken);
    EXPECT_EQ(wasTaken, false);
    ASSERT_TRUE(PlayUntil(IsBackOnAWave, 12));
    EXPECT_EQ(Presets(), (std::array{1, 1, 1}));

    EnterMaster(Bow, 1);
    Hero()._protected = true;
    PlayFor(5);
    // Closes the game in the middle of a run, with no chance to leave the stage in the usual way.
    // The next start must still come up with the player's own presets and weapon.
    Close();
    StartGame();
    EXPECT_EQ(Presets(), (std::array{1, 1, 1}));
    EXPECT_EQ(ORVGame::Hero()->_weaponType, Greatsword);
}

TEST_F(MasterDungeon, TheBeePlaysTheScriptOfHerBand) {
    // The number in bees is expected twice, once for each of the two normal kinds. Floor 9 thus
    // has 5 + 5 + 3 + 2 = 15 units, floor 2 just 3 + 3 = 6.
    struct Band {
        int floor;
        size_t bees, archers, stingers;
    };

    for (Band band : {Band{2, 3, 0, 0}, {3, 4, 2, 0}, {9, 5, 3, 2}}) {
        SCOPED_TRACE(band.floor);
        EnterMaster(Greatsword, band.floor);
        Hero()._protected = true;
        // Walks a copy of the children, since handing a node back to the pool may change the list
        // it stands in.
        for (auto* node : std::vector(ORVObjectPool::Instance()->GetNode().Children()))
            if (node->name.starts_with("FirepitArea")) ORVPool::PushToPool(*node);
        PlayFor(band.floor == 2 ? 11.5 : 23.5);

        EXPECT_EQ(Living("EntityEnemyBeeNormal_1").size(), band.bees);
        EXPECT_EQ(Living("EntityEnemyBeeNormal_2").size(), band.bees);
        EXPECT_EQ(Living("EntityEnemyBeeArcher_1").size(), band.archers);
        EXPECT_EQ(Living("EntityEnemyBeePoison_1").size(), band.stingers);
        DungeonMaster::Instance()->OnClickExit();
        ASSERT_TRUE(PlayUntil(IsBackOnAWave, 12));
    }
}

TEST_F(MasterDungeon, AnArcherBeeLoosesItsArrowAlsoAtAHeroWhoHasSteppedBack) {
    Face(Greatsword, 3);
    Place({0, 0}, {-3, 0});
    Use(SummonArcherBee, {1, 1});
    ASSERT_TRUE(PlayUntil([] { return !Living("EntityEnemyBeeArcher_1").empty(); }));
    Entity& archer = *Living("EntityEnemyBeeArcher_1").front();

    // Catches the moment when the attack has begun but no arrow is out yet. The hero is then moved
    // 8 units away, and the shot must still leave and reach him.
    ASSERT_TRUE(PlayUntil([&] { return archer._state == eState::Attack; }, 10));
    ASSERT_EQ(CountOut("BeeArrow"), 0);
    Hero().GetNode().SetPosition(archer.GetPosition() + Vec2{-8, 0});
    hits = 0;

    EXPECT_TRUE(PlayUntil([] { return CountOut("BeeArrow") == 1; }, 1));
    EXPECT_TRUE(PlayUntil([this] { return hits == 1; }, 1.5));
}

TEST_F(MasterDungeon, TheBeeIsInvincibleUntilHerLastDefenderFalls) {
    Face(Greatsword, 3);
    Hero()._protected = true;
    Use(SummonCombHoney, {1, 2});
    PlayFor(.05);
    auto defenders = Living("EntityEnemyBeeDefender_1");
    ASSERT_EQ(defenders.size(), 2u);
    EXPECT_GT(defenders[0]->_ccEntity->_curShieldHp, 0);

    // The combs fall first to show that they do not hold the shield. In the loop the checks come
    // before the blow, so the second pass proves that one remaining defender is enough.
    for (auto& comb : Living("EntityEnemyBeeHive_1")) Slay(*comb);
    for (auto& defender : defenders) {
        EXPECT_TRUE(Boss().Has(eCCType::Invincible));
        EXPECT_EQ(CountOut("BossBee_Shield"), 1);
        Slay(*defender);
    }
    PlayFor(6);
    EXPECT_FALSE(Boss().Has(eCCType::Invincible));
    EXPECT_EQ(CountOut("BossBee_Shield"), 0);
}

TEST_F(MasterDungeon, ARushEndsAtAColumnAtTheHeroOrAtTheEdge) {
    Face(Bow, 3);
    // Both stand at height 6 with a column between them. The first rush breaks it, leaving 5 of 6
    // and the hero unhurt, which clears the way for the second rush to reach him.
    Place({-10, 6}, {10, 6});
    Use(Rush, {1});
    ASSERT_TRUE(PlayUntil([] { return Boss()._moveLock; }, 4));
    EXPECT_EQ(ArenaColumn::GetColumns().size(), 5u);
    EXPECT_EQ(hits, 0);
    PlayFor(2.6);
    EXPECT_FALSE(Boss()._moveLock || Boss().animationLock);

    Use(Rush, {1});
    ASSERT_TRUE(PlayUntil([this] { return hits == 1; }, 4));
    EXPECT_NEAR(Distance(Boss().GetPosition(), Hero().GetPosition()), 4.5, .2);
    PlayFor(1);

    Place({22, 0}, {30, 0});
    Use(Rush, {1});
    PlayFor(1.05);
    // The hero leaves once the rush is under way. The master must keep his direction and stop at x
    // = 33 instead of turning back to the origin.
    Hero().GetNode().SetPosition({});
    PlayFor(3);
    EXPECT_NEAR(Boss().GetPosition().x, 33, .2);
    EXPECT_FALSE(Boss().animationLock);
    EXPECT_GT(Boss().GetMoveSpeed(), 0);

    // The leap fills the place of the broken one, and no other.
    Use(SummonColumn, {1});
    PlayFor(3);
    EXPECT_EQ(hits, 1);
    EXPECT_EQ(ArenaColumn::GetColumns().size(), 6u);
    EXPECT_EQ(CountOut("laoban_gongniu_Columns"), 6);
}

// The second egg must be whole 7.7 seconds after the summons (3.5 + 4.2) and burst by 8.2. The
// first is slain early and may leave one pick-up or none, so the count is read again before the
// burst.
TEST_F(MasterDungeon, AnEggBurstsOrLeavesAPickUpButNeverBoth) {
    Face(Staff, 1);
    Place({1, 0}, {-3, 8});
    Use(SummonEggs, {1, 2});
    PlayFor(3.5);
    Boss()._updateLock = true;
    auto eggs = Living("EntityEnemyEggCondor_1");
    ASSERT_EQ(eggs.size(), 2u);
    Vec2 nest = eggs[1]->GetPosition();

    int pickUps = CountOut("Technique");
    Slay(*eggs[0]);
    Hero().GetNode().SetPosition(nest + Vec2{3, 0});
    PlayFor(4.2);
    EXPECT_EQ(eggs[1]->GetPosition(), nest);
    EXPECT_EQ(hits, 0);
    EXPECT_LE(CountOut("Technique"), pickUps + 1);

    pickUps = CountOut("Technique");
    PlayFor(.5);
    EXPECT_EQ(hits, 1);
    EXPECT_TRUE(Living("EntityEnemyEggCondor_1").empty());
    EXPECT_EQ(CountOut("Technique"), pickUps);
}

TEST_F(MasterDungeon, TheFieldHurtsOutsideItsCircleAndTheStormSlowsWhileItBlows) {
    Face(Staff, 3);
    Place({0, 0}, {9, 0});
    Use(SummonFieldMagnetic, {4});
    // The hero stands 9 units from the middle. The first 5.8 seconds must pass without a hit, and
    // the next second must bring at least two.
    PlayFor(2.3 + 3.5);
    EXPECT_EQ(hits, 0);
    PlayFor(1);
    EXPECT_GE(hits, 2);

    // Read before the storm as the measure for both checks: a speed of 5 would fall to 1 while it
    // blows and must then return to exactly 5.
    float speed = Hero().GetMoveSpeed();
    Place({0, 0}, {4.9f, 0});
    Use(WindStorm, {1});
    PlayFor(2.8);
    EXPECT_NEAR(Hero().GetMoveSpeed(), speed * .2f, .01);
    PlayFor(1);
    EXPECT_EQ(Hero().GetMoveSpeed(), speed);
    EXPECT_EQ(hits, 0);
    EXPECT_EQ(CountOut("laoban_tuying_Border"), 0);
}

TEST_F(MasterDungeon, TheTornadoWarnsAndThenCreepsAfterTheHero) {
    EnterMaster(Dagger, 1);
    Master().StopBattle();
    Node& tornado = *ORVObjectPool::Instance()->GetNode().FindChild("laoban_tuying_Tornado");
    Boss().GetNode().SetPosition({-30, 0});
    Hero()._updateLock = true;
    PlayFor(1.5);
    Hero().GetNode().SetPosition(tornado.Position() + Vec2{6, 0});
    Hero()._updateLock = true;

    // The hero is locked, so the distance shrinks by the tornado's movement alone: from 6 to about
    // 3.3, or 2.7 units in 3 seconds. Health is read here because hits are counted only after
    // Face.
    PlayFor(3);
    EXPECT_NEAR(Distance(tornado.Position(), Hero().GetPosition()), 3.3, .2);
    EXPECT_EQ(Hero().GetHpPer(), 1);
    EXPECT_TRUE(PlayUntil([] { return Hero().GetHpPer() < 1; }, 4));
}

TEST_F(MasterDungeon, APitWarnsBeforeItBurnsAndSparesTheMaster) {
    EnterMaster(Greatsword, 1);
    Master().StopBattle();
    // The hero must lose more than a tenth of his health although the master's attack is zero, so
    // the loss is the pit's doing.
    Boss()._stats.attack_damage = 0;
    Hero()._updateLock = true;
    Vec2 pit = ORVObjectPool::Instance()->GetNode().FindBelow<FirepitArea>()->GetNode().Position();
    Boss().GetNode().SetPosition(pit);
    Hero().GetNode().SetPosition(pit);

    PlayFor(1.4);
    EXPECT_EQ(Hero().GetHpPer(), 1);
    PlayFor(.6);
    EXPECT_LT(Hero().GetHpPer(), .9);
    EXPECT_EQ(Boss().GetHpPer(), 1);
}

TEST_F(MasterDungeon, ATrickReplacesTheLikenessesAndEachTrapBitesAgain) {
    Face(Staff, 3);
    // Half health shows that a clone copies the master's present health and not his maximum.
    Boss()._hp /= 2;
    for (int trick = 0; trick < 2; ++trick) {
        Use(CloningTrick, {3});
        PlayFor(2.2);
        auto clones = Living("BossMaster4_Clone");
        // The first trick leaves two clones after one is slain. The second must again give 3,
        // where adding to the old ones would give 5. A clone's death must not end the run.
        ASSERT_EQ(clones.size(), 3u);
        EXPECT_EQ(clones[1]->_hp, Boss()._hp);
        Slay(*clones[0]);
        PlayFor(3);
        EXPECT_TRUE(DungeonMaster::Instance()->play);
    }

    for (auto& clone : Living("BossMaster4_Clone")) Slay(*clone);
    Place({-30, 0}, {0, 0});
    Use(TrapBear, {1});
    Vec2 trap = ORVObjectPool::Instance()->GetNode().FindChild("Boss_Goat_Beartrap")->Position();
    // One second on the trap, one away and one back on it give two hits: it bites once per visit,
    // not repeatedly while he stands there.
    for (Vec2 step : {trap, Vec2{30, 0}, trap}) {
        Hero().GetNode().SetPosition(step);
        PlayFor(1);
    }
    EXPECT_EQ(hits, 2);

    Use(TrapBear, {4});
    PlayFor(1);
    // Traps add up, unlike clones: the first one and four new ones.
    EXPECT_EQ(CountOut("Boss_Goat_Beartrap"), 5);
}

TEST_F(MasterDungeon, OnlyAnUnbrokenBarrierHeals) {
    Face(Staff, 1);
    PlayFor(2);  // his last shots
    int64_t full = Boss().GetMaxHp();
    for (bool isBroken : {true, false}) {
        Boss()._hp = full / 2;
        Use(RecoverableBarrier, {0});
        // The blow is twice the health he has left, yet he must survive it with that health
        // untouched. With a maximum of 1000 he stays at 500 after the barrier breaks, and reaches
        // 1000 if it holds.
        if (isBroken) Boss().BeHit({._damage = full, ._trueDamage = true});
        PlayFor(10.2);
        EXPECT_EQ(Boss()._hp, isBroken ? full / 2 : full);
    }
}
}
}
