// A near horizon. The island's far edge is out of sight from most of the field, so a bank of clouds hangs over the top
// of the picture, and beyond it stand the land's own ridge and sky. It clears when the real edge comes into view.
//
// Its props are that bank. What stands before the Island in the prefab is drawn beyond it.
#pragma once
#include "props.h"

namespace Orvane {

class Horizon : public Props {
public:
    FIELDS_OF(Props)

protected:
    void OnEnabled() override;
    void OnFrame() override;
    void OnDraw(Painter& painter) override;

private:
    void DrawDistance(Painter& painter);

    bool _isWanted = true;
    float _alpha = 1;
};
}
