// One milestone of weapon proficiency: its level, and the ability or the bonus that it brings.
#pragma once
#include "core/weapon_class.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Orvane {

class UIProficiencyDesc : public Component {
public:
    bool SetDescData(eWeaponClass weaponClass, int milestone);  // true: it is reached
    void SetSpecialDesc() { Wear(Latest); }

private:
    enum Look { Reached, Ahead, Latest };
    void Wear(Look look);

    std::vector<Color> textColors;  // by look
    Ref<Text> level, desc;
    Ref<Image> icon;
    FIELDS(textColors, level, desc, icon)
};
}
