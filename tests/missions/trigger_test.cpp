#include "data/save/player_data_controller.h"
#include "data/tables/dialogues.h"
#include "missions/trigger_system.h"
#include "stage/orv_game.h"
#include "support/played_game.h"

namespace Orvane {
namespace {
using Bus = OrvaneGameEventManager;
using enum TriggerEvent;

class TriggerRows : public PlayedGame {
protected:
    void SetUp() override { StartFight(); }

    static bool HeroSpeaks() { return ORVGame::Hero()->IsSpeeching(); }
};

TEST_F(TriggerRows, FireOnlyForTheirOwnArguments) {
    const struct {
        std::string condition, first, second;
        void (*miss)();
        void (*hit)();
    } cases[] = {
        {"role_level", "77", "", [] { Bus::SendEvent(RoleLevelUp, 76); }, [] { Bus::SendEvent(RoleLevelUp, 77); }},
        {"first_encounter_boss", "Nobody", "", [] { Bus::SendEvent(EncounterBoss, "Somebody"); },
         [] { Bus::SendEvent(EncounterBoss, "Nobody"); }},
        {"weapon_proficiency_level", "Bow", "9",
         [] { Bus::SendEvent(WeaponProficiencyLevelUp, eWeaponClass::Staff, 9); },
         [] { Bus::SendEvent(WeaponProficiencyLevelUp, eWeaponClass::Bow, 9); }},
        {"weapon_proficiency_level", "3", "9",
         [] { Bus::SendEvent(WeaponProficiencyLevelUp, eWeaponClass::Dagger, 8); },
         [] { Bus::SendEvent(WeaponProficiencyLevelUp, eWeaponClass::Dagger, 9); }},
    };

    for (const auto& one : cases) {
        TriggerSystem triggers;
        triggers.ParseSpecData({"show_speech_balloon_role", "speech_1", "0.1", "no_such_condition", "", ""});
        triggers.ParseSpecData({"show_speech_balloon_role", "speech_1", "0.1", one.condition, one.first, one.second});
        ASSERT_TRUE(PlayUntil([] { return !HeroSpeaks(); }));

        one.miss();
        EXPECT_FALSE(HeroSpeaks()) << one.condition;
        one.hit();
        EXPECT_TRUE(HeroSpeaks()) << one.condition;
    }
}

TEST_F(TriggerRows, AKingsDialogueComesOnceAndASeenOneFreezesNobody) {
    auto player = PlayerDataController::Instance();
    int locks = 0;
    auto heard = Bus::Instance()->RegisterEventHandler(WorldEvent::UpdateLock, [&] { ++locks; });

    player->AddDialogueHistory(Dialogue::FirstKing);
    Bus::SendEvent(EncounterBoss, "BossEq1");
    PlayFor(1);
    EXPECT_EQ(locks, 0);

    Bus::SendEvent(EncounterBoss, "BossEq2");
    EXPECT_TRUE(player->CheckDialogueHistory(Dialogue::SecondKing));
}
}
}
