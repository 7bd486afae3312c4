/*
 * Checks the way into the dungeons and out again: unlocking, tokens, sweeps, the weapon trials of
 * the masters, and the panels that offer them. The tests play the real game, partly by clicking
 * through the dialogs and partly by calling DungeonEntry directly, and wait until the expected
 * stage is playing. The fixture counts entries through an event, which shows when a run has really
 * begun, while the token count shows what it has cost. Several cases let a run end or change while
 * its panel is open, since panel and stage must agree at that moment too.
 */
#include "dungeons/dungeon_entry.h"
#include "data/save/cards/monster_card_data_set.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/mates/mate_data_set.h"
#include "data/save/player_data.h"

#include "battle/orv_entity.h"
#include "core/languages.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dungeons/class_presets.h"
#include "dungeons/dungeon_formulas.h"
#include "engine/scene/pool.h"
#include "engine/stores/data_folder.h"
#include "engine/ui/cell_list.h"
#include "missions/task_system.h"
#include "stage/orv_game.h"
#include "stage/screens/hud_keys.h"
#include "stats/cc_type.h"
#include "stats/dungeon_stat_system.h"
#include "stats/role_stat_system.h"
#include "support/played_game.h"
#include "support/screen_faults.h"
#include "support/veteran.h"
#include "ui/button_currency.h"
#include "ui/dialog_model.h"

namespace Orvane {
namespace {
using enum eDungeonEnterType;

struct DungeonTab : PlayedGame {
    DungeonTab() { Start(); }

    void Start() {
        // The old subscription is dropped before the game starts, and a new one is taken from the
        // controller that exists afterwards. A test may start the game more than once, and entries
        // adds up over all starts.
        counting = {};
        StartGame();
        counting = MainController::Instance()->GetTaskSystem().OnDungeonEnterCountAdded.Subscribe(
            [this](int more) { entries += more; });
    }

    // The save is changed first and the game then started anew from it. Dialogs that greet the
    // player are closed, or they would lie over the buttons that a test clicks.
    void StartAsVeteran() {
        BecomeVeteran();
        PlayFor(1);
        Start();
        ASSERT_TRUE(Plays(eStageType::Wave));
        DialogManager::Instance()->CloseAll();
    }

    static void Choose(SideDungeon dungeon) {
        Open(DialogType::DialogDungeon);
        // The cells stand in the order of the enum, so its value serves as the index. The wait
        // lets the detail panel come up.
        Click(*FindAll("DungeonCell/_button").at(size_t(dungeon)));
        PlayFor(.6);
    }

    static bool Plays(eStageType type) {
        // The type alone is not enough: a stage can already be chosen while it is still being
        // built.
        return PlayUntil([type] { return ORVGame::StageType() == type && ORVGame::IsPlaying(); }, 12);
    }

    // Ends a run as won without a fight: the dungeon is halted first, and then the clear is
    // reported.
    static void Win(eStageType type) {
        ORVGame::Instance()->_dungeonList[size_t(type)]->Stop();
        ORVGame::Instance()->StageClear({.IsBonus = true});
    }

    Subscription counting;
    int entries = 0;
};

TEST_F(DungeonTab, ALevelOpensByTheHeroAndByTheOneBefore) {
    // The hero's level is still too low, so a click on the cell opens no details.
    Choose(SideDungeon::Gold);
    EXPECT_FALSE(IsShown("_dialogDungeonDetail"));

    Save().GetPlayerData().obscuredlevel = DungeonEntry::GetUnlockLevel(SideDungeon::Gold);
    // With one level cleared, indexes 0 and 1 are open and index 2 is not. The first attempt below
    // must therefore cost no token, and the second must start with level index 1.
    Save().SetClearDiff(SideDungeon::Gold, 1);
    Choose(SideDungeon::Gold);
    auto& strip = Find<CellList>("_dialogDungeonDetail/_scrollRect");
    Click(*strip.CellOf(2));
    Click("DialogDungeon/_start");
    PlayFor(.5);
    EXPECT_EQ(ORVGame::StageType(), eStageType::Wave);
    EXPECT_EQ(DungeonEntry::Token(SideDungeon::Gold).count, 3);

    Click(*strip.CellOf(1));
    Click("DialogDungeon/_start");
    ASSERT_TRUE(Plays(eStageType::Gold));
    EXPECT_EQ(ORVGame::Instance()->_diff, 1);
    EXPECT_EQ(entries, 1);

    Open(DialogType::DialogDungeon);
    EXPECT_EQ(TextAt("DungeonCell[0]/_enterCnt"), "2/3");
    // The first spent token starts the recharge, which has just begun to run down from eight
    // hours.
    EXPECT_TRUE(TextAt("DungeonCell[0]/remainedTimeForChargeToken").starts_with("07:59"));
}

TEST_F(DungeonTab, WhatIsRefusedOrFailsCostsNothing) {
    PeriodicItem& token = DungeonEntry::Token(SideDungeon::Jewel);
    DungeonEntry::StartDungeon(SideDungeon::Jewel, 0, ImmediateClear);  // never cleared

    // While this flag is set the stage is busy with a change, and an entry has to be refused
    // before it takes a token.
    ORVGame::Instance()->_isCoroutine = true;
    DungeonEntry::StartDungeon(SideDungeon::Jewel, 0, Normal);
    ORVGame::Instance()->_isCoroutine = false;
    EXPECT_EQ(token.count, 3);

    ASSERT_TRUE(Plays(eStageType::Wave));
    AllowErrors("is absent");
    // Without the fade the entry fails on its way, after it was accepted. The token must still be
    // there and the wave must come back. The sprite is kept, so that it can be put back for the
    // rest of the test.
    auto fade = std::exchange(ORVGame::Instance()->_sprInGameFade, {});
    DungeonEntry::StartDungeon(SideDungeon::Jewel, 0, Normal);
    ORVGame::Instance()->_sprInGameFade = fade;
    EXPECT_EQ(token.count, 3);
    ASSERT_TRUE(Plays(eStageType::Wave));

    token.count = 0;
    DungeonEntry::StartDungeon(SideDungeon::Jewel, 0, Normal);  // there is no advert to watch
    PlayFor(1);
    EXPECT_EQ(Toast(), "No entries left. The next one is on its way.");
    // The extra entry is not used up by an attempt that did not lead into the dungeon.
    EXPECT_EQ(token.adFreeCount, 1);
    EXPECT_EQ(ORVGame::StageType(), eStageType::Wave);
    EXPECT_EQ(entries, 0);
}

TEST_F(DungeonTab, TheExtraEntryIsTakenOnceAndCostsNoToken) {
    StartAsVeteran();
    PeriodicItem& token = DungeonEntry::Token(SideDungeon::Gold);
    while (token.count > 0) token.Use();

    Choose(SideDungeon::Gold);
    Click("DialogDungeon/_start");
    ASSERT_TRUE(Plays(eStageType::Gold));
    EXPECT_EQ(token.count, 0);
    EXPECT_EQ(token.adFreeCount, 0);

    // Now neither a token nor the extra entry is left. The refusal has to come before the
    // question, or the player would give up a run for nothing.
    DungeonEntry::StartDungeon(SideDungeon::Gold, 0, Normal);
    EXPECT_FALSE(DialogManager::IsOpened(DialogType::DialogDungeonExit)) << "there is nothing to leave the run for";
    EXPECT_EQ(entries, 1);
}

TEST_F(DungeonTab, NoFlightIsOfferedBetweenTheTokenAndItsRun) {
    StartAsVeteran();
    auto keys = HudKeys::Instance();
    // Entering the wave again makes the stage busy, so the dungeon has to wait. The token is taken
    // at once, but the entry counts later, and the two keys must be off in between: using one then
    // would lead the hero away from a run that is already paid.
    ORVGame::Instance()->EnterStage(eStageType::Wave);
    DungeonEntry::StartDungeon(SideDungeon::Gold, 0, Normal);  // waits until that wave is built
    EXPECT_EQ(DungeonEntry::Token(SideDungeon::Gold).count, 2);
    ASSERT_TRUE(PlayUntil([this] { return entries == 1; }, 6));

    EXPECT_FALSE(keys->rushButtonRoot->IsSwitchedOn());
    EXPECT_FALSE(keys->buttonRebirthRoot->IsSwitchedOn());

    ASSERT_TRUE(Plays(eStageType::Gold));
    ORVGame::Instance()->EnterStage(eStageType::Wave);
    ASSERT_TRUE(Plays(eStageType::Wave));
    // Back in the wave, both keys must return.
    EXPECT_TRUE(keys->rushButtonRoot->IsSwitchedOn());
    EXPECT_TRUE(keys->buttonRebirthRoot->IsSwitchedOn());
}

TEST_F(DungeonTab, NoPanelStaysWhileTheEntryWaitsForAWave) {
    Save().GetPlayerData().obscuredlevel = DungeonEntry::GetUnlockLevel(SideDungeon::Gold);
    ASSERT_TRUE(Plays(eStageType::Wave));
    Choose(SideDungeon::Gold);
    ORVGame::Instance()->EnterStage(eStageType::Wave);
    Click("DialogDungeon/_start");
    PlayFor(.5);
    // The panel has to close as soon as the entry is accepted, even though the stage is still the
    // wave.
    EXPECT_EQ(ORVGame::StageType(), eStageType::Wave);
    EXPECT_FALSE(DialogManager::IsOpened(DialogType::DialogDungeon));
    ASSERT_TRUE(Plays(eStageType::Gold));
}

TEST_F(DungeonTab, ItsPanelsReadWellInEveryLanguageAndHaveNoPriceWhereTheirDoorWas) {
    StartAsVeteran();
    std::vector<Node*> keys;
    auto& dialog = Open(DialogType::DialogDungeon);
    std::ranges::copy(FindAll("DungeonCell/_button"), std::back_inserter(keys));
    std::ranges::copy(FindAll("_classButtons"), std::back_inserter(keys));
    // The dungeon cells and the class buttons together. If the lookup found fewer, the loops below
    // would pass without looking at every panel.
    ASSERT_EQ(keys.size(), 8u);

    for (const KnownLanguage& known : knownLanguages) {
        FileStore().SetInt("lang", int(known.language));
        // The dialog stays open while the language changes, so the texts that are already shown
        // have to be refreshed.
        SpecDataController::UpdateManagedTexts();
        for (Node* key : keys) {
            Click(*key);
            PlayFor(.5);
            EXPECT_EQ(FaultsOf(dialog.GetNode()), std::vector<std::string>{}) << known.code;
            std::vector<ButtonCurrency*> prices;
            dialog.GetNode().CollectBelow(prices);
            // The panel opens under the finger that pressed the key. A price in the same place
            // could be paid by a second tap.
            for (const ButtonCurrency* price : prices)
                EXPECT_FALSE(price->IsActive() && AreaOnScreen(price->GetNode()).Meets(AreaOnScreen(*key)))
                    << price->GetNode().name << ", " << known.code;
            // Closes the detail panel again, so that the next key can be reached.
            Press(Key::Escape);
        }
    }
}

TEST_F(DungeonTab, ADeathOrAKilledProgramCostsOneTokenAndClearsNothing) {
    using enum SideDungeon;
    for (auto [dungeon, type] : {std::pair{Gold, eStageType::Gold},
                                 {Jewel, eStageType::Stone},
                                 {Equipment, eStageType::Eq},
                                 {Scroll, eStageType::Relics}}) {
        for (bool isKilled : {false, true}) {
            SCOPED_TRACE(fmt::format("{}, killed: {}", NameOf(type), isKilled));
            // Each dungeon is played twice, once for each way to end, so the count is read anew
            // for each run.
            int tokens = DungeonEntry::Token(dungeon).count;
            DungeonEntry::StartDungeon(dungeon, 0, Normal);
            ASSERT_TRUE(Plays(type));
            // Protection keeps the hero alive during the wait, so the run ends by the step below
            // and not by chance.
            ORVGame::Hero()->_protected = true;
            PlayFor(2.5);

            if (isKilled) {
                // The program ends in the middle of the run. After the new start the token must
                // still be spent, and the run must be neither cleared nor taken up again.
                Close();
                Start();
            } else {
                ORVGame::Hero()->ForceDeath();
            }
            ASSERT_TRUE(Plays(eStageType::Wave));
            EXPECT_EQ(DungeonEntry::Token(dungeon).count, tokens - 1);
            EXPECT_FALSE(DungeonEntry::IsCleared(dungeon, 0));
            // The hero alone: nobody from the run may be left over, and the hero may not stand
            // there twice.
            EXPECT_EQ(ORVEntity::Instance()->_myTeamList.size(), 1u);
            if (!isKilled) EXPECT_TRUE(ORVEntity::Instance()->_enemyTeamList.empty());
        }
    }
}

TEST_F(DungeonTab, ARunIsLeftForAnotherDungeonButNotBetweenItsEndAndItsReward) {
    using enum eStageType;
    auto play = [](SideDungeon dungeon) { return [=] { DungeonEntry::StartDungeon(dungeon, 0, Normal); }; };
    // The order matters, because each run starts out of the one before. Gold follows the master,
    // which cost no entry, and then Gold follows itself, so a run can also be left for the same
    // dungeon.
    const std::pair<eStageType, std::function<void()>> runs[] = {
        {Stone, play(SideDungeon::Jewel)},   {Eq, play(SideDungeon::Equipment)},
        {Relics, play(SideDungeon::Scroll)}, {Master, [] { DungeonEntry::EnterMaster(eWeaponClass::Greatsword); }},
        {Gold, play(SideDungeon::Gold)},     {Gold, play(SideDungeon::Gold)},
    };
    ASSERT_TRUE(Plays(Wave));
    int ownPreset = Save().GetSelectedPresetId(), trialPreset = ClassPresets::IdOf(eWeaponClass::Greatsword);
    // A trial is played with the preset of its weapon class, and without a weapon in it the master
    // could not be entered.
    Save().TryEquipItemToPreset(*Save().Weapon1(), /*slot=*/0, trialPreset);

    RoleEntity& hero = *ORVGame::Hero();
    for (const auto& [type, enter] : runs) {
        SCOPED_TRACE(NameOf(type));
        // Read before the new entry, because it concerns the run that is being left. The question
        // is asked if that run has cost a token, so not for the wave or a master.
        bool hasCostAnEntry = ORVGame::StageType() != Wave && ORVGame::StageType() != Master;
        enter();
        ASSERT_EQ(DialogManager::IsOpened(DialogType::DialogDungeonExit), hasCostAnEntry);
        if (hasCostAnEntry) Click("DialogDungeonExit/_exit");
        ASSERT_TRUE(Plays(type));
        PlayFor(1.5);
        // What belongs to one kind of run must be gone in the next: the boss timer, the relics
        // panel, the stone from the pool and the preset of the trial.
        EXPECT_EQ(IsShown("_goBossTimer"), type == Eq || type == Master);
        EXPECT_EQ(IsShown("RelicsPanel/_root"), type == Relics);
        EXPECT_EQ(Pools::Get().CountOut("Stone"), type == Stone);
        EXPECT_EQ(Save().GetSelectedPresetId(), type == Master ? trialPreset : ownPreset);
        EXPECT_FALSE(hero._updateLock || hero.Has(eCCType::TechniqueAtk));

        hero._protected = true;
        // An effect of 60 seconds outlasts the run on purpose. The check above finds it in the
        // next round if a change of stage does not clear it.
        hero._ccEntity->PushBuff({._rNo = 1, ._ccType = eCCType::TechniqueAtk, ._duration = 60});
    }
    // Two of the three tokens went into the two runs. A run that was left counts as no clear.
    EXPECT_EQ(DungeonEntry::Token(SideDungeon::Gold).count, 1);
    for (SideDungeon dungeon : sideDungeons) EXPECT_FALSE(DungeonEntry::IsCleared(dungeon, 0));

    Win(Gold);
    PlayFor(.5);
    // The run is won but its reward is still to come, so this entry is refused: Scroll keeps the 2
    // tokens it had after the loop, and Gold gets its clear.
    DungeonEntry::StartDungeon(SideDungeon::Scroll, 3, Normal);
    ASSERT_TRUE(Plays(Wave));
    EXPECT_EQ(DungeonEntry::Token(SideDungeon::Scroll).count, 2);
    EXPECT_EQ(Save().GetClearDiff(SideDungeon::Gold), 1);
}

TEST_F(DungeonTab, TheQuestionWhetherToLeaveARunGoesWithThatRunAndTheChosenFloorStays) {
    Save().GetPlayerData().obscuredlevel = DungeonEntry::GetUnlockLevel(SideDungeon::Scroll);
    // Enough for exactly one roll, so a single stray click on that button would show in the gems.
    Save().SetCurrency(CurrencyType::GEM, DungeonEntry::RerollGems);
    DungeonEntry::StartDungeon(SideDungeon::Gold, 0, Normal);
    ASSERT_TRUE(Plays(eStageType::Gold));

    Choose(SideDungeon::Scroll);
    Click(*FindAll("_cells/_button").at(3));
    Tap("DialogDungeon/_start");
    Tap("DialogDungeonExit/_stay");
    EXPECT_TRUE(ORVGame::IsPlaying());
    EXPECT_EQ(DungeonEntry::Token(SideDungeon::Scroll).count, 3);

    Tap("DialogDungeon/_start");
    // The place is noted while the question is open, because the win takes the question away. The
    // click then lands on whatever lies behind it.
    Vec2 leave = AreaOnScreen(Find("DialogDungeonExit/_exit")).Centre();
    Win(eStageType::Gold);
    ClickAt(leave);
    EXPECT_EQ(Gems(), uint64_t(DungeonEntry::RerollGems)) << "another roll lay behind it";
    ASSERT_TRUE(Plays(eStageType::Wave));
    // Cell 3 is shown as 4F, as the labels count from one. The panel keeps this choice through the
    // win, and the start below uses it.
    EXPECT_EQ(TextAt("_txtSelectFloor"), "4F");

    Tap("DialogReward/_collect");
    Click("DialogDungeon/_start");
    ASSERT_TRUE(Plays(eStageType::Relics));
    EXPECT_EQ(ORVGame::Instance()->_diff, 3);
}

TEST_F(DungeonTab, ASweepPaysItsOwnLevelAndLeavesTheRunBehindItAlone) {
    // Levels 0 to 4 count as cleared, so level 4 can be swept while level 0 is being played.
    Save().SetClearDiff(SideDungeon::Gold, 5);
    DungeonEntry::StartDungeon(SideDungeon::Gold, 0, Normal);
    ASSERT_TRUE(Plays(eStageType::Gold));

    uint64_t gold = Save().GetCurrency(CurrencyType::GOLD);
    DungeonEntry::StartDungeon(SideDungeon::Gold, 4, ImmediateClear);
    EXPECT_EQ(Save().GetCurrency(CurrencyType::GOLD) - gold, Utils::GetDungeonGold(150'000));
    // One token for the run and one for the sweep. The level and the gold count of the run must
    // stay as they were.
    EXPECT_EQ(DungeonEntry::Token(SideDungeon::Gold).count, 1);
    EXPECT_EQ(ORVGame::Instance()->_diff, 0);
    EXPECT_EQ(ORVGame::Instance()->_goldStageCount, 0);
}

TEST_F(DungeonTab, ARunThatIsWonBehindItsPanelOpensTheNextLevelThere) {
    Save().GetPlayerData().obscuredlevel = DungeonEntry::GetUnlockLevel(SideDungeon::Scroll);
    // Floor index 2 is the one the panel starts on, shown as 3F. The win at index 3 has to move
    // the open panel on to 4F by itself.
    Save().SetEnhanceStage(2);
    DungeonEntry::StartDungeon(SideDungeon::Scroll, 3, Normal);
    ASSERT_TRUE(Plays(eStageType::Relics));
    Choose(SideDungeon::Scroll);
    EXPECT_EQ(TextAt("_txtSelectFloor"), "3F");

    Win(eStageType::Relics);
    PlayFor(1);
    EXPECT_EQ(TextAt("_txtSelectFloor"), "4F");
}

TEST_F(DungeonTab, TheStripOfLevelsStaysUnderTheFingerWhenARunIsWon) {
    Save().GetPlayerData().obscuredlevel = DungeonEntry::GetUnlockLevel(SideDungeon::Equipment);
    Save().SetClearDiff(SideDungeon::Equipment, 20);
    DungeonEntry::StartDungeon(SideDungeon::Gold, 0, Normal);
    ASSERT_TRUE(Plays(eStageType::Gold));
    Choose(SideDungeon::Equipment);

    auto& strip = Find<CellList>("_dialogDungeonDetail/_scrollRect");
    // With 20 levels cleared the strip opens scrolled forward. It is then moved back to the start
    // by hand, and the refresh after the win must not scroll it forward again.
    ASSERT_GT(strip.Offset(), 0);
    strip.ScrollTo(0);
    Win(eStageType::Gold);
    PlayFor(1);
    EXPECT_EQ(strip.Offset(), 0);
}

TEST_F(DungeonTab, AMasterWhoIsBeatenBehindHisPanelWaitsOnTheNextFloorThere) {
    constexpr auto weapon = eWeaponClass::Greatsword;
    // The stage and the weapon are both needed, or the master could not be entered.
    Save().GetGamePlayData().maxReachedStage = DungeonEntry::MasterUnlockStage();
    Save().TryEquipItemToPreset(*Save().Weapon1(), /*slot=*/0, ClassPresets::IdOf(weapon));
    DungeonEntry::EnterMaster(weapon);
    ASSERT_TRUE(Plays(eStageType::Master));

    Open(DialogType::DialogDungeon);
    Tap("_classButtons[0]");
    EXPECT_EQ(TextAt("_detailStageLevelText"), "Floor 1");
    Win(eStageType::Master);
    // The panel was opened during the fight and is not opened again, so the new floor has to reach
    // it while it is shown.
    PlayFor(1);
    EXPECT_EQ(TextAt("_detailStageLevelText"), "Floor 2");
}

TEST_F(DungeonTab, AMastersPanelNamesThePowerThatTheHeroHasInTheTrial) {
    StartAsVeteran();
    constexpr auto weapon = eWeaponClass::Greatsword;
    constexpr int own = 1, trial = ClassPresets::IdOf(weapon), greatswordSeries = 1;
    // A weak weapon sets the trial preset apart from the hero's own, so a panel that named the
    // power of the wrong preset would show another number.
    auto poorSword = std::make_shared<EquipmentItem>(greatswordSeries, /*grade=*/1, /*star=*/0);
    Save().GetEquipmentInventory().Add(poorSword);
    Save().TryEquipItemToPreset(*poorSword, /*slot=*/0, trial);
    Save().GetDungeonMasterDataSet().GetDungeonDataByWeaponClass(int(weapon))->clearedLevel = 14;
    RoleStatSystem& stats = MainController::Instance()->GetRoleStatSystem();

    for (bool takesFriends : {false, true}) {
        if (takesFriends) {
            // The second round gives the trial the same cards and mates as the own preset, so that
            // their share of the power is compared as well.
            Save().GetMonsterCardPreset(trial)->equippedCardUIDs = Save().GetMonsterCardPreset(own)->equippedCardUIDs;
            Save().GetMatePreset(trial)->equippedMateUIDs = Save().GetMatePreset(own)->equippedMateUIDs;
        }
        // A buff left over from elsewhere is active when the panel is opened. The power it names
        // must still be the one that holds in the trial.
        stats.dungeonStatSystem->OnBuff(/*attack=*/1);  // as on a floor of the tower
        Open(DialogType::DialogDungeon);
        Tap("_classButtons[0]");
        // Taken before the entry, because the power to compare it with exists only once the trial
        // runs with its own preset.
        std::string named = TextAt("_detailOwnPowerText");

        DungeonEntry::EnterMaster(weapon);
        ASSERT_TRUE(Plays(eStageType::Master));
        EXPECT_EQ(named, Utils::GetThousandCommaText(stats.GetRoleForce()));
        // Leads back to the wave, so that the next round starts from the hero's own outfit.
        ORVGame::Hero()->ForceDeath();
        ASSERT_TRUE(Plays(eStageType::Wave));
    }
}

TEST_F(DungeonTab, AWarningOfATrialsOutfitGoesWithTheTrial) {
    StartAsVeteran();
    constexpr auto weapon = eWeaponClass::Greatsword;
    Save().GetDungeonMasterDataSet().GetDungeonDataByWeaponClass(int(weapon))->clearedLevel = 14;
    Save().SetClearDiff(SideDungeon::Equipment, Utils::EQ_DUNGEON_SIZE);
    // During the trial the hero wears its outfit, which is too weak for the chosen equipment
    // level. After the death the own outfit is back, and the open panel has to notice that without
    // a new click.
    DungeonEntry::EnterMaster(weapon);
    ASSERT_TRUE(Plays(eStageType::Master));

    Choose(SideDungeon::Equipment);
    EXPECT_TRUE(IsShown("_goIconForceWarring"));
    ORVGame::Hero()->ForceDeath();
    ASSERT_TRUE(Plays(eStageType::Wave));
    EXPECT_FALSE(IsShown("_goIconForceWarring"));
}

TEST_F(DungeonTab, GemsRollOnlyTheChosenFloorAndThatFloorIsPlayed) {
    Save().GetPlayerData().obscuredlevel = DungeonEntry::GetUnlockLevel(SideDungeon::Scroll);
    Save().SetEnhanceStage(4);
    Save().SetCurrency(CurrencyType::GEM, 150);
    // The list begins at stage 4, so its third cell, index 2, is floor 6.
    auto floor = Save().GetEnhanceDungeonDataSet().GetEnhanceDungeonData(6);

    Choose(SideDungeon::Scroll);
    Click(*FindAll("_cells/_button").at(2));
    for (bool isPaid : {true, false}) {
        // Equal buffs mark the floor as not rolled, since a roll makes them differ. The first roll
        // costs 100 of the 150 gems; the second cannot be paid and must change neither the floor
        // nor the 50 gems that are left.
        floor->buff1 = floor->buff2;  // no roll gives that
        Click("_reroll");
        PlayFor(.5);
        EXPECT_EQ(floor->buff1 != floor->buff2, isPaid);
        EXPECT_EQ(Save().GetCurrency(CurrencyType::GEM), 50u);
    }

    Click("DialogDungeon/_start");
    ASSERT_TRUE(Plays(eStageType::Relics));
    // The run has to use the floor as it was rolled, which the whole record proves better than
    // single fields.
    EXPECT_EQ(ToJson(*ORVGame::Instance()->_selectEnhanceData), ToJson(*floor));
    EXPECT_EQ(ORVGame::Instance()->_diff, 6);
}

TEST_F(DungeonTab, ARunKeepsItsFloorAndAClearTheRollThatWasBoughtMeanwhile) {
    // Stage 0 makes floor 0 count as cleared, without which the sweep below would be refused.
    Save().SetEnhanceStage(0);
    Save().SetCurrency(CurrencyType::GEM, DungeonEntry::RerollGems);
    auto floor = Save().GetEnhanceDungeonDataSet().GetEnhanceDungeonData(0);
    // Kept as text, because floor refers to the stored record, which changes below.
    std::string played = ToJson(*floor);
    DungeonEntry::StartDungeon(SideDungeon::Scroll, 0, Normal);
    ASSERT_TRUE(Plays(eStageType::Relics));

    // The sweep rolls the floor anew, and the bought roll changes it once more. The run has to
    // work on its own copy, which still equals the text from before.
    DungeonEntry::StartDungeon(SideDungeon::Scroll, 0, ImmediateClear);
    EXPECT_NE(ToJson(*floor), played);
    ASSERT_TRUE(DungeonEntry::RerollFloor(0));
    EXPECT_EQ(ToJson(*ORVGame::Instance()->_selectEnhanceData), played);

    std::string bought = ToJson(*floor);
    // The clear of the run would normally roll the floor again. Here that would destroy the roll
    // that was paid for during the run, so the stored floor must stay.
    ORVGame::Instance()->DungeonClearReward(eStageType::Relics);
    EXPECT_EQ(ToJson(*floor), bought);
}

TEST_F(DungeonTab, AMasterWantsAWeaponAndTheBackKeyLeavesOneStepAtATime) {
    Save().GetGamePlayData().maxReachedStage = DungeonEntry::MasterUnlockStage();
    // An id of 0 leaves the weapon slot empty. Preset 7 belongs to the fourth class button, which
    // is weapon class 4 in the save.
    Save().GetPreset(7)->equippedItemUIDs[0] = 0;
    Open(DialogType::DialogDungeon);
    Click("_classButtons[3]");
    PlayFor(.6);
    Click("_enterButton");
    PlayFor(.5);
    EXPECT_EQ(entries, 0);

    // One press closes just the detail panel, and the dungeon dialog below it stays open.
    Press(Key::Escape);
    EXPECT_FALSE(IsShown("_dialogMasterDetail"));
    ASSERT_TRUE(DialogManager::IsOpened(DialogType::DialogDungeon));

    // Fills the bag, so that there is a weapon to choose in the preset dialog. The enter button
    // must lose its grey look once that dialog is closed, without the panel being opened again.
    BecomeVeteran();
    Click("_classButtons[3]");
    PlayFor(.6);
    Click("_readyButton");
    PlayFor(.6);
    Click(*FindAll("DialogDungeonPreset/equipmentInventoryModel/BagCell").at(0));
    Click("DialogDungeonPreset/equipButton");
    Click("DialogDungeonPreset/_close");
    EXPECT_FALSE(Find<Button>("_enterButton").LooksGrey());

    Click("_enterButton");
    ASSERT_TRUE(Plays(eStageType::Master));
    // The trial has switched to its own preset, and the entry is counted although a master costs
    // no token.
    EXPECT_EQ(Save().GetSelectedPresetId(), 7);
    EXPECT_EQ(Save().GetDungeonMasterDataSet().GetDungeonDataByWeaponClass(4)->lastEnteredHighLevel, 1);
    EXPECT_EQ(entries, 1);
}
}
}
