#include "take_key.h"

#include "engine/ui/canvas.h"
#include "engine/ui/user_interface.h"

namespace Orvane {
TRAIT(TakeKey)

void TakeKey::OnCreated() {
    Hear(UserInterface::Get().keyboard.onPress, [this](Key key) {
        if (key == Key::Space || key == Key::Enter) Press();
    });
}

void TakeKey::Press() const {
    constexpr int noFinger = -1;
    Touches& touches = Touches::Get();
    if (touches.BeganThisFrame()) return;  // it has taken what lay over this

    Vec2 middle = AreaOnScreen(GetNode()).Centre();
    Node* hit = IsActive() ? touches.Hit(middle) : nullptr;
    if (!hit || !hit->IsIn(GetNode())) return;

    touches.Press(noFinger, middle);
    touches.Release(noFinger, middle);
}
}
