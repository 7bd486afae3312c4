// What a notice's row and its dialog both show: its words, its gems, and the button that fits.
#pragma once
#include "data/tables/shop_rows.h"
#include "engine/ui/button.h"

namespace Orvane {

class NoteView : public Component {
public:
    void Init(const NoteSpecData& spec);
    virtual void RefreshUI();

protected:
    void OnCreated() override;
    virtual void OnClickBtn() = 0;  // either of the two

    NoteSpecData _spec;

    Ref<Text> _title, _desc, _updateTime, _txtReward;
    Ref<Node> _goReward, _goClaimed;
    Ref<Button> _read, _claim;
    FIELDS(_title, _desc, _updateTime, _txtReward, _goReward, _goClaimed, _read, _claim)
};
}
