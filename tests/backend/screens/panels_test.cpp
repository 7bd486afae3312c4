// The panels that stand outside the dialog manager.
#include <SDL2/SDL.h>

#include "backend/screens/dialog_copy_data.h"
#include "backend/screens/dialog_force_exit.h"
#include "backend/screens/dialog_update.h"
#include "core/texts.h"
#include "data/save/game_play_data.h"
#include "data/tables/spec_data_controller.h"
#include "engine/scene/prefab.h"
#include "support/played_game.h"
#include "ui/common_loading_controller.h"

namespace Orvane {
namespace {
using Panels = PlayedGame;

// Both prompts lie above the place where toasts appear, so the message about the missing page must
// replace their own description instead.
TEST_F(Panels, PromptsAboveTheToastsSayThemselvesThatThereIsNoStorePage) {
    StartGame();
    const std::string noPage = ToLocalizedString("page_missing");

    DialogUpdate::Instance()->Init(/*showCancelBtn=*/true);
    // The panel needs a moment to open before its buttons can be clicked.
    PlayFor(.3);
    Click("_update");
    EXPECT_EQ(TextAt("DialogUpdate/_desc"), noPage);
    Click("_later");

    // Placed under the loading controller's node by hand, as these panels are not opened through
    // the dialog manager.
    Prefabs::Get().Make<DialogForceExit>("DialogForceExit", &CommonLoadingController::Instance()->GetNode()).Open();
    PlayFor(.3);
    Click("DialogForceExit/buttonConfirm");
    EXPECT_EQ(TextAt("DialogForceExit/_desc"), noPage);
}

// The description stays hidden while the current mission is below the step at which offline
// progress begins.
TEST_F(Panels, TheWayOutSpeaksOfTheSleepwalkerOnceHeWalks) {
    StartFight();
    Open(DialogType::DialogExit);
    EXPECT_FALSE(IsShown("DialogExit/_desc"));

    // Set to exactly the required step, so the limit itself already counts. The dialog is not
    // opened again: it must notice the change while it is on screen.
    Save().GetCurrentMission()->step = SpecDataController::GetOptionValue("MIN_MISSION_STEP_FOR_OFFLINE_PROGRESS");
    PlayFor(.1);
    EXPECT_EQ(TextAt("DialogExit/_desc"), ToLocalizedString("exit_desc"));
}

TEST_F(Panels, ACodeReachesTheClipboardAsItIs) {
    UseScreen();
    StartGame();
    auto& panel =
        Prefabs::Get().Make<DialogCopyData>("DialogCopyData", &CommonLoadingController::Instance()->GetNode());
    // The code begins with what a rich text label would take for a tag. It must reach the
    // clipboard with those characters, not as the label shows it.
    panel.SetText("<b>a1B2");
    panel.Open();
    PlayFor(.3);

    Click("buttonCopy");
    // SDL hands over the text for the caller to release with SDL_free, which the pointer does even
    // when an expectation fails.
    std::unique_ptr<char, void (*)(void*)> pasted(SDL_GetClipboardText(), SDL_free);
    EXPECT_STREQ(pasted.get(), "<b>a1B2");
}
}
}
