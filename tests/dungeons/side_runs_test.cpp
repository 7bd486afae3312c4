/*
 * Plays the gold, equipment, stone and relic runs and checks how each ends, what it pays and which
 * record it leaves. A test calls Enter, which starts the stage and takes the hero out of the
 * fight, so that enemies fall just when the test strikes them. The run then ends by its clock, by
 * slaying, by a loss or by leaving, and ExpectCleanReturn waits for the wave stage before rewards
 * and records are read from the save.
 */
#include "battle/orv_entity.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/dungeons/dungeon_records.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data_controller.h"
#include "dungeons/dungeon_formulas.h"
#include "enemies/monsters.h"
#include "engine/scene/pool.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "stage/orv_game.h"
#include "stats/role_stat_system.h"
#include "support/played_game.h"

namespace Orvane {
namespace {

struct SideRuns : PlayedGame {
    SideRuns() { StartGame(); }

    // Returns when the run has begun, with a hero who neither strikes nor is struck.
    void Enter(eStageType type, int diff = 0) {
        auto game = ORVGame::Instance();
        // Difficulty and floor record are set first because EnterStage is told nothing but the
        // type. A failed assertion below leaves this helper but not the test that called it.
        game->_diff = diff;
        game->_selectEnhanceData = Save().GetEnhanceDungeonDataSet().GetEnhanceDungeonData(diff);
        game->EnterStage(type);
        ASSERT_TRUE(PlayUntil([type] { return ORVGame::StageType() == type && ORVGame::IsPlaying(); }, 12));
        ORVGame::Hero()->_updateLock = true;
        ORVGame::Hero()->_protected = true;
    }

    // Returns a copy, so SlayAll can strike units that drop out of the real list while it walks.
    static ORVEntity::Team Enemies() { return ORVEntity::Instance()->_enemyTeamList; }

    static void Strike(Entity& unit, int64_t damage) { unit.BeHit({._damage = damage, ._trueDamage = true}); }

    static void SlayAll() {
        for (const auto& enemy : Enemies())
            if (enemy) Strike(*enemy, INT64_MAX / 4);
    }

    // The condition itself does the slaying, so newcomers fall whenever PlayUntil asks it. False
    // means that the run was still on when the time was up, which the stone test expects on
    // purpose.
    static bool SlaysUntilTheEnd(double seconds) {
        auto isOver = [] {
            SlayAll();
            return !ORVGame::IsPlaying();
        };
        return PlayUntil(isOver, seconds);
    }

    // Behind the black between two stages: whatever stands on the field now has outlived its run.
    static void ExpectCleanReturn() {
        // The stage type is awaited before play, because the run just left may itself still count
        // as playing.
        ASSERT_TRUE(PlayUntil([] { return ORVGame::StageType() == eStageType::Wave; }, 12));
        ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying, 12));
        EXPECT_TRUE(Enemies().empty());
        EXPECT_EQ(ORVEntity::Instance()->_myTeamList.size(), 1u);
        EXPECT_FALSE(IsShown("_goBossTimer"));
        EXPECT_FALSE(IsShown("RelicsPanel/_root"));
    }
};

TEST_F(SideRuns, GoldIsCountedByHitAndKillAndAKillGivesASecondBack) {
    Enter(eStageType::Gold, 2);
    PlayFor(.5);
    EXPECT_EQ(TextAt("BattleBars/textDescs"), "00:30");
    PlayFor(2);
    ASSERT_EQ(Enemies().size(), 10u);

    uint64_t gold = Save().GetCurrency(CurrencyType::GOLD);
    Strike(*Enemies()[0], 1);
    Strike(*Enemies()[1], INT64_MAX / 4);
    // This reaches 30.5 seconds after Enter, and the run is still on thanks to the second won by
    // the kill. One second later it must be over. The slain bag has been replaced, so there are
    // ten again.
    PlayFor(28);
    EXPECT_TRUE(ORVGame::IsPlaying());
    EXPECT_EQ(Enemies().size(), 10u);
    for (const auto& bag : Enemies()) EXPECT_LT(bag->GetPosition().y, 5);

    PlayFor(1);
    EXPECT_FALSE(ORVGame::IsPlaying());
    // Bags slain after the end must bring nothing more: the sum stays at two blows of 45 and one
    // kill of 500, or 590 before conversion.
    SlayAll();
    ExpectCleanReturn();
    EXPECT_EQ(Save().GetCurrency(CurrencyType::GOLD) - gold, Utils::GetDungeonGold(2 * 45 + 500));
    EXPECT_EQ(Save().GetClearDiff(SideDungeon::Gold), 3);
}

TEST_F(SideRuns, TheGoldRunEndsAboveItsCap) {
    Enter(eStageType::Gold);
    // The limit of 20 seconds is shorter than the run's clock, so the cap must be what ends it. At
    // this difficulty a slaying blow brings 535, so a count of exactly 30,000 can still grow to
    // 30,535.
    ASSERT_TRUE(SlaysUntilTheEnd(20));
    EXPECT_GT(ORVGame::Instance()->_goldStageCount, 30'000);
    EXPECT_LE(ORVGame::Instance()->_goldStageCount, 30'535);
    ExpectCleanReturn();
}

TEST_F(SideRuns, TheKingPaysOnlyWhenHeFallsInTime) {
    Enter(eStageType::Eq, 7);
    // The king is left alone here, so the run has to end by its clock within the 12 seconds that
    // ExpectCleanReturn waits, and no record may be set.
    PlayFor(60.5);
    ASSERT_TRUE(ORVGame::IsPlaying()) << "the clock starts when he stands";
    EXPECT_EQ(Enemies().at(0)->GetNode().name, "BossEq1");
    ExpectCleanReturn();
    EXPECT_EQ(Save().GetClearDiff(SideDungeon::Equipment), 0);

    Enter(eStageType::Eq);
    // Leaves as soon as the run has begun, when the king is already out of his pool but not yet in
    // view. He must go back all the same.
    ORVGame::Instance()->EnterStage(eStageType::Wave);
    ExpectCleanReturn();
    EXPECT_EQ(Pools::Get().CountOut("BossEq1"), 0) << "he was still hidden";

    Enter(eStageType::Eq);
    PlayFor(1.5);
    Utils::CreateMonster("EntityEnemy1", /*hp=*/100, /*damage=*/100, {9, 0});  // as if he had called it
    PlayFor(.1);
    ASSERT_EQ(Enemies().size(), 2u);
    // No time passes between this blow and the next check, so the king's helper has to vanish in
    // the same moment as he does.
    Strike(*Enemies()[0], INT64_MAX / 4);
    EXPECT_TRUE(Enemies().empty()) << "nobody strikes the winner";
    ExpectCleanReturn();
    EXPECT_EQ(Save().GetClearDiff(SideDungeon::Equipment), 1);
}

TEST_F(SideRuns, TheStoneIsSafeOnlyAfterTheLastAttackerOfTheLastWave) {
    Enter(eStageType::Stone);
    uint64_t gems = Save().GetCurrency(CurrencyType::GEM);
    // The waves keep their own pace however fast the attackers fall. After 46.5 seconds of slaying
    // the tenth wave is on but the run is not won, and the win must follow within 2 more.
    EXPECT_FALSE(SlaysUntilTheEnd(46.5));
    EXPECT_EQ(TextAt("_txtWave"), "Wave: 10/10");

    ASSERT_TRUE(SlaysUntilTheEnd(2));
    ExpectCleanReturn();
    EXPECT_GE(Save().GetCurrency(CurrencyType::GEM) - gems, 30u);
    EXPECT_EQ(Save().GetClearDiff(SideDungeon::Jewel), 1);
}

TEST_F(SideRuns, AStoneThatNobodyGuardsBreaksAndPaysNothing) {
    Enter(eStageType::Stone, 14);
    ASSERT_TRUE(PlayUntil([] { return Pools::Get().CountOut("Stone") == 0; }, 45));
    // Slaying the attackers after the stone has broken must not turn the loss into a win.
    SlayAll();
    ExpectCleanReturn();
    EXPECT_EQ(Save().GetClearDiff(SideDungeon::Jewel), 0);
}

TEST_F(SideRuns, TheRelicRunHasItsBuffsAndIsLeftThroughAQuestion) {
    auto floor = Save().GetEnhanceDungeonDataSet().GetEnhanceDungeonData(0);
    *floor = {.buff1 = 7, .buff2 = 8, .buff3 = 9, .weapon1 = int(ORVGame::Hero()->_weaponType), .weapon2 = 4};
    const Color gold = Color::Hex(0xFFE346);
    auto bow = std::make_shared<EquipmentItem>(/*id=*/4, /*grade=*/1, /*star=*/0);
    Save().GetEquipmentInventory().Add(bow);
    Save().GetEquipmentInventory().TryEquipItem(bow, EquipmentInventory::SecondHand);
    // Read after the bow is equipped, so the gain during the run and the exact return afterwards
    // are measured against the same equipment.
    int64_t ownHp = ORVGame::Hero()->GetMaxHp();
    // Compares the top bar with a power computed at that moment, which reveals a bar that was not
    // refreshed.
    auto expectPowerShown = [](const char* when) {
        int64_t power = MainController::Instance()->GetRoleStatSystem().GetRoleForce();
        EXPECT_EQ(TextAt("BarTop/_txtRoleForce"), Utils::GetThousandCommaText(power)) << when;
    };

    Enter(eStageType::Relics);
    expectPowerShown("as the run begins");
    EXPECT_GE(ORVGame::Hero()->GetMaxHp(), ownHp + 3'000);

    for (eWeaponClass taken : {eWeaponClass::Greatsword, eWeaponClass::Bow}) {
        ORVGame::Hero()->RefreshWeaponType(taken);
        PlayFor(.5);
        expectPowerShown(NameOf(taken).data());
        EXPECT_EQ(IsShown("_goEnhanceLock"), taken == eWeaponClass::Bow);
        EXPECT_EQ(Find<Text>("RelicsPanel/_txtEnhanceBuff[2]").Style().color == gold, taken != eWeaponClass::Bow);
    }
    EXPECT_EQ(Find<Image>("RelicsPanel/_favouredWeapons[0]").picture, "classes/sword");
    PlayFor(1.1);
    Click("RelicsPanel/_exit");
    PlayFor(.5);
    // The first click merely raises the question; this one leaves the run, which then pays no
    // stones.
    Click("DialogDungeonExit/_exit");
    PlayFor(.1);
    EXPECT_FALSE(IsShown("_goEnhanceLock")) << "where the points that the run has brought come up";

    ExpectCleanReturn();
    expectPowerShown("after the run");
    EXPECT_EQ(ORVGame::Hero()->GetMaxHp(), ownHp);
    EXPECT_EQ(Save().GetCurrency(CurrencyType::EQUIPMENT_STONE), 0u);
}

TEST_F(SideRuns, ALateWinOfTheRelicRunPaysButLeadsNoHigher) {
    Enter(eStageType::Relics);
    // The hero does not fight, so enemies gather for 151 seconds, yet must stay below 45. A win
    // this late pays 5 stones but keeps the stage at -1; the quick win below raises it to 0.
    PlayFor(151);
    EXPECT_LT(Enemies().size(), 45u) << "a crowd calls no more";
    ASSERT_TRUE(SlaysUntilTheEnd(30));
    ExpectCleanReturn();
    EXPECT_EQ(Save().GetCurrency(CurrencyType::EQUIPMENT_STONE), 5u);
    EXPECT_EQ(Save().GetEnhanceStage(), -1);

    Enter(eStageType::Relics);
    ASSERT_TRUE(SlaysUntilTheEnd(30));
    EXPECT_EQ(Save().GetEnhanceStage(), 0);
}
}
}
