#include "part_transcendence_smithy.h"

#include "core/texts.h"
#include "data/tables/equipment_rows.h"
#include "equipment/transcendence.h"

namespace Orvane {
COMPONENT(PartTranscendenceSmithy)

void PartTranscendenceSmithy::SetData(const SmithyBench::Bonus& bonus) {
    _data = bonus.data;
    const SmithySpecData& row = *bonus.row;

    GetNode().SetActive(true);
    textLevel->Set(ToLocalizedString("label_level_number", row.level));
    textStat->Set(fmt::format("{} +{}", ToLocalizedString(Transcendence::StatNameKey(row.stat_key)),
                              Transcendence::StatText(row.stat_key, row.stat_value)));
    _statIcon->SetPicture("stats/" + row.stat_key);
    _released->SetActive(_data->isOpen);
    goNotRelease->SetActive(!_data->isOpen);
    goNotLevel->SetActive(false);
}

// What was released stays so, also when a piece has lost its levels since.
void PartTranscendenceSmithy::SetLock(bool isLock) {
    goNotLevel->SetActive(isLock && !_data->isOpen);
    if (isLock) goNotRelease->SetActive(false);
}

void PartTranscendenceSmithy::ShowOpenEffect() {
    constexpr float seconds = 1;
    auto show = [this](bool shown) {
        for (const auto& effect : arrGoReleaseEffect) effect->SetActive(shown);
    };

    show(false);
    show(true);
    _effectEnd.Kill();
    _effectEnd = After(seconds, [show] { show(false); }).Real().Of(*this);
}
}
