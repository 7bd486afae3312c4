#include "battle/role_entity.h"
#include "data/save/abilities/ability.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/growth/elite_data_set.h"
#include "data/save/growth/relic_effect.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/growth/skin_data_set.h"
#include "data/save/shop/vip_info.h"
#include "data/tables/spec_data_controller.h"

#include "battle/costume.h"
#include "battle/dialog_box.h"
#include "core/event_manager.h"
#include "core/texts.h"
#include "stage/orv_game.h"
#include "stats/cc_type.h"
#include "stats/role_stat_system.h"
#include "support/battlefield.h"
#include "support/played_game.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {
using enum eWeaponClass;

class Hero : public Battlefield {
protected:
    Hero() { Strengthen(); }

    void Strengthen() { stats.SetCachedValue({.attack_damage = 100, .hp = 1000, .move_speed = 5}); }

    void Equip(eWeaponClass weaponClass, int hand = 0) {
        auto* row = tables->GetEquipmentSpecDatas(int(EquipmentItem::eEquipType::Weapon), 1, int(weaponClass)).front();
        auto weapon = std::make_shared<EquipmentItem>(row->group, 1, 0);
        player->GetEquipmentInventory().Add(weapon);
        player->GetEquipmentInventory().TryEquipItem(weapon->uid, hand);
    }

    void GiveRelic(RelicEffect effect, float worth) {
        ChangeTables([&](GameSpec& spec) {
            spec.spec_relics = {{.id = 1, .stats_1 = int(effect), .n_value_1 = worth, .grade = 1}};
        });
        player->GetRelicsDataSet().CreateRandomRelic();
    }

    void GiveCostumes(const std::map<int, float>& skinAbilities) {
        auto& owned = player->GetSkinDataSet()._skinDataList;
        owned.clear();
        ChangeTables([&](GameSpec& spec) {
            spec.spec_skin.clear();
            for (auto [number, worth] : skinAbilities) {
                SkinSpecData& row = spec.spec_skin.emplace_back();
                row.id = int(spec.spec_skin.size());
                row.stat_key_1 = "ability_" + std::to_string(number);
                row.stat_value_1 = worth;
                owned.push_back(row.id);
            }
        });
        stats.OnUpdateCostumeStats();
        Strengthen();
    }

    // The seconds at which his blows fall, from now on.
    std::vector<double>& CountBlows() {
        _heard = OrvaneGameEventManager::Instance()->RegisterEventHandler(
            RoleActionEvent::Attack, [this] { _blows.push_back(GameClock::Get().Now()); });
        return _blows;
    }

    RoleStatSystem& stats = main->GetRoleStatSystem();
    RoleEntity& hero = static_cast<RoleEntity&>(Spawn("RoleEntity"));

private:
    std::vector<double> _blows;
    Subscription _heard;
};

TEST_F(Hero, WalksUpToHisReachAndStrikesInTheWayOfHisClass) {
    struct Case {
        eWeaponClass weapon;
        float reach;
        int64_t lost;
        std::optional<eCCType> status;
    };

    const Case cases[] = {
        {Greatsword, 1.4f, 100, {}},
        {Bow, 12.5f, 100, {}},
        {Dagger, 1.4f, 100, eCCType::Poison},
        {Staff, 8.5f, 200, eCCType::Freeze},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(NameOf(one.weapon));
        hero.GetNode().SetPosition({});
        Equip(one.weapon);
        Entity& monster = Spawn("Monster", {-15, 2});
        ASSERT_TRUE(PlayUntil([&] { return hero._state == eState::Attack; }));
        EXPECT_NEAR(Distance(hero.GetPosition(), monster.GetPosition()), one.reach + monster._hitColl->radius, .25);
        EXPECT_EQ(hero.GetDirection(), -1);

        ASSERT_TRUE(PlayUntil([&] { return monster.GetHp() < 1000; }, 2));
        PlayFor(.3);
        EXPECT_EQ(1000 - monster.GetHp(), one.lost);
        for (eCCType status : {eCCType::Poison, eCCType::Freeze}) EXPECT_EQ(monster.Has(status), one.status == status);
        monster.ForceDeath();
    }
}

TEST_F(Hero, WalksUpToWhomOnlyHisOtherWeaponCouldReach) {
    Equip(Greatsword);
    Equip(Bow, 1);
    hero.RefreshWeaponType(Bow);
    Entity& monster = Spawn("Monster", {8, 0});
    ASSERT_TRUE(PlayUntil([&] { return hero._state == eState::Attack; }));

    hero.RefreshWeaponType(Greatsword);
    ASSERT_TRUE(PlayUntil([&] { return hero._state == eState::Attack; }));
    EXPECT_LT(Distance(hero.GetPosition(), monster.GetPosition()), 3);
}

TEST_F(Hero, ADoubleAttackPlaysTwoBlowsAtTripleSpeedEvenOutOfReach) {
    Equip(Greatsword);
    GiveRelic(RelicEffect::DoubleAttackChance, 100);
    auto& blows = CountBlows();
    Entity& monster = Spawn("Monster", {1, 0});
    ASSERT_TRUE(PlayUntil([&] { return blows.size() == 1; }));

    GiveRelic(RelicEffect::DoubleAttackChance, 0);
    player->GetRelicsDataSet().RefreshStatData();
    monster.ForceMoveEnd();
    monster.GetNode().SetPosition({30, 0});
    PlayFor(3);
    ASSERT_EQ(blows.size(), 2);
    EXPECT_NEAR(blows[1] - blows[0], 1 / (3 * .6), .05);
    EXPECT_EQ(hero._state, eState::Move);
}

TEST_F(Hero, CostumesAddToTheBlowsOfEachClass) {
    struct Case {
        const char* what;
        eWeaponClass weapon;
        std::map<int, float> skinAbilities;
        int hits, poison;
    };

    const Case cases[] = {
        {"a rolling slash in place of the blow", Greatsword, {{2, 1}}, 1, 0},
        {"a rolling spear, and two more stacks", Dagger, {{18, 1}, {72, 100}}, 1, 3},
        {"a third shot", Staff, {{27, 1}}, 3, 0},
    };
    auto& blows = CountBlows();
    for (const Case& one : cases) {
        hero.GetNode().SetPosition({});
        Equip(one.weapon);
        GiveCostumes(one.skinAbilities);
        blows.clear();
        Entity& monster = Spawn("Monster", {1.5f, 0}, {.hp = 10'000});
        monster._ccProtected = true;

        ASSERT_TRUE(PlayUntil([&] { return !blows.empty(); }));
        PlayFor(.9);
        EXPECT_EQ(10'000 - monster.GetHp(), 100 * one.hits) << one.what;
        EXPECT_EQ(monster._ccEntity->GetCnt(eCCType::Poison), one.poison) << one.what;
        monster.ForceDeath();
    }
}

TEST_F(Hero, ARedSlashFollowsTheFourthBlowAndThenEveryThird) {
    Equip(Greatsword);
    GiveCostumes({{60, 3}});
    auto& blows = CountBlows();
    Spawn("Monster", {1.5f, 0}, {.hp = 10'000})._ccProtected = true;

    for (size_t blow = 1; blow <= 7; ++blow) {
        ASSERT_TRUE(PlayUntil([&] { return blows.size() == blow; }));
        EXPECT_EQ(CountOut("warrior_ability_2_red"), blow == 4 || blow == 7) << blow;
    }
}

TEST_F(Hero, MasteryBuffsGrowWithHisBlowsAndEndThreeSecondsAfterTheLast) {
    using enum MasteryNode;
    EliteDataSet& mastery = player->GetEliteDataSet();
    for (MasteryNode node : {AttackSpeedStack, AttackDamageStack, DodgeAfterAttack})
        mastery.GetEliteData(int(node))->lv = 1;
    Equip(Dagger);
    auto& blows = CountBlows();
    Entity& monster = Spawn("Monster", {1, 0}, {.hp = 10'000});
    ASSERT_TRUE(PlayUntil([&] { return blows.size() == 7; }));

    const FXEntity& status = *hero._ccEntity;
    EXPECT_EQ(status.GetBuffCnt(), 3);
    EXPECT_FLOAT_EQ(status._atkSpeedNesting, 5 * mastery.GetValue(AttackSpeedStack) / 100);
    EXPECT_FLOAT_EQ(status._damagePerNesting, 5 * mastery.GetValue(AttackDamageStack) / 100);
    EXPECT_EQ(status._dodgePerNesting, int(mastery.GetValue(DodgeAfterAttack)));

    monster.ForceDeath();
    PlayFor(3.1);
    EXPECT_EQ(status.GetBuffCnt(), 0);
}

TEST_F(Hero, TakesUpWhatIsEquipped) {
    int refreshes = 0;
    auto heard = hero.OnRefreshWeaponEquipInfo.Subscribe([&] { ++refreshes; });
    Equip(Staff);
    Equip(Bow, 1);
    EXPECT_EQ(refreshes, 2);
    EXPECT_EQ(hero._skeleton->puppet, "Hero4");
    EXPECT_EQ(player->GetActiveAbilityList(Bow).front()->level, 1);
    EXPECT_EQ(CountOut("FXWeapon_Swap"), 0);

    hero.RefreshWeaponType(Bow);
    EXPECT_EQ(hero._skeleton->puppet, "Hero2");
    EXPECT_EQ(player->WeaponIndex(), 1);
    EXPECT_EQ(CountOut("FXWeapon_Swap"), 1);

    hero.RefreshWeaponType(Staff);
    Equip(Staff, 1);
    EXPECT_EQ(player->WeaponIndex(), 1) << "of two weapons of one class the second";

    player->GetEquipmentInventory().EmptySlots();
    EXPECT_THROW(hero.RefreshWeaponEq(), std::runtime_error);
    EXPECT_EQ(hero._weaponType, Staff);
}

TEST_F(Hero, HisShoutEndsWithTheWeaponWhoseAbilityItNamed) {
    Equip(Greatsword);
    Equip(Bow, 1);
    hero.Shout("Sword Flock", 1);
    hero.Speech("What now?", 1, 1, /*overwrite=*/false);
    PlayFor(.1);
    EXPECT_EQ(CountOut("Shout"), 1);

    hero.RefreshWeaponType(Bow);
    PlayFor(.1);
    EXPECT_EQ(CountOut("Shout"), 0);
    EXPECT_EQ(CountOut("DialogBox"), 1) << "what he says goes on";
}

using PlayingHero = PlayedGame;

TEST_F(PlayingHero, ShoutsNotIntoTheNextStage) {
    StartWithoutMonsters();
    RoleEntity& hero = *ORVGame::Hero();
    hero.Shout("Sword Flock", 1);
    PlayFor(.1);
    EXPECT_TRUE(hero.IsSpeeching());

    ORVGame::Instance()->EnterStage(eStageType::Wave);
    PlayFor(1.5);
    EXPECT_FALSE(ORVGame::IsPlaying());
    EXPECT_FALSE(hero.IsSpeeching());
}

TEST_F(PlayingHero, ShoutsNothingBehindADialogAndStillSaysWhatHeHadToSay) {
    StartWithoutMonsters();
    RoleEntity& hero = *ORVGame::Hero();
    Open(DialogType::DialogExit);
    hero.Speech("What now?", 1, 1, /*overwrite=*/false);
    hero.Shout("Sword Flock", 1);
    DialogManager::Instance()->CloseAll();
    EXPECT_TRUE(PlayUntil([&] {
        EXPECT_EQ(hero.IsSpeeching(), bool(hero.Words())) << "the blow that it named is over";
        return hero.Words() && hero.Words()->GetNode().FindBelow<Text>()->Shown() == "What now?";
    }));
}

TEST_F(PlayingHero, SaysItStillWhenAWindowClosesHoweverLongItWasOpen) {
    StartWithoutMonsters();
    RoleEntity& hero = *ORVGame::Hero();
    hero.Speech("What now?", 1, 1, /*overwrite=*/true);
    PlayFor(.3);

    Open(DialogType::DialogSettings);
    PlayFor(120);
    DialogManager::Instance()->CloseAll();
    PlayFor(.5);
    EXPECT_TRUE(hero.Words());
    PlayFor(1);
    EXPECT_FALSE(hero.Words());
}

TEST_F(PlayingHero, GoesOnInTheLanguageThatHasBeenChosenMeanwhile) {
    StartWithoutMonsters();
    RoleEntity& hero = *ORVGame::Hero();
    const char* lines[] = {"speech_1", "speech_2"};
    for (const char* line : lines) hero.Speech(line, /*duration=*/1, /*scale=*/1, /*overwrite=*/false);
    PlayFor(.5);

    Open(DialogType::DialogSettings);
    Tap("buttonLanguage");
    Tap("langaugeButtons[1]");
    DialogManager::Instance()->CloseAll();
    for (const char* line : lines)
        EXPECT_TRUE(PlayUntil([&] {
            return hero.Words() && hero.Words()->GetNode().FindBelow<Text>()->Shown() == ToLocalizedString(line);
        })) << line;
}

TEST_F(Hero, IsHiddenByNothingThatFliesOrPressesUponHim) {
    Make<ORVGame>()._roleEntity = &hero;
    auto depth = [](const Entity& unit) {
        return std::pair(unit.GetNode().sorting->layer, unit.GetNode().sorting->order);
    };
    auto depthAt = [&](Vec2 place, float height = 2) {
        Entity& monster = Spawn("Monster", place);
        monster._hpBar->GetNode().SetPosition({0, height});
        monster.RefreshOrder();
        return depth(monster);
    };
    constexpr std::pair effects(1, INT_MAX);

    hero.RefreshOrder();
    EXPECT_GT(depth(hero), effects);
    EXPECT_LT(depthAt({.5f, -1}), effects);
    EXPECT_GT(depthAt({.5f, -3}), depth(hero));
    EXPECT_LT(depthAt({.5f, -3}, /*height=*/4.6f), effects) << "a master's likeness reaches up to his chest";
}

TEST_F(Hero, IsHitOnlyWhileHeIsSeenUnprotectedAndHasEnemies) {
    hero.BeHit(Hit(10));
    Spawn("Monster", {30, 0});
    hero.SetSkeletonColor(Transparent);
    hero.BeHit(Hit(20));
    hero.SetSkeletonColor(White);
    hero._ccEntity->_protectTime = 1;
    hero.BeHit(Hit(40));
    hero._ccEntity->_protectTime = 0;
    hero.BeHit(Hit(80));
    EXPECT_EQ(hero.GetHp(), 920);

    hero._ccEntity->_dodgePerNesting = 100;
    for (int i = 0; i < 500; ++i) hero.BeHit(Hit(1));
    EXPECT_EQ(hero.GetHp(), 920);
}

TEST_F(Hero, EveryPartOfHisCriticalChanceCounts) {
    GiveRelic(RelicEffect::AbilityCriticalRate, .2f);
    stats.SetCachedValue({.critical_rate = 17.5f, .ability_critical_per = .5f});
    EXPECT_FLOAT_EQ(hero.GetHitInfo()._criticalPer, 18.2f);
}

TEST_F(Hero, HisDeathSlowsTimeForAMomentAndHeRisesWithTheWeaponEquippedMeanwhile) {
    Equip(Greatsword);
    Spawn("Monster", {30, 0});
    EXPECT_TRUE(hero.BeHit(Hit(5000)));
    PlayFor(.4);
    EXPECT_FLOAT_EQ(GameClock::Get().scale.Current(), .35f);
    PlayFor(.6);
    EXPECT_EQ(GameClock::Get().scale.Current(), 1);

    Equip(Bow);
    EXPECT_EQ(hero._skeleton->Playing(), "Death");
    hero.ResetEntity();
    EXPECT_EQ(hero._skeleton->puppet, "Hero2");
    EXPECT_TRUE(PlayUntil([&] { return CountOut("Orvane_Archer_Base") == 1; }));
}

TEST_F(Hero, WearsHisCostumesAndTheTailOfHisVipLevel) {
    using Names = std::vector<std::string>;
    EXPECT_EQ(Utils::GetSkinNames({}), (Names{"03/03-00", "01/01-00", "02/02-00", "Tail/Tail_01"}));

    for (auto [vip, pieces] : {std::pair{3, 1}, {4, 3}, {8, 5}, {15, 6}, {16, 7}, {20, 9}, {21, 1}})
        EXPECT_EQ(Utils::GetVipTailCnt(vip), pieces) << vip;

    const auto* head = tables->GetSkinSpecDatas(int(Bow), 2).front();
    player->GetSkinDataSet().SetEqSkinIdxList(int(Bow), head->type, head->id);
    player->GetVipInfo()._obscuredVip = 3;
    Equip(Bow);
    EXPECT_EQ(hero._skeleton->PictureOf("head"), "hero/bow/head_" + std::to_string(head->spine_skin_name));
    EXPECT_EQ(hero._skeleton->PictureOf("tail-3"), "objects/tail");
}
}
}
