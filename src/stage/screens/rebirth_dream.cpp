#include "rebirth_dream.h"

#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(RebirthDream)

void RebirthDream::ShowAfter(float seconds) {
    _group->alpha = 0;
    GetNode().SetActive(true);
    _sleeper->Play("Death", /*loop=*/false);

    Sequence()
        .AppendInterval(seconds - fadeSeconds / 2)
        .Append(FadeTo(*_group, 1, fadeSeconds))
        .AppendInterval(staySeconds)
        .Append(FadeTo(*_group, 0, fadeSeconds))
        .Of(*this)
        .OnComplete([this] { GetNode().SetActive(false); });
}
}
