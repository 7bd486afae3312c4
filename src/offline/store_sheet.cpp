#include "store_sheet.h"

#include "core/texts.h"
#include "engine/ui/motions.h"
#include "engine/ui/user_interface.h"

namespace Orvane {
COMPONENT(StoreSheet)

void StoreSheet::OnCreated() {
    _yes->OnClick([this] { Answer(/*isBought=*/true); });
    _no->OnClick([this] { Answer(/*isBought=*/false); });
    Hear(UserInterface::Get().keyboard.onPress, [this](Key key) {
        if (key == Key::Escape && IsAsking()) Answer(/*isBought=*/false);
    });
}

void StoreSheet::Ask(const Offer& offer, std::function<void(bool)> answer) {
    constexpr float slideWay = 700, slideSeconds = .25f;
    _answer = std::move(answer);
    _product->Set(offer.product);
    _price->Set(offer.price);
    _note->Set(ToLocalizedString(offer.isAffordable ? "store_play_money" : "store_too_dear", offer.purse));
    _yes->GetNode().SetActive(offer.isAffordable);
    GetNode().SetActive(true);

    Tweens::Get().KillAllOf(*_sheet);
    _sheet->SetPosition({0, -slideWay});
    MoveTo(*_sheet, {}, slideSeconds).Ease(Ease::OutQuad).Real();
}

void StoreSheet::Answer(bool isBought) {
    if (!IsAsking()) return;
    GetNode().SetActive(false);
    std::exchange(_answer, {})(isBought);
}
}
