// A list of stat rows, one for each kind. Its owner sets the values and asks for one of the two views.
//
//   <PieceStats name="_stats"/>          what a piece gives: UpdateView
//   <PieceGradeStats name="_stats"/>     12 > 14: UpdateGradeView
#pragma once
#include "ui_stat.h"

namespace Orvane {

class UIStatSet : public Component {
public:
    void UpdateView();                // the values after the change, and the change
    void UpdateGradeView();           // the present values, and those to come
    void ShowNextValues(bool shown);  // of the grade view
    int ValidCount() const;           // rows that are shown

    Stat BindedData;
    Stat CompareSource;  // a change; all zero: none

protected:
    void OnMade() override;

private:
    std::string Change(const std::string& key) const;  // empty where there is none
    void LayLines() const;                             // where a StatLine has joined it

    std::string row;                 // prefab of the rows that it makes,
    std::vector<std::string> kinds;  // one for each of these
    std::vector<Ref<UIStat>> statUIList;
    FIELDS(row, kinds, statUIList)
};
}
