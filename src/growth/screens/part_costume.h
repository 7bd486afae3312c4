// The cell of a costume in the wardrobe: what it gives, its set, and the key that wears, takes off or buys it. A press
// beside the key tries it on.
#pragma once
#include "engine/ui/button.h"
#include "engine/ui/gauge.h"
#include "icon_costume.h"
#include "view_costume_set.h"

namespace Orvane {

class PartCostume : public Component {
public:
    void Init(const SkinSpecData& spec);
    void RefreshPreview(int id);  // of the costume that is tried on

protected:
    void OnCreated() override;

private:
    enum Group { Worn, Owned, OnOffer, InEvent };

    Group GroupToShow() const;
    void ShowTask();
    void OnClickGotoEventCostume() const;

    const SkinSpecData* _spec = nullptr;

    Ref<IconCostume> _icon;
    Ref<Button> _btn, _btnEq, _btnUnEq, _btnBuy, _btnEvent;
    std::vector<Ref<Node>> _goRightRoot;  // by Group
    Ref<Node> _goPreview;
    Ref<Gauge> _sldTask;
    Ref<ViewCostumeSet> costumeSetView;
    Ref<Text> _txtName, _txtStats1, _txtStats2, _txtMission;
    FIELDS(_icon, _btn, _btnEq, _btnUnEq, _btnBuy, _btnEvent, _goRightRoot, _goPreview, _sldTask, costumeSetView,
           _txtName, _txtStats1, _txtStats2, _txtMission)
};
}
