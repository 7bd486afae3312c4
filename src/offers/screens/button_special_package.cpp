/*
 * Dresses the key of one running offer and opens the offer's dialog on a click. Init ties the key
 * to its offer's record, from which RefreshUI then reads the time that is left.
 */
#include "button_special_package.h"

#include "analytics/button_log.h"
#include "core/texts.h"
#include "data/tables/spec_data_controller.h"
#include "offers/due_offers.h"
#include "rewards/special_package_system.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
COMPONENT(ButtonSpecialPackage)

void ButtonSpecialPackage::Init(const Offers::Look& look, std::shared_ptr<GamePlayData::SpecialPackageHistory> offer) {
    packageType = look.type;
    BindedData = std::move(offer);
    _button->SetOnClick([this] { OnClick(); });

    auto jump = Offers::VipJumpOf(packageType);
    _picture->SetPicture(look.picture);
    // Picture and VIP icon exclude each other. For Vip6 the jump is 4 to 6, so the icon shows 6,
    // the level it leads to.
    _picture->GetNode().SetActive(!jump);
    vipIcon->GetNode().SetActive(jump.has_value());
    if (jump) vipIcon->Init(jump->afterVip);

    int gems = SpecDataController::Instance()->GetShoptSpecData(ShopSpecData::GetPID(packageType))->reward;
    subText->SetSource([gems] { return gems > 0 ? Utils::GetThousandCommaText(gems) : ""; });
    RefreshUI();
}

bool ButtonSpecialPackage::RefreshUI() {
    std::string left = Offers::TimeLeft(*BindedData);
    // An unchanged text is not set again, and the caller learns that nothing moved.
    if (left == remainedTimeText->Shown()) return false;

    remainedTimeText->Set(left);
    return true;
}

void ButtonSpecialPackage::OnClick() const {
    std::string name(NameOf(packageType));
    // Goes through unsigned char because std::tolower is undefined for negative char values.
    std::ranges::transform(name, name.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });

    if (auto idleScreen = SafeModeController::Instance()) idleScreen->OnSafeModeControllerTouch(false);
    SpecialPackageSystem::OpenSpecialPackage(packageType);
    GameEventDataContainer::LogButtonInteractionDetail("special_pack_" + name, "main_ui", "special_pack");
}
}
