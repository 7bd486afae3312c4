#include "situations.h"

#include "battle/role_entity.h"
#include "core/main_controller.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/dialogues.h"
#include "dungeons/dungeon_entry.h"
#include "engine/game_loop.h"
#include "missions/screens/ui_element_tutorial.h"
#include "missions/tutorial_controller.h"
#include "stage/orv_game.h"
#include "support/past_the_opening.h"
#include "support/pupil.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
namespace {
using enum Situation::Hero;

constexpr double LongestStage = 90;  // seconds, a lost one included

void Start(Player&) {}

void Fight(Player&) {
    auto isOn = [] { return ORVGame::IsPlaying() || UIElementTutorial::IsTalking(); };
    do {
        Player::Await("no stage begins", isOn, LongestStage);
        FollowDialogue();
    } while (!ORVGame::IsPlaying());
}

void End(Player& player) {
    Fight(player);
    Player::Await("the stage does not end", [] { return !ORVGame::IsPlaying(); }, LongestStage);
}

void Fall(Player& player) {
    Fight(player);
    Player::Await("the hero does not fall", [] { return ORVGame::Hero()->IsDeath(); }, LongestStage);
}

// --- Flights

void BeReborn(Player& player) {
    Fight(player);
    player.GoTo(DialogType::DialogRebirth);
    player.Tap("DialogRebirth/_rebirth");
}

void Rush(Player& player) {
    Fight(player);
    player.Tap("rushButtonRoot");
}

// --- Side dungeons

template <SideDungeon dungeon> void Enter(Player& player) {
    Fight(player);
    DungeonEntry::StartDungeon(dungeon, /*level=*/0, eDungeonEnterType::Normal);
}

void EnterMaster(Player& player) {
    Fight(player);
    DungeonEntry::EnterMaster(eWeaponClass::Greatsword);
}

template <void (*enter)(Player&)> void FightInside(Player& player) {
    enter(player);
    Player::Await("no run begins", [] { return ORVGame::StageType() != eStageType::Wave && ORVGame::IsPlaying(); });
}

template <void (*enter)(Player&)> void EndInside(Player& player) {
    FightInside<enter>(player);
    Player::Await("the run does not end", [] { return !ORVGame::IsPlaying(); }, /*seconds=*/200);
}

// Its run ends behind the question.
void HesitateInside(Player& player) {
    FightInside<Enter<SideDungeon::Gold>>(player);
    player.GoTo(DialogType::DialogDungeon);
    player.Tap("DialogDungeon/DungeonCell/_button", size_t(SideDungeon::Jewel));
    player.Tap("DialogDungeon/_start");
}

// --- Screens

void SeeRewards(Player& player) {
    Fight(player);
    for (int count : {1, 2, 3})
        GameUIController::ShowReward(eRewardDialogType::Shop, "", "", {{.itemType = eItemType::Jewel, .cnt = count}});
}

void RiseALevel(Player& player) {
    Fight(player);
    ORVGame::Instance()->AddExp(int(PlayerDataController::Instance()->GetNeedExp()));
}

template <int step> void Learn(Player& player) {
    Fight(player);
    TutorialController::StartDialogue(step);
}

template <DialogType type> void Open(Player& player) {
    Fight(player);
    player.GoTo(type);
}

void Draw(Player& player) {
    Fight(player);
    player.Tap("BarBottom/bottomTabImages[0]");
    player.Tap("DialogShop/selectGroup/_tabs[0]");
    player.Tap("Draws/_btnBuy");
}

void Buy(Player& player) {
    Fight(player);
    player.Tap("BarBottom/bottomTabImages[0]");
    player.Tap("DialogShop/selectGroup/_tabs[1]");
    player.Tap("_shelves[0]/_btnBuy");
}

void Merge(Player& player) {
    Fight(player);
    for (const Habit& habit : AllLessons().habits)
        if (habit.name == "merges armour") habit.follow(player);
}

void FallAsleep(Player& player) {
    Fight(player);
    SafeModeController::Instance()->OnSafeModeControllerTouch(true);
}

constexpr Situation situations[] = {
    {"a start", Settled, 33, 150, Start, 5},
    {"a first start", Beginner, 2, 2, Start, 10},
    {"a fight", Settled, 33, 150, Fight, 10},
    {"a beginner's fight", Beginner, 8, 8, Fight, 20},
    {"a stage's end", Settled, 33, 150, End, 5},
    {"a boss's arrival", Settled, 35, 150, Fight, 3},
    {"a boss's fall", Settled, 35, 150, End, 5},
    {"the first king", Beginner, 10, 10, Fight, 15},
    {"the second king", Beginner, 20, 20, Fight, 10},
    {"a king's fall", Settled, 40, 40, End, 5},
    {"a defeat", Settled, 1900, 1950, Fall, 6},
    {"a rebirth", Settled, 140, 150, BeReborn, 14},
    {"a rush", Settled, 33, 150, Rush, 14},
    {"a veteran's rebirth", Veteran, 0, 0, BeReborn, 14},
    {"a veteran's rush", Veteran, 0, 0, Rush, 14},
    {"the way to the money bags", Settled, 33, 150, Enter<SideDungeon::Gold>, 6},
    {"the way to the stone", Settled, 33, 150, Enter<SideDungeon::Jewel>, 6},
    {"the way to a duel", Settled, 33, 150, Enter<SideDungeon::Equipment>, 6},
    {"the way into the tower", Settled, 33, 150, Enter<SideDungeon::Scroll>, 6},
    {"the way to a master", Veteran, 0, 0, EnterMaster, 6},
    {"a hunt for money bags", Settled, 33, 150, FightInside<Enter<SideDungeon::Gold>>, 20},
    {"the end of a hunt", Settled, 33, 150, EndInside<Enter<SideDungeon::Gold>>, 5},
    {"the end of the stone's guard", Settled, 33, 150, EndInside<Enter<SideDungeon::Jewel>>, 5},
    {"the end of a duel", Settled, 33, 150, EndInside<Enter<SideDungeon::Equipment>>, 5},
    {"the question whether to leave a hunt", Settled, 33, 150, HesitateInside, 35},
    {"a floor of the tower", Settled, 33, 150, FightInside<Enter<SideDungeon::Scroll>>, 20},
    {"a row of rewards", Settled, 33, 150, SeeRewards, 3},
    {"a new level", Settled, 33, 150, RiseALevel, 3},
    {"a lesson", Beginner, 8, 8, Learn<Dialogue::Training>, 6},
    {"the lesson about dungeons", Beginner, 8, 8, Learn<Dialogue::Dungeons>, 6},
    {"a draw", Settled, 33, 150, Draw, 4},
    {"a purchase", Veteran, 0, 0, Buy, 3},
    {"a merge", Veteran, 0, 0, Merge, 3},
    {"an offer", Veteran, 0, 0, Open<DialogType::DialogSpecialPackage>, 3},
    {"the idle screen", Settled, 33, 150, FallAsleep, 10},
};
}

std::span<const Situation> AllSituations() { return situations; }

void Furnish(const Situation& situation) {
    constexpr int level = 60, training = 600;

    PlayerData& save = PlayerDataController::Instance()->GetPlayerData();
    if (situation.stage > 0) {
        save._stageObscured = situation.stage;
        save._nowBestStageObscured = save._bestStageObscured = situation.best;
        save.gamePlayData.maxReachedStage = int(situation.best);
    }
    if (situation.hero != Settled) return;

    HearAllDialogues();
    save.obscuredlevel = level;
    save.returnCnt = 1;
    save.gamePlayData.returningCount = 1;
    save.gamePlayData.currentMission->step = 60;
    for (bool* feature : {&save.option.shopOpened, &save.option.reinforceOpened, &save.option.monsterCardOpened,
                          &save.option.mateOpened, &save.option.taskOpened})
        *feature = true;
    for (const char* stat : {"attack_damage", "hp", "hp_recover_rate", "defense"})
        save.reinforceDataSet.Get(stat).rebirthLevel = training;
    PlayerDataController::Instance()->AddGem(5'000);
}
}
