#include "dialog_event_pass_step.h"

#include "data/save/events/biweekly_event_data_set.h"
#include "dialog_event.h"
#include "dialog_event_pass_buy.h"

namespace Orvane {
COMPONENT(DialogEventPassStep)

using EventPassRules::Side;

void DialogEventPassStep::OnCreated() {
    _freeCell->OnClick([this] { OnRewardButtonClicked(Side::Free); });
    _payedCell->OnClick([this] { OnRewardButtonClicked(Side::Payed); });
}

void DialogEventPassStep::Initialize(const BiweeklyEventPassSpecData& specData, bool isLast) {
    _specData = specData;
    for (auto [cell, side] : {std::pair{_freeCell, Side::Free}, {_payedCell, Side::Payed}}) {
        cell->Show(EventPassRules::RewardOf(specData, side));
        cell->SetState(EventPassRules::GetState(specData.id, side));
    }

    const auto& pass = *BiweeklyEventDataSet::OfPlayer()._eventPass;
    _textStep->Set(std::to_string(specData.id));
    _iconBGOn->SetActive(pass._step >= specData.id);

    _way->SetActive(!isLast);
    if (pass._step == specData.id)
        _stepSlider->SetFill(float(pass._obscuredPoint) / float(std::max(specData.point, 1)));
    else
        _stepSlider->SetFill(pass._step > specData.id ? 1 : 0);
}

void DialogEventPassStep::OnRewardButtonClicked(Side side) {
    if (EventPassRules::GetState(_specData.id, side) == ClaimState::NotBought)
        return GetNode().FindAbove<DialogEvent>()->PassPanel().Open();

    EventPassRules::GetReward(BiweeklyEventPassSpecData(_specData), side);  // the claim fills this cell anew
}
}
