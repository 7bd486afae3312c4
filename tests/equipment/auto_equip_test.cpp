#include "equipment/auto_equip.h"
#include "data/save/equipment/equipment_inventory.h"

#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "support/dressing_room.h"

namespace Orvane {
namespace {
using AutoEquipping = DressingRoom;

TEST_F(AutoEquipping, TakesGradeBeforeLevelAndTheEarlierOfEquals) {
    Own(Helmet, C, 10);
    Piece helmet = Own(Helmet, B);
    Own(Helmet, B);
    Piece bow = Own(Bow, S), sword = Own(GoldenSword, B);
    ASSERT_TRUE(AutoEqCheck());

    AutoEquip();
    EXPECT_EQ(Save().Helmet(), helmet);
    EXPECT_EQ(Save().Weapon1(), sword);  // a hand keeps its class
    EXPECT_EQ(Save().Weapon2(), bow);
    EXPECT_TRUE(Save().IsEquippedItemInCurrentSlot(bow->uid));
    EXPECT_FALSE(AutoEqCheck());
}

TEST_F(AutoEquipping, TakesStarsBeforeWhatIsWornAndKeepsThatBeforeItsEquals) {
    Piece plain = Own(Helmet, SSS), worn = Own(Helmet, SSS), starred = Own(Helmet, SSS);
    Wear(worn);
    EXPECT_FALSE(AutoEqCheck());

    starred->star = 1;
    AutoEquip();
    EXPECT_EQ(Save().Helmet(), starred);
}

TEST_F(AutoEquipping, PutsOutTheDotsOfAllThatIsNoBetterNow) {
    auto isLit = [](std::string_view path) { return MainController::Instance()->GetNotification(path)->Value(); };
    Wear(Own(Helmet, C));
    Piece good = Own(Helmet, B), best = Own(Helmet, A);
    Own(Bow, S);
    ASSERT_TRUE(isLit(good->RedDotPath()) && isLit(best->RedDotPath()));

    AutoEquip();
    EXPECT_FALSE(isLit(NotificationPath::Equipment));
}

TEST_F(AutoEquipping, BettersALoneWeaponInEitherHand) {
    Piece better = Own(Sword, B);
    ASSERT_TRUE(AutoEqCheck());
    AutoEquip();
    EXPECT_EQ(Save().Weapon1(), better);
    EXPECT_EQ(Save().Weapon2(), nullptr);

    Bag().EmptySlots();
    Wear(better, EquipmentInventory::SecondHand);
    EXPECT_FALSE(AutoEqCheck());

    Piece best = Own(Sword, A);
    AutoEquip();
    EXPECT_EQ(Save().Weapon1(), nullptr);
    EXPECT_EQ(Save().Weapon2(), best);
}
}
}
