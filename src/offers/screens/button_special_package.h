// The key of an offer that runs, with the time that is left. Its bar makes it and keeps its clock going.
#pragma once
#include "engine/ui/button.h"
#include "offer_looks.h"
#include "passes/screens/icon_vip.h"

namespace Orvane {

class ButtonSpecialPackage : public Component {
public:
    void Init(const Offers::Look& look, std::shared_ptr<GamePlayData::SpecialPackageHistory> offer);
    bool RefreshUI();  // true: it looks different now

    std::shared_ptr<GamePlayData::SpecialPackageHistory> BindedData;

private:
    void OnClick() const;

    SpecialPackageType packageType = SpecialPackageType::None;

    Ref<Button> _button;
    Ref<Image> _picture;
    Ref<IconVip> vipIcon;
    Ref<Text> remainedTimeText, subText;
    FIELDS(_button, _picture, vipIcon, remainedTimeText, subText)
};
}
