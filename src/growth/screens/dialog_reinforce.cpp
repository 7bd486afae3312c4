#include "dialog_reinforce.h"

#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "engine/ui/motions.h"
#include "stats/role_stat_system.h"
#include "ui/ui_power_text.h"

namespace Orvane {
COMPONENT(DialogReinforce)

namespace {
constexpr const char* statKeys[] = {"attack_damage", "ability_damage", "hp", "hp_recover_rate", "defense"};

RoleStatSystem& Stats() { return MainController::Instance()->GetRoleStatSystem(); }
}

void DialogReinforce::OnCreated() {
    for (const auto& row : reinforceUIElements) {
        Hear(row->OnUpdateLevelUp, [] { Stats().OnUpdateReinforceStats(); });  // a report may come after the closing
        Hear(row->onTrained, [this] { Practise(); });
    }
    Hear(_hero->onEvent, [this](std::string_view) { HitDummy(); });
}

void DialogReinforce::Practise() {
    Stats().OnUpdateReinforceStats();
    if (_hero->Playing() != "Attack") _hero->PlayOnce("Attack", "Idle");
}

void DialogReinforce::HitDummy() {
    constexpr float tilt = -16, swingSeconds = .7f;
    _hit->Play();

    _swing.Kill();
    _dummy->SetRotation(tilt);
    _swing = RotateTo(*_dummy, 0, swingSeconds).Ease(Ease::OutElastic).Real();
}

void DialogReinforce::OnOpened() {
    UIPowerText::UpdateLatestRoleForce();
    ShowPower();

    for (size_t i = 0; i < reinforceUIElements.size(); ++i) reinforceUIElements[i]->SetData(statKeys[i]);
    OnUpdateCurrency();
    HearWhileEnabled(PlayerDataController::Instance()->OnUpdateCurrency, [this](CurrencyType) { OnUpdateCurrency(); });
    HearWhileEnabled(Stats().OnUpdateUIPower, [this] { ShowPower(); });
}

void DialogReinforce::OnUpdateCurrency() {
    for (const auto& row : reinforceUIElements) row->UpdateView();
}

void DialogReinforce::ShowPower() { _power->Set(Utils::GetThousandCommaText(Stats().GetRoleForce())); }
}
