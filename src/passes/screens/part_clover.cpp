#include "part_clover.h"

#include "analytics/ad_manager.h"
#include "core/decimals.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "effects/orv_sound.h"
#include "engine/time/game_clock.h"
#include "engine/ui/motions.h"
#include "passes/clover_rules.h"
#include "stage/screens/hud_keys.h"
#include "stats/clover_stat_system.h"
#include "stats/role_stat_system.h"
#include "ui/flourishes.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(PartClover)

namespace {
const Clover& SavedClovers() { return PlayerDataController::Instance()->GetPlayerData().clover; }
}

void PartClover::OnCreated() {
    constexpr int slower = -1, faster = 1;
    _btn->OnClick([this] { OnClickButton(); });
    _goLeftBtn->OnClick([this] { OnClickGameSpeed(slower); });
    _goRightBtn->OnClick([this] { OnClickGameSpeed(faster); });
}

void PartClover::Init(int slot) {
    _slot = CloverSlot(slot);
    _spec = CloverRules::RowOf(_slot);
    if (!_spec) return;

    _txtStatName->SetKey("clover_stat_" + _spec->stat_key);
    _imgStat->SetPicture("stats/" + _spec->stat_key);
    _goGameSpeedButton->SetActive(_slot == CloverSlot::GameSpeed);
    RefreshUI();
}

void PartClover::OnEnabled() {
    _goFxActive->SetActive(false);
    RefreshUI();
}

void PartClover::OnFrame() {
    constexpr float refreshSeconds = .15f;
    _tick += GameClock::Get().RealDelta();
    if (_tick < refreshSeconds) return;

    _tick = 0;
    RefreshUI();
}

void PartClover::RefreshUI() {
    if (_spec) _spec = CloverRules::RowOf(_slot);
    if (!_spec) return;

    _txtLevel->Set(std::to_string(_spec->lv));
    if (_slot == CloverSlot::GameSpeed)
        RefreshGameSpeedBtn();
    else
        _txtStatValue->Set(fmt::format("+{}%", Utils::GetUIStat(_spec->stat_key, _spec->stat_value)));

    RefreshBuffTime();
    RefreshExp();
}

void PartClover::RefreshBuffTime() {
    constexpr int minute = 60;
    bool isOn = Utils::IsCloverActive(_slot), isTimed = _slot != CloverSlot::GameSpeed;
    _goActiveBg->SetActive(isOn);
    _imgCoolTime->SetFill(isOn ? CloverRules::GetEndTimePer(_slot) : 0);

    int left = SavedClovers().GetBuffEndTimeSeconds(_slot);
    bool runsDown = isOn && isTimed && HeroStat().ad_remove == 0;
    _txtTime->Set(runsDown ? fmt::format("{:02}:{:02}", left / minute, left % minute) : "");

    bool canWake = !isOn && isTimed && !Utils::CloverLevelUpCheck(_slot);
    _goWake->SetActive(canWake);
    _goAdsIcon->SetActive(canWake && !HudKeys::Instance()->isCloverFree);
}

void PartClover::RefreshExp() {
    bool canRise = Utils::CloverLevelUpCheck(_slot);
    _goLevelUpIcon->SetActive(canRise);
    _goFxLevelUp->SetActive(canRise);
    _goMax->SetActive(!SpecDataController::Instance()->GetCloverSpecData(_slot, _spec->lv + 1));

    _imgExpGauge->SetValue(CloverRules::ExpShare(_slot));
    _imgExpGauge->_bar->color = Utils::IsCloverActive(_slot) ? _gaugeOnColor : _gaugeOffColor;
}

void PartClover::RefreshGameSpeedBtn() {
    _goLeftBtn->SetGrey(!CloverRules::CanGoSlower());
    _goRightBtn->SetGrey(!CloverRules::CanGoFaster());
    _txtStatValue->Set("x" + Utils::LocalDecimals(CloverRules::ChosenGameSpeed()));
}

void PartClover::OnClickGameSpeed(int addIdx) {
    CloverRules::ChangeGameSpeed(addIdx);
    RefreshGameSpeedBtn();
}

void PartClover::OnClickButton() {
    if (!_spec) return;

    if (Utils::CloverLevelUpCheck(_slot)) {
        CloverRules::LevelUp(_slot);
        Celebrate();
        return GameUIController::ShowAlert("clover_levelUp");
    }

    if (Utils::IsCloverActive(_slot)) return;
    if (_slot == CloverSlot::GameSpeed) return GameUIController::ShowAlert("clover_ad_toast_message");
    if (std::exchange(HudKeys::Instance()->isCloverFree, false)) return ActivateBuff();

    AdManager::WatchFor("CloverBuff", [cell = Ref<PartClover>(*this)] { cell->ActivateBuff(); });
}

void PartClover::ActivateBuff() {
    CloverRules::Activate(_slot);
    HudKeys::Instance()->UpdateCloverBuffIcon();
    Celebrate();
}

void PartClover::Celebrate() {
    constexpr float swelling = 1.35f, seconds = .6f;
    ORVSound::PlaySound("yinxiao_qianhuangse");
    RefreshUI();

    Replay(*_goFxActive);
    Tweens::Get().KillAllOf(*_plant);
    _plant->SetScale(swelling);
    ScaleTo(*_plant, 1, seconds).Ease(Ease::OutElastic).Real();
}
}
