// The popup that shows a costume of the exchange large, and sells it.
#pragma once
#include "event_price_key.h"
#include "growth/screens/icon_costume.h"

namespace Orvane {

class DetailEventCostume : public Component {
public:
    void SetData(const SeasonEventExchangeSpecData& offer);  // and shows it

protected:
    void OnCreated() override;

private:
    const SeasonEventExchangeSpecData* data = nullptr;

    Ref<IconCostume> icon;
    Ref<Text> _name, _worth, _effect;
    Ref<EventPriceKey> _buy;
    Ref<Button> _hide;
    Ref<Node> _owned;
    FIELDS(icon, _name, _worth, _effect, _buy, _hide, _owned)
};
}
