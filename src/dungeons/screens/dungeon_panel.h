// The base of the three panels of the dungeon tab: a frame that slides in above the dimmed list.
#pragma once
#include "engine/time/tween.h"
#include "engine/ui/button.h"

namespace Orvane {

class DungeonPanel : public Component {
public:
    void Close();  // with its sound
    void Hide() { GetNode().SetActive(false); }

protected:
    void OnMade() override;
    void OnEnabled() override;
    virtual void OnCleared() = 0;       // a stage, played or swept: the next level may be open now
    virtual void OnPowerChanged() = 0;  // or the weapons: the end of a trial gives him back his own
    void SlideIn();
    static void ShowAdvice(Text& value, Node& warning, bool isMet);  // red and marked while the hero falls short

    Ref<Node> _frame;
    Ref<Text> _title;
    Ref<Button> _close, _beside;
    FIELDS(_frame, _title, _close, _beside)

private:
    Tween _sliding;
};
}
