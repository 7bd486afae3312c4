// A backdrop: an image that is drawn and hit over the whole window, also beside the canvas in a wide one. For the
// dimming behind a dialog and for fades. What lies in it is laid out on the canvas as usual.
//
//   <Backdrop style="dim"> … </Backdrop>
#pragma once
#include "image.h"

namespace Orvane::inline Engine {

class Backdrop : public Image {
public:
    FIELDS_OF(Image)

    bool FillsWindow() const override { return true; }

protected:
    void OnDraw(Painter& painter) override;
};
}
