// A listener to one step of the tutorial's dialogues.
#pragma once
#include <functional>

namespace Orvane {

struct DialogueEvent {
    static constexpr int AfterLastLine = -1;

    int stepIndex = 0;
    std::function<void(int line)> onDialogueEvent;  // as each line begins, from 0
};
}
