// The bottom bar of the HUD: five tabs that open the main dialogs, and the key for auto battle.
//
// Whoever leads the player into one of these dialogs presses its tab, so that its lock holds for them too:
//
//   BarBottom::Instance()->ProcessClickBtn(BarBottom::ShopTab);
#pragma once
#include "core/mono_singleton.h"
#include "engine/ui/button.h"
#include "engine/ui/group.h"

namespace Orvane {

class BarBottom : public MonoSingleton<BarBottom> {
public:
    enum TabIndex { NoTab = -1, ShopTab, CardsTab, RoleTab, MatesTab, DungeonTab, TabCount };

    void ProcessClickBtn(int idx);     // opens the tab's dialog or closes it, or says why it is locked
    static void LeadTo(TabIndex tab);  // the same from a dialog that has just closed, and may still hold the tabs
    void OnClickCloseButton();
    void CloseOtherPanel(int idx);
    static bool IsAnyDialogOpened();
    bool ShowsCloseButton() const { return CloseButton->GetNode().IsSwitchedOn(); }

    Rect HiddenArea() const;  // of all that lies below it; empty where the whole HUD is away

    void UpdateView();  // a dialog has opened or closed
    void UpdateTabs();  // something may have been unlocked, or another kind of stage has begun
    static void ReleaseButtonLock() {
        if (Instance()) Instance()->buttonLock = false;
    }

    void OnClickAuto();
    void UpdateAuto();

protected:
    void OnCreated() override;
    void OnStarted() override;

private:
    void OnGameInitialized();
    void ShowCloseButton();
    Routine OpenOnceChanged(int idx);

    Started _changing;
    int _idx = NoTab;         // of the last press that was taken
    bool buttonLock = false;  // from a press until its dialog has finished opening

    // By tab
    std::vector<Ref<Button>> buttons;
    std::vector<Ref<Group>> _canvasGroupList;
    std::vector<Ref<Image>> bottomTabImages;
    std::vector<Ref<Node>> bottomLockerImages;
    std::vector<Ref<Text>> _tabLabels;

    Ref<Image> _bar;
    Ref<Button> CloseButton, _autoButton;
    Ref<Node> autoActiveObject, autoObject, _autoLock;
    Ref<Text> _txtAutoUnlock;
    FIELDS(_bar, buttons, _canvasGroupList, bottomTabImages, bottomLockerImages, _tabLabels, CloseButton, _autoButton,
           autoActiveObject, autoObject, _autoLock, _txtAutoUnlock)
};
}
