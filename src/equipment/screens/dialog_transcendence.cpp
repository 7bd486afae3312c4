#include "dialog_transcendence.h"

#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "effects/orv_sound.h"
#include "engine/ui/motions.h"
#include "slot_equipment_item.h"
#include "ui/flourishes.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogTranscendence)

void DialogTranscendence::OnCreated() {
    for (const auto& slot : listSlot) Hear(slot->ChangeLockState, [this] { UpdateDiceCost(); });
    _roll->OnEventSubCurrency = [this](ButtonCurrency&) { OnClickChangeStat(); };
    _finish->OnClick([this] { OnClickChangeEnd(); });
    _showRates->OnClick([this] { ToggleBubble(*goRateInfo); });
    _heedCaution->OnClick([this] { goChangeCautionDialog->SetActive(false); });
    _ignoreCaution->OnClick([this] {
        goChangeCautionDialog->SetActive(false);
        ChangeStat();
    });
}

void DialogTranscendence::OnOpened() {
    if (!_item) return;

    _isChangeStat = false;
    goRateInfo->SetActive(false);
    goChangeCautionDialog->SetActive(false);
    _piece->SetItem(_item);
    _pieceName->Set(_item->Name());
    _ownStars->Set(ToLocalizedString("forge_own_stars", _item->star));
    ShowSlot();
}

void DialogTranscendence::ShowSlot() {
    for (int line = 0; line < std::ssize(listSlot); ++line) listSlot[line]->SetState(_item, line);
    UpdateDiceCost();
}

void DialogTranscendence::UpdateDiceCost() { _roll->UpdateButton(Transcendence::GetCost(*_item)); }

void DialogTranscendence::OnClickChangeStat() {
    if (!_item) return;

    if (Transcendence::IsStatCaution(*_item))
        goChangeCautionDialog->SetActive(true);
    else
        ChangeStat();
}

void DialogTranscendence::ChangeStat() {
    using enum Transcendence::Outcome;
    switch (Transcendence::ChangeStat(*_item)) {
        case AllLocked:
            return GameUIController::ShowAlert("not_change_transcendence_stat");
        case TooFewDice:
            return GameUIController::ShowAlert("not_enough_transcendence_dice");
        case NoSuchStat:
            return;
        case Rolled:
            break;
    }

    _isChangeStat = true;
    ShowSlot();
    for (int line = 0; line < std::ssize(listSlot); ++line)
        if (Transcendence::WouldRoll(*_item, line)) listSlot[line]->ShowEffect();
    TumbleDie();
    ORVSound::PlaySound("yinxiao_gaibian_tongji");
}

void DialogTranscendence::TumbleDie() {
    constexpr float fullTurn = 360, seconds = .5f;
    _tumble.Kill();
    _die->SetRotation(fullTurn);
    _tumble = RotateTo(*_die, 0, seconds).Ease(Ease::OutBack).Real();
}

void DialogTranscendence::OnClickChangeEnd() {
    if (std::exchange(_isChangeStat, false)) {
        PlayerDataController::Instance()->AppendSave();
        MainController::Instance()->ForceSaveUserData();
    }
    Close();
}
}
