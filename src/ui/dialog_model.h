// The base of every dialog. The DialogManager makes it from the prefab of its DialogType and keeps it.
//
// DialogExit is the model to copy for a dialog that acts by itself, DialogAsk for one that its caller fills.
#pragma once
#include "core/extend_behaviour.h"
#include "engine/ui/button.h"
#include "engine/ui/group.h"

namespace Orvane {

class DialogModel : public ExtendBehaviour {
public:
    const std::string& DialogKey() const { return GetNode().name; }
    bool IsOpened() const { return _isOpened; }
    bool StaysBelowBars() const { return ignoreChangeHierarchy; }

    void Open();
    void Close();                   // with its sound, if it may
    virtual void OnClickBackKey();  // a pop-up or a panel that lies over it goes first

    Event<> OnDialogClosed;

protected:
    virtual bool MayClose() const { return true; }  // its keys and a touch beside it ask
    virtual void OnOpened() {}
    virtual void OnClosed() {}
    void OnMade() final;

    bool showBounceAnimation = false;    // it slides up from below
    bool ignoreChangeHierarchy = false;  // as the five tab dialogs do
    bool backBlockEnabled = true;        // all behind it is dimmed, and takes no touches
    bool closeByBackBlock = true;        // a touch beside it closes it
    Optional<Group> canvas;              // a dialog that has one is only hidden when it closes, and runs on
    Optional<Button> _close;             // the frame's red key
    FIELDS(showBounceAnimation, ignoreChangeHierarchy, backBlockEnabled, closeByBackBlock, canvas, _close)

private:
    friend class DialogManager;
    void SetShown(bool shown);
    void PlayOpening();  // at its end the bottom tabs take presses again
    bool RefusesToClose() const;

    bool _isOpened = false;
};
}
