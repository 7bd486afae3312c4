// The hero's preview in the hero dialog: he holds the weapon of the chosen slot, and strikes when he is tapped.
#pragma once
#include "engine/ui/button.h"
#include "engine/ui/effect_view.h"
#include "engine/ui/puppet_view.h"

namespace Orvane {

class RoleModel : public Button {
public:
    void UpdateModel();
    void OnClickSpineAttack() { _spine->PlayOnce("Attack", "Idle"); }
    void Cheer();  // he has put on something better

protected:
    void OnCreated() override;
    void OnEnabled() override { UpdateModel(); }

private:
    Ref<PuppetView> _spine;
    Ref<EffectView> _shine;
    FIELDS_OF(Button, _spine, _shine)
};
}
