/*
 * Runs one row of training. SetData picks the stat and has to come first, since UpdateView and the
 * key both reach the save record through BindedData, which throws without a type. Each long-press
 * event tries to buy one level and redraws the row at once. The report to listeners, the power
 * text and the log wait until the presses pause.
 */
#include "ui_element_reinforce.h"

#include "analytics/button_log.h"
#include "core/texts.h"
#include "data/save/game_play_data.h"
#include "data/save/player_data_controller.h"
#include "effects/orv_sound.h"
#include "engine/ui/motions.h"
#include "missions/task_kinds.h"
#include "stats/role_stat_system.h"
#include "ui/game_ui_controller.h"
#include "ui/ui_power_text.h"

namespace Orvane {
COMPONENT(UIElementReinforce)

namespace {
constexpr float ReportDelay = .5f;
constexpr float PopScale = 1.18f, PopSeconds = .12f;

// Stats without a training bonus give 0, which makes WriteValue leave out the added part. It is
// read in SetData only, so a later change of the bonus shows after the next SetData.
float BonusOf(std::string_view type) {
    if (type == "attack_damage") return HeroStat().training_damage_per;
    if (type == "hp") return HeroStat().training_hp_per;
    if (type == "hp_recover_rate") return HeroStat().training_hp_spd_per;
    return 0;
}
}

void UIElementReinforce::OnCreated() {
    Hear(_levelUp->onLongPress, [this] { OnClickLevelUp(); });
    // Letting go re-arms the message about missing currency, so each press can show it once.
    Hear(_levelUp->onRelease, [this] { _hasRefused = false; });
}

void UIElementReinforce::SetData(std::string type) {
    _type = std::move(type);
    _bonus = BonusOf(_type);
    reinforceName->SetKey(_type);
}

const ReinforceData& UIElementReinforce::BindedData() const {
    if (_type.empty()) throw std::logic_error("Binded data is NULL");
    return PlayerDataController::Instance()->GetReinforceDataSet().Get(_type);
}

void UIElementReinforce::UpdateView() {
    const ReinforceData& now = BindedData();
    std::string level = Utils::GetThousandCommaText(now.obscuredLevel);
    if (now.rebirthLevel != 0) level += " + " + Utils::GetThousandCommaText(now.rebirthLevel);
    reinforceLevel->Set(level);

    // A copy raised by one level lets the same Value() work out the amount after the purchase,
    // without touching the record in the save.
    ReinforceData next = now;
    ++next.obscuredLevel;
    reinforceValue->Set(WriteValue(now.Value()));
    _nextValue->Set(WriteValue(next.Value()));

    uint64_t price = now.GetLevelUpCost(_cost->GetCurrencyType());
    _cost->UpdatePrice(price);
    _levelUp->SetState(_cost->CanPay(price) ? ButtonCommon::State::Enabled : ButtonCommon::State::Disabled);
}

std::string UIElementReinforce::WriteValue(uint64_t value) const {
    std::string text = Utils::GetThousandCommaText(value);
    // This stat is written as a percentage and returns before any bonus is looked at.
    if (_type == "ability_damage") return fmt::format("+{}%", text);
    if (_bonus == 0) return "+" + text;

    // The bonus is a share of the value: 1000 with a bonus of 0.25 gives 1250 - 1000, so a smaller
    // green +250 follows the 1000.
    auto added = int64_t(std::round((_bonus + 1) * float(value) - float(value)));
    return fmt::format("{}<size=24><color=#85FF62>+{}</color></size>", text, Utils::GetThousandCommaText(added));
}

void UIElementReinforce::OnClickLevelUp() {
    // A held key stops buying once the current mission is complete. A press whose held time is
    // still 0 skips this test and can buy.
    if (_levelUp->HeldSeconds() > 0 && CompletesMission()) return _levelUp->OnLeave();

    // There are three outcomes: a purchase, the first refusal of a press, which shows a message,
    // and further refusals, which leave before the redraw and the timer.
    if (PlayerDataController::Instance()->TryLevelUpReinforceData(BindedData().key, _cost->GetCurrencyType())) {
        CountDeed(&Deeds::OnReinforceValueAdded);
        Celebrate();
    } else if (std::exchange(_hasRefused, true)) {
        return;  // a finger that stays down does not hold the report back
    } else {
        SayWhatIsMissing();
    }
    UpdateView();

    // Each event that gets here restarts the wait: presses at 0, 0.3 and 0.6 seconds give a single
    // report at 1.1 seconds.
    _report.Kill();
    _report = After(ReportDelay, [this] { Report(); }).Real().Of(*this);
}

void UIElementReinforce::Celebrate() {
    // Sound, effect and onTrained are skipped together while the picture is still shrinking back,
    // but the purchase has already been made and counted.
    if (_pop.IsRunning()) return;  // a held key buys several levels in one frame

    ORVSound::PlaySingleSound(UiSound::LevelUp);
    FXReinforce->Play();
    _picture->SetScale(PopScale);
    _pop = ScaleTo(*_picture, 1, PopSeconds).Real();
    onTrained.Raise();
}

// Only just now: the report, by which a mission counts, waits until the key is let go.
bool UIElementReinforce::CompletesMission() {
    auto mission = PlayerDataController::Instance()->GetCurrentMission();
    // A mission that is already completed, or that has no way to read its current value, does not
    // stop the key.
    if (!mission || !mission->GetCurrentValue || mission->IsCompleted || mission->Progress() < 1) return false;

    mission->OnUpdateCurrentValue();
    return true;
}

void UIElementReinforce::SayWhatIsMissing() {
    CurrencyType currency = _cost->GetCurrencyType();
    // The subtraction is unsigned, so it relies on a price above the balance: 500 with 120 in hand
    // gives 380.
    uint64_t missing = BindedData().GetLevelUpCost(currency) - PlayerDataController::Instance()->GetCurrency(currency);
    GameUIController::ShowAlertText(ToLocalizedString("training_gold_missing", Utils::GetThousandCommaText(missing)));
}

void UIElementReinforce::Report() {
    OnUpdateLevelUp.Raise();
    UIPowerText::Show();
    GameEventDataContainer::LogButtonInteractionDetail("button_reinforce", "reinforce", _type);
}
}
