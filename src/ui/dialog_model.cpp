#include "dialog_model.h"

#include "back_key.h"
#include "dialog_manager.h"
#include "effects/orv_sound.h"
#include "engine/base/log.h"
#include "engine/ui/motions.h"
#include "missions/image_tutorial.h"
#include "ui/screens/bar_bottom.h"

namespace Orvane {
namespace {
constexpr float SlideWay = 500, SlideSeconds = .4f;
constexpr float TabsLockedSeconds = .2f;  // for a dialog that does not slide
}

void DialogModel::OnMade() {
    if (_close) _close->OnClick([this] { Close(); });
}

void DialogModel::Open() { DialogManager::Instance()->Open(*this); }

void DialogModel::Close() {
    if (!MayClose() || RefusesToClose()) return;

    DialogManager::Instance()->Close(*this);
    ORVSound::PlaySound(UiSound::Close);
}

void DialogModel::OnClickBackKey() {
    if (RefusesToClose()) return;
    if (!BackKey::CloseTopmostIn(GetNode())) Close();
}

void DialogModel::PlayOpening() {
    if (!showBounceAnimation) {
        After(TabsLockedSeconds, BarBottom::ReleaseButtonLock).Real();
        return;
    }

    Tweens::Get().KillAllOf(GetNode());
    GetNode().SetPosition({0, -SlideWay});
    MoveTo(GetNode(), {}, SlideSeconds).Ease(Ease::OutBack).Real().OnComplete(BarBottom::ReleaseButtonLock);
}

void DialogModel::SetShown(bool shown) {
    _isOpened = shown;
    if (canvas) {
        canvas->alpha = shown ? 1 : 0;
        canvas->touchable = shown;
    }
    if (shown || !canvas) GetNode().SetActive(shown);
}

// The tutorial would be left pointing at nothing.
bool DialogModel::RefusesToClose() const {
    const ImageTutorial* focus = ImageTutorial::Current();
    if (!focus || focus->dialogDependency != DialogKey()) return false;

    LogInfo("Can't close");
    return true;
}
}
