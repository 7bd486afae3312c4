#include "ui_power_text.h"

#include "core/count_text.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "effects/orv_sound.h"
#include "engine/ui/motions.h"
#include "game_ui_controller.h"
#include "stats/role_stat_system.h"

namespace Orvane {
COMPONENT(UIPowerText)

namespace {
constexpr const char* tweenId = "tween_on_power_changed";

int64_t RoleForce() { return MainController::Instance()->GetRoleStatSystem().GetRoleForce(); }

std::string Grouped(int64_t number) { return Utils::GetThousandCommaText(number); }
}

void UIPowerText::UpdateLatestRoleForce() {
    auto popup = Instance();
    if (!popup) return;

    popup->LastValue = RoleForce();
    if (popup->LastValue < popup->_shown) Hide();
}

void UIPowerText::Show() {
    auto popup = Instance();
    if (!popup) return;

    int64_t power = RoleForce();
    if (power > popup->LastValue && !GameUIController::IsRewardAlertShown())  // which has this place
        popup->CountUpTo(power);
    else if (power < popup->_shown)
        Hide();
}

bool UIPowerText::IsShown() { return Tweens::Get().IsRunning(tweenId); }

void UIPowerText::Hide() {
    Tweens::Get().Kill(tweenId);
    if (auto popup = Instance()) popup->canvasGroup->alpha = 0;
}

void UIPowerText::CountUpTo(int64_t power) {
    constexpr float fadeSeconds = .2f, countSeconds = .3f, staySeconds = 1;
    ORVSound::PlaySound("yinxiao_chongdian");
    _goFx->SetActive(false);
    _goFx->SetActive(true);

    Hide();
    _shown = power;
    currentForce->Set(Grouped(LastValue));
    diffForce->Set(Grouped(power - LastValue));

    Sequence()
        .Append(FadeTo(*canvasGroup, 1, fadeSeconds).Ease(Ease::Linear))
        .Append(DOTextLong(*currentForce, LastValue, power, countSeconds, Grouped))
        .AppendInterval(staySeconds)
        .Append(FadeTo(*canvasGroup, 0, fadeSeconds).Ease(Ease::Linear))
        .Real()
        .Id(tweenId)
        .Of(*this)
        .OnComplete([this, power] { LastValue = power; });
}
}
