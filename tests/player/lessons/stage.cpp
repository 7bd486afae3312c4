// The battle: abilities by hand until auto opens, the world map's rewards, rush, and rebirth: for the night, or when
// nothing else helps.
#include "battle/orv_entity.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "player/player.h"
#include "stage/orv_game.h"
#include "stage/rebirth_rules.h"
#include "stage/rush_rules.h"
#include "stage/world_map.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {
bool IsFighting() { return ORVGame::IsPlaying() && !ORVEntity::Instance()->_enemyTeamList.empty(); }

// --- Abilities

bool IsAutoOff() { return Player::IsShown("_autoButton/autoObject"); }

// Judged by what is on screen: once autoObject shows, this is false, so the habit does not tap the
// switch again.
bool MayUseAuto(const Player&) { return IsAutoOff() && !Player::IsShown("_autoButton/_autoLock"); }

void SwitchAutoOn(Player& player) { player.Tap("_autoButton"); }

bool FightsByHand(const Player&) { return IsFighting() && IsAutoOff(); }

void UseAbilities(Player& player) {
    constexpr Key keys[] = {Key::N1, Key::N2, Key::N3, Key::N4};

    // The index joins a button to its key: _joysticks[0] goes with N1 and _joysticks[3] with N4,
    // so the array must keep the order of the slots.
    for (size_t slot = 0; slot < std::size(keys); ++slot) {
        std::string button = fmt::format("_joysticks[{}]", slot);
        // Neither object may show: _abilityLock or _txtCool is enough to pass over a slot, and the
        // next slot is still tried.
        bool isReady = !player.IsShown(button + "/_abilityLock") && !player.IsShown(button + "/_txtCool");
        if (isReady) player.Press(keys[slot]);
    }
}

// --- The world map

bool HasChestWaiting(const Player& player) { return WorldMap::HasRewardWaiting() && player.IsShown("buttonWorldmap"); }

// The map opens at the first chest that waits; its neighbours may be beyond the window.
void ClaimChest(Player& player) {
    constexpr const char* key = "DialogWorldMap/buttonReward";

    player.GoTo(DialogType::DialogWorldMap);
    // With three buttons of which only the second can be tapped, place 0 is passed over and the
    // search stops at 1. The last place is taken untested, and an empty list leaves place at 0, so
    // Tap is reached in every case.
    size_t place = 0;
    while (place + 1 < player.FindAll(key).size() && !player.CanTap(key, place)) ++place;
    player.Tap(key, place);
    player.Await("no reward comes", [] { return DialogManager::IsOpened(DialogType::DialogReward); });
}

// --- Rush and rebirth

bool IsWorthARush(uint64_t from) {
    auto save = PlayerDataController::Instance();
    // The whole span must lie on ground already won. If a rush covers 100 stages and the best is
    // 500, a start at 400 passes and one at 401 does not.
    return save->GetPlayerData().rushCnt > 0 && from + Utils::GetRushStageCnt() <= save->GetBestStage();
}

bool WantsToRush(const Player& player) {
    return ORVGame::IsPlaying() && !ORVGame::RushLocked() &&
           IsWorthARush(PlayerDataController::Instance()->GetStage()) && player.IsShown("rushButtonRoot");
}

void AwaitLanding(Player& player) {
    player.Await("the hero does not land", [] { return !ORVGame::IsHeroAway(); }, Chronicle::Standstill);
}

// The key for one more charge is gone before the hero lands.
void Rush(Player& player) {
    constexpr const char* again = "Rush_Canvas/_goBtn";
    constexpr double betweenTaps = .3;
    // Set before the first tap, so one limit covers the take-off and all further charges together.
    double giveUpAt = player.chronicle.Seconds() + Chronicle::Standstill;

    player.Tap("rushButtonRoot");
    // The hero must be seen to leave first. Otherwise the loop and AwaitLanding could both find
    // him not yet away and end at once.
    player.Await("the hero stays", ORVGame::IsHeroAway);
    // While he is under way, the next charge is judged from the running rush's _changeStageCnt,
    // not from the saved stage that WantsToRush goes by.
    while (ORVGame::IsHeroAway() && IsWorthARush(ORVGame::Instance()->CurrentRush()._changeStageCnt)) {
        if (player.CanTap(again)) player.Click(again);
        player.PlayFor(betweenTaps);
        if (player.chronicle.Seconds() > giveUpAt) break;
    }
    AwaitLanding(player);
}

bool IsStuck(const Player& player) {
    constexpr int defeats = 3;
    constexpr double seconds = 8 * 60;

    const Chronicle& story = player.chronicle;
    // Both must hold: three defeats within five minutes are not enough, nor are ten minutes with
    // two defeats.
    return story.defeatsWithoutProgress >= defeats && story.SecondsWithoutProgress() >= seconds;
}

double LifeSeconds(const Player& player) { return player.chronicle.Seconds() - player.lastRebirthAt; }

// A life's training goes with it, and takes ever longer to regain.
bool WantsRebirth(const Player& player) {
    constexpr double shareOfAllPlay = .1;
    // The life asked for grows with the play: after 100 minutes it must have lasted 10, after 1000
    // minutes 100. So rebirths for being stuck become rarer.
    bool hasLivedEnough = LifeSeconds(player) >= shareOfAllPlay * player.chronicle.Seconds();
    return IsStuck(player) && hasLivedEnough && Utils::MayBeReborn();
}

// The hero walks back while he sleeps. A life that has brought little new ground goes on for some days.
bool WantsRebirthForTheNight(const Player& player) {
    constexpr double timesFurther = 1.1, longestLife = 200 * 60;
    auto reached = double(PlayerDataController::Instance()->GetNowBestStage());
    // This life's best is held against the best of all lives at the last rebirth. If that was 300,
    // reaching 340 is enough and 320 is not; then only a life of 200 minutes will do.
    bool isFurther = reached >= timesFurther * double(player.bestAtLastRebirth);
    return Utils::MayBeReborn() && (isFurther || LifeSeconds(player) >= longestLife);
}

void BeReborn(Player& player) {
    // Both marks are taken before the dialog opens. WantsRebirth measures the new life from the
    // second, WantsRebirthForTheNight from both.
    player.bestAtLastRebirth = PlayerDataController::Instance()->GetBestStage();
    player.lastRebirthAt = player.chronicle.Seconds();
    player.GoTo(DialogType::DialogRebirth);
    player.Tap("DialogRebirth/_rebirth");
    // Without this wait AwaitLanding could succeed before the hero has even left.
    player.Await("the hero stays", ORVGame::IsHeroAway);
    AwaitLanding(player);
}

// --- Milestones

bool HasBeatenABoss(const Chronicle&) {
    // std::cmp_greater compares by value even if one side is signed and the other is not. The
    // stage must be passed: with an option of 10, a best of 10 does not count and 11 does.
    return std::cmp_greater(PlayerDataController::Instance()->GetBestStage(),
                            SpecDataController::GetOptionValue("FIRST_BOSS_OPEN_STAGE"));
}

// Asks for the distance alone, by another function than the Utils::MayBeReborn that the two
// rebirth habits ask.
bool MayBeReborn(const Chronicle&) { return Utils::IsFarEnoughForRebirth(); }

bool HasRushed(const Chronicle&) { return PlayerDataController::Instance()->GetGamePlayData().rushCount > 0; }

// A habit's row ends with its test and its deed, and the deed relies on the test having just held.
// Both rebirth rows share BeReborn and differ in urge and test.
const Taught stage({
    .ways = {{DialogType::DialogWorldMap, {"buttonWorldmap"}},
             {DialogType::DialogRebirth, {"buttonRebirthRoot"}},
             {DialogType::DialogRebirthTutorial, {"buttonRebirthRoot", "DialogRebirth/_info"}}},
    .habits = {{"switches auto on", Urge::Fight, 5, MayUseAuto, SwitchAutoOn},
               {"uses abilities", Urge::Fight, 2, FightsByHand, UseAbilities},
               {"claims on the world map", Urge::Claim, 20, HasChestWaiting, ClaimChest},
               {"rushes", Urge::Grow, 10, WantsToRush, Rush},
               {"is reborn", Urge::LastResort, 30, WantsRebirth, BeReborn},
               {"is reborn for the night", Urge::Bedtime, 0, WantsRebirthForTheNight, BeReborn}},
    .milestones = {{"first_boss", HasBeatenABoss},
                   {"rebirth_open", MayBeReborn},
                   {"first_defeat", [](const Chronicle& story) { return story.defeats > 0; }},
                   {"first_rebirth", [](const Chronicle& story) { return story.rebirths > 0; }},
                   {"first_rush", HasRushed}},
});
}
}
