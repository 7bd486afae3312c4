#include "ui_vip_point.h"

#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "effects/orv_sound.h"

namespace Orvane {
COMPONENT(UIVipPoint)

int UIVipPoint::CurrentGrade() const { return PlayerDataController::Instance()->GetVipLevel(); }

int UIVipPoint::CurrentPoint() const { return PlayerDataController::Instance()->GetVipPoint(); }

int UIVipPoint::Need(int grade) const { return SpecDataController::Instance()->GetVipSpecData(grade + 1)->condition_1; }

void UIVipPoint::ShowGrade(int grade) {
    int highest = SpecDataController::Instance()->GetVipSpecDataLength(), level = std::min(grade + 1, highest);
    _showsHighest = level == highest;

    fromText->Set(fmt::format("VIP {}", level));
    fromText2->Init(level);

    toText->Set(_showsHighest ? "Max" : fmt::format("VIP {}", level + 1));
    if (_showsHighest)
        toText2->ShowMax();
    else
        toText2->Init(level + 1);
}

void UIVipPoint::MoveBar(float to) {
    constexpr float secondsForAll = .5f;
    if (_showsHighest) return gaugeBar->SetValue(1);

    gaugeBar->SetValue(to, (to - gaugeBar->Value()) * secondsForAll).Ease(Ease::Linear).Real();
}

void UIVipPoint::OnGain(const Gain&) { ORVSound::PlaySound("yinxiao_tianjia_guibin"); }

void UIVipPoint::OnGradeReached(int grade) {
    if (grade == CurrentGrade()) ORVSound::PlaySound(UiSound::Triumph);
}
}
