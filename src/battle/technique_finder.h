// A pointer at the edge of the window, to a pick-up that lies out of sight. Its sign keeps clear of the HUD's keys and
// of the other pointers.
#pragma once
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "technique.h"

namespace Orvane {

class TechniqueFinder : public Component {
public:
    void PointAt(const Technique& pickUp, int side);  // -1 is the left one, 1 the right

private:
    void OnEnabled() override;
    Vec2 FindPlace() const;
    float FindHeight(float wanted) const;
    float WidthOfKeysAt(float height) const;

    int _side = 0;
    bool _isPlaced = false;
    std::vector<Ref<Button>> _keys;  // of the HUD

    float lowest = 0, highest = 0;  // of the sign, on the canvas
    Ref<Node> _sign;
    Ref<Image> _goFx;
    FIELDS(lowest, highest, _sign, _goFx)
};
}
