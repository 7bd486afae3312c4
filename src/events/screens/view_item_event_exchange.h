// The row of a costume in the exchange. A press beside its keys tries it on, one on its picture shows it large.
#pragma once
#include "event_price_key.h"
#include "growth/screens/icon_costume.h"
#include "growth/screens/view_costume_set.h"

namespace Orvane {

class ViewItemEventExchange : public Component {
public:
    void SetData(const SeasonEventExchangeSpecData& offer);
    void UpdateSkinPreview(int id);  // of the costume that is tried on

protected:
    void OnCreated() override;

private:
    void OnClickGotoCostume() const;

    const SeasonEventExchangeSpecData* data = nullptr;

    Ref<Text> textName, textStats1, textStats2;
    Ref<Button> _tryOn, _showDetail, goHaveButton;
    Ref<EventPriceKey> goBuyButton;
    Ref<Node> goPreview;
    Ref<IconCostume> icon;
    Ref<ViewCostumeSet> costumeSetView;
    FIELDS(textName, textStats1, textStats2, _tryOn, _showDetail, goHaveButton, goBuyButton, goPreview, icon,
           costumeSetView)
};
}
