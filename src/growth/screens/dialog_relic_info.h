// The summary of all owned relics: their levels together, and the attack that they give.
#pragma once
#include "engine/ui/text.h"

namespace Orvane {

class DialogRelicInfo : public Component {
public:
    void UpdateView();

protected:
    void OnEnabled() override;

private:
    Ref<Text> _txtLevel, _txtAtk;
    FIELDS(_txtLevel, _txtAtk)
};
}
