// The grow-up package: more gold and experience for a time. It explains itself, or counts down while it runs.
#pragma once
#include "engine/ui/countdown.h"

namespace Orvane {

class UIGrowUpPackage : public Component {
public:
    void UpdateView();
    static std::string WriteTimeLeft(int64_t seconds);  // 05d 03h, or 03h 07m 09s

protected:
    void OnCreated() override;

private:
    Ref<Node> textRoot1, textRoot2;  // while none runs, and while one does
    Ref<Countdown> remainedTimeText;
    Ref<Text> textSub1;
    FIELDS(textRoot1, textRoot2, remainedTimeText, textSub1)
};
}
