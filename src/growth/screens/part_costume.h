// The cell of a costume in the wardrobe: its card, and the key that wears, takes off or buys it.
#pragma once
#include "costume_card.h"
#include "engine/ui/gauge.h"

namespace Orvane {

class PartCostume : public Component {
public:
    void Init(const SkinSpecData& spec);
    void RefreshPreview(int id) { _card->ShowPreview(id); }  // of the costume that is tried on

protected:
    void OnCreated() override;

private:
    enum Group { Worn, Owned, OnOffer, InEvent };

    Group GroupToShow() const;
    void ShowTask();
    void OnClickGotoEventCostume() const;

    const SkinSpecData* _spec = nullptr;

    Ref<CostumeCard> _card;
    Ref<Button> _btnEq, _btnUnEq, _btnBuy, _btnEvent;
    std::vector<Ref<Node>> _goRightRoot;  // by Group
    Ref<Gauge> _sldTask;
    Ref<Text> _txtMission;
    FIELDS(_card, _btnEq, _btnUnEq, _btnBuy, _btnEvent, _goRightRoot, _sldTask, _txtMission)
};
}
