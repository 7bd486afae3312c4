/*
 * Draws a mileage gauge and handles the claim of its reward, while derived classes supply the
 * numbers, the event and the reward itself. Every change runs through UpdateView, called on
 * enabling, on the mileage event and after a tap. A tap either claims the reward or opens a popup
 * with details. Several of the widgets are optional, so they are tested before use.
 */
#include "milage_ui.h"

#include "backend/network_manager.h"
#include "core/texts.h"
#include "effects/orv_sound.h"
#include "engine/drawing/screen.h"
#include "engine/ui/canvas.h"
#include "engine/ui/motions.h"
#include "rewards/screens/dialog_reward.h"
#include "ui/game_ui_controller.h"

namespace Orvane {

void MilageUI::OnCreated() {
    if (buttonReward) buttonReward->OnClick([this] { OnClickReward(); });
    if (buttonCloseDetail) buttonCloseDetail->OnClick([this] { HideAlert(); });
    if (_shade) _shade->OnClick([this] { HideAlert(); });
}

void MilageUI::OnEnabled() {
    if (detailDialogRoot) detailDialogRoot->SetActive(false);

    // Listening lasts only while the gauge is enabled; the call below catches up on what changed
    // in the meantime.
    HearWhileEnabled(OnUpdateMilage(), [this] { UpdateView(); });
    UpdateView();
}

// The popup belongs to a gauge that scrolls with its page, but stands in the middle of the screen.
void MilageUI::OnLateFrame() {
    // Placed anew each frame, after the page has moved, so scrolling can't carry the popup away.
    if (detailDialogRoot && detailDialogRoot->IsActive()) PutAt(*detailDialogRoot, Screen::Canvas.Centre());
}

void MilageUI::UpdateView() {
    ShowFill();
    if (descReward) ShowReadyText();
    // With a reward ready the count keeps its old text. Otherwise zero points and a started count
    // differ in colour.
    if (!IsRewardable())
        desc->Set(fmt::format("<color={}>{}</color>/{}", Current() == 0 ? "#fff3eb" : "#f9f871",
                              Utils::GetThousandCommaText(Current()), Utils::GetThousandCommaText(Target())));

    for (auto& node : hideOnRewardable) node->SetActive(!IsRewardable());
    for (auto& node : showOnRewardable) node->SetActive(IsRewardable());
}

void MilageUI::ShowFill() {
    constexpr float riseSeconds = .1f;
    // 30 of 120 fills a quarter; points beyond the target stay at 1.
    float fill = std::clamp(float(Current()) / float(Target()), 0.f, 1.f);

    // A rise still running would go on writing its old goal over the new value.
    Tweens::Get().KillAllOf(*slider);
    // A fall, as after a claim, is set at once; only a rise is animated.
    if (fill < slider->Value())
        slider->SetValue(fill);
    else
        slider->SetValue(fill, riseSeconds).Ease(Ease::OutCirc).Real();
}

void MilageUI::ShowReadyText() {
    constexpr float swollen = 1.2f, seconds = .5f;
    constexpr int forEver = -1;
    Node& text = descReward->GetNode();
    Tweens::Get().KillAllOf(text);
    // A pulse may have been cut off half swollen, so the scale goes back to 1 before the text
    // rests or swells again.
    text.SetScale(1);
    if (!IsRewardable()) return;

    descReward->SetKey(AlertOnRewardable());
    // Loops without end, until the next UpdateView or a later one stops it through KillAllOf.
    ScaleTo(text, swollen, seconds).Loops(forEver, /*thereAndBack=*/true).Real();
}

void MilageUI::OnClickReward() {
    if (!Utils::NetWorkCheck(/*showDialog=*/true)) return;

    if (IsRewardable())
        ProcessReward();
    else
        ShowAlert();
    // Redrawn after the tap as well, so the gauge reflects a claim without waiting for the event.
    UpdateView();
}

DialogReward& MilageUI::ShowClaimed(eRewardDialogType layout, const std::string& titleKey, RewardData reward) {
    DialogReward& dialog = DialogReward::Get();
    // Set before ShowReward, so that it already holds when the window is filled.
    dialog.fxGradeChangeLock = true;
    GameUIController::ShowReward(layout, ToLocalizedString(titleKey), "", {std::move(reward)});
    return dialog;
}

void MilageUI::ShowAlert() {
    if (detailDialogRoot) detailDialogRoot->SetActive(true);
}

void MilageUI::HideAlert() {
    // Without a popup there is nothing to close, and so no sound either.
    if (!detailDialogRoot) return;

    ORVSound::PlaySound(UiSound::Close);
    detailDialogRoot->SetActive(false);
}
}
