/*
 * Tests the cell that shows one reward, the dialog that lays out a list of them, and both inside
 * the whole game. Three fixtures go from small to large: RewardCell builds single cells on a
 * canvas, RewardDialog adds the object pool and the dialog manager, and RewardGallery plays the
 * full game. Show leads to one and the same dialog on each call, so a second call replaces what
 * the first displayed. Many checks hang on timing: a test plays on for fractions of a second and
 * looks at what has appeared, which keys are heeded and whether the effects are over.
 */
#include "rewards/screens/dialog_reward.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/player_option.h"
#include "data/tables/spec_data_controller.h"

#include "battle/orv_pool.h"
#include "core/app/command_line.h"
#include "core/texts.h"
#include "engine/stores/data_folder.h"
#include "rewards/screens/part_reward.h"
#include "stage/orv_game.h"
#include "support/played_game.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
using enum eItemType;
using Layout = eRewardDialogType;

constexpr int A = 3, S = 4, SS = 5, SSS = 6;
const RewardData gold{.itemType = Gold, .cnt = 12'000}, gems{.itemType = Jewel, .cnt = 400};

// A count of -1 leaves the number off, and series 1000 stands for one not drawn yet.
RewardData Piece(int grade, int series = 1) { return {.itemType = Eq, .itemIdx = series, .cnt = -1, .grade = grade}; }

// The dialog is the one that the manager holds; a reference from an earlier call stays good and
// speaks of the new contents. The callback runs when the reward is done with.
DialogReward& Show(Layout layout, RewardDatas rewards, std::function<void()> closed = {}) {
    auto& dialog = *DialogManager::Instance()->GetDialog<DialogReward>(DialogType::DialogReward);
    dialog.Open();
    dialog.Init(layout, ToLocalizedString("local_21"), ToLocalizedString("reward_7"), std::move(rewards),
                std::move(closed));
    return dialog;
}

// --- The cell

struct RewardCell : RunningGame {
    RewardCell() { Play(); }

    PartReward& MakeCell(std::string_view prefab = "NamedReward") { return *MakeOnCanvas(prefab).Find<PartReward>(); }
};

TEST_F(RewardCell, EachListCountsInItsOwnStyle) {
    auto box = [](int id, int count) { return RewardData{.itemType = Cage, .itemIdx = id, .cnt = count}; };
    auto unknown = [](int count) { return RewardData{.itemType = Eq, .itemIdx = 1000, .cnt = count, .grade = A}; };
    // Flag of the cell, reward, expected text. A single box or an undrawn series hides its count
    // unless a flag asks for it; box 9999 shows it even so. ElitePoint turns -1 into 1.
    const std::tuple<const char*, RewardData, const char*> cases[] = {
        {"", {.cnt = 1'234'567}, "1,234,567"},
        {"", {.cnt = -1}, ""},
        {"", {.itemType = ElitePoint, .cnt = -1}, "1"},
        {"", {.itemType = RandomEquipmentA, .cnt = 1000}, "1000"},
        {"", box(1101, 1), ""},
        {"", box(9999, 1), "1"},
        {"", box(1101, 3), "x3"},
        {"_isWaveInfo", box(1101, 3), "3"},
        {"_isVip", box(1101, 1), "1"},
        {"_isTaskReward", box(1101, 1), "x1"},
        {"", unknown(1), ""},
        {"", unknown(2), "x2"},
        {"_isSeason", unknown(1), "x1"},
        {"_oneCntShow", unknown(2), "2"},
    };
    for (auto& [style, reward, count] : cases) {
        PartReward& cell = MakeCell();
        cell.ReadField(style, "true");
        cell.Init(reward);
        EXPECT_EQ(TextAt("_txtCnt"), count) << style << " " << NameOf(reward.itemType);
        // TextAt looks up by name, so a cell left over could answer for the next.
        cell.GetNode().Destroy();
    }
}

TEST_F(RewardCell, KeepsNothingOfTheRewardBefore) {
    PartReward& cell = MakeCell();
    // Sets all that the second reward lacks. Its etcData delays the effects by 9 seconds, which is
    // why the test plays 10 afterwards: a leftover timer would light the grade again.
    cell.Init({.etcIdx = 2, .itemType = eItemType::Mate, .itemIdx = 1, .grade = SSS, .etcData = 9, .tag = "x2"},
              {.tween = true});
    EXPECT_TRUE(IsShown("_imgMark") && IsShown("_imgGrade") && IsShown("_goTag") && !cell.IsEndFx());

    cell.Init({.itemType = Package, .cnt = 5});
    PlayFor(10);
    EXPECT_FALSE(IsShown("_imgMark") || IsShown("_imgGrade") || IsShown("_goTag") || IsShown("_goGradeFx"));
    EXPECT_TRUE(cell.IsEndFx() && Find<Image>("_imgIcon").IsActive());
    EXPECT_EQ(TextAt("_txtName"), "");
    EXPECT_EQ(cell.GetNode().Scale().x, 1);
}

TEST_F(RewardCell, AQuarterOfHighGradesTeaseAndAllEndAsTheyAreEvenInAPause) {
    // The cells must not depend on the game time, which stands throughout this test.
    auto paused = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    PartReward& cell = MakeCell();
    cell.Init(Piece(S));
    const Image& frame = Find<Image>("_mainImage");
    // Filled without a tween, the cell shows its final frame at once; this is the measure for the
    // teasing ones.
    std::string trueFrame = frame.picture;

    for (bool isLocked : {false, true}) {
        int teases = 0;
        for (int i = 0; i < 100; ++i) {
            cell.Init(Piece(S), {.tween = true, .fxGradeChangeLock = isLocked});
            teases += frame.picture != trueFrame;
            ASSERT_TRUE(PlayUntil([&] { return cell.IsEndFx(); }, 2.5));
            ASSERT_EQ(frame.picture, trueFrame);
        }
        // A quarter of 100 draws is 25 with a spread of about 4.3, so 12 either way leaves room
        // for chance. Locked cells may not tease even once.
        EXPECT_NEAR(teases, isLocked ? 0 : 25, isLocked ? 0 : 12);
    }
}

TEST_F(RewardCell, ADelayedRewardOfAnyGradeComesToItsEnd) {
    PartReward& cell = MakeCell();
    // etcData puts the start off by 4 seconds: grade A then ends after about 4.6 and SS, with
    // longer effects, after 9. The two looks, .1 before and .1 after, pin that moment.
    for (auto [grade, seconds] : {std::pair{A, 4.6}, {SS, 9.}}) {
        RewardData late = Piece(grade);
        late.etcData = 4;
        cell.Init(late, {.tween = true});
        PlayFor(seconds - .1);
        EXPECT_FALSE(cell.IsEndFx());
        PlayFor(.2);
        EXPECT_TRUE(cell.IsEndFx());
    }
}

TEST_F(RewardCell, ACostumesWorthIsAPercentage) {
    MakeCell("CostumeReward").Init({.itemType = Skin, .itemIdx = 1, .cnt = 1, .grade = A});
    EXPECT_EQ(TextAt("_txtSkinStats1"), ToLocalizedString("skin_attack_damage_per", "<color=#FFF770>3</color>"));
    EXPECT_TRUE(IsShown("_spineSkin") && !IsShown("_txtSkinStats2"));
}

// --- The dialog

struct RewardDialog : RunningGame {
    RewardDialog() {
        Play();
        Make<ORVObjectPool>();
        Prefabs::Get().Make("DialogManager", &loop.Root());
    }
};

TEST_F(RewardDialog, CellsComeOneByOneEvenInAPause) {
    auto paused = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    Show(Layout::Shop, RewardDatas(4, gold));
    // No cell after .45 seconds, three after .63 and the fourth by .68, together with the panel
    // that closes the dialog.
    PlayFor(.45);
    EXPECT_EQ(FindAll("_txtCnt").size(), 0u);
    PlayFor(.18);
    EXPECT_EQ(FindAll("_txtCnt").size(), 3u);
    EXPECT_FALSE(IsShown("_closePanel"));
    PlayFor(.05);
    EXPECT_EQ(FindAll("_txtCnt").size(), 4u);
    EXPECT_TRUE(IsShown("_closePanel"));
}

TEST_F(RewardDialog, StaysUntilItsEffectsAreOverUnlessTimeStands) {
    int closings = 0;
    DialogReward& dialog = Show(Layout::Shop, {Piece(1)}, [&] { ++closings; });
    // Tries at .3 and .7 seconds: neither the back key nor a touch closes while the effects run.
    for (double wait : {.3, .4}) {
        PlayFor(wait);
        dialog.OnClickBackKey();
        ClickAt({0, 800});
    }
    EXPECT_EQ(closings, 0);

    PlayFor(.6);
    Click("_collect");
    EXPECT_EQ(closings, 1);

    // With the time standing, the back key closes at once, even under the long effects of SS. The
    // old callback is not called again, so the count stays 1.
    auto paused = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    Show(Layout::Shop, {Piece(SS)}).OnClickBackKey();
    EXPECT_FALSE(dialog.IsOpened());
    EXPECT_EQ(closings, 1);
}

TEST_F(RewardDialog, AHastyClickOrKeySendsNoRewardAwayUnseen) {
    const std::function<void()> ways[] = {[] { ClickAt({0, 800}); }, [] { Press(Key::Space); },
                                          [] { Press(Key::Enter); }};
    for (auto& takeIt : ways) {
        DialogReward& dialog = Show(Layout::Shop, {gold});
        // The same way is tried at .55 and again at .95 seconds; it closes the dialog only the
        // second time.
        for (auto [wait, isOpened] : {std::pair(.55, true), std::pair(.4, false)}) {
            PlayFor(wait);
            takeIt();
            EXPECT_EQ(dialog.IsOpened(), isOpened) << wait;
        }
    }
}

TEST_F(RewardDialog, AnyNumberOfRewardsCanBeClosedByTouch) {
    for (int count : {DialogReward::MostCells + 1, 0, 1}) {
        DialogReward& dialog = Show(Layout::Task, RewardDatas(count, gold));
        PlayFor(6);
        // Rewards beyond MostCells get no cell, and an empty list must not leave a dialog that
        // cannot be closed.
        EXPECT_EQ(std::ssize(FindAll("_txtCnt")), std::min(count, DialogReward::MostCells));
        ClickAt({0, 800});
        EXPECT_FALSE(dialog.IsOpened()) << count;
    }
}

TEST_F(RewardDialog, MergedMatesDoNotComeOutOfTheLastBox) {
    RewardData mate{.itemType = eItemType::Mate, .itemIdx = 4, .grade = 2};
    DialogReward& dialog = Show(Layout::Mate, {{.itemType = Cage, .itemIdx = 1202}, mate});
    std::string box = dialog._mateCage->picture;

    // The list holds no box now, so the picture of box 1202 must not stay from the Init before.
    dialog.Init(Layout::Mate, "", "", {mate});
    EXPECT_NE(dialog._mateCage->picture, box);
}

TEST_F(RewardDialog, LootStandsInFiveColumnsAndLongListsScroll) {
    // Five pieces of loot lie in three columns, seven in five. Mates keep three columns: 12 fill
    // four rows that fit, and the 13th starts a fifth that scrolls.
    const std::tuple<Layout, int, int, bool> cases[] = {{Layout::Dungeon, 5, 3, false},
                                                        {Layout::Dungeon, 7, 5, false},
                                                        {Layout::Mate, 12, 3, false},
                                                        {Layout::Mate, 13, 3, true}};
    for (auto [layout, count, columns, scrolls] : cases) {
        Show(layout, RewardDatas(count, gold));
        PlayFor(2);
        EXPECT_EQ(Find("_gridCells").GetBox().Flowing().columns, columns);
        EXPECT_EQ(Find<ScrollView>("Scroll").Scrolls(), scrolls) << count;
    }
}

TEST_F(RewardDialog, AGreatPrizeIsShownLargeUntilATouchOrTheClosing) {
    DialogReward& dialog = Show(Layout::Shop, {Piece(SSS)});
    PlayFor(1.5);
    // The touch takes away the large effect alone; the dialog stays open below.
    Click("FXRewardSSS");
    EXPECT_TRUE(dialog.IsOpened() && !IsShown("FXRewardSSS"));

    Show(Layout::Shop, {Piece(SS)});
    PlayFor(1.5);
    EXPECT_TRUE(IsShown("FXRewardSS"));
    dialog.Close();
    Show(Layout::Shop, {gold});
    PlayFor(.3);
    EXPECT_FALSE(IsShown("FXRewardSS"));
}

TEST_F(RewardDialog, ARewardThatWasReplacedStillHearsOfTheClosing) {
    std::string heard;
    // The second Show replaces the contents while the first is still open, yet the first callback
    // must run too, and before the second.
    Show(Layout::Shop, {gold, gold}, [&] { heard += "first "; });
    DialogReward& dialog = Show(Layout::Shop, {gems}, [&] { heard += "second"; });
    PlayFor(1);
    EXPECT_EQ(TextAt("_txtCnt"), "400");
    dialog.Close();
    EXPECT_EQ(heard, "first second");
}

TEST_F(RewardDialog, ABossRewardOpensTheMatesInEveryLanguage) {
    // At 0 no stage stands in the way, so the layout alone makes the difference.
    SetOptions({{"MIN_STAGE_PET_OPEN", 0}});
    Show(Layout::Shop, {}).Close();
    EXPECT_FALSE(player->Option().mateOpened);
    Show(Layout::DefeatBoss, {}).Close();
    EXPECT_TRUE(player->Option().mateOpened);
}

TEST_F(RewardDialog, SummonButtonsWaitForTheEffects) {
    DialogReward& dialog = *DialogManager::Instance()->GetDialog<DialogReward>(DialogType::DialogReward);
    // A request for one showing: it has to be set beforehand, and the dialog clears it, as the
    // last line checks.
    dialog.showMonsterCardButtons = true;
    dialog.Init(Layout::MonsterCard, "", "",
                {{.star = 1, .itemType = eItemType::MonsterCard, .itemIdx = 1, .grade = 1}});
    dialog.Open();
    PlayFor(1);
    EXPECT_FALSE(IsShown("monsterCardSummonButtonCanvasGroup"));
    PlayFor(.5);
    EXPECT_TRUE(IsShown("monsterCardSummonButtonCanvasGroup"));
    EXPECT_FALSE(dialog.showMonsterCardButtons);
}

// --- In the whole game

using RewardGallery = PlayedGame;

TEST_F(RewardGallery, WhatBuysMoreCoversNoRewardAndNoKeyOfTheBar) {
    StartGame();
    Open(DialogType::DialogShop);
    for (bool ofCards : {false, true}) {
        DialogReward& dialog = DialogReward::Get();
        (ofCards ? dialog.showMonsterCardButtons : dialog.showButtonCurrencys) = true;
        Show(ofCards ? Layout::MonsterCard : Layout::Dungeon, RewardDatas(20, gold));
        std::string keys = ofCards ? "DialogReward/monsterCardSummonButtons" : "DialogReward/currencyButtons";
        ASSERT_TRUE(PlayUntil([&] { return IsShown(keys); }));

        for (Node* key : FindAll(keys)) {
            constexpr float room = 86;
            EXPECT_GT(AreaOnScreen(Find("DialogReward/_collect")).y - AreaOnScreen(*key).Top(), room);
            for (auto* path : {"DialogReward/Scroll", "BarBottom/bottomTabImages", "BarBottom/CloseButton"})
                for (Node* other : FindAll(path))
                    EXPECT_FALSE(AreaOnScreen(*key).Meets(AreaOnScreen(*other))) << keys << " and " << path;
        }
        dialog.Close();
        PlayFor(.5);
    }
}

// For the eye: made/reward-*.png of the build. A picture that is missing fails it.
TEST_F(RewardGallery, DrawsEveryLayoutAndEveryType) {
    UseScreen();
    StartGame();
    auto player = PlayerDataController::Instance();
    auto paused = GameClock::Get().scale.Ask(TimePriority::Pause, 0);

    // Two pages of 20 types: the index type / 20 has to stay below 2, so a Title past 39 would
    // need a third page.
    std::vector<RewardDatas> types(2);
    for (int type = 0; type <= int(Title); ++type) {
        int id = eItemType(type) == Cage ? 1101 : 2;
        types[type / 20].push_back({.star = 2, .itemType = eItemType(type), .itemIdx = id, .cnt = 25, .grade = 2});
    }
    RewardData mate{.etcIdx = 3, .itemType = eItemType::Mate, .itemIdx = 12, .cnt = 1, .grade = SS};
    RewardData card{.star = 3, .itemType = eItemType::MonsterCard, .itemIdx = 31, .grade = S};
    RewardData box{.itemType = Cage, .itemIdx = 1202, .cnt = 3, .tag = "x2"};
    int relic = player->GetRelicsDataSet().CreateRandomRelic()->id;
    // The level-up layout reads these, not the counts of the rewards given to it: from 12 to 15 is
    // +3, and the cells show 300 gems and 3 points, although gems holds 400.
    ORVGame::Instance()->_levelUpStartLv = 12;
    ORVGame::Instance()->_levelUpJewel = 300;
    ORVGame::Instance()->_levelUpPoint = 3;
    player->SetLevel(15);

    const std::pair<Layout, RewardDatas> pages[] = {
        {Layout::Dungeon, types[0]},
        {Layout::Dungeon, types[1]},
        {Layout::LevelUp, {gems, {.itemType = ElitePoint}}},
        {Layout::Shop, {gems}},
        {Layout::Relics, {{.itemType = Relics, .itemIdx = relic, .grade = 1}}},
        {Layout::Master, {gems, gold, Piece(S, 1000)}},
        {Layout::Mate, RewardDatas(14, {.itemType = eItemType::Mate, .itemIdx = 4, .grade = 2})},
        {Layout::MateCage, {box}},
        {Layout::Task, {gold, gems, box, gold, gems, box, gold}},
        {Layout::MonsterCard, RewardDatas(11, card)},
        {Layout::SeasonEvent, {{.itemType = EventCoin, .cnt = 30}, {.itemType = SeasonEventDice, .cnt = 2}}},
        {Layout::BiweeklyEvent, {{.itemType = BiweeklyEventCurrency, .cnt = 30}}},
        {Layout::UserTitle, {{.itemType = Title, .itemIdx = 1}}},
        {Layout::DefeatBoss, {Piece(SSS), mate, card, Piece(A, 10), gems, gold}},
    };
    for (std::string language : {"de", "ja"}) {
        FileStore().SetInt("lang", int(ReadLanguage(language)));
        SpecDataController::UpdateManagedTexts();

        // Restarts for each language, so the names run from reward-de-01 to reward-de-14 and again
        // for ja.
        int page = 0;
        for (auto& [layout, rewards] : pages) {
            DialogReward& dialog = Show(layout, rewards);
            PlayFor(layout == Layout::DefeatBoss ? 5 : 2);
            // The click on _collect below does nothing before the effects are over.
            ASSERT_TRUE(PlayUntil([&] { return dialog.IsFxEnd(); }));
            Picture(fmt::format(MADE_FOLDER "/reward-{}-{:02}.png", language, ++page));

            if (layout == Layout::LevelUp) {
                EXPECT_EQ(TextAt("_txtLvUpRise"), "+3");
                EXPECT_EQ(TextAt("DialogReward/_txtCnt[0]"), "300");
                EXPECT_EQ(TextAt("DialogReward/_txtCnt[1]"), "3");
            }
            Click("_collect");
        }
    }
}
}
}
