// The card of a costume, in the wardrobe and in the fair's exchange: its picture, what it gives, and its set. A press
// tries it on. The row that it fills adds the keys.
#pragma once
#include "engine/ui/button.h"
#include "icon_costume.h"
#include "view_costume_set.h"

namespace Orvane {

class CostumeCard : public Component {
public:
    void Show(const SkinSpecData& costume);
    void ShowPreview(int id);  // of the costume that is tried on
    void OnTryOn(std::function<void()> tryOn) { _btn->OnClick(std::move(tryOn)); }

private:
    const SkinSpecData* _costume = nullptr;

    Ref<Button> _btn;
    Ref<IconCostume> _icon;
    Ref<Node> _goPreview;
    Ref<Text> _txtName, _txtStats1, _txtStats2;
    Ref<ViewCostumeSet> costumeSetView;
    FIELDS(_btn, _icon, _goPreview, _txtName, _txtStats1, _txtStats2, costumeSetView)
};
}
