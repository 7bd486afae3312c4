// The coupon panel: the player types a gift code, and the server redeems it.
#pragma once
#include "backend/packets.h"
#include "engine/ui/text_input.h"

namespace Orvane {

class UICoupon : public Component {
public:
    void UpdateView();  // it is only there where the tables want it
    const std::string& Input() const { return codeInputField->Value(); }

protected:
    void OnCreated() override;
    void OnEnabled() override { _goRefused->SetActive(false); }

private:
    Task<> OnEventConsumeCoupon();
    void OnHandleResponseCoupon(const std::string& code, const ResPacketCoupon& answer);
    void ClearInput(bool isRefused);

    bool Requested = false;  // and the player still waits

    Ref<Button> buttonConsumeCoupon;
    Ref<TextInput> codeInputField;
    Ref<Node> _goRefused;
    FIELDS(buttonConsumeCoupon, codeInputField, _goRefused)
};
}
