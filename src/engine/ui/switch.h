// A toggle switch. The knob slides from one end of the track to the other.
#pragma once
#include "image.h"

namespace Orvane::inline Engine {

class Switch : public Component, public Touchable {
public:
    bool on = false;
    std::string onTrack, offTrack;  // pictures
    Ref<Image> _track, _knob;
    FIELDS(on, onTrack, offTrack, _track, _knob)

    void SetValue(bool to);  // and tells
    void SetValueSilently(bool to) { Turn(to, 0); }
    Event<bool> onChanged;

    bool Clicks() const override { return true; }
    void OnClick() override { SetValue(!on); }

protected:
    void OnStarted() override { SetValueSilently(on); }

private:
    void Turn(bool to, float seconds);
};
}
