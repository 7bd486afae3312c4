/*
 * Sends events through the manager and collects what the handlers hear in one string, so that both
 * delivery and order can be compared. Events sent before the first frame wait for it, while later
 * ones reach their handlers within the call to SendEvent. The tests also cover wrong arguments,
 * handlers that change the list while it is being walked, and shared records.
 */
#include "core/event_manager.h"

#include <gtest/gtest.h>

#include "core/weapon_class.h"
#include "data/save/abilities/ability_data_set.h"
#include "engine/base/log.h"
#include "engine/game_loop.h"
#include "support/managers.h"

namespace Orvane {
namespace {
using Bus = OrvaneGameEventManager;

struct EventManagerTest : testing::Test {
    // The handler takes no arguments, so it fits an event whatever data that carries. It copies
    // the word but writes through the fixture.
    auto Say(std::string what) {
        return [=, this] { heard += what + " "; };
    }

    // Members are built in this order, so the log and the loop exist before the manager is made.
    KeptLog log;
    GameLoop loop{{.date = DateTime()}};
    Bus* bus = &MakeManager<Bus>();
    std::string heard;
};

TEST_F(EventManagerTest, WhatIsSentEarlyIsHeardInTheFirstFrame) {
    auto first =
        bus->RegisterEventHandler(TriggerEvent::RoleLevelUp, [this](int level) { heard += std::to_string(level); });
    Bus::SendEvent(TriggerEvent::RoleLevelUp, 1);
    Bus::SendEvent(TriggerEvent::RoleLevelUp, 2);
    // Nothing is heard until the loop advances; then both arrive in the order they were sent.
    EXPECT_EQ(heard, "");
    loop.Advance(.1);
    EXPECT_EQ(heard, "12");
    // The plain name reaches the same handlers as the constant.
    Bus::SendEvent("RoleLevelUp", 3);
    EXPECT_EQ(heard, "123");
    // Wider integers must still reach a handler that takes an int.
    Bus::SendEvent(TriggerEvent::RoleLevelUp, int64_t{4});  // as the save gives levels and stages
    Bus::SendEvent(TriggerEvent::RoleLevelUp, uint64_t{5});
    EXPECT_EQ(heard, "12345");
}

TEST_F(EventManagerTest, WrongArgumentsAreToldAndHeardByNobody) {
    loop.Advance(.1);
    // The argument is of no use to this event, but without a handler no error is logged.
    Bus::SendEvent(WaveEvent::WaveStart, "nobody listens");
    auto one = bus->RegisterEventHandler(TriggerEvent::WeaponProficiencyLevelUp, Say("level"));
    // Registering for an unknown event logs nothing; the error comes with sending.
    auto two = bus->RegisterEventHandler("Unknown", Say("unknown"));
    EXPECT_TRUE(log.Lines(LogLevel::Error).empty());
    // Three different faults in turn: one item too few, a plain int in place of the enum, and an
    // event without declared types.
    Bus::SendEvent(TriggerEvent::WeaponProficiencyLevelUp, eWeaponClass::Bow);
    Bus::SendEvent(TriggerEvent::WeaponProficiencyLevelUp, 2, 3);
    Bus::SendEvent("Unknown");
    EXPECT_TRUE(log.Has("Number of data items does not match"));
    EXPECT_TRUE(log.Has("Mismatched data type for event, eventId: WeaponProficiencyLevelUp"));
    EXPECT_TRUE(log.Has("does not exists in the data types dictionary, eventId: Unknown"));
    EXPECT_EQ(heard, "");
    Bus::SendEvent(TriggerEvent::WeaponProficiencyLevelUp, eWeaponClass::Bow, 3);
    EXPECT_EQ(heard, "level ");
}

TEST_F(EventManagerTest, HandlersComeAndGoDuringAWalk) {
    loop.Advance(.1);
    Subscription byHand, gone, late;
    // The subscriptions are captured by reference because they are filled only after this handler
    // is registered.
    auto first = bus->RegisterEventHandler(WorldEvent::UpdateLock, [&] {
        heard += "first ";
        bus->UnRegisterEventHandler(WorldEvent::UpdateLock, byHand);
        gone.End();
        late = bus->RegisterEventHandler(WorldEvent::UpdateLock, Say("late"));
        throw std::runtime_error("this one fails");
    });
    byHand = bus->RegisterEventHandler(WorldEvent::UpdateLock, Say("by-hand"));
    gone = bus->RegisterEventHandler(WorldEvent::UpdateLock, Say("gone"));
    Bus::SendEvent(WorldEvent::UpdateLock);
    // During the running walk, by-hand is still heard although it was unregistered, gone is not
    // heard after End, and the newly added late is. The exception is logged and does not stop the
    // handlers behind it.
    EXPECT_EQ(heard, "first by-hand late ");
    EXPECT_TRUE(log.Has("this one fails"));
    // If it stayed, the first handler would run again and register late anew.
    first.End();
    Bus::SendEvent(WorldEvent::UpdateLock);
    EXPECT_EQ(heard, "first by-hand late late ");
}

TEST_F(EventManagerTest, RecordsTravelAsTheyAre) {
    loop.Advance(.1);
    auto ability = std::make_shared<Ability>();
    std::shared_ptr<Ability> arrived;
    auto one =
        bus->RegisterEventHandler(PlayerEvent::AbilityLevelUp, [&](std::shared_ptr<Ability> it) { arrived = it; });
    // A handler that takes EventData gets the whole list of items instead of unpacked arguments;
    // here that is one item.
    auto two = bus->RegisterEventHandler(PlayerEvent::AbilityLevelUp,
                                         [&](const Bus::EventData& data) { heard = std::to_string(data.size()); });
    Bus::SendEvent(PlayerEvent::AbilityLevelUp, ability);
    EXPECT_EQ(arrived, ability);
    EXPECT_EQ(heard, "1");
}
}
}
