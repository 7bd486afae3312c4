// The row of a costume in the exchange. A press beside its keys tries it on, one on its picture shows it large.
#pragma once
#include "event_price_key.h"
#include "growth/screens/costume_card.h"

namespace Orvane {

class ViewItemEventExchange : public Component {
public:
    void SetData(const SeasonEventExchangeSpecData& offer);
    void UpdateSkinPreview(int id) { _card->ShowPreview(id); }  // of the costume that is tried on

protected:
    void OnCreated() override;

private:
    void OnClickGotoCostume() const;

    const SeasonEventExchangeSpecData* data = nullptr;

    Ref<CostumeCard> _card;
    Ref<Button> _showDetail, goHaveButton;
    Ref<EventPriceKey> goBuyButton;
    FIELDS(_card, _showDetail, goHaveButton, goBuyButton)
};
}
