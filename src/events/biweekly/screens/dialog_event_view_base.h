// A tab of the biweekly event's hub, which tells the one that is shown when to draw itself.
#pragma once
#include <chrono>

#include "engine/scene/prefab.h"

namespace Orvane {

class DialogEvent;

class DialogEventViewBase : public Component {
public:
    virtual void Initialize() { RefreshUI(); }  // the player has come to it
    virtual void RefreshUI() = 0;               // the event's record has changed
    virtual void UpdateLeftTime() {}            // a second has passed, and perhaps a day with it

    static std::string LeftTimeText(std::chrono::milliseconds left);

protected:
    DialogEvent& Hub() const;
};
}
