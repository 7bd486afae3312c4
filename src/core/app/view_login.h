// What the player sees while the game starts: how far it is, who plays, and which version this is. It gives way to the
// running game.
#pragma once
#include "backend/screens/dialog_force_exit.h"
#include "core/mono_singleton.h"
#include "engine/ui/gauge.h"
#include "engine/ui/group.h"
#include "engine/ui/text.h"

namespace Orvane {

class ViewLogin : public MonoSingleton<ViewLogin> {
public:
    void OpenDialogForceExit() { dialogForceExit->Open(); }

    Ref<DialogForceExit> dialogForceExit;
    Ref<Gauge> progressBar;
    Ref<Text> progressText, progressText2, progressText3, _delay;
    Ref<Group> _all;

protected:
    void OnFrame() override;

private:
    float _progress = 0;  // at the last frame
    float _seconds = 0;   // since it was less
    bool _fades = false;
    FIELDS(dialogForceExit, progressBar, progressText, progressText2, progressText3, _delay, _all)
};
}
