// The novice guide: after a few defeats it offers a beginner four ways to grow stronger, and soon goes by itself.
#pragma once
#include "ui/dialog_model.h"

namespace Orvane {

class DialogNoviceGuide : public DialogModel {
protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    void CheckButtonLockCondition();
    void OnClickGuide(size_t place);
    Routine CloseTimer();

    // Rebirth, training, abilities, shop
    std::vector<Ref<Button>> guideButtons;
    std::vector<Ref<Image>> _pictures;
    std::vector<Ref<Node>> _locks;

    Ref<Text> countDownText;
    FIELDS_OF(DialogModel, guideButtons, _pictures, _locks, countDownText)
};
}
