#include "growth/screens/dialog_reinforce.h"

#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "missions/task_system.h"
#include "stats/role_stat_system.h"
#include "support/played_game.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
enum Row { Attack, AbilityDamage, Health, Recovery, Defence };

class Training : public PlayedGame {
protected:
    void SetUp() override {
        StartWithoutMonsters();
        heard = MainController::Instance()->GetTaskSystem().OnReinforceValueAdded.Subscribe(
            [this](int levels) { counted += levels; });
    }

    static void OpenWith(uint64_t gold) {
        Save().SetGold(gold);
        Click("_goReinforce");
        PlayFor(.5);
    }

    static std::string In(Row row, std::string_view name) {
        return fmt::format("reinforceUIElements[{}]/{}", int(row), name);
    }

    static void Train(Row row) { Click(In(row, "_levelUp")); }

    static std::string Shown(Row row, std::string_view name) { return TextAt(In(row, name)); }

    int counted = 0;
    Subscription heard;
};

TEST_F(Training, EachRowRaisesItsStatAndCountsItsLevelsAtOnce) {
    OpenWith(10'000);
    Stat before = HeroStat();
    for (Row row : {Attack, Attack, Attack, Attack, Attack, AbilityDamage, Health, Health, Recovery, Defence})
        Train(row);
    EXPECT_EQ(Shown(Health, "reinforceLevel"), "2");
    EXPECT_EQ(Shown(Health, "reinforceValue"), "+20");
    EXPECT_EQ(Shown(Health, "_nextValue"), "+30");
    EXPECT_EQ(Save().GetCurrency(CurrencyType::GOLD), 10'000 - 750 - 1000 - 150 - 50 - 50);
    EXPECT_EQ(counted, 10);

    Click("DialogReinforce/_close");  // before the last rows have reported
    PlayFor(2);
    EXPECT_EQ(counted, 10);
    EXPECT_EQ(HeroStat().attack_damage, before.attack_damage + 5);
    EXPECT_EQ(HeroStat().ability_damage, before.ability_damage + 1);
    EXPECT_EQ(HeroStat().hp, before.hp + 20);
    EXPECT_EQ(HeroStat().hp_recover_rate, before.hp_recover_rate + 1);
    EXPECT_EQ(HeroStat().defense, before.defense + 1);
}

TEST_F(Training, AHeldKeyTrainsUntilTheGoldIsGoneAndSaysWhatIsMissing) {
    OpenWith(800);
    std::string power = TextAt("DialogReinforce/_power");
    Hold(In(Attack, "_levelUp"), .6);
    EXPECT_GT(TextAt("DialogReinforce/_power"), power);
    Hold(In(Attack, "_levelUp"), 1.5);

    EXPECT_EQ(counted, 5);
    EXPECT_TRUE(IsShown("diffForce"));
    EXPECT_EQ(Toast(), "You need 250 more gold.");
    EXPECT_TRUE(Find<Button>(In(Attack, "_levelUp")).LooksGrey());

    Press(Key::Escape);
    EXPECT_EQ(Toast(), "") << "it was about the training";

    Save().AddGold(250);
    Open(DialogType::DialogReinforce);
    EXPECT_FALSE(Find<Button>(In(Attack, "_levelUp")).LooksGrey());
}

TEST_F(Training, WhatIsSaidByTheWayWhileAKeyIsHeldOutlastsTheWindow) {
    OpenWith(1'000'000);
    Tween news = After(.8, [] { GameUIController::ShowAlert("alert_7"); }).Real();
    Hold(In(Attack, "_levelUp"), 1);
    EXPECT_GT(counted, 1);

    Press(Key::Escape);
    EXPECT_FALSE(DialogManager::IsAnyOpened());
    EXPECT_EQ(Toast(), ToLocalizedString("alert_7"));
}

TEST_F(Training, WhatAHeldKeyIsToldOutlastsAWindowThatOpensByItself) {
    OpenWith(150);  // for one level
    Tween other = After(1, [] { DialogManager::Instance()->Open(DialogType::DialogExit); }).Real();
    Hold(In(Attack, "_levelUp"), 1.2);
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogExit));
    EXPECT_EQ(Toast(), "You need 150 more gold.");
}

TEST_F(Training, AHeldKeyBeginsGentlyAndSpendsTheGoldOfANightInHalfAMinute) {
    OpenWith(4'400'000'000);  // after five months
    Hold(In(Attack, "_levelUp"), 4);
    EXPECT_LE(Save().GetReinforceDataSet().attack_damage.obscuredLevel, 60u);

    Hold(In(Attack, "_levelUp"), 30);
    EXPECT_TRUE(Find<Button>(In(Attack, "_levelUp")).LooksGrey());
}

TEST_F(Training, ShowsWhatARelicAdds) {
    Stat stat = HeroStat();
    stat.training_hp_per = .1f;
    MainController::Instance()->GetRoleStatSystem().SetCachedValue(stat);
    Save().GetReinforceDataSet().hp.obscuredLevel = 7;
    Save().GetReinforceDataSet().attack_damage.obscuredLevel = 1210;
    Open(DialogType::DialogReinforce);

    EXPECT_EQ(Shown(Attack, "reinforceValue"), "+1,210");
    EXPECT_EQ(Shown(Health, "reinforceValue"), "70<size=24><color=#85FF62>+7</color></size>");
}
}
}
