// What the HUD has only in the master dungeon: who the master is, and the way out.
#pragma once
#include "core/mono_singleton.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Orvane {

class MasterPanel : public MonoSingleton<MasterPanel> {
public:
    void Show(int weaponClass);
    void Hide() { masterDungeonExitRoot->SetActive(false); }

protected:
    void OnCreated() override;

private:
    Ref<Node> masterDungeonExitRoot;
    Ref<Button> buttonDungeonMasterExit;
    Ref<Image> _portrait;
    Ref<Text> _masterNameText;
    FIELDS(masterDungeonExitRoot, buttonDungeonMasterExit, _portrait, _masterNameText)
};
}
