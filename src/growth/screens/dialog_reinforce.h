// The training dialog: five stats that gold raises. Its rows pay and raise; it lets the hero's stats follow them.
#pragma once
#include "engine/ui/puppet_view.h"
#include "ui/dialog_model.h"
#include "ui_element_reinforce.h"

namespace Orvane {

class DialogReinforce : public DialogModel {
public:
    UIElementReinforce& Attack() const { return *reinforceUIElements[0]; }
    UIElementReinforce& AbilityDamage() const { return *reinforceUIElements[1]; }
    UIElementReinforce& HP() const { return *reinforceUIElements[2]; }
    UIElementReinforce& HPRecover() const { return *reinforceUIElements[3]; }
    UIElementReinforce& Defense() const { return *reinforceUIElements[4]; }

protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    void OnUpdateCurrency();
    void ShowPower();
    void Practise();
    void HitDummy();

    Tween _swing;

    std::vector<Ref<UIElementReinforce>> reinforceUIElements;
    Ref<PuppetView> _hero;
    Ref<Node> _dummy;
    Ref<EffectView> _hit;
    Ref<Text> _power;
    FIELDS_OF(DialogModel, reinforceUIElements, _hero, _dummy, _hit, _power)
};
}
