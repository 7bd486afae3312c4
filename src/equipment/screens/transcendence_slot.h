// One transcendence line of an SSS piece in the dice dialog: its stat with its grade and its lock, or why it has none.
#pragma once
#include "data/save/equipment/equipment_inventory.h"
#include "engine/ui/button.h"
#include "engine/ui/effect_view.h"
#include "equipment/transcendence.h"

namespace Orvane {

class TranscendenceSlot : public Component {
public:
    void SetState(EquipmentInventory::Item piece, int line);
    void ShowEffect();  // it was rolled

    Event<> ChangeLockState;

protected:
    void OnCreated() override;

private:
    TranscendenceStatData* Data() const;       // null where the piece has no such line
    const TranscendenceSpecData* Row() const;  // null while it has no stat
    void ShowStatGradeInfo(int grade);
    void UpdateLockState();
    void OnClickLock();

    EquipmentInventory::Item _piece;
    int _id = 0;  // the line, from 0

    Ref<Text> textTitle, textStat, _opensWith;
    Ref<Image> _gradePlate, _gradeLetter, _statIcon;
    Ref<Node> goOpenOn, goOpenStandby, goOpenOff, goLock;
    Ref<Button> _lock;
    Ref<EffectView> psGradeCToSEffect, psGradeSSEffect, psGradeSSSEffect, psChangeEffect;
    FIELDS(textTitle, textStat, _opensWith, _gradePlate, _gradeLetter, _statIcon, goOpenOn, goOpenStandby, goOpenOff,
           goLock, _lock, psGradeCToSEffect, psGradeSSEffect, psGradeSSSEffect, psChangeEffect)
};
}
