#include "dialog_daily_reward.h"

#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "rewards/gifts.h"
#include "stage/orv_game.h"
#include "stage/screens/hud_keys.h"

namespace Orvane {
COMPONENT(DialogDailyReward)

void DialogDailyReward::OnCreated() {
    _btnCollect->OnClick([this] { OnClickCollect(); });
    _goClosePanel->OnClick([this] { Close(); });
}

void DialogDailyReward::OnOpened() {
    if (SpecDataController::Instance()->GetDailyRewardSpecDataArray().empty()) return Close();

    RefreshUI();
}

void DialogDailyReward::RefreshUI() {
    int step = Gifts::DaysCollected();
    bool isReady = Gifts::CanCollect();

    _txtMasterDesc->SetKey(isReady ? "daily_master_desc1" : Gifts::AreLeft() ? "daily_master_desc2" : "daily_all_had");
    _btnCollect->GetNode().SetActive(isReady);
    _goClosePanel->GetNode().SetActive(!isReady);

    for (int index = 0; index < Gifts::Days; ++index) _cells[index]->Show(index, isReady && index == step);
    ShowOnHud(isReady ? Gifts::OfDay(step) : std::nullopt);
}

void DialogDailyReward::ShowOnHud(const std::optional<RewardData>& today) {
    auto keys = HudKeys::Instance();
    if (!keys) return;

    if (today)
        keys->_dailyRewardCell->Init(*today);
    else
        keys->_dailyRewardCell->GetNode().SetActive(false);

    int64_t level = PlayerDataController::Instance()->GetLevel();
    bool calls = today && level >= SpecDataController::GetOptionValue("DAILY_REWARD_UNLOCK_LEVEL") &&
                 ORVGame::StageType() == eStageType::Wave && keys->_goDailyRewardBtn->IsSwitchedOn();
    MainController::Instance()->SetNotification(NotificationPath::DailyReward, calls);
}

void DialogDailyReward::OnClickCollect() {
    Gifts::Collect();
    RefreshUI();
    HudKeys::Instance()->RefreshDailyRwdBtn();
}
}
