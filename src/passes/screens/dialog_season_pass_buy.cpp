#include "dialog_season_pass_buy.h"

#include "analytics/button_log.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/season_pass_info.h"
#include "data/tables/spec_data_controller.h"
#include "effects/orv_sound.h"
#include "passes/season_pass_rules.h"
#include "rewards/screens/part_reward.h"
#include "shop/iap_controller.h"
#include "ui/flourishes.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogSeasonPassBuy)

namespace {
constexpr const char* PassProduct = "season_pass";
}

void DialogSeasonPassBuy::OnCreated() {
    _goButton->OnClick([this] { OnClickBuy(); });
}

void DialogSeasonPassBuy::OnOpened() {
    InitSetting();
    RefreshButton();
    _goBuyFx->SetActive(false);

    HearWhileEnabled(PlayerDataController::Instance()->OnUpdateSeasonPass, [this](eSeasonTaskType source, int) {
        bool isNewSeason = source == eSeasonTaskType::None;
        if (!isNewSeason) return;

        InitSetting();
        RefreshButton();
    });
}

// At each opening: the month may have changed, and the store may have answered.
void DialogSeasonPassBuy::InitSetting() {
    _scroll->Show<PartReward>(SeasonPassRules::Summary(),
                              [](PartReward& cell, const RewardData& reward) { cell.Init(reward); });
    _scroll->ScrollTo(0);
    _txtPrice->Show(*SpecDataController::Instance()->GetShoptSpecData(PassProduct));
}

void DialogSeasonPassBuy::RefreshButton() {
    _goButton->GetNode().SetActive(!SeasonPassRules::IsBought());
    _goBought->SetActive(SeasonPassRules::IsBought());
}

void DialogSeasonPassBuy::OnFrame() {
    constexpr float nearlyAtEnd = .93f;
    _goArrow->SetActive(_scroll->MaxOffset() > 0 && _scroll->Position() < nearlyAtEnd);
}

void DialogSeasonPassBuy::OnClickBuy() {
    IAPController::Order(PassProduct, [dialog = Ref<DialogSeasonPassBuy>(*this)] {
        if (dialog) dialog->OnBought();
    });
}

void DialogSeasonPassBuy::OnBought() {
    RefreshButton();
    Replay(*_goBuyFx);
    ORVSound::PlaySound(UiSound::Triumph);
    GameEventDataContainer::LogButtonInteractionDetail("buy_season_pass", "season_pass", "");
}
}
