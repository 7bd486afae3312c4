#include "dialog_manager.h"

#include <algorithm>

#include "dialog_model.h"
#include "engine/base/log.h"
#include "engine/time/tween.h"
#include "engine/ui/canvas.h"
#include "missions/screens/ui_element_tutorial.h"
#include "navigation.h"
#include "offers/due_offers.h"
#include "stage/game_controller.h"
#include "ui/screens/bar_bottom.h"

namespace Orvane {
COMPONENT(DialogManager)

namespace {
// Takes the touches beside a dialog.
class BlockerBack : public Component, public Touchable {
    bool Clicks() const override { return true; }

    void OnPress(Vec2) override { DialogManager::Instance()->OnClickBlockerBack(); }

    FIELDS()
};

TRAIT(BlockerBack)

// By a press or a key of this moment.
bool IsPlayersDoing() { return Touches::Get().LastAct() == GameClock::Get().RealNow(); }

void UpdateBottomBar() {
    if (auto bar = BarBottom::Instance()) bar->UpdateView();
}

// They lie above all else on their canvas, also above a dialog that comes by itself.
void PutAwayPopUps(const Canvas& canvas) {
    for (const Ref<Node>& popUp : std::vector(canvas.Raised()))
        if (popUp) popUp->SetActive(false);
}

// Offers wait until the player has left the menus for a second, and presses nothing.
void CheckPackagesSoon() {
    const TweenId check = "Dialog_CHECK_DELAY";
    if (Tweens::Get().IsRunning(check)) return;

    auto offer = [] {
        if (DialogManager::IsPlayerPressing()) return CheckPackagesSoon();
        Offers::EnrollDue();
    };
    After(1, [] {}).Id(check).OnComplete(offer);  // within the call itself the check would still count as running
}
}

DialogModel* DialogManager::GetDialog(std::string_view key) const {
    auto found = _dialogDic.find(key);
    return found == _dialogDic.end() ? nullptr : found->second.Get();
}

DialogModel* DialogManager::GetDialog(DialogType type) {
    std::string_view key = NameOf(type);
    if (DialogModel* kept = GetDialog(key)) return kept;
    if (!Prefabs::Get().Has(key)) return nullptr;

    auto& dialog = Prefabs::Get().Make<DialogModel>(key, inactivatedDialogRoot.Get(), false);
    _dialogDic[std::string(key)] = dialog;
    HelperNavigation::Init(dialog.GetNode());
    return &dialog;
}

DialogModel* DialogManager::Open(DialogType type) {
    DialogModel* dialog = GetDialog(type);
    if (!dialog) {
        LogError("there is no dialog of the type {}", NameOf(type));
        return nullptr;
    }

    Open(*dialog);
    UpdateBottomBar();
    return dialog;
}

void DialogManager::Open(DialogModel& dialog) {
    if (dialog.IsOpened()) return;
    if (auto controls = GameController::Instance()) controls->ClearInput();

    _opened.push_back(dialog);
    if (!dialog.ignoreChangeHierarchy) dialog.GetNode().SetParent(activatedDialogRoot.Get());
    if (dialog.backBlockEnabled) ShowBlockers();
    if (const Canvas* canvas = CanvasOf(dialog.GetNode())) PutAwayPopUps(*canvas);

    // A press beside it is still meant for what it has covered, and one at a dialog that comes by itself, too.
    Touches::Get().Startle(!IsPlayersDoing() ? GetNode() : _opened.size() > 1 ? *betweenBlocker : *backBlocker);
    dialog.SetShown(true);
    dialog.PlayOpening();
    dialog.OnOpened();
    onOpened.Raise(dialog);
}

void DialogManager::Close(DialogType type) {
    if (DialogModel* dialog = GetDialog(type)) Close(*dialog);
}

void DialogManager::Close(DialogModel& dialog) {
    if (dialog.RefusesToClose()) return;

    // Where it goes by itself, there may be a key with a price under the finger now.
    if (dialog.IsOpened() && !IsPlayersDoing()) {
        Touches::Get().Startle(GetNode());
        if (auto controls = GameController::Instance()) Touches::Get().Startle(controls->GetNode());
    }

    std::erase(_opened, &dialog);
    _closedAt = GameClock::Get().RealNow();
    dialog.SetShown(false);
    if (!dialog.ignoreChangeHierarchy) dialog.GetNode().SetParent(inactivatedDialogRoot.Get());
    ShowBlockers();

    dialog.OnClosed();
    dialog.OnDialogClosed.Raise();
    onClosed.Raise(dialog);
    UpdateBottomBar();
    if (!_opened.empty()) return;
    BarBottom::ReleaseButtonLock();  // its opening may not have come to an end
    CheckPackagesSoon();
}

void DialogManager::CloseAll() {
    BarBottom::ReleaseButtonLock();
    for (auto& dialog : std::vector(_opened))
        if (dialog->IsOpened()) Close(*dialog);
    UpdateBottomBar();
}

void DialogManager::ShowBlockers() {
    bool isWanted = std::ranges::any_of(_opened, [](auto& dialog) { return dialog->backBlockEnabled; });
    bool areSeveral = _opened.size() > 1;
    backBlocker->SetActive(isWanted && !areSeveral);
    betweenBlocker->SetActive(isWanted && areSeveral);

    // Directly behind the top dialog, which is the last child.
    betweenBlocker->SetChildPlace(-1);
    if (activatedDialogRoot->Children().size() > 1) betweenBlocker->SetChildPlace(-2);
}

void DialogManager::TryCloseDialog() {
    if (DialogModel* top = LastOpened())
        top->OnClickBackKey();
    else
        Open(DialogType::DialogExit);
}

void DialogManager::OnClickBlockerBack() {
    if (DialogModel* top = LastOpened(); top && top->closeByBackBlock && top->MayClose()) Close(*top);
}

bool DialogManager::IsOpened(DialogType type) {
    const DialogModel* dialog = Instance() ? Instance()->GetDialog(NameOf(type)) : nullptr;
    return dialog && dialog->IsOpened();
}

bool DialogManager::IsPlayerPressing() {
    auto controls = GameController::Instance();
    return !Touches::Get().Places().empty() || (controls && (controls->IsAiming() || controls->IsSteeredByKeys()));
}

bool DialogManager::IsPlayerBusy() {
    constexpr double breath = 2.5;
    bool hasJustClosed = Instance() && GameClock::Get().RealNow() < Instance()->_closedAt + breath;
    return hasJustClosed || IsPlayerPressing() || IsAnyOpened() || UIElementTutorial::IsTalking();
}

bool DialogManager::IsAnyOpened() { return Instance() && !Instance()->_opened.empty(); }

DialogModel* DialogManager::LastOpened() const { return _opened.empty() ? nullptr : _opened.back().Get(); }
}
