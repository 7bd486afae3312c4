#include "pass_gauge.h"

#include "core/texts.h"

namespace Orvane {

void PassGauge::ShowGainFor(const std::string& deed, int amount) {
    Standing now = Now(), before = std::exchange(_heard, now).value_or(now);
    if (before != now) {
        bool isAlone = HasShown(before);
        _amount = isAlone ? amount : _amount + amount;
        _deed = isAlone || deed == _deed ? deed : "";
        taskText->Set(FillPlaces(_deed, {Utils::GetThousandCommaText(_amount)}));
    }
    ShowIncrease();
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
