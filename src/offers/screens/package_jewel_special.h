// The panel of an offer of gems.
#pragma once
#include "special_package_element.h"

namespace Orvane {

class PackageJewelSpecial : public SpecialPackageElement {
public:
    void UpdateView() override;

private:
    Ref<Image> _imgGems;
    Ref<Text> _txtRewardCnt;
    FIELDS_OF(SpecialPackageElement, _imgGems, _txtRewardCnt)
};
}
