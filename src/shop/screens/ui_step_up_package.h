// The step-up package: five steps that are bought in their order. The panel is the product cell of the step on show.
#pragma once
#include "part_product.h"

namespace Orvane {

class PackageElementStepUp;
class SelectTeam;

class UIStepUpPackage : public PartProduct {
public:
    static bool CanPurchase(int step);
    static bool IsAlreadyPurchased(int step);

    void PriceSettings() override;

protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    void UpdateView();
    bool SavePage();  // the purchase pays the choice on show; false for a step that is not the next

    Ref<Text> _txtPriceBeforeDiscount;
    std::vector<Ref<PackageElementStepUp>> stepUpPackageElements;
    Ref<SelectTeam> selectGroup;
    Ref<Node> goPurchased;
    FIELDS_OF(PartProduct, _txtPriceBeforeDiscount, stepUpPackageElements, selectGroup, goPurchased)
};
}
