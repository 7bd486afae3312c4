// The picture story: seven cuts of one to three lines each, a line for every touch.
#pragma once
#include "engine/time/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/puppet_view.h"
#include "engine/ui/text.h"

namespace Orvane {

class ImageStory : public Component, public Touchable {
public:
    Event<> OnStoryEnd;  // at a touch on the last line, or the skip key

    bool IsSolid() const override { return false; }
    bool Clicks() const override { return true; }
    void OnPress(Vec2) override;

protected:
    void OnCreated() override;
    void OnStarted() override { UpdateView(); }

private:
    void UpdateView();

    int cutIndex = 1, subIndex = 1;
    Tween _rising;

    Ref<PuppetView> spine;
    Ref<Text> storyText;
    Ref<Node> touchAlert;
    Ref<Button> _skip;
    FIELDS(spine, storyText, touchAlert, _skip)
};
}
