// The column of keys at the left of the battle: tasks, mail, the idle screen and the settings. Folded, it shows only
// the first that this kind of stage has.
#pragma once
#include "core/mono_singleton.h"
#include "engine/ui/button.h"

namespace Orvane {

class ButtonTabsLeftSide : public MonoSingleton<ButtonTabsLeftSide> {
public:
    void Show();
    void Hide();
    void UpdateButtonState();

protected:
    void OnCreated() override;

private:
    void OnClickTask();
    void ShowButtons();

    Ref<Button> activeButton;
    bool isUnfold = false;

    Ref<Button> buttonTask, buttonPosts, buttonSafeModeController, buttonSettings;
    Ref<Button> buttonShow, buttonClose;
    FIELDS(buttonTask, buttonPosts, buttonSafeModeController, buttonSettings, buttonShow, buttonClose)
};
}
