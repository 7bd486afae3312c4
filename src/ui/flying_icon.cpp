#include "flying_icon.h"

#include "battle/orv_pool.h"
#include "dialog_manager.h"
#include "effects/orv_sound.h"
#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(FlyingIcon)

namespace {
constexpr float FlightSeconds = 1, RisingSeconds = .4f, BurstSeconds = 1;
}

void FlyingIcon::SetLook(const std::string& picture, float glowScale) {
    icon->SetPicture(picture);
    glow->SetScale(glowScale);
}

void FlyingIcon::Fly(Flight flight) {
    Node& node = GetNode();
    _onArrival = std::move(flight.onArrival);
    ShowFlying(true);
    node.SetActive(true);
    _dialogOpened = DialogManager::Instance()->onOpened.Subscribe([this](const DialogModel&) {
        Arrive();
        ORVPool::PushToPool(GetNode());
    });

    Sequence()
        .Append(MoveXTo(node, flight.turn.x, flight.swingSeconds).Ease(Ease::OutSine))
        .Append(MoveXTo(node, flight.to.x, FlightSeconds - flight.swingSeconds).Ease(Ease::InBack))
        .Real()
        .Of(*this);

    auto land = [this] {
        ShowFlying(false);
        ORVSound::PlaySound("yinxiao_yingbi_dedao");
        Arrive();
    };
    Sequence()
        .Append(MoveYTo(node, flight.turn.y, RisingSeconds).Ease(Ease::OutCirc))
        .Append(MoveYTo(node, flight.to.y, FlightSeconds - RisingSeconds).Ease(Ease::InExpo))
        .AppendCall(land)
        .AppendInterval(BurstSeconds)
        .OnComplete([this] { ORVPool::PushToPool(GetNode()); })
        .Real()
        .Of(*this);
}

void FlyingIcon::Arrive() {
    if (auto onArrival = std::exchange(_onArrival, {})) onArrival();
}

void FlyingIcon::ShowFlying(bool isFlying) {
    icon->GetNode().SetActive(isFlying);
    glow->SetActive(isFlying);
    burst->SetActive(!isFlying);
}
}
