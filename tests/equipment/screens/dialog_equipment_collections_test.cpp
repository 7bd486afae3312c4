#include "support/dressing_room.h"

namespace Orvane {
namespace {
using EquipmentCollection = DressingRoom;

TEST_F(EquipmentCollection, TicksWhatWasFoundSinceItWasLastOpenAndShowsAPiece) {
    Open(DialogType::DialogEquipmentCollections);
    PlayFor(.5);
    Tap("eqTypeFilter/_tabs[1]");
    EXPECT_FALSE(IsShown("eqClassFilter"));
    EXPECT_EQ(FindAll("itemSlots").size(), 18u);
    EXPECT_FALSE(IsShown("itemSlots/locker"));
    Press(Key::Escape);

    Piece found = Own(Helmet, A);
    Bag().Remove(found);
    Open(DialogType::DialogEquipmentCollections);
    PlayFor(.5);
    EXPECT_EQ(FindAll("itemSlots/locker").size(), 1u);
    EXPECT_TRUE(IsShown("itemSlots[2]/locker"));

    Tap("itemSlots[0]");
    EXPECT_EQ(TextAt("equipmentDetail/_txtName"), found->Name());
    Tap("eqTypeFilter/_tabs[0]");
    EXPECT_FALSE(IsShown("equipmentDetail"));
    EXPECT_TRUE(IsShown("eqClassFilter"));
}
}
}
