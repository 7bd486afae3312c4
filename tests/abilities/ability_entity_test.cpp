#include "core/event_manager.h"
#include "data/save/game_play_data.h"
#include "engine/stores/data_folder.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "support/casting_hero.h"
#include "support/played_game.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;
using Abilities = CastingHero;

TEST_F(Abilities, APressIsCheckedInOrder) {
    auto* game = &Make<ORVGame>();
    game->_isPlaying = true;
    EXPECT_EQ(abilities->AbilityCheck(Ability_1, /*isAuto=*/false), None);
    EXPECT_EQ(abilities->AbilityCheck(Ability_1, /*isAuto=*/true), Cancel);

    Enemy({3, 0});
    for (auto [type, answer] : {std::pair{Ability_2, None}, {Ability_3, Use}, {Ability_4, Use}, {NovaFreeze, None}})
        EXPECT_EQ(abilities->AbilityCheck(type, /*isAuto=*/true), answer) << NameOf(type);

    abilities->CoolTimeFillMax(Ability_3);
    EXPECT_EQ(abilities->AbilityCheck(Ability_3, /*isAuto=*/false), Cancel);
    game->_isPlaying = false;
    EXPECT_EQ(abilities->AbilityCheck(Ability_4, /*isAuto=*/false), Cancel);
    game->_isPlaying = hero->_updateLock = true;
    EXPECT_EQ(abilities->AbilityCheck(Ability_4, /*isAuto=*/false), Cancel);
    game->_stageType = eStageType::Tutorial;
    EXPECT_EQ(abilities->AbilityCheck(Ability_3, /*isAuto=*/true), None);
}

TEST_F(Abilities, ACooldownRunsOutAndCanBeShortened) {
    Cast(Ability_4);
    PlayFor(2);
    Cast(Ability_4);
    auto [left, full] = abilities->GetCoolTime(Ability_4);
    EXPECT_NEAR(left, full - 2, .05);
    EXPECT_EQ(CountOut("Orvane_Warrior_Ability_4"), 4);

    abilities->ResetCoolTime(Ability_4, left + 2);
    PlayFor(1);
    EXPECT_NEAR(abilities->GetCoolTime(Ability_4).left, -2, .001);
    Cast(Ability_4);
    EXPECT_EQ(CountOut("Orvane_Warrior_Ability_4"), 8);

    abilities->AllAbilityCoolTimeReset();
    EXPECT_EQ(abilities->GetCoolTime(Ability_4).left, 0);
    EXPECT_EQ(CountOut("Orvane_Warrior_Ability_4"), 0);
}

TEST_F(Abilities, UsesAreCountedOnceTheTutorialIsOver) {
    int heardByMates = 0, heardByMissions = 0;
    auto mates =
        OrvaneGameEventManager::Instance()->RegisterEventHandler(RoleActionEvent::Ability, [&] { ++heardByMates; });
    auto missions = abilities->OnEventUseAbility.Subscribe([&] { ++heardByMissions; });

    for (bool isOver : {false, true, true}) {
        player->GetGamePlayData().tutorialFinished = isOver;
        abilities->UseAbility(Ability_2);
    }
    EXPECT_EQ(heardByMates, 3);
    EXPECT_EQ(heardByMissions, 2);
    EXPECT_EQ(FileStore().GetInt("ability_use_count_temp_2"), 2);
}

TEST_F(Abilities, WithoutAnAimNothingIsCast) {
    Enemy({9, 0});
    for (eAbilityType type : {Ability_1, Ability_2, Ability_3, Card_Ability_4}) {
        Cast(type);
        EXPECT_EQ(abilities->GetCoolTime(type).left, 0) << NameOf(type);
        EXPECT_FALSE(hero->_updateLock);
    }
}

using AbilitiesInAStage = PlayedGame;

TEST_F(AbilitiesInAStage, NoneLeavesTheHeroLocked) {
    StartGame();
    RoleEntity* hero = ORVGame::Hero();
    for (int type = 0; type <= int(NovaFreeze); ++type) {
        ASSERT_TRUE(PlayUntil([&] { return ORVGame::IsPlaying() && hero->_target; }));
        GameController::Instance()->_abilityEntity->OnAbility(
            eInputType::Up, {._abilityType = eAbilityType(type), ._range = 30, ._maxSize = 30});
        PlayFor(2);
        EXPECT_TRUE(PlayUntil([&] { return !hero->_updateLock; }, 6)) << NameOf(eAbilityType(type));
    }
}

TEST(AbilityDirection, CountsToEitherSide) {
    for (auto [degrees, fits] : {std::pair{10.f, true}, {-10.f, true}, {2.f, false}, {20.f, false}, {170.f, false}})
        EXPECT_EQ(AbilityEntity::CheckDirection({1, 0}, 4, 16, Vec2{.5f, 0}.Rotated(degrees)), fits) << degrees;
}
}
}
