// The three dialogs in which pieces are worked on: merging, the dice and the smithy.
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/ui/canvas.h"
#include "equipment/screens/dialog_equipment_grade_up.h"
#include "equipment/screens/dialog_transcendence.h"
#include "stats/role_stat_system.h"
#include "support/played_game.h"

namespace Orvane {
namespace {
constexpr int Sword = 1, Cap = 13;  // the first series of their kinds

enum Grade { C = 1, B, A, S, SS, SSS };

class Forge : public PlayedGame {
protected:
    void SetUp() override { StartWithoutMonsters(); }

    static Merging::Piece Give(int series, int grade, int level = 1, int star = 0) {
        auto piece = std::make_shared<EquipmentItem>(series, grade, star);
        piece->SetLevel(level);
        Save().GetEquipmentInventory().Add(piece);
        return piece;
    }

    static void OpenMerging(Merging::Piece piece) {
        DialogManager::Instance()->GetDialog<DialogEquipmentGradeUp>(Merge)->SelectedItem = std::move(piece);
        Open(Merge);
    }

    static constexpr DialogType Merge = DialogType::DialogEquipmentGradeUp;
};

TEST_F(Forge, AMergeAsksBeforeItTakesAStrongerPieceAndHappensOnce) {
    auto worn = Give(Cap, S);
    Save().GetEquipmentInventory().TryEquipItem(worn);
    for (int spare = 0; spare < 6; ++spare) Give(Cap, S, /*level=*/2);
    Stat before = HeroStat();
    OpenMerging(worn);

    Click("_goUpgradeButton");
    PlayFor(.3);
    Click("buttonNegative");
    EXPECT_EQ(worn->grade, S);

    Click("_goUpgradeButton");
    PlayFor(.3);
    Click("buttonPositive");
    Click("_goUpgradeButton");
    Press(Key::Escape);
    ClickAt(AreaOnScreen(Find("BarBottom/bottomTabImages[0]")).Centre());  // beside the dialog
    PlayFor(1);
    EXPECT_EQ(worn->grade, SS);
    EXPECT_GT(HeroStat().hp + HeroStat().defense, before.hp + before.defense);
    EXPECT_TRUE(TextAt("DialogEquipmentGradeUp/_lack").starts_with("Grade SS:"));
}

TEST_F(Forge, APieceThatComesWhileTheMergeDialogIsOpenCompletesIt) {
    auto piece = Give(Cap, C);
    for (int spare = 0; spare < 2; ++spare) Give(Cap, C);
    OpenMerging(piece);
    EXPECT_TRUE(IsShown("DialogEquipmentGradeUp/_lack"));

    Give(Cap, C);
    PlayFor(.1);
    EXPECT_FALSE(IsShown("DialogEquipmentGradeUp/_lack"));
    Click("_goUpgradeButton");
    PlayFor(1);
    EXPECT_EQ(piece->grade, B);
}

TEST_F(Forge, TheLastStarClosesTheMergeDialog) {
    auto piece = Give(Cap, SSS, /*level=*/1, /*star=*/2);
    for (int spare = 0; spare < 12; ++spare) Give(Cap + spare % 3, SS);
    OpenMerging(piece);

    for (int star : {3, 4}) {
        ASSERT_TRUE(DialogManager::IsOpened(Merge));
        Click("DialogEquipmentGradeUp/_goTranscendenceButton");
        PlayFor(1);
        EXPECT_EQ(piece->star, star);
    }
    EXPECT_FALSE(DialogManager::IsOpened(Merge));
}

TEST_F(Forge, AStarTellsHowManyPiecesThereAreAndTheLevelsOfThoseItTakes) {
    for (int level : {70, 1, 80, 80}) Give(Cap, SS, level);
    OpenMerging(Give(Cap, SSS));
    EXPECT_TRUE(TextAt("DialogEquipmentGradeUp/materialCountText").ends_with("(4/2)"));
    EXPECT_EQ(TextAt("DialogEquipmentGradeUp/materialSlots[0]/itemLevelText"), "1-70");
}

TEST_F(Forge, TheDiceWarnBeforeTheyTakeATopLineUnlessItIsLocked) {
    auto piece = Give(Sword, SSS, /*level=*/1, /*star=*/1);
    int topRow = SpecDataController::Instance()->GetTranscendenceSpecDataListForKey("hp").back()->id;
    piece->listTranscendenceStat->front() = {.id = topRow, .stat = 6000};
    Save().AddTranscendenceDice(100);
    DialogManager::Instance()->GetDialog<DialogTranscendence>(DialogType::DialogTranscendence)->SetEquipmentItem(piece);
    Open(DialogType::DialogTranscendence);

    Click("_roll");
    PlayFor(.3);
    Click("_heedCaution");
    EXPECT_EQ(Save().GetCurrency(CurrencyType::TRANSCENDENCE_DICE), 100);

    Click("listSlot[0]/goOpenOn/_lock");
    ClickAt(AreaOnScreen(Find("listSlot[0]/goOpenOn/_lock")).Centre());  // the second half of a double click
    EXPECT_EQ(TextAt("_roll/currencyValue"), "6");
    Click("_roll");
    EXPECT_EQ(Save().GetCurrency(CurrencyType::TRANSCENDENCE_DICE), 94);
    EXPECT_EQ(piece->listTranscendenceStat->at(0).id, topRow);
    EXPECT_TRUE(IsShown("listSlot[1]/goOpenOn"));
}

TEST_F(Forge, TheSmithReleasesWhatThreePiecesReachAndTheHeroHasItAtOnce) {
    auto stonesAfterPress = [] {
        Click("cBtnUnlock");
        return Save().GetCurrency(CurrencyType::EQUIPMENT_STONE);
    };
    Save().SetCurrency(CurrencyType::EQUIPMENT_STONE, 14'000);
    Give(Sword, SSS, /*level=*/100);
    Give(Sword + 1, SSS, /*level=*/100);
    Open(DialogType::DialogTranscendenceSmithy);
    EXPECT_EQ(stonesAfterPress(), 14'000);

    Give(Sword + 2, SSS, /*level=*/10);
    auto attackShare = [] { return MainController::Instance()->GetRoleStatSystem().Value().attack_damage_per; };
    float before = attackShare();
    Click("DialogTranscendenceSmithy/_info");
    PlayFor(.5);
    ClickAt(AreaOnScreen(Find("cBtnUnlock")).Centre());
    EXPECT_FALSE(IsShown("goInfoDialog"));
    EXPECT_EQ(Save().GetCurrency(CurrencyType::EQUIPMENT_STONE), 14'000) << "the press was for the shade";

    EXPECT_EQ(stonesAfterPress(), 9'000);
    EXPECT_GT(attackShare(), before);
    EXPECT_EQ(stonesAfterPress(), 9'000);

    Save().SetCurrency(CurrencyType::EQUIPMENT_STONE, 110'000);
    EXPECT_EQ(stonesAfterPress(), 100'000);
    EXPECT_EQ(stonesAfterPress(), 100'000);
    EXPECT_EQ(FindAll("arrSmithyStat/_released").size(), 2);
}
}
}
