// The titles dialog: the title that is worn, and the series of each class of weapon.
#pragma once
#include "data_item_title.h"
#include "engine/ui/effect_view.h"
#include "ui/dialog_model.h"
#include "ui/effective_scroll.h"
#include "ui/select_team.h"

namespace Orvane {

class DialogUserTitle : public DialogModel {
public:
    void UpdateView();
    void Shine() { _shine->Play(); }

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnOpened() override;

private:
    void UpdateCurrentEquippedTitle();

    Ref<SelectTeam> selectGroup;  // its tabs are the classes of weapon
    Ref<EffectiveScroll> titleDataSetView;
    Ref<DataItemTitle> _currentEquippedTitle;
    Ref<Node> titleStateText;  // none is worn
    Ref<EffectView> _shine;
    FIELDS_OF(DialogModel, selectGroup, titleDataSetView, _currentEquippedTitle, titleStateText, _shine)
};
}
