// The invitation to the community, with gems for the first visit.
#pragma once
#include "ui/dialog_model.h"

namespace Orvane {

class DialogDiscord : public DialogModel {
protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    void OnClick();

    Ref<Button> _visit;
    Ref<Text> _txtDiscordgemCnt, _desc;
    FIELDS_OF(DialogModel, _visit, _txtDiscordgemCnt, _desc)
};
}
