// The dungeon tab: the list of the five side dungeons, and above it the panel of the one that is chosen.
#pragma once
#include "dialog_dungeon_detail.h"
#include "dialog_enhance_detail.h"
#include "dialog_master_detail.h"
#include "part_dungeon_master.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogDungeon : public DialogModel {
public:
    void OnClickDungeon(SideDungeon dungeon);
    void OnClickBackKey() override;

    Ref<PartDungeonMaster> _cellDungeonMaster;  // other screens lead to a master through it
    Ref<DialogMasterDetail> _dialogMasterDetail;

protected:
    void OnOpened() override;
    void OnClosed() override;

private:
    std::array<DungeonPanel*, 3> Panels() const;

    Ref<DialogDungeonDetail> _dialogDungeonDetail;
    Ref<DialogEnhanceDetail> dialogEnhanceDetail;
    FIELDS_OF(DialogModel, _cellDungeonMaster, _dialogMasterDetail, _dialogDungeonDetail, dialogEnhanceDetail)
};
}
