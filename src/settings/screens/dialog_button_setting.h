// The button editor: the player drags copies of the battle's buttons about and sizes them. Saving moves the real ones.
#pragma once
#include "engine/ui/gauge.h"
#include "stage/screens/button_element_swap.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogButtonSetting : public DialogModel, public Touchable {
public:
    bool Clicks() const override { return true; }
    bool Drags() const override { return true; }
    void OnPress(Vec2 at) override;
    void OnDrag(Vec2 at, Vec2 step) override;
    void OnPressedInside(Vec2) override { _isHeld = false; }  // a drag may begin on a key, too

protected:
    void OnCreated() override;
    void OnOpened() override;
    void OnClosed() override;
    void OnFrame() override;

private:
    void ShowWeapon();
    void Select(Ref<Node> copy);  // or none
    void MoveSelected(Vec2 place);

    void RefreshSlider();
    void UpdateValue();
    void ShowSize();

    void ResetPos();
    void SavePos();
    void OnClickBaseReset();

    Ref<Node> _tsSelect;
    bool _isHeld = false;       // the finger went down on it
    bool _isHisLayout = false;  // else a narrow window has moved them, not the player
    float _windowWidth = 0;

    std::vector<Ref<Node>> _tsBtnList, _goSelectList;  // in the order of the real buttons
    std::vector<Ref<Image>> _icons, _rings;            // of the abilities
    Ref<ButtonElementSwap> _weapon;
    Ref<Node> _field;  // as high as a button may lie: the HUD's bars would cover it elsewhere
    Ref<Node> _goDesc, _sizeRow, _pickOne;
    Ref<Gauge> _scale;
    Ref<Text> _txtSize;
    Ref<Button> _save, _reset;
    FIELDS_OF(DialogModel, _tsBtnList, _goSelectList, _icons, _rings, _weapon, _field, _goDesc, _sizeRow, _pickOne,
              _scale, _txtSize, _save, _reset)
};
}
