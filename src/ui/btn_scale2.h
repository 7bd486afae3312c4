// A deep press for the button in which it stands: it shrinks under the finger, and bounces when it is let go.
//
//   <Button name="_draw"><BtnScale2/></Button>
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class BtnScale2 : public Component {
protected:
    void OnCreated() override;

private:
    void Shrink();
    void Bounce();

    Ref<Node> _tsBtn;
    Vec2 _vecScale;  // at rest

    bool _aniScale = true;
    Optional<Node> _scaleObj;  // what moves in place of the whole button
    FIELDS(_aniScale, _scaleObj)
};
}
