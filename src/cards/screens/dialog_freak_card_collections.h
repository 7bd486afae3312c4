// The card catalogue: a sample of every kind in every grade, whether the player has it or not.
#pragma once
#include "dialog_freak_card_detail.h"
#include "engine/ui/cell_list.h"
#include "synergy_filter.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogFreakCardCollections : public DialogModel {
public:
    static constexpr int AllGrades = 0;

    void OnClickGrade(int grade);
    void OnClickCell(const FreakCardPart& cell);

protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    void UpdateView();

    std::map<int, MonsterCards> _samples;  // by grade, in the order of the table
    CardFilter _chosen;
    int _grade = AllGrades;

    Ref<SelectTeam> _gradeTabs;
    Ref<SynergyFilter> _filter;
    Ref<Text> _txtCardCnt;
    Ref<CellList> _lines;
    Ref<DialogFreakCardDetail> _detail;
    FIELDS_OF(DialogModel, _gradeTabs, _filter, _txtCardCnt, _lines, _detail)
};
}
