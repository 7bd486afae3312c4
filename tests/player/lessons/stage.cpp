// The battle: abilities by hand until auto opens, the world map's rewards, rush, and rebirth when nothing else helps.
#include "battle/orv_entity.h"
#include "data/save/player_data_controller.h"
#include "player/player.h"
#include "stage/dungeon_wave.h"
#include "stage/orv_game.h"

namespace Orvane {
namespace {
bool IsFighting() { return ORVGame::IsPlaying() && !ORVEntity::Instance()->_enemyTeamList.empty(); }

// --- Abilities

bool IsAutoOff() { return Player::IsShown("_autoButton/autoObject"); }

bool MayUseAuto(const Player&) { return IsAutoOff() && !Player::IsShown("_autoButton/_autoLock"); }

void SwitchAutoOn(Player& player) { player.Tap("_autoButton"); }

bool FightsByHand(const Player&) { return IsFighting() && IsAutoOff(); }

void UseAbilities(Player& player) {
    constexpr Key keys[] = {Key::N1, Key::N2, Key::N3, Key::N4};

    for (size_t slot = 0; slot < std::size(keys); ++slot) {
        std::string button = fmt::format("_joysticks[{}]", slot);
        bool isReady = !player.IsShown(button + "/_abilityLock") && !player.IsShown(button + "/_txtCool");
        if (isReady) player.Press(keys[slot]);
    }
}

// --- Milestones

bool MeetsBoss(const Chronicle&) { return IsFighting() && DungeonWave::Instance()->isBoss; }

const Taught stage({
    .habits = {{"switches auto on", Urge::Fight, 5, MayUseAuto, SwitchAutoOn},
               {"uses abilities", Urge::Fight, 2, FightsByHand, UseAbilities}},
    .milestones = {{"first_boss", MeetsBoss},
                   {"first_defeat", [](const Chronicle& story) { return story.defeats > 0; }},
                   {"first_rebirth", [](const Chronicle& story) { return story.rebirths > 0; }}},
});
}
}
