// Opens and closes the dialogs, keeps each from its first use on, dims what lies behind the top one, and answers the
// back key.
//
//   DialogManager::Instance()->Open(DialogType::DialogWorldMap);
//   DialogManager::Instance()->GetDialog<DialogAsk>(DialogType::DialogAsk)->SetTitle(title);
//
// A dialog is there when the call returns. A type that has no dialog, such as None, counts as closed: it is null,
// and opening it is logged as an error.
#pragma once
#include <map>

#include "core/mono_singleton.h"
#include "dialog_type.h"
#include "engine/scene/prefab.h"

namespace Orvane {

class DialogModel;

class DialogManager : public MonoSingleton<DialogManager> {
public:
    DialogModel* GetDialog(DialogType type);
    template <class Dialog> Dialog* GetDialog(DialogType type) { return dynamic_cast<Dialog*>(GetDialog(type)); }
    DialogModel* GetDialog(std::string_view key) const;  // only one that is made already

    DialogModel* Open(DialogType type);
    void Open(DialogModel& dialog);

    // Without a sound, and without asking the dialog. One that the tutorial points at stays open.
    void Close(DialogType type);
    void Close(DialogModel& dialog);
    void CloseAll();

    void TryCloseDialog();  // the back key: the top dialog's, or the question whether to leave
    void OnClickBlockerBack();

    static bool IsOpened(DialogType type);
    static bool IsAnyOpened();
    static bool IsPlayerPressing();   // with a finger, or the battle's keys
    static bool IsPlayerBusy();       // with one, a talk or a press; or he has just closed one and may open the next
    DialogModel* LastOpened() const;  // the top one

    Event<DialogModel&> onOpened, onClosed;

private:
    void ShowBlockers();

    std::map<std::string, Ref<DialogModel>, std::less<>> _dialogDic;
    std::vector<Ref<DialogModel>> _opened;  // in the order of their opening
    double _closedAt = -60;                 // the last one, on the player's clock

    Ref<Node> backBlocker;     // behind a lone dialog
    Ref<Node> betweenBlocker;  // behind the top one of several
    Ref<Node> activatedDialogRoot, inactivatedDialogRoot;
    FIELDS(backBlocker, betweenBlocker, activatedDialogRoot, inactivatedDialogRoot)
};
}
