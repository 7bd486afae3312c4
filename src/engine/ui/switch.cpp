#include "switch.h"
#include "motions.h"

namespace Orvane::inline Engine {

COMPONENT(Switch)

Vec2 Switch::KnobPlace() const {
    float way = (_track->GetNode().Area().w - _knob->GetNode().Area().w) / 2 - 4;
    return {on ? way : -way, _knob->GetNode().Position().y};
}
void Switch::SetValueSilently(bool to) {
    on = to;
    _track->SetPicture(on ? onTrack : offTrack);
    Tweens::Get().KillAllOf(_knob->GetNode());
    _knob->GetNode().SetPosition(KnobPlace());
}
void Switch::SetValue(bool to) {
    on = to;
    _track->SetPicture(on ? onTrack : offTrack);
    Tweens::Get().KillAllOf(_knob->GetNode());
    MoveTo(_knob->GetNode(), KnobPlace(), .15f).Ease(Ease::OutCirc).Real();
    onChanged.Raise(on);
}
}
