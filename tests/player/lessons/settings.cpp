// The settings: the player knows the ways there, and is content with how things are.
#include "missions/tutorial_controller.h"
#include "player/player.h"
#include "support/pupil.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {
// Gives the key sequences that lead to the settings and the dialogs behind them, and an exit that
// restores the starting state, since the keys at the left side have to be unfolded first.
constexpr const char* unfoldKey = "ButtonTabsLeftSide/buttonShow";
constexpr const char* foldKey = "ButtonTabsLeftSide/buttonClose";

// Other ways begin with the keys folded.
void LeaveAndFoldKeys(Player& player) {
    // While the tutorial holds the keys, Escape is not used and the topmost dialog is closed by
    // touch.
    if (TutorialController::HoldsKeys())
        CloseByTouch(*DialogManager::Instance()->LastOpened());
    else
        Player::Press(Key::Escape);

    // Folds only after the last dialog has gone. The fold key is shown just while the keys are
    // unfolded.
    if (!DialogManager::IsAnyOpened() && Player::IsShown(foldKey)) player.Tap(foldKey);
}

const Taught settings({
    .ways = {{DialogType::DialogSettings, {unfoldKey, "buttonSettings"}},
             {DialogType::DialogButtonSetting, {unfoldKey, "buttonSettings", "selectGroup/_tabs[1]", "_buttonLayout"}},
             {DialogType::DialogDiscord, {unfoldKey, "buttonSettings", "selectGroup/_tabs[0]", "_goDiscordBtn"}},
             {DialogType::DialogNickname, {"_profileButton"}}},
    .exits = {{DialogType::DialogSettings, LeaveAndFoldKeys},
              {DialogType::DialogButtonSetting, LeaveAndFoldKeys},
              {DialogType::DialogInbox, LeaveAndFoldKeys}},
});
}
}
