// The base of every offer's panel: its name, price, worth, VIP points and the time that is left.
#pragma once
#include "data/save/game_play_data.h"
#include "data/tables/shop_rows.h"
#include "shop/screens/purchase_button.h"
#include "ui/dialog_type.h"

namespace Orvane {

class SpecialPackageElement : public Component {
public:
    void SetSpec(SpecialPackageType type) { _specialPackageType = type; }
    SpecialPackageType Type() const { return _specialPackageType; }
    const ShopSpecData* Spec() const;

    virtual void UpdateView();                    // at each opening
    virtual bool CloseDetail() { return false; }  // true: a popup lay over it
    void OpenFullDialog() const;                  // of what it sells, to lie beneath it

protected:
    void OnCreated() override;
    virtual void OnClickBuy();

    DialogType _fullDialog = DialogType::None;
    Ref<Text> _title, _txtTime;
    Ref<Node> _goTime;
    Optional<Text> _vipPoint;
    Ref<PurchaseButton> _purchaseButton;
    Ref<Button> _close;
    FIELDS(_fullDialog, _title, _txtTime, _goTime, _vipPoint, _purchaseButton, _close)

private:
    void OnFrame() override { UpdateTime(); }
    void UpdateTime();

    SpecialPackageType _specialPackageType = SpecialPackageType::None;
    std::shared_ptr<GamePlayData::SpecialPackageHistory> BindedData;  // none for the shop's welcome packages
};
}
