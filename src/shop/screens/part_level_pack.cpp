/*
 * Draws one step of a package and lets the player claim it. Init takes the step's state from the
 * package and ShowWay draws the bar and the pin; a press claims the reward, refreshes the shop's
 * list and waits for the reward dialog to close before the mark is stamped.
 */
#include "part_level_pack.h"

#include "core/texts.h"
#include "dialog_shop.h"
#include "rewards/screens/dialog_reward.h"
#include "rewards/screens/part_reward.h"
#include "ui/flourishes.h"
#include "ui/ui_notification.h"

namespace Orvane {
COMPONENT(PartLevelPack)

void PartLevelPack::OnCreated() {
    _button->OnClick([this] { OnReward(); });
}

void PartLevelPack::Init(StepPackage package, int id) {
    _package = package;
    _id = id;

    bool isReceived = package.IsReceived(id), canClaim = package.CanClaim(id);
    _reward->Init(package.RewardOf(id), {.normalFx = canClaim});
    _goLock->SetActive(!isReceived && !canClaim);
    _goReceived->SetActive(isReceived);
    _goClaimable->SetActive(canClaim);
    _noti->UpdateView(canClaim);
    ShowWay();
}

void PartLevelPack::ShowWay() {
    int64_t reached = _package.Reached();
    int from = _package.Needs(_id - 1), to = _package.Needs(_id);

    _txtLevel->Set(std::to_string(to));
    _txtLevel->SetColor(Color::Hex(reached >= to ? 0xFFF36A : 0xC3C3C3));
    _goLevelOnBg->SetActive(reached >= to);
    // With steps at 10 and 20 and 14 reached, the fill is (14 - 10) / (20 - 10) = 0.4. The max
    // keeps two equal steps from dividing by zero.
    _segment->SetFill(float(reached - from) / float(std::max(to - from, 1)));

    // The pin stands under a step that is reached, or else half way to it.
    currentMarker->SetActive(IsCurrent());
    float x = reached >= to ? 0 : -GetNode().Area().w / 2;
    currentMarker->EditPlacement([x](Placement& place) { place.at.x = x; });
    currentMarkerText->Set(std::to_string(reached));
}

bool PartLevelPack::IsCurrent() const {
    int64_t reached = _package.Reached();
    // A count exactly on a step belongs to that step and not to the next, so neighbours do not
    // both show the pin.
    return reached > _package.Needs(_id - 1) && (reached <= _package.Needs(_id) || _id == _package.CountSteps());
}

void PartLevelPack::OnReward() {
    // Asked again at the press, as the state drawn by Init may be out of date.
    if (!_package.CanClaim(_id)) return;

    _package.Claim(_id);
    DialogShop::Instance()->LevelPackRefresh(/*tween=*/false);

    // The mark is stamped on when the reward has been seen.
    _rewardClosing = DialogReward::Get().OnDialogClosed.Subscribe([this] { StampMark(); });
}

void PartLevelPack::StampMark() {
    constexpr float raised = 1.6f, seconds = .25f;
    // Ended at the first close, so that dialogs closed later do not stamp the mark again.
    _rewardClosing.End();
    SpringFrom(*_goReceived, raised, seconds);
}
}
