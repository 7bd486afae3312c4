// The relic collection: every relic there is, by grade, with those marked that are not found yet.
#pragma once
#include "engine/ui/cell_list.h"
#include "engine/ui/text.h"
#include "ui/dialog_model.h"
#include "ui/select_team.h"

namespace Orvane {

class DialogRelicsCollection : public DialogModel {
protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    void UpdateView();

    Ref<SelectTeam> selectGroup;  // all grades, then each by itself
    Ref<CellList> cellRelics;
    Ref<Text> txtTotalCnt;
    FIELDS_OF(DialogModel, selectGroup, cellRelics, txtTotalCnt)
};
}
