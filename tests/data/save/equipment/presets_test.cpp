/*
 * Checks what presets store and what the player then wears, and when the smithy offers a stat for
 * pieces of the top grade. Writing a piece into a preset and wearing it are two steps:
 * TryEquipItemToPreset only records the uid, and EquipCurrentPreset puts on what the current
 * preset records. The smithy test works with the same bag and watches the notification dot as
 * pieces are added.
 */
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/equipment/preset.h"
#include "data/save/equipment/smithy_data_set.h"
#include "data/tables/spec_data_controller.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
struct EquipmentPresets : RunningGame {
    EquipmentPresets() { Play(); }

    // Fills the fields by hand instead of building the piece from a series, so that any type,
    // grade and level can be combined. All pieces share id 1, and weapons are bows.
    std::shared_ptr<EquipmentItem> Find(EquipmentItem::eEquipType type, int grade = 1, int level = 1) {
        auto item = std::make_shared<EquipmentItem>();
        item->id = 1;
        item->grade = grade;
        item->level = level;
        item->equipType = type;
        if (type == EquipmentItem::eEquipType::Weapon) item->weaponClass = eWeaponClass::Bow;
        player->GetEquipmentInventory().Add(item);
        return item;
    }
};
using enum EquipmentItem::eEquipType;

TEST_F(EquipmentPresets, OnlyWhatAPresetHoldsIsChanged) {
    auto sword = player->Weapon1(), bow = Find(Weapon), helmet = Find(Helmet), rings = Find(Rings);
    // The numbers are slot and preset, with slots counted from 0: 1 is the second hand, 2 the
    // helmet, 6 the ring. The ring goes to preset 2 and is not worn until that one is current.
    player->TryEquipItemToPreset(*bow, 1, 1);
    player->TryEquipItemToPreset(*helmet, 2, 1);
    player->TryEquipItemToPreset(*rings, 6, 2);
    player->EquipCurrentPreset();
    EXPECT_TRUE(player->Weapon1() == sword && player->Weapon2() == bow && player->Helmet() == helmet);

    player->SetPreset(2);  // without weapons: the first of the bag is taken
    player->EquipCurrentPreset();
    // The weapon chosen in place of the missing one is also written into the preset.
    EXPECT_EQ(player->GetCurrentPreset()->equippedItemUIDs[0], sword->uid);
    // The helmet stays on although preset 2 has none: a slot that is empty in the preset is left
    // alone.
    EXPECT_TRUE(player->Helmet() == helmet && player->Rings() == rings);

    EXPECT_TRUE(player->IsEquippedOnPreset(*bow, 1) && !player->IsEquippedOnPreset(*bow, 2));
    EXPECT_TRUE(player->IsEquippedOnPreset(*rings, 2) && player->IsEquippedItemInCurrentSlot(rings->uid));
    EXPECT_THROW(player->CopyPresetArmors(1, 99), std::out_of_range);
    player->CopyPresetArmors(1, 5);
    // Only armor is copied, so the bow of preset 1 does not appear in the first two entries.
    EXPECT_EQ(player->GetPreset(5)->equippedItemUIDs, (std::array<int, 7>{0, 0, helmet->uid}));
    EXPECT_EQ(player->GetUIDEquippedPreset(helmet->uid).size(), 2u);
    player->ReturnLentArmors();
    // The copy in preset 5 was a loan and is cleared again, while preset 1 keeps the helmet.
    EXPECT_EQ(player->GetUIDEquippedPreset(helmet->uid).size(), 1u);
    player->UnEquipFromAllPreset(helmet->uid);
    // Taking the helmet out of the presets also takes it off the player.
    EXPECT_FALSE(player->IsEquippedItem(helmet->uid));

    player->ProcessUnEquipAll();
    EXPECT_TRUE(player->Weapon1() == sword && !player->Weapon2() && !player->Helmet() && !player->Rings());
}

TEST_F(EquipmentPresets, TheSmithAsksForThreeTopPieces) {
    ChangeTables([](GameSpec& spec) {
        // The row asks for bows whose levels add up to 60: 10 + 20 + 30 is just enough, and with
        // 29 in place of 30 the sum of 59 is not.
        spec.spec_smithy = {
            {.id = 1, .eq_type = 1, .eq_class = 2, .level = 60, .stat_key = "critical_rate", .stat_value = 4}};
    });
    auto& smithy = player->GetSmithyDataSet();
    smithy.InitializeDataSet();
    auto isLit = [&] { return main->GetNotification("role/smithy/weapon/bow")->Value(); };
    Find(Weapon, 6, 10);
    Find(Weapon, 6, 20);
    EXPECT_FALSE(isLit());
    auto last = Find(Weapon, 6, 30);
    EXPECT_TRUE(isLit());
    last->level = 29;
    EXPECT_FALSE(smithy.HasReleasemithyStat(Weapon, eWeaponClass::Bow));
    last->level = 30;
    smithy.smithyDataList[0]->isOpen = true;
    // The flag was set directly, so the stat has to be worked out again. Once open, it is no
    // longer offered.
    smithy.UpdateStat();
    EXPECT_EQ(smithy.stat.critical_rate, 4);
    EXPECT_FALSE(smithy.HasReleasemithyStat(Weapon, eWeaponClass::Bow));
    smithy.smithyDataList[0]->isOpen = false;
    Find(Weapon, 6, 50);
    EXPECT_FALSE(isLit());
}
}
}
