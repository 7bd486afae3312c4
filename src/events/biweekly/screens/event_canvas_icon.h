// The picture on the HUD's key to the biweekly event: the board's grand prize, and a badge while points count double.
#pragma once
#include "engine/scene/prefab.h"
#include "engine/ui/image.h"

namespace Orvane {

class EventCanvasIcon : public Component {
public:
    void Initialize();  // the event's red dots too

protected:
    void OnEnabled() override;

private:
    Routine FollowTheClock();

    Ref<Image> imageGrand;
    Ref<Node> imageBoost;
    FIELDS(imageGrand, imageBoost)
};
}
