#include "transcendence_slot.h"

#include "core/grades.h"
#include "core/texts.h"
#include "data/tables/spec_data_controller.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(TranscendenceSlot)

void TranscendenceSlot::OnCreated() {
    _lock->OnClick([this] { OnClickLock(); });
}

TranscendenceStatData* TranscendenceSlot::Data() const {
    if (!_piece || !_piece->listTranscendenceStat || _id >= std::ssize(*_piece->listTranscendenceStat)) return nullptr;
    return &_piece->listTranscendenceStat->at(_id);
}

const TranscendenceSpecData* TranscendenceSlot::Row() const {
    return Data() ? SpecDataController::Instance()->GetTranscendenceSpecData(Data()->id) : nullptr;
}

void TranscendenceSlot::SetState(EquipmentInventory::Item piece, int line) {
    _piece = std::move(piece);
    _id = line;
    for (const auto& effect : {psGradeCToSEffect, psGradeSSEffect, psGradeSSSEffect, psChangeEffect})
        effect->GetNode().SetActive(false);

    if (auto* row = Row()) {
        textTitle->SetKey(Transcendence::StatNameKey(row->stat_key));
        textStat->Set(Transcendence::StatText(row->stat_key, Data()->stat));
        _statIcon->SetPicture("stats/" + row->stat_key);
        ShowStatGradeInfo(row->grade);
    }

    eTranscendenceStatType type = Transcendence::GetTranscendenceState(*_piece, line);
    goOpenOn->SetActive(type == eTranscendenceStatType::OPEN);
    goOpenStandby->SetActive(type == eTranscendenceStatType::STANDBY);
    goOpenOff->SetActive(type == eTranscendenceStatType::OFF);
    _opensWith->Set(ToLocalizedString("forge_line_shut", line));
    UpdateLockState();
}

void TranscendenceSlot::ShowStatGradeInfo(int grade) {
    _gradePlate->SetPicture(GameResourceController::GetGradedSlotBackgroundSprite(grade));
    _gradeLetter->SetPicture(GameResourceController::GetGradeAlfabatIcon(grade));
}

void TranscendenceSlot::ShowEffect() {
    auto* row = Row();
    if (!row) return;

    psGradeCToSEffect->GetNode().SetActive(row->grade < GradeSS);
    psGradeSSEffect->GetNode().SetActive(row->grade == GradeSS);
    psGradeSSSEffect->GetNode().SetActive(row->grade > GradeSS);
    psChangeEffect->GetNode().SetActive(true);
}

void TranscendenceSlot::UpdateLockState() {
    bool isLocked = Data() && Data()->isLock;
    goLock->SetActive(isLocked);
    _lock->_icon->SetPicture(isLocked ? "icons/lock" : "icons/unlock");
}

void TranscendenceSlot::OnClickLock() {
    if (!Data()) return;

    Data()->isLock = !Data()->isLock;
    Touches::Get().TurnOver(_lock->GetNode());  // a double click would unlock it again
    UpdateLockState();
    ChangeLockState.Raise();
}
}
