// The banner above everything that warns of trouble with the save: the disk refuses it, or a file was damaged.
// It takes no touches, and waits until the game has its texts.
#pragma once
#include "engine/ui/canvas.h"

namespace Orvane {

class SaveWarning : public Canvas {
public:
    void SetFailing(bool isFailing) { _isFailing = isFailing; }  // shown as long as it lasts
    void TellOfDamage() { _damageSecondsLeft = damageSeconds; }  // shown for a while

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    bool _isFailing = false;
    float _damageSecondsLeft = 0;

    float damageSeconds = 0;
    Ref<Node> _failing, _damaged;
    FIELDS_OF(Canvas, damageSeconds, _failing, _damaged)
};
}
