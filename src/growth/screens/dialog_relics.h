// The relic page: the owned relics with the newest on top, and the key that draws the next or opens the next grade.
// It is a tab of the hero's dialog, and with its frame a dialog of its own.
#pragma once
#include "bg_grade_relic.h"
#include "dialog_relic_info.h"
#include "engine/ui/cell_list.h"
#include "engine/ui/gauge.h"
#include "part_relic.h"
#include "ui/button_currency.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogRelics : public DialogModel {
public:
    void UpdateView();
    void OnClickLevelUp(PartRelic& cell);

protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    void RefreshCell();
    void RefreshUI();
    void RefreshStateUI();

    void OnClickCreateRelic();
    void OnClickGradeUp();
    void OnClickReset();
    void OnClickResetLevel();

    Tween _gradeUpShow;

    Ref<BGGradeRelic> _myGrade;
    Ref<DialogRelicInfo> _info;
    Ref<Text> txtHaveCnt;
    Ref<Gauge> _sldHavePercent;
    Ref<CellList> cellRelics;
    Ref<Node> goNotHave;

    Ref<Node> goDrawRoot, goUpgradeRoot, goMaxRelic;  // one of them is shown
    Ref<ButtonCurrency> buttonDiscover, _gradeUp;
    Ref<Image> _imgUpgradeAfterGrade2;
    Ref<Node> _goNeedStage;
    Ref<Text> _txtNeedStage;
    Ref<Button> _collection, _reset;

    Ref<Node> _goLevelUpFx;
    Ref<BGGradeRelic> _beforeGrade, _afterGrade;

    FIELDS_OF(DialogModel, _myGrade, _info, txtHaveCnt, _sldHavePercent, cellRelics, goNotHave, goDrawRoot,
              goUpgradeRoot, goMaxRelic, buttonDiscover, _gradeUp, _imgUpgradeAfterGrade2, _goNeedStage, _txtNeedStage,
              _collection, _reset, _goLevelUpFx, _beforeGrade, _afterGrade)
};
}
