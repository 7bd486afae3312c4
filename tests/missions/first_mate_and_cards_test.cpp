// A new player comes to the stages that open mates and cards, and does only what the guide shows him.
#include "battle/orv_entity.h"
#include "data/save/cards/monster_card.h"
#include "data/save/mates/mate.h"
#include "data/save/mates/mate_box_item.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "data/tables/dialogues.h"
#include "mates/collection/purification.h"
#include "missions/screens/ui_element_tutorial.h"
#include "missions/tutorial_controller.h"
#include "rewards/screens/dialog_reward.h"
#include "stage/orv_game.h"
#include "stage/world_map.h"
#include "support/played_game.h"
#include "support/pupil.h"

namespace Orvane {
namespace {
class Openings : public PlayedGame {
protected:
    // With the chests before it claimed, all kings met, and only that dialogue still to come.
    void StartAt(int stage, int dialogue) {
        past->dialogues = {dialogue};
        StartGame();
        PlayerData& data = Save().GetPlayerData();
        data._stageObscured = data._nowBestStageObscured = data._bestStageObscured = stage;
        for (const WorldData& segment : WorldMap::Segments())
            if (segment.wave <= stage) Save().AddRewardedWave(segment.id);
        for (int king = 1; king <= 7; ++king) Save().AddEncounterHistory(fmt::format("BossEq{}", king));
        Save().Save();

        StartFight();
    }

    static bool FightUntil(const std::function<bool()>& holds) {
        return PlayUntil([&] {
            for (const auto& enemy : ORVEntity::Team(ORVEntity::Instance()->_enemyTeamList)) {
                if (!enemy || enemy->IsDeath()) continue;
                enemy->_hp = 0;
                enemy->Death(/*force=*/false);
            }
            return holds();
        });
    }

    // He is there, and closes what the battle brings.
    static bool WatchUntil(const std::function<bool()>& holds) {
        return PlayUntil([&] {
            Touches::Get().pointer.x = 1 - Touches::Get().pointer.x;
            if (!UIElementTutorial::IsTalking()) DialogManager::Instance()->CloseAll();
            return holds();
        });
    }

    static void Collect() {
        auto* dialog = DialogManager::Instance()->GetDialog<DialogReward>(DialogType::DialogReward);
        ASSERT_TRUE(PlayUntil([&] { return dialog->IsOpened() && dialog->IsFxEnd(); }, 10));
        PlayFor(.4);
        Tap("DialogReward/_collect");
    }
};

TEST_F(Openings, TheKingsChestBringsAMateWithinSecondsWhateverOtherBoxesWait) {
    StartAt(149, Dialogue::FirstMate);
    Save().AddMateBox(1199, "gift");
    ASSERT_TRUE(FightUntil(WorldMap::HasRewardWaiting));
    ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying));
    ORVGame::Instance()->StopDungeon();
    DialogManager::Instance()->CloseAll();

    Tap("buttonWorldmap");
    Tap("DialogWorldMap/buttonReward");
    Collect();
    DialogManager::Instance()->CloseAll();
    ASSERT_TRUE(PlayUntil(UIElementTutorial::IsTalking, 15));
    FollowDialogue();

    Tap("buttonStartPurify");
    PlayFor(5);
    Tap("touchAlertRect");
    Collect();
    EXPECT_EQ(Save().GetAllMates().size(), 1u);
}

TEST_F(Openings, MatesOpenWithTheirStageAndTheFirstWaitsForAFreePlace) {
    StartAt(149, Dialogue::FirstMate);
    ASSERT_TRUE(FightUntil([] { return Save().Option().mateOpened; }));
    EXPECT_GT(Save().GetStage(), 150u);

    auto fillPlace = [] {
        auto gift = Save().AddMateBox(1199, "gift");
        Purification::Start(gift);
        return gift;
    };
    auto emptyPlace = [](const auto& gift) {
        gift->ImmediatePurify();
        Purification::ProcessReward(gift);
    };

    auto gift = fillPlace();
    Save().AddMateBox(MateBoxItem::TutorialId, "chest");
    EXPECT_FALSE(TutorialController::IsHoldingOn());
    emptyPlace(gift);
    gift = fillPlace();  // before the screen is free
    Collect();
    EXPECT_TRUE(WatchUntil([] { return !TutorialController::IsHoldingOn(); }));

    emptyPlace(gift);
    Collect();
    ASSERT_TRUE(WatchUntil(UIElementTutorial::IsTalking));
    FollowDialogue();
    Tap("buttonStartPurify");
    EXPECT_EQ(Save().GetPurifyingSlot(1)->id, MateBoxItem::TutorialId);
}

TEST_F(Openings, WhoLetsTheFirstMateOutBeforeItsLessonNeedsNone) {
    StartAt(149, Dialogue::FirstMate);
    ASSERT_TRUE(FightUntil([] { return Save().Option().mateOpened; }));
    Purification::Start(Save().AddMateBox(MateBoxItem::TutorialId, "chest"));
    EXPECT_TRUE(WatchUntil([] { return Save().CheckDialogueHistory(Dialogue::FirstMate); }));
}

TEST_F(Openings, WhoIsCutOffInTheLessonAboutCardsOnceHeHasDrawnOneIsLedToNoSecondDraw) {
    StartAt(199, Dialogue::Cards);
    ASSERT_TRUE(FightUntil([] { return Save().Option().monsterCardOpened; }));
    ASSERT_TRUE(WatchUntil(UIElementTutorial::IsTalking));
    while (Save().GetMonsterCards().empty()) AnswerLine();
    Save().Save();
    StartFight();
    EXPECT_TRUE(WatchUntil([] { return Save().CheckDialogueHistory(Dialogue::Cards); }));
}

TEST_F(Openings, TheFirstTicketsDrawACardThatIsWorn) {
    StartAt(199, Dialogue::Cards);
    EXPECT_FALSE(Save().Option().monsterCardOpened);

    ASSERT_TRUE(FightUntil([] { return Save().Option().monsterCardOpened; }));
    ASSERT_TRUE(WatchUntil(UIElementTutorial::IsTalking));
    FollowDialogue();
    Tap("detailDialog/equipButton");
    Tap("monsterCardSlotUIs[0]");
    EXPECT_EQ(Save().GetEquippedMonsterCardDatas(1).size(), 1u);
}
}
}
