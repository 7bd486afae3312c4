#include "dialog_rebirth.h"

#include "core/texts.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "effects/orv_sound.h"
#include "hud_keys.h"
#include "missions/image_tutorial.h"
#include "stage/orv_game.h"
#include "stage/rebirth_rules.h"
#include "stage/stage_formulas.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogRebirth)

namespace {
std::string Clock(int64_t seconds) { return Utils::GetClockText(std::chrono::seconds(seconds)); }
}

void DialogRebirth::OnCreated() {
    _rebirth->OnClick([this] { OnClickRebirth(); });
    _info->OnClick(OnClickInfo);
    Hear(txtTime->onOver, [this] { UpdateView(); });

    // The battle goes on behind it.
    Hear(PlayerDataController::Instance()->OnEventAddStage, [this] {
        if (IsOpened() && !ORVGame::IsHeroAway()) UpdateView();
    });
}

void DialogRebirth::OnOpened() {
    _sleeper->Play("Death", /*loop=*/false);
    txtTime->Show(Utils::RebirthWaitSeconds, Clock);
    UpdateView();

    if (std::exchange(PlayerDataController::Instance()->GetPlayerData().Is_First_Rebirth, false)) OnClickInfo();
}

void DialogRebirth::UpdateView() {
    uint64_t reached = PlayerDataController::Instance()->GetNowBestStage();
    stageReached->Set(std::to_string(reached));
    rewardText->Set(Utils::GetThousandCommaText(Utils::GetRebirthStone(reached)));
    txtStartStage->Set(ToLocalizedString("local_28", Utils::RebirthStartStage()));
    _txtRebirthLevel->Set(ToLocalizedString("local_30", Utils::RebirthMinStage()));

    alertRect->SetActive(!Utils::IsFarEnoughForRebirth());
    goTimeWait->SetActive(Utils::RebirthWaitSeconds() > 0);
    _rebirth->SetGrey(!Utils::MayBeReborn());
}

void DialogRebirth::OnClickRebirth() {
    if (!Utils::MayBeReborn()) return GameUIController::ShowAlert("not_return");
    if (HudKeys::IsEntryOnItsWay()) return;

    ORVSound::PlaySingleSound("yinxiao_changjing_gaibian");
    ORVGame::Instance()->Rebirth();
    enabled.Start([this] { return CloseAfterFocus(); });
}

void DialogRebirth::OnClickInfo() { DialogManager::Instance()->Open(DialogType::DialogRebirthTutorial); }

Routine DialogRebirth::CloseAfterFocus() {
    co_await Until([] { return !ImageTutorial::Current(); });
    Close();
}
}
