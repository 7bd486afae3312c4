/*
 * Tags the cell with a value from the option table, and makes its button open the special package
 * popup instead of ordering.
 */
#include "google_only_package_eq_and_mate_element.h"

#include "core/main_controller.h"
#include "data/tables/spec_data_controller.h"
#include "rewards/special_package_system.h"

namespace Orvane {
COMPONENT(GoogleOnlyPackageEqAndMateElement)

void GoogleOnlyPackageEqAndMateElement::OnCreated() {
    StoreOnlyCell::OnCreated();
    ShowTimesTheValue(*txtPricePer, SpecDataController::GetOptionValue("SHOP_VALUE_TAG_GOOGLE_ONLY_PRODUCT"));

    _btnBuy->SetOnClick([this] {
        // The package type is worked out from the pid at the click, so the cell needs its Spec()
        // by then.
        MainController::Instance()->GetSpecialPackageSystem().OpenSpecialPackage(
            ShopSpecData::GetPackageType(Spec()->pid));
    });
}
}
