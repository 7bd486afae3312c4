// A group that fades piece by piece. A plain Group is drawn apart while it fades, on a picture as large as the screen,
// and a renderer without a graphics card stalls at that. Here the pieces show through each other, which nobody sees in
// a short fade of something small.
#pragma once
#include "group.h"

namespace Orvane::inline Engine {

class LightGroup : public Group {
protected:
    void OnDraw(Painter& painter) override;

private:
    FIELDS_OF(Group)
};
}
