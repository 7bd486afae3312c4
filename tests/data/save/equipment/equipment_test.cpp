/*
 * Checks the equipment of a player from the single piece up to the whole bag: stats by level and
 * grade, capacity, notification dots, the hint at merging, wearing and taking off, presets and
 * loading a damaged save. Pieces mostly enter through Gain, which puts them into the bag of the
 * running game, and the tests then look at the player's slots, the piece's own flags or the events
 * raised. Changes of equipment return tasks that end only when the listeners have finished.
 * Throughout, the player is never left without a weapon.
 */
#include "core/event_manager.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/equipment/preset.h"
#include "data/tables/spec_data_controller.h"
#include "events/season_event_system.h"
#include "missions/task_system.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
using enum EquipmentItem::eEquipType;
using Item = EquipmentInventory::Item;

constexpr int sword = 1, bow = 4, helmet = 13, ring = 25;  // series of the real tables
constexpr int secondHand = EquipmentInventory::SecondHand;

struct Equipment : RunningGame {
    Equipment() { Play(); }

    EquipmentInventory& Bag() { return player->GetEquipmentInventory(); }

    // Expects the bag to accept the piece, so it cannot be used to test a refusal. The returned
    // pointer is the very object in the bag.
    Item Gain(int series, int grade = 1) {
        auto item = std::make_shared<EquipmentItem>(series, grade, 0);
        EXPECT_TRUE(Bag().Add(item));
        return item;
    }

    bool IsLit(std::string_view path) { return main->GetNotification(path)->Value(); }
};

TEST_F(Equipment, LevelsAddWholeGainsAndCostScrolls) {
    ChangeTables([](GameSpec& spec) {
        // The fractions are there to show the rounding: 120.9 counts as 120 and each gain of 10.5
        // as 10. A piece starts at level 1, so two steps give 120 + 2 * 10 = 140. The 7 of the
        // first stat does not enter the sum, although its key is the same.
        spec.spec_equipment = {{.id = 1,
                                .group = 1,
                                .grade = 1,
                                .stat_key_1 = "attack_damage",
                                .stat_key_2 = "move_speed",
                                .stat_key_4 = "attack_damage",
                                .stat_value_1 = 7,
                                .stat_value_2 = 0.5f,
                                .stat_value_4 = 120.9f,
                                .up_value_2 = 0.2f,
                                .up_value_4 = 10.5f}};
    });
    EquipmentItem item(1, 1, 0);
    item.LevelUp();
    item.LevelUp();
    EXPECT_EQ(item.equipmentStat.attack_damage, 140);
    // The scrolls spent on both steps are added up, 5 for the first and 10 for the second.
    EXPECT_EQ(item.GetUsedScroll(), 5u + 10u);

    item.SetLevel(49);
    EXPECT_EQ(item.LevelUpCost(), 335u);
    item.LevelUp();
    EXPECT_EQ(item.LevelUpCost(), 1200u);
    // Level 50 is 49 steps above the first: 120 + 49 * 10 = 610. Rounding the total instead of
    // each gain would give 634 or more.
    EXPECT_EQ(item.equipmentStat.attack_damage, 610);
    EXPECT_FLOAT_EQ(item.equipmentStat.move_speed, 8.34f);

    item.Reset();
    EXPECT_TRUE(item.equipmentStat.attack_damage == 120 && item.GetUsedScroll() == 0);
}

TEST_F(Equipment, TheHighestGradeOpensTranscendence) {
    ChangeTables([](GameSpec& spec) { spec.spec_transcendence = {{.id = 3, .stat_key = "hp"}}; });
    EquipmentItem item(sword, 5, 0);
    // Below grade 6 the list is absent and saved as null, not as an empty list.
    EXPECT_NE(ToJson(item).find(R"("listTranscendenceStat":null)"), std::string::npos);

    item.GradeUp();
    ASSERT_EQ(item.listTranscendenceStat.value().size(), 5u);
    // The entry is written past the methods, so its stat counts only once TranscendenceUp has
    // worked the stats out again. Of the 40.9 hp, 40 are added to those of a plain sword of grade
    // 6 with one star.
    item.listTranscendenceStat->at(1) = {.id = 3, .stat = 40.9f};
    int maxLevel = item.MaxLevel();
    item.TranscendenceUp();
    EXPECT_TRUE(item.Spec()->grade == 6 && item.Spec()->star == 1);
    EXPECT_EQ(item.MaxLevel(), maxLevel + tables->GetOptionValue("TRANSCENDENCE_LEVEL_UP"));
    EXPECT_EQ(item.equipmentStat.hp, EquipmentItem(sword, 6, 1).equipmentStat.hp + 40);

    // Going back to grade 5 must also drop what transcendence had added.
    item.SetGrade(5);
    EXPECT_EQ(item.TranscendenceStat.hp, 0);
}

TEST_F(Equipment, AFullBagRefuses) {
    while (Bag().IsCapacityEnough(1)) Gain(ring);
    // IsCapacityEnough(1) already says no at 998 pieces, while Add still takes the 999th and
    // refuses the next one.
    EXPECT_EQ(Bag().itemList.size(), 998u);
    Gain(ring);
    EXPECT_FALSE(Bag().Add(std::make_shared<EquipmentItem>(bow, 1, 0)));
    // The refused bow leaves no trace: it is not counted, and the next bow would still be the
    // first of its series.
    EXPECT_TRUE(player->GetEqGetCnt() == 999 && player->IsFirstAcquisition(bow));

    // Entry 0 is the worn weapon, so entry 1 is a ring. This copy keeps the piece alive after its
    // removal, so that its uid can still be asked for.
    Item first = Bag().itemList[1];
    EXPECT_TRUE(Bag().Remove(Bag().itemList[1]));
    EXPECT_FALSE(Bag().IsValid(first->uid) || Bag().Remove(first));
    // Of 999 pieces, one is the weapon, which this text leaves out, and one ring is gone: 997
    // remain, all of grade 1, shown as c.
    EXPECT_EQ(Bag().Get_Current_Total_Equipment(), "(sss:0),(ss:0),(s:0),(a:0),(b:0),(c:997)");

    Bag().RemoveAll();
    EXPECT_EQ(Bag().itemList, std::vector{player->Weapon1()});
    EXPECT_EQ(Bag().Get_Current_Total_Equipment(), "(sss:0),(ss:0),(s:0),(a:0),(b:0),(c:0)");
    EXPECT_EQ(Bag().Get_Current_Total_Weapon(), "(sss:0),(ss:0),(s:0),(a:0),(b:0),(c:1)");
}

TEST_F(Equipment, ANewPieceCountsForTasksAndQuests) {
    auto& tasks = main->GetTaskSystem();
    auto& quests = MainController::EventSystem();
    tasks.InitializeSystem();
    quests.InitializeSystem();

    // Both handlers write to one string, so the comparison also proves the order, tasks before
    // quests, and that each is told once.
    std::string counted;
    auto task =
        tasks.OnEquipmentAcquisitionCountAdded.Subscribe([&](int n) { counted += fmt::format("task {}, ", n); });
    auto quest =
        quests.OnEquipmentAcquisitionCountAdded.Subscribe([&](int n) { counted += fmt::format("quest {}", n); });
    Gain(ring);
    EXPECT_EQ(counted, "task 1, quest 1");
}

TEST_F(Equipment, BetterPiecesLightTheirDot) {
    Gain(bow);
    EXPECT_FALSE(IsLit("role/equipment"));
    // The first bow is no better than the worn weapon of grade 1. This one is, and its dot has a
    // path of type, class, series and grade.
    Gain(bow, 2);
    EXPECT_TRUE(IsLit("role/equipment/weapon/bow/4/2"));

    Bag().TryEquipItem(Gain(helmet, 3));
    EXPECT_TRUE(IsLit("role/equipment/helmet/13/3"));
    // Another series of the same grade as the worn helmet is no improvement, so it stays dark.
    EXPECT_FALSE(IsLit(Gain(helmet + 1, 3)->RedDotPath()));
    EXPECT_EQ(Bag().Get_Current_Attach_Equipment(), "(sss:0),(ss:0),(s:0),(a:1),(b:0),(c:0)");
}

TEST_F(Equipment, TheFourthLikePieceHintsAtMergingOnce) {
    std::vector<Item> hinted;
    auto heard = OrvaneGameEventManager::Instance()->RegisterEventHandler(TriggerEvent::GatherSameGradeEquipment,
                                                                          [&](Item item) { hinted.push_back(item); });
    // Likeness goes by type and grade, not by series: helmets 13, 13 and 14 make three, the ring
    // does not count, and the next helmet is the fourth. The fifth must not bring a second hint.
    for (int series : {helmet, helmet, helmet + 1, ring}) Gain(series);
    Item fourth = Gain(helmet);
    Gain(helmet);
    // The hint comes about a second late: not yet after 0.9 seconds, but by 1.1.
    loop.Advance(0.9);
    EXPECT_TRUE(hinted.empty());
    loop.Advance(0.2);
    EXPECT_EQ(hinted, std::vector{fourth});
}

TEST_F(Equipment, TheLastWeaponStaysOn) {
    Item first = player->Weapon1(), second = Gain(bow);
    EXPECT_FALSE(Bag().TryUnEquipItem(first).Result());
    // This moves the only weapon to the other hand, where it is still the last one and cannot be
    // taken off.
    Bag().TryEquipItem(first, secondHand);
    EXPECT_FALSE(Bag().TryUnEquipItem(first).Result());

    Bag().TryEquipItem(second);  // the two have changed hands
    EXPECT_TRUE(first->Equipped && second->Equipped);
    // The series alone decides: a sword of grade 2 counts as the same as the worn one of grade 1.
    EXPECT_TRUE(Bag().CheckSameIDEquipped(Gain(sword, 2)) && !Bag().CheckSameIDEquipped(Gain(sword + 1)));

    EXPECT_TRUE(Bag().TryUnEquipItem(second).Result());
    // With the bow gone, the sword in the second hand is the last weapon, so emptying that hand by
    // its slot is refused, too.
    EXPECT_FALSE(second->Equipped || Bag().TryUnEquipItem(Weapon, secondHand).Result());
}

TEST_F(Equipment, AChangeWaitsForAllWhoListen) {
    auto slow = Bag().OnUpdateEquipInfo.Subscribe([]() -> Task<> { co_await Seconds(1); });
    auto quick = Bag().OnUpdateEquipInfo.Subscribe([]() -> Task<> { co_return; });
    auto change = Bag().TryEquipItem(Gain(helmet));
    // The helmet is on at once. Only the returned task waits, for the slower of the two listeners.
    EXPECT_TRUE(player->Helmet() && !change.IsDone());
    loop.Advance(1.1);
    EXPECT_TRUE(change.IsDone());
}

TEST_F(Equipment, AnotherPresetTakesOffWhatItLacks) {
    Item first = player->Weapon1(), second = Gain(bow), hat = Gain(helmet), band = Gain(ring);
    Bag().TryEquipItem(second, secondHand);
    Bag().TryEquipItem(hat);
    Bag().TryEquipItem(band);
    Bag().SavePresets();
    EXPECT_EQ(player->GetPreset(1)->equippedItemUIDs,
              (std::array{first->uid, second->uid, hat->uid, 0, 0, 0, band->uid}));

    // EquipCurrentPreset alone leaves a slot as it was where the preset has nothing for it, so the
    // slots are emptied first. Preset 2 is empty as well, and the first weapon comes back on
    // because one must be worn.
    Bag().EmptySlots();
    player->SetPreset(2);
    player->EquipCurrentPreset();
    EXPECT_TRUE(first->Equipped && !second->Equipped && !hat->Equipped && !player->Helmet());
}

TEST_F(Equipment, ADamagedBagLoadsWithAllItsPieces) {
    JsonProblems problems;
    // Both pieces claim uid 5, and the first is of a series that the tables lack.
    ASSERT_TRUE(FromJson(R"({"itemList":[{"id":777,"uid":5,"grade":1,"key":"gone","level":9,"equipType":1},
                                        {"id":4,"uid":5,"grade":2,"key":"qingshang_4","level":3}]})",
                         Bag(), problems));
    player->GetPreset(1)->equippedItemUIDs = {5};
    // Must run between loading and wearing: it works out the stats, gives the twin a uid of its
    // own and fills the dictionary by key. The preset's 5 then means the stale piece, which cannot
    // be worn, so the twin is taken as the weapon.
    Bag().InitializeInventory();
    player->EquipCurrentPreset();

    Item stale = Bag().itemList.at(0), twin = Bag().itemList.at(1);
    EXPECT_TRUE(log.Has("no equipment of series 777"));
    EXPECT_TRUE(stale->equipmentStat.attack_damage == 0 && !stale->Equipped);
    EXPECT_TRUE(twin->uid != 5 && player->Weapon1() == twin && twin->equipmentStat.attack_damage > 0);
    EXPECT_EQ(Bag().equipmentDic.at("qingshang_4"), std::vector{twin});
}
}
}
