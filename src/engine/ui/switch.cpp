#include "switch.h"
#include "motions.h"

namespace Orvane::inline Engine {

COMPONENT(Switch)

void Switch::SetValue(bool to) {
    // The second half of a double click must not take it back, here or on a key that turns it too.
    if (const Ref<Node>& key = Touches::Get().selected) Touches::Get().TurnOver(*key);
    Turn(to, .15f);
    onChanged.Raise(on);
}

void Switch::Turn(bool to, float seconds) {
    on = to;
    _track->SetPicture(on ? onTrack : offTrack);
    Node& knob = _knob->GetNode();
    float way = (_track->GetNode().Area().w - knob.Area().w) / 2 - 4;
    Vec2 place{on ? way : -way, knob.Position().y};
    Tweens::Get().KillAllOf(knob);
    if (seconds > 0)
        MoveTo(knob, place, seconds).Ease(Ease::OutCirc).Real();
    else
        knob.SetPosition(place);
}
}
