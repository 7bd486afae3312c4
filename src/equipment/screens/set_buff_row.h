// One step of the set bonus: its grade and what it gives, grey until it is reached.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Orvane {

struct EquipmentBuffSpecData;

class SetBuffRow : public Component {
public:
    void Show(const EquipmentBuffSpecData& step, bool isLit);

private:
    std::vector<Color> textColors;  // lit, and not
    Ref<Image> _grade, _icon;
    Ref<Text> _name, _value;
    FIELDS(textColors, _grade, _icon, _name, _value)
};
}
