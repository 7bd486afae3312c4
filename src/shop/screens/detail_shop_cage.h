// The popup that tells what a mate box of the shop holds, and with which odds. It can be bought from here.
#pragma once
#include "data/tables/mate_rows.h"
#include "engine/ui/button.h"
#include "grade_odds.h"

namespace Orvane {

class PartProduct;

class DetailShopCage : public Component {
public:
    void Init(const CageSpecData& specCage, const std::string& strPrice, PartProduct& cellPrd);  // and shows it

protected:
    void OnCreated() override;

private:
    void OnClickBuy();
    void ShowWhetherAffordable();
    void ShowChances(const CageSpecData& specCage);

    Ref<PartProduct> _cellProd;

    Ref<Image> _imgCage, _imgIcon;
    Ref<Text> _txtName, _txtRegion, _txtCnt, _txtGrade, _txtDesc, _txtPrice;
    std::vector<Ref<GradeOdds>> _chances;
    Ref<Button> _buy;
    std::vector<Ref<Button>> _close;  // its key, and all around it
    FIELDS(_imgCage, _imgIcon, _txtName, _txtRegion, _txtCnt, _txtGrade, _txtDesc, _txtPrice, _chances, _buy, _close)
};
}
