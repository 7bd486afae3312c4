// The back key inside a dialog: it puts away what lies over the dialog, one thing at each press, the topmost first.
// It finds every PopIn by itself. Any other panel marks the key that closes it:
//
//   <CloseKey name="buttonClose"><BackKey/></CloseKey>
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class BackKey : public Component {
public:
    static bool CloseTopmostIn(const Node& dialog);  // false: nothing lies over it

private:
    FIELDS()
};
}
