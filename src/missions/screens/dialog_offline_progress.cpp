#include "dialog_offline_progress.h"

#include "analytics/ad_manager.h"
#include "core/count_text.h"
#include "core/decimals.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "effects/orv_sound.h"
#include "missions/tutorial_controller.h"
#include "stats/role_stat_system.h"
#include "ui/flourishes.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
COMPONENT(DialogOfflineProgress)

namespace {
using Claim = OfflineRewardSystem::Claim;

constexpr float CountSeconds = 1.5f;  // as long as the coins rattle

OfflineRewardSystem& Rewards() { return MainController::Instance()->GetOfflineRewardSystem(); }

void CountUp(Text& label, uint64_t from, uint64_t to) {
    Tweens::Get().KillAllOf(label);
    label.Set(Utils::GetThousandCommaText(from));
    DOTextUInt(label, from, to, CountSeconds, Utils::GetThousandCommaText<uint64_t>).Ease(Ease::OutCubic).Real();
}
}

void DialogOfflineProgress::OnCreated() {
    normalRewardButton->OnClick([this] {
        Take(Claim::Plain);
        Close();
    });
    adRewardButton->OnClick([this] { OnClickGetBonusReward(); });
    toastDialogButton->OnClick([this] { ToggleBubble(*toastDialog); });
    toastDialogCloseButton->OnClick([this] { toastDialog->SetActive(false); });
}

void DialogOfflineProgress::SetData(const OfflineReward& rewardInfo) {
    ORVSound::PlaySingleSound(UiSound::CoinsCounted, /*volume=*/1, CountSeconds);

    float tenths = std::round(rewardInfo.secondPerStage * 10);
    stageClearSec->Set(ToLocalizedString("offline_progess_3", Utils::LocalDecimals(tenths / 10)));
    maxReached->SetActive(rewardInfo.isMaxReached);
    elapsedTimeText->Set(Utils::GetClockText(rewardInfo.elapsedTime));
    bonus->Set(ToLocalizedString("offline_progess_5", OfflineRewardSystem::BonusPercent()));
    adRewardButton->GetNode().SetActive(HeroStat().ad_remove >= 1);

    for (auto& part : _onwards) part->SetActive(rewardInfo.stageAfter > rewardInfo.stageBefore);
    stageBefore->Set(Utils::GetThousandCommaText(rewardInfo.stageBefore));
    CountUp(*stageAfter, rewardInfo.stageBefore, rewardInfo.stageAfter);
    CountUp(*goldRewardText, 0, rewardInfo.gold);
    CountUp(*abilityPointRewardText, 0, rewardInfo.abilityPoint);
    CountUp(*expText, 0, rewardInfo.exp);

    if (auto idleScreen = SafeModeController::Instance())
        idleScreen->OnSafeModeControllerTouch(/*safeModeActive=*/false);
}

void DialogOfflineProgress::OnOpened() {
    _pause = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    TutorialController::HideDialogueCanvas();  // a lesson that the player has left open goes on after it

    _sleeper->Play("Death", /*loop=*/false);
    toastDialog->SetActive(false);
    ORVSound::PlaySingleSound("yinxiao_wupin_chanluan");
}

// Also by the back key, or when all dialogs are closed: a reward that went on waiting would count play as time away.
// Who has not chosen gets the better one.
void DialogOfflineProgress::OnClosed() {
    _pause.LetGo();
    TutorialController::ShowDialogueCanvas();

    Take(adRewardButton->GetNode().IsSwitchedOn() ? Claim::Bonus : Claim::Plain);
    Rewards().UpdateSystem(/*force=*/true);
}

// The machine may have been woken for other work.
void DialogOfflineProgress::OnFrame() {
    if (SafeModeController::IsPlayerAway()) Close();
}

void DialogOfflineProgress::OnClickGetBonusReward() {
    auto reward = [this] {
        Take(Claim::Bonus);
        Close();
    };
    AdManager::WatchFor("offlineReward", reward);
}

void DialogOfflineProgress::Take(Claim claim) {
    constexpr int coins = 30, coinsWithBonus = 45, stones = 5;
    if (!Rewards().IsRewardInProgress()) return;

    OfflineReward paid = Rewards().Pay(claim);
    GameUIController::SpawnFXGet("gold", claim == Claim::Bonus ? coinsWithBonus : coins, GetNode(), paid.gold);
    if (paid.abilityPoint != 0) GameUIController::SpawnFXGet("ability_point", stones, GetNode());
}
}
