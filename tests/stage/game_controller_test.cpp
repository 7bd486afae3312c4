#include "stage/game_controller.h"
#include "data/save/growth/relic_effect.h"
#include "data/save/player_data.h"

#include "abilities/ability_range.h"
#include "battle/orv_entity.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/stores/data_folder.h"
#include "engine/ui/canvas.h"
#include "stage/orv_game.h"
#include "stage/screens/button_element_swap.h"
#include "stage/screens/variable_joystick.h"
#include "stats/cc_type.h"
#include "support/hero_field.h"
#include "support/played_game.h"

namespace Orvane {
namespace {
using enum eWeaponClass;
constexpr int Thumb = 1, Forefinger = 2;

void Equip(eWeaponClass weaponClass, int hand, int grade = 1) {
    constexpr int Weapon = int(EquipmentItem::eEquipType::Weapon);
    auto* row = SpecDataController::Instance()->GetEquipmentSpecDatas(Weapon, grade, int(weaponClass)).front();
    auto weapon = std::make_shared<EquipmentItem>(row->group, grade, 0);

    EquipmentInventory& inventory = PlayerDataController::Instance()->GetEquipmentInventory();
    inventory.Add(weapon);
    inventory.TryEquipItem(weapon->uid, hand);
}

class Controls : public PlayedGame {
protected:
    // A fight in which nobody gets hurt, with a monster beside the hero.
    void SetUp() override {
        StartGame();
        controls = GameController::Instance();
        hero = ORVGame::Hero();
        ASSERT_TRUE(PlayUntil([&] { return ORVGame::IsPlaying() && hero->_target; }));

        hero->_protected = true;
        hero->_target->_protected = true;
        hero->_target->GetNode().SetPosition(hero->GetPosition() + Vec2{1, 0});
        PlayFor(.1);
    }

    void UnlockAbilities() {
        for (auto& ability : Save().GetActiveAbilityList(hero->_weaponType)) ability->level = 1;
        controls->RefreshUnlockAbility();
    }

    VariableJoystick& Stick(int slot) { return *controls->_joysticks[slot]; }

    bool IsCooling(int slot) { return controls->_abilityEntity->GetCoolTime(Stick(slot)._abilityType).left > 0; }

    // The finger stays down.
    void Pull(int slot, Vec2 way, int finger = Thumb) {
        Vec2 button = AreaOnScreen(Stick(slot).GetNode()).Centre();
        Touches::Get().Press(finger, button);
        Touches::Get().Move(finger, button + way);
        PlayFor(.3);
    }

    static void Lift(int finger = Thumb) {
        Touches::Get().Release(finger, {});
        PlayFor(.05);
    }

    static float Speed() { return GameClock::Get().scale.Current(); }

    static Keyboard& Keys() { return UserInterface::Get().keyboard; }

    Ref<GameController> controls;
    Ref<RoleEntity> hero;
};

TEST_F(Controls, APulledButtonAimsInSlowMotionAndCastsThatWayAtItsRelease) {
    Pull(0, {-300, 0});
    EXPECT_FLOAT_EQ(Speed(), .1f);
    EXPECT_TRUE(controls->RangeOf(Stick(0))->IsActive());
    EXPECT_FALSE(IsCooling(0));

    Vec2 from = hero->GetPosition();
    Lift();
    EXPECT_EQ(Speed(), 1);
    PlayFor(.3);
    EXPECT_NEAR(hero->GetPosition().x, from.x - 8, .3);
    EXPECT_EQ(TextAt("_joysticks[0]/_txtCool"), "8");

    Pull(0, {300, 0});
    EXPECT_EQ(Speed(), 1) << "it cools down";
}

TEST_F(Controls, TheBattleRunsAtTheChosenSpeedWhileTheCloversLast) {
    Clover& clover = Save().GetPlayerData().clover;
    for (auto slot : {CloverSlot::Attack, CloverSlot::Hp, CloverSlot::Gold, CloverSlot::CriticalPower})
        clover.SetBuffEndTime(slot, 60);
    Save().GetPlayerData().gameSpeedIdx = 1;
    EXPECT_GT(Speed(), 1);

    clover.SetBuffEndTime(CloverSlot::Gold, 0);
    EXPECT_EQ(Speed(), 1);
}

TEST_F(Controls, ACastThatOutlastsItsStageDoesNotTurnTheWalkingHeroRound) {
    controls->_abilityEntity->OnAbility(eInputType::Up,
                                        {._abilityType = eAbilityType::Ability_2, .Direction = {-1, 0}});
    ORVGame::Instance()->StageClear({});
    PlayFor(1.2);
    EXPECT_EQ(hero->_state, eState::Move);
    EXPECT_EQ(hero->GetDirection(), 1);
}

TEST_F(Controls, AKeyCastsAtTheTargetAndHeldAimsWithTheMouseOrTheArrows) {
    Vec2 from = hero->GetPosition();
    Press(Key::N1);
    PlayFor(.3);
    EXPECT_GT(hero->GetPosition().x, from.x + 2);

    PlayFor(1);
    controls->_abilityEntity->AllAbilityCoolTimeReset();
    Touches::Get().pointer = {0, 900};
    Keys().Press(Key::N1);
    PlayFor(.4);
    EXPECT_FLOAT_EQ(Speed(), .1f);
    EXPECT_GT(Stick(0).Direction().y, .9f);

    UserInterface::Get().hasPointer = false;
    PlayFor(.05);
    EXPECT_GT(Stick(0).Direction().y, .9f) << "as the mouse has left it";

    Press(Key::A, .5);
    EXPECT_EQ(Stick(0).Direction(), (Vec2{-1, 0}));
    EXPECT_FLOAT_EQ(Speed(), .1f);

    Keys().Release(Key::N1);
    PlayFor(.05);
    EXPECT_TRUE(IsCooling(0));
    EXPECT_EQ(Speed(), 1);

    PlayFor(1);
    controls->_abilityEntity->AllAbilityCoolTimeReset();
    Keys().Press(Key::N1);
    PlayFor(.4);
    EXPECT_EQ(Stick(0).Direction(), Vec2{}) << "the mouse is still outside";
}

TEST_F(Controls, WhatIsPressedDuringACastWaitsForItsEnd) {
    int casts = 0;
    auto heard = OrvaneGameEventManager::Instance()->RegisterEventHandler(RoleActionEvent::Ability, [&] { ++casts; });
    auto pressAll = [&](bool byKey) {
        ASSERT_TRUE(PlayUntil([&] { return ORVGame::IsPlaying() && hero->_target && !hero->_updateLock; }));
        hero->_target->_protected = true;
        hero->_target->GetNode().SetPosition(hero->GetPosition() + Vec2{1, 0});
        controls->_abilityEntity->AllAbilityCoolTimeReset();
        casts = 0;
        for (int slot = 0; slot < 4; ++slot)
            byKey ? Press(Key(int(Key::N1) + slot), .05) : Click(Stick(slot).GetNode());
    };
    for (eWeaponClass weaponClass : {Staff, Bow, Dagger, Greatsword}) {
        Equip(weaponClass, 0);
        UnlockAbilities();
        for (bool byKey : {true, false}) {
            SCOPED_TRACE(fmt::format("{}, by key: {}", int(weaponClass), byKey));
            pressAll(byKey);
            EXPECT_TRUE(PlayUntil([&] { return casts == 4; }, 2));
        }
    }

    const std::pair<const char*, std::function<void()>> interruptions[] = {
        {"a dialog opens", [] { Open(DialogType::DialogExit); }},
        {"the window loses the focus", [] { UserInterface::Get().LetGo(); }},
        {"he is stunned for long", [&] { hero->_ccEntity->PushCnt(eCCType::Stun, 3); }},
    };
    for (auto& [what, interrupt] : interruptions) {
        for (bool byKey : {true, false}) {
            SCOPED_TRACE(fmt::format("{}, by key: {}", what, byKey));
            pressAll(byKey);
            int before = casts;
            interrupt();
            DialogManager::Instance()->CloseAll();
            PlayFor(4);
            EXPECT_EQ(casts, before);
        }
    }
}

TEST_F(Controls, ADragThatBeginsDuringACastAimsAfterItAndAfterTheClickBeforeIt) {
    UnlockAbilities();
    auto isDark = [](int slot) { return Find<Image>(fmt::format("_joysticks[{}]/_imgCool", slot)).fill == 1; };
    hero->_updateLock = true;  // as a long cast does
    Click(Stick(3).GetNode());
    PlayFor(.1);
    EXPECT_TRUE(isDark(2));
    EXPECT_FALSE(isDark(3)) << "it comes next";

    Click(Stick(0).GetNode());  // the drag takes its place
    Pull(0, {-300, 0});
    EXPECT_EQ(Speed(), 1);
    hero->LetGo();
    EXPECT_TRUE(PlayUntil([] { return Speed() < 1; }, 2));
    EXPECT_TRUE(IsCooling(3));
    Lift();
    EXPECT_TRUE(IsCooling(0));
}

TEST_F(Controls, ATapWaitsAMomentForSomebodyInReach) {
    auto standApart = [&](float distance) {
        for (const auto& monster : ORVEntity::Instance()->_enemyTeamList)
            monster->GetNode().SetPosition(hero->GetPosition() + Vec2{distance, 0});
        PlayFor(.05);
    };
    ORVGame::Instance()->StopDungeon();  // nobody else comes
    UnlockAbilities();
    for (int slot : {0, 1, 2}) {
        for (bool byKey : {true, false}) {
            SCOPED_TRACE(fmt::format("{}, by key: {}", NameOf(Stick(slot)._abilityType), byKey));
            auto tap = [&] {
                ASSERT_TRUE(PlayUntil([&] { return ORVGame::IsPlaying() && hero->_target && !hero->_updateLock; }));
                controls->_abilityEntity->AllAbilityCoolTimeReset();
                standApart(40);
                byKey ? Press(Key(int(Key::N1) + slot), .05) : Click(Stick(slot).GetNode());
                PlayFor(.5);
                EXPECT_FALSE(IsCooling(slot));
            };
            tap();
            standApart(2);
            EXPECT_TRUE(IsCooling(slot));

            tap();
            Press(Key(int(Key::N1) + (slot + 1) % 3), .1);
            PlayFor(1.8);
            standApart(2);
            EXPECT_FALSE(IsCooling(slot)) << "it would come as a surprise";
        }
    }
}

TEST_F(Controls, ATapIsNotForgottenDuringHisOwnCasts) {
    ORVGame::Instance()->StopDungeon();
    auto standApart = [&](float distance) {
        hero->_target->GetNode().SetPosition(hero->GetPosition() + Vec2{distance, 0});
    };
    standApart(40);
    PlayFor(.05);
    Press(Key::N1, .05);
    PlayFor(1);
    EXPECT_FALSE(IsCooling(0));

    hero->_updateLock = true;  // as a long cast does
    PlayFor(1);
    hero->LetGo();
    standApart(2);
    PlayFor(.1);
    EXPECT_TRUE(IsCooling(0));
}

TEST_F(Controls, WhatIsPressedBeforeSomebodyIsThereAimsAsSoonAsItMay) {
    ORVGame::Instance()->StopDungeon();
    UnlockAbilities();
    for (int id = 1; id <= 4; ++id) FileStore().SetInt(fmt::format("AUTO_ABILITY_TOGGLE{}", id), 0);
    auto& monsters = ORVEntity::Instance()->_enemyTeamList;
    Lease<Entity> monster = hero->_target;
    auto leave = [&] {
        controls->_abilityEntity->AllAbilityCoolTimeReset();
        monsters.clear();
        PlayFor(.1);
        ASSERT_FALSE(hero->_target);
    };
    auto come = [&] {
        ORVEntity::Instance()->PushEntity(*monster);
        monster->GetNode().SetPosition(hero->GetPosition() + Vec2{1, 0});
        PlayFor(.3);
    };
    controls->_auto = true;

    leave();
    Pull(0, {-300, 0});
    PlayFor(2);
    EXPECT_EQ(Speed(), 1);
    come();
    EXPECT_TRUE(controls->RangeOf(Stick(0))->IsActive());
    EXPECT_FLOAT_EQ(Speed(), .1f);
    Lift();
    EXPECT_TRUE(IsCooling(0));
    EXPECT_EQ(Speed(), 1);

    PlayFor(1);
    leave();
    Keys().Press(Key::N1);
    PlayFor(2);
    come();
    EXPECT_FLOAT_EQ(Speed(), .1f) << "a key that is held";
    Keys().Release(Key::N1);
    PlayFor(1);

    leave();
    Pull(0, {-300, 0});
    Lift();
    Vec2 from = hero->GetPosition();
    come();
    EXPECT_LT(hero->GetPosition().x, from.x - 7) << "let go before: it goes the way it was drawn";
    PlayFor(1);

    leave();
    Pull(0, {-300, 0});
    Press(Key::Escape);
    EXPECT_EQ(Stick(0).Direction(), Vec2{});
    come();
    Lift();
    EXPECT_FALSE(IsCooling(0)) << "taken back";
}

TEST_F(Controls, AnAimThatIsInterruptedCastsNothingAndLeavesTheStickAtRest) {
    const std::pair<const char*, std::function<void()>> interruptions[] = {
        {"the stage ends", [] { ORVGame::Instance()->_isPlaying = false; }},
        {"a dialog opens", [] { Open(DialogType::DialogExit); }},
        {"the window loses the focus", [] { UserInterface::Get().LetGo(); }},
        {"the back key", [] { Press(Key::Escape); }},
        {"the hero is stunned", [&] { hero->_ccEntity->PushCnt(eCCType::Stun, 1); }},
    };
    for (auto& [what, interrupt] : interruptions) {
        for (bool byKey : {true, false}) {
            SCOPED_TRACE(fmt::format("{}, by key: {}", what, byKey));
            byKey ? Keys().Press(Key::N1) : Pull(0, {0, 300});
            PlayFor(.3);
            ASSERT_TRUE(controls->IsAbilityUse());
            interrupt();
            Keys().Release(Key::N1);
            Lift();
            EXPECT_FALSE(IsCooling(0));
            EXPECT_EQ(Stick(0).Direction(), Vec2{});
            EXPECT_EQ(Speed(), 1);
            EXPECT_EQ(DialogManager::IsAnyOpened(), what == std::string_view("a dialog opens"));

            ORVGame::Instance()->_isPlaying = true;
            DialogManager::Instance()->CloseAll();
            PlayFor(1.5);
        }
    }
}

TEST_F(Controls, AHeroWhoHasJustFallenCastsNothing) {
    Pull(0, {0, 300});
    hero->Death(/*force=*/true);
    Lift();
    EXPECT_FALSE(IsCooling(0));
}

TEST_F(Controls, OfTwoFingersOnlyTheOneThatAimsCasts) {
    Pull(1, {0, 300}, Forefinger);
    EXPECT_FALSE(controls->IsAbilityUse()) << "locked";
    Lift(Forefinger);

    UnlockAbilities();
    Pull(0, {300, 0});
    Pull(1, {0, 300}, Forefinger);
    Lift();
    EXPECT_FALSE(IsCooling(0));
    EXPECT_TRUE(controls->IsAbilityUse());
    Lift(Forefinger);
    EXPECT_TRUE(IsCooling(1));
}

TEST_F(Controls, TheFirstFightTakesOnlyAnAimNearTheRightAndTellsWhatIsWrongWithAnother) {
    const std::pair<float, const char*> refused[] = {{2, "tutorial_aim_lower"},     {-2, "tutorial_aim_lower"},
                                                     {20, "tutorial_aim_lower"},    {-20, "tutorial_aim_flatter"},
                                                     {-80, "tutorial_aim_flatter"}, {170, "tutorial_aim_right"}};
    ORVGame::Instance()->_stageType = eStageType::Tutorial;
    auto dash = [this](float degrees) {
        Pull(0, Vec2{300, 0}.Rotated(degrees));
        Lift();
        return IsCooling(0);
    };
    for (auto [degrees, fault] : refused) {
        SCOPED_TRACE(degrees);
        EXPECT_FALSE(dash(degrees));
        EXPECT_EQ(Toast(), ToLocalizedString("tutorial_txt_2", ToLocalizedString(fault)));
    }
    Pull(0, {});
    Lift();
    EXPECT_EQ(Toast(), ToLocalizedString("tutorial_txt_2", ToLocalizedString("tutorial_aim_pull")));
    EXPECT_TRUE(dash(-10));
}

TEST_F(Controls, TheFirstFightCanBeWonWithKeysAlone) {
    ORVGame::Instance()->_stageType = eStageType::Tutorial;
    Keys().Press(Key::N1);
    Press(Key::Right, .8);
    Keys().Release(Key::N1);
    PlayFor(.05);
    EXPECT_TRUE(IsCooling(0));
}

TEST_F(Controls, EveryAbilityCastsByKeyByDragAndOnAuto) {
    int announced = 0;
    auto heard =
        OrvaneGameEventManager::Instance()->RegisterEventHandler(RoleActionEvent::Ability, [&] { ++announced; });
    const std::pair<const char*, std::function<void(int slot)>> ways[] = {
        {"key", [](int slot) { Press(Key(int(Key::N1) + slot)); }},
        {"drag",
         [&](int slot) {
             Pull(slot, {-60, 60});
             Lift();
         }},
        {"auto",
         [&](int slot) {
             for (int other = 0; other < 4; ++other)
                 FileStore().SetInt(fmt::format("AUTO_ABILITY_TOGGLE{}", int(Stick(other)._abilityType) + 1),
                                    other == slot);
             controls->_auto = true;
         }},
    };

    for (eWeaponClass weaponClass : {Greatsword, Bow, Dagger, Staff}) {
        Equip(weaponClass, 0);
        UnlockAbilities();
        for (auto& [way, cast] : ways) {
            for (int slot = 0; slot < 4; ++slot) {
                SCOPED_TRACE(fmt::format("{} by {}", NameOf(Stick(slot)._abilityType), way));
                ASSERT_TRUE(PlayUntil([&] { return ORVGame::IsPlaying() && hero->_target && !hero->_updateLock; }));
                DialogManager::Instance()->CloseAll();
                controls->_abilityEntity->AllAbilityCoolTimeReset();
                announced = 0;

                cast(slot);
                EXPECT_TRUE(PlayUntil([&] { return IsCooling(slot); }, 5));
                EXPECT_EQ(announced, 1);
                EXPECT_EQ(Speed(), 1);
                controls->_auto = false;
            }
        }
    }
}

TEST_F(Controls, KeysSteerAlongTheAxesAndAFingerAnyWayButNotUnderADialog) {
    const std::pair<Key, Vec2> keys[] = {{Key::A, {-1, 0}}, {Key::Up, {0, 1}}, {Key::Right, {1, 0}}, {Key::S, {0, -1}}};
    for (auto [key, direction] : keys) {
        Keys().Press(key);
        PlayFor(.05);
        Vec2 from = hero->GetPosition();
        PlayFor(.3);
        EXPECT_GT(Dot((hero->GetPosition() - from).Normalized(), direction), .99f);
        Keys().Release(key);
    }

    Touches::Get().Press(Thumb, {});
    Touches::Get().Move(Thumb, {-400, -300});
    EXPECT_NEAR(controls->MoveDirection().x, -.8f, .01f);
    Touches::Get().Move(Thumb, {-200, -150});
    EXPECT_GT(controls->MoveDirection().x, 0) << "the stick has followed the finger";
    Lift();

    Touches::Get().Press(Thumb, {});
    for (Vec2 way : {Vec2{300, 0}, {0, -300}}) {
        Touches::Get().Move(Thumb, way);
        EXPECT_TRUE(hero->IsJoystickMove()) << way.x << ' ' << way.y;
    }

    Open(DialogType::DialogExit);
    Keys().Press(Key::W);
    Press(Key::N1);
    EXPECT_EQ(controls->MoveDirection(), Vec2{});
    EXPECT_FALSE(IsCooling(0));
}

TEST_F(Controls, WheelAndPinchZoomWithinBoundsButNotWhileAiming) {
    float& size = ORVGame::Instance()->_mainCamera->camera.size;
    float first = size;
    Touches::Get().Press(Thumb, {-100, 0});
    Touches::Get().Press(Forefinger, {100, 0});
    PlayFor(.1);
    EXPECT_EQ(size, first) << "two fingers that land at once";
    Touches::Get().Move(Forefinger, {200, 0});
    PlayFor(.1);
    EXPECT_NEAR(size, first - 1.5f, .01f);
    Lift();
    Lift(Forefinger);

    Touches::Get().Scroll({}, -100);
    EXPECT_EQ(size, 15);
    Pull(0, {300, 0});
    Touches::Get().Scroll({}, 100);
    EXPECT_EQ(size, 15);
    Lift();
    Touches::Get().Scroll({}, 100);
    EXPECT_EQ(size, 9);
}

TEST_F(Controls, TheZoomIsKeptForTheNextStart) {
    auto sizeAfterStart = [this] {
        StartFight();
        return ORVGame::Instance()->_mainCamera->camera.size;
    };
    Touches::Get().Scroll({}, -1);
    float chosen = ORVGame::Instance()->_mainCamera->camera.size;
    EXPECT_NE(chosen, 11);

    ORVGame::Instance()->Rush();
    PlayFor(5);
    Touches::Get().Press(Thumb, {-100, 0});
    Touches::Get().Press(Forefinger, {100, 0});
    PlayFor(.1);
    Touches::Get().Move(Forefinger, {200, 0});
    PlayFor(.1);
    EXPECT_EQ(sizeAfterStart(), chosen) << "a rush has a view of its own";

    for (auto [damaged, size] : {std::pair{"1e300", 15}, {"-3", 9}, {"nan", 15}}) {
        FileStore().SetText("battle_view", damaged);
        EXPECT_EQ(sizeAfterStart(), size) << damaged;
    }
}

TEST_F(Controls, AutoBattleCastsInTheOrderOfTheClassAndLeavesOutWhatIsSwitchedOff) {
    UnlockAbilities();
    FileStore().SetInt("AUTO_ABILITY_TOGGLE3", 0);
    controls->_auto = true;

    std::vector<int> order;
    (void)PlayUntil(
        [&] {
            for (int slot : {3, 0, 2, 1})
                if (IsCooling(slot) && !std::ranges::count(order, slot)) order.push_back(slot);
            return false;
        },
        7);
    EXPECT_EQ(order, (std::vector{3, 0, 1}));
}

TEST_F(Controls, AutoBattleHoldsAChargeUntilItIsFull) {
    Equip(Bow, 0);
    UnlockAbilities();
    for (int id : {5, 6, 8}) FileStore().SetInt(fmt::format("AUTO_ABILITY_TOGGLE{}", id), 0);
    controls->_auto = true;

    PlayFor(.6);
    EXPECT_FALSE(DialogManager::IsPlayerPressing()) << "a talk need not wait for it";
    Press(Key::N1);
    Touches::Get().Press(Thumb, AreaOnScreen(Stick(1).GetNode()).Centre());
    auto& range = *hero->GetNode().FindBelow<AbilityRange>();
    EXPECT_EQ(range._abilityType, eAbilityType::ChainShooting);
    EXPECT_EQ(Speed(), 1);

    float charge = 0;
    EXPECT_TRUE(PlayUntil([&] { return range._value1 < std::exchange(charge, std::max(charge, range._value1)); }, 1));
    EXPECT_GT(charge, .95f);
    Lift();
    EXPECT_TRUE(PlayUntil([&] { return IsCooling(0) && IsCooling(1); }, 1)) << "what was pressed meanwhile";

    PlayFor(1);
    controls->_abilityEntity->AllAbilityCoolTimeReset();
    ASSERT_TRUE(PlayUntil([&] { return hero->GetNode().FindBelow<AbilityRange>(); }, 1));
    Pull(1, {0, 300});
    EXPECT_TRUE(PlayUntil([] { return Speed() < 1; }, 1)) << "what was drawn meanwhile aims after the shot";
    Lift();
    EXPECT_TRUE(IsCooling(1));
}

TEST_F(Controls, TheSwapNeedsTwoWeaponsAndItsCooldownAndComesByItselfOnAuto) {
    Click("_swapButton");
    EXPECT_EQ(controls->_swapCoolTime, 0);
    EXPECT_FALSE(IsShown("hideOnSoleWeapon"));

    Equip(Staff, 1);
    ASSERT_EQ(hero->_weaponType, Greatsword);
    Click("_swapButton");
    EXPECT_EQ(hero->_weaponType, Staff);
    EXPECT_EQ(Stick(0)._abilityType, eAbilityType::ThunderDash);
    EXPECT_EQ(Find<ButtonElementSwap>("swapButtonElements[1]").BindedWeaponClass, Greatsword);
    EXPECT_EQ(TextAt("_txtSwapCool"), "11");

    ClickAt(AreaOnScreen(Find("_swapButton")).Centre());  // the second half of a double click
    PlayFor(.3);
    EXPECT_EQ(Toast(), "");
    Click("_swapButton");
    PlayFor(.3);
    EXPECT_EQ(Toast(), ToLocalizedString("swap_cool_desc"));
    EXPECT_EQ(Save().GetWeaponSwapCount(), 1);

    controls->ForceMissionWeaponChange(None);  // a helmet is no reason
    EXPECT_EQ(hero->_weaponType, Staff);
    controls->ForceMissionWeaponChange(Greatsword);
    EXPECT_EQ(hero->_weaponType, Greatsword);

    FileStore().SetInt("AUTO_SWAP_TOGGLE_4", 0);
    controls->_auto = true;
    PlayFor(30);
    EXPECT_EQ(hero->_weaponType, Staff);
    EXPECT_EQ(Save().GetWeaponSwapCount(), 3);
}

TEST_F(Controls, AutoBattleSwapsWhereSomebodyStands) {
    ORVGame::Instance()->StopDungeon();
    Equip(Staff, 1);
    Lease<Entity> monster = hero->_target;
    ORVEntity::Instance()->_enemyTeamList.clear();
    PlayFor(.1);
    controls->_auto = true;
    PlayFor(2);
    EXPECT_EQ(Save().GetWeaponSwapCount(), 0);

    ORVEntity::Instance()->PushEntity(*monster);
    PlayFor(.1);
    EXPECT_EQ(Save().GetWeaponSwapCount(), 1);
}

TEST_F(Controls, AutoBattleKeepsToAWeaponThatMakesHimMoreThanTwiceAsStrong) {
    constexpr int GradeA = 3, GradeSS = 5;
    auto swaps = [] {
        int before = Save().GetWeaponSwapCount();
        PlayFor(13);
        return Save().GetWeaponSwapCount() - before;
    };
    Equip(Bow, 0, GradeA);
    Equip(Staff, 1, GradeA);
    controls->_auto = true;
    EXPECT_GT(swaps(), 0) << "a bow's attack is always twice that of a staff";

    Equip(Bow, 0, GradeSS);
    PlayFor(13);
    ASSERT_EQ(hero->_weaponType, Bow);
    EXPECT_EQ(swaps(), 0);

    Click("_swapButton");
    EXPECT_EQ(hero->_weaponType, Staff) << "by hand everything goes";
    EXPECT_EQ(swaps(), 1);
    EXPECT_EQ(hero->_weaponType, Bow) << "back to the better one";

    Save().GetReinforceDataSet().attack_damage.obscuredLevel = 5000;
    MainController::Instance()->GetRoleStatSystem().OnUpdateReinforceStats();
    EXPECT_GT(swaps(), 0) << "by now most of his strength is his own";
}

TEST_F(Controls, LevelsGainedBehindADialogAreCelebratedAfterIt) {
    auto isCelebrated = [] { return DialogManager::IsOpened(DialogType::DialogReward); };
    auto levels = Save().GetLevel() + 2;
    DialogManager::Instance()->Open(DialogType::DialogReinforce);
    while (Save().GetLevel() < levels) ORVGame::Instance()->AddExp(10);
    PlayFor(1);
    EXPECT_FALSE(isCelebrated());

    Press(Key::Escape);
    PlayFor(1);
    EXPECT_FALSE(isCelebrated()) << "he may be about to open the next";
    ASSERT_TRUE(PlayUntil(isCelebrated, 2));
    EXPECT_EQ(ORVGame::Instance()->_levelUpPoint, 2);
}

TEST_F(Controls, ANewLevelLetsThePressEndThatItMeets) {
    Vec2 key = AreaOnScreen(Find("_profileButton")).Centre();
    Touches::Get().Press(Thumb, key);
    while (Save().GetLevel() < 2) ORVGame::Instance()->AddExp(10);
    PlayFor(.1);
    Touches::Get().Release(Thumb, key);

    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogNickname));
    Press(Key::Escape);
    EXPECT_TRUE(PlayUntil([] { return DialogManager::IsOpened(DialogType::DialogReward); }, 3));
}

TEST_F(Controls, ANewLevelWaitsForWhoeverSteersWithKeysAndTheNoviceGuideDoesNot) {
    auto isCelebrated = [] { return DialogManager::IsOpened(DialogType::DialogReward); };
    Press(Key::D, .1);
    while (Save().GetLevel() < 2) ORVGame::Instance()->AddExp(10);
    for (Key key : {Key::W, Key::A, Key::S, Key::D}) {
        Press(key, 1);
        PlayFor(.1);
        EXPECT_FALSE(isCelebrated());
    }
    ASSERT_TRUE(PlayUntil(isCelebrated, 1));
    DialogManager::Instance()->CloseAll();
    PlayFor(3);

    Keys().Press(Key::D);
    PlayFor(.1);
    MainController::Instance()->session.StageFailCount = 1;
    ORVGame::Instance()->OnFailStage(eStageType::Wave, FailReason::PlayerDead);
    EXPECT_TRUE(PlayUntil([] { return DialogManager::IsOpened(DialogType::DialogNoviceGuide); }, 3));
}

TEST_F(Controls, ProficiencyOpensTheNextButton) {
    auto proficiency = Save().GetWeaponProficiency(Greatsword);
    while (proficiency->level < 2) proficiency->AddExp();

    EXPECT_FALSE(Stick(1).Locked());
    EXPECT_TRUE(Stick(2).Locked());
    EXPECT_TRUE(IsShown("_joysticks[1]/_FXAbilityUnlock"));
}

TEST_F(Controls, ALockedAbilitySaysWhatOpensIt) {
    Click("_joysticks[2]");
    EXPECT_EQ(Toast(), ToLocalizedString("unlock_ability_desc", 3));
    Press(Key::N4);
    EXPECT_EQ(Toast(), ToLocalizedString("unlock_ability_desc", 4));
}

TEST_F(Controls, AStartAppliesTheStoredLayoutAndNoticesALongerMap) {
    const std::pair<const char*, const char*> stored[] = {{"X_0", "-200.5"}, {"Y_0", "100"}, {"scale_0", "1.25"},
                                                          {"X_1", "0"},      {"Y_1", "up"},  {"scale_1", "2"}};
    for (auto [key, value] : stored) FileStore().SetText(fmt::format("BUTTON_SETTING_{}", key), value);
    Vec2 second = Stick(1).GetNode().WorldPosition();

    PlayerData& data = Save().GetPlayerData();
    int end = std::exchange(data.LockBestLevel, 1);
    data.RepeatBestLevelNumber = 3;
    Save().Save();
    PlayFor(.1);

    StartGame();
    PlayFor(.3);
    controls = GameController::Instance();
    EXPECT_EQ(Stick(0).GetNode().WorldPosition(), (Vec2{-200.5f, 100}));
    EXPECT_EQ(Stick(0).GetNode().Scale().x, 1.25f);
    EXPECT_EQ(Stick(1).GetNode().WorldPosition(), second);
    EXPECT_EQ(Stick(1).GetNode().Scale().x, 1);
    EXPECT_EQ(PlayerDataController::Instance()->GetPlayerData().LockBestLevel, end);
    EXPECT_EQ(PlayerDataController::Instance()->GetPlayerData().RepeatBestLevelNumber, 0);
}

TEST_F(Controls, IndicatorsFollowTheStickAndWidenWithRunes) {
    AbilityRange& line = *AbilityRange::CreateAbilityRange(eAbilityType::Ability_1);
    for (auto [deflection, length] : {std::pair{.1f, 2.f}, {.5f, 4.f}, {1.f, 8.f}}) {
        line.OnRefresh({0, deflection}, 0, /*autoCharge=*/false);
        EXPECT_FLOAT_EQ(line.GetNode().FindBelow<Sprite>()->size.x, length);
        EXPECT_NEAR(line.GetNode().Rotation(), 90, .01f);
    }
    line.OnRefresh({}, 0, /*autoCharge=*/false);
    EXPECT_FALSE(line.IsActive());

    constexpr int WiderSlashes = 8;
    for (auto& rune : Save().GetAbility(2)->runes) rune->enabled = rune->id == WiderSlashes;
    float share = SpecDataController::Instance()->GetRuneSpecdata(WiderSlashes)->value_1 * .01f;
    EXPECT_FLOAT_EQ(AbilityRange::CreateAbilityRange(eAbilityType::Ability_2)->GetNode().Scale().x, 1 + share);

    for (int type = 0; type <= int(eAbilityType::NovaFreeze); ++type)
        AbilityRange::CreateAbilityRange(eAbilityType(type))->OnRefresh({1, 0}, 1, /*autoCharge=*/false);
}

TEST_F(Controls, ASnappingStickKnowsEightDirections) {
    VariableJoystick& stick = *controls->_moveJoystick;
    stick.snapX = stick.snapY = true;
    stick.OnPress({});
    const std::pair<float, Vec2> cases[] = {{80, {0, 1}}, {60, {1, 1}}, {190, {-1, 0}}, {-45, {1, -1}}};
    for (auto [degrees, snapped] : cases) {
        stick.Deflect(Vec2{1, 0}.Rotated(degrees));
        EXPECT_EQ(stick.Direction(), snapped) << degrees;
    }

    stick.axisOptions = AxisOptions::Horizontal;
    stick.Deflect({.2f, .9f});
    EXPECT_EQ(stick.Direction(), (Vec2{1, 0}));
}

TEST_F(Controls, AJumpPastABossSendsStarsToTheKingsPicture) {
    OrvaneGameEventManager::SendEvent(UIEvent::BossJump);
    PlayFor(1.6);

    Vec2 king = AreaOnScreen(Find("ProgressRootWave/imageBoss")).Centre();
    EXPECT_LT(Distance(PlaceOnScreen(Find("ProgressRootWave/_fxStars[4]")), king), 20);
}

using SwapRelics = HeroField;

TEST_F(SwapRelics, StrengthenTheHeroAtOneSwapInTen) {
    ChangeTables([](GameSpec& spec) {
        spec.spec_relics = {{.id = 1, .stats_1 = int(RelicEffect::SwapDamageBuffPer), .n_value_1 = 40, .grade = 1}};
    });
    player->GetRelicsDataSet().CreateRandomRelic();
    Equip(Greatsword, 0);
    Equip(Bow, 1);
    auto controls = GameController::Instance();

    int strengthened = 0;
    for (int swap = 0; swap < 500; ++swap) {
        hero._ccEntity->AllReset();
        controls->_swapCoolTime = 0;
        controls->OnClickChangeWeapon(GameController::Swap::Auto);
        strengthened += hero._ccEntity->_damagePerBuff > .39f;
    }
    EXPECT_NEAR(strengthened, 50, 25);
}
}
}
