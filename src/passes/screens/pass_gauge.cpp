#include "pass_gauge.h"

#include "core/texts.h"

namespace Orvane {

void PassGauge::OnGain(const Gain& gain) {
    taskText->Set(FillPlaces(gain.deed, {Utils::GetThousandCommaText(gain.amount)}));
}

void PassGauge::ShowStep(int number) {
    fromText->Set(std::to_string(number));
    toText->Set(std::to_string(number + 1));
    toText->GetNode().SetActive(true);
    showOnMax->SetActive(false);
}

void PassGauge::ShowChest(int reward) {
    fromText->Set("Max");
    jewelText->Set(fmt::format("+{}", reward));
    toText->GetNode().SetActive(false);
    showOnMax->SetActive(true);
}
}
