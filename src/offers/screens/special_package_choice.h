// The panels of offers with a choice: one or two selectors, and nothing is sold until each has its pick. The picks go
// into the save before the store is asked, where the grant finds them.
#pragma once
#include "equipment/screens/detail_equipment.h"
#include "mates/collection/screens/dialog_mate_detail.h"
#include "rect_select.h"
#include "special_package_element.h"

namespace Orvane {

class SpecialPackageChoice : public SpecialPackageElement {
public:
    void UpdateView() override;
    bool CloseDetail() override;

protected:
    void OnCreated() override;
    void OnClickBuy() override;

    virtual std::vector<int>& SavedPicks() const = 0;
    virtual void ShowDetail(int id) = 0;

    std::string _incompleteKey;  // what is said while a pick is missing
    std::vector<Ref<RectSelect>> _selectRects;
    Ref<Node> _goDetail;
    Ref<Button> _detailShade;
    FIELDS_OF(SpecialPackageElement, _incompleteKey, _selectRects, _goDetail, _detailShade)

private:
    bool IsComplete() const;
    void RefreshBuyBtnUI() { _purchaseButton->SetGrey(!IsComplete()); }
};

class PackageEquipmentSpecial : public SpecialPackageChoice {
    std::vector<int>& SavedPicks() const override;
    void ShowDetail(int id) override { _equipmentDetail->Init(id); }

    Ref<DetailEquipment> _equipmentDetail;
    FIELDS_OF(SpecialPackageChoice, _equipmentDetail)
};

class MateSpecialPackage : public SpecialPackageChoice {
protected:
    void OnCreated() override;

private:
    std::vector<int>& SavedPicks() const override;
    void ShowDetail(int id) override;

    Ref<DialogMateDetail> _dialogMateDetail;
    FIELDS_OF(SpecialPackageChoice, _dialogMateDetail)
};
}
