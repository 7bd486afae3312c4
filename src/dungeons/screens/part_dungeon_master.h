// The cell of the master dungeon in the dungeon tab: a key for each master, under a cover until they receive the
// player.
#pragma once
#include "core/weapon_class.h"
#include "engine/ui/button.h"

namespace Orvane {

class PartDungeonMaster : public Component {
public:
    void OnClickDungeon(eWeaponClass weaponClass);

protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    void OnFrame() override;
    void OnClickLockImage();

    // By weapon class, from the greatsword
    std::vector<Ref<Button>> _classButtons;
    std::vector<Ref<Text>> _clearedTexts;

    Ref<Button> _lockBG;
    Ref<Text> _lockBGConditionText;
    FIELDS(_classButtons, _clearedTexts, _lockBG, _lockBGConditionText)
};
}
