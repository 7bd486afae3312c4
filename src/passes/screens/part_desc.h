// A line of what a VIP level brings.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "passes/vip_rules.h"

namespace Orvane {

class PartDesc : public Component {
public:
    void Show(const VipRules::Benefit& benefit, bool isAhead = false);  // of a level that is not reached yet

private:
    Ref<Text> _txtDesc;
    Ref<Node> _goIcon1;  // it is new
    Optional<Node> _goPreview, _goAdRoot;
    Optional<Image> _mark;
    FIELDS(_txtDesc, _goIcon1, _goPreview, _goAdRoot, _mark)
};
}
