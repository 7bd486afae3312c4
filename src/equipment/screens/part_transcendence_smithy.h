// One bonus of the smithy: the levels that it asks for, what it gives, and whether it is released, ready or out of
// reach.
#pragma once
#include "engine/ui/effect_view.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "equipment/smithy_bench.h"

namespace Orvane {

class PartTranscendenceSmithy : public Component {
public:
    void SetData(const SmithyBench::Bonus& bonus);
    void SetLock(bool isLock);  // after SetData: the levels do not reach it
    void Hide() { GetNode().SetActive(false); }
    void ShowOpenEffect();

    const std::shared_ptr<SmithyData>& Data() const { return _data; }

private:
    std::shared_ptr<SmithyData> _data;
    Tween _effectEnd;

    Ref<Text> textLevel, textStat;
    Ref<Image> _statIcon;
    Ref<Node> _released, goNotRelease, goNotLevel;
    std::vector<Ref<Node>> arrGoReleaseEffect;
    FIELDS(textLevel, textStat, _statIcon, _released, goNotRelease, goNotLevel, arrGoReleaseEffect)
};
}
