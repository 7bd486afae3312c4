#include "dialog_mate.h"

#include "core/event_manager.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "data/tables/dialogues.h"
#include "data/tables/spec_data_controller.h"
#include "effects/orv_sound.h"
#include "mate_task_ui.h"
#include "mate_view.h"
#include "missions/screens/ui_element_tutorial.h"
#include "missions/tutorial_controller.h"
#include "spawning_pool.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/ui_power_text.h"

namespace Orvane {
COMPONENT(DialogMate)

namespace {
uint64_t PurificationSlotPrice() { return SpecDataController::GetOptionValue("PURIFIACTION_SLOT_PRICE"); }
}

void DialogMate::OnCreated() {
    selectGroup->SetPages(_pages);
    selectGroup->SelectSilently(int(Page::Boxes));
    selectGroup->isLocked = [](int tab) { return IsLocked(Page(tab)); };
    selectGroup->OnEventChangeIndex = [this] { UpdateView(); };
    Hear(selectGroup->onLocked, [](int) { GameUIController::ShowAlert("world_map_coming_soon"); });

    Hear(presetButtons->onSelect, [this](int presetId) { OnChangePreset(presetId); });
    buttonCollections->OnClick([] { DialogManager::Instance()->Open(DialogType::DialogMateCollections); });

    Hear(spawningPool->OnClickBuyPurificationSlot, [this] { OpenPurificationSlotBuyDialog(); });
    purchaseSlotButton->OnClick([this] { OnClickBuySlot(); });
    purchaseDialogCloseButton->OnClick([this] { purchaseSlotDialogRoot->SetActive(false); });
}

void DialogMate::OnOpened() {
    _mates->ResetFilter();
    purchaseSlotDialogRoot->SetActive(false);

    if (UIElementTutorial::IsTalking() && TutorialController::LastStep() == Dialogue::FirstMate)
        selectGroup->SelectSilently(int(Page::Boxes));
    UpdateView();
}

void DialogMate::OnClosed() { PlayerDataController::Instance()->saveCalled = true; }

bool DialogMate::IsLocked(Page page) {
    return page == Page::Expeditions && !PlayerDataController::Instance()->Option().MateTaskOpened();
}

void DialogMate::UpdateView() {
    selectGroup->ShowLocks();

    switch (ViewIndex()) {
        case Page::Boxes:
            spawningPool->UpdateView();
            break;

        case Page::Mates:
            presetButtons->SelectSilently(PlayerDataController::Instance()->GetSelectedMatePresetId());
            _mates->UpdateView(presetButtons->Selected());
            break;

        case Page::Expeditions:
            mateTaskUI->UpdateView();
            break;
    }
}

void DialogMate::OnChangePreset(int presetId) {
    PlayerDataController::Instance()->SetMatePreset(presetId);
    UpdateView();

    UIPowerText::UpdateLatestRoleForce();
    OrvaneGameEventManager::SendEvent(MateEvent::RefreshMate, 0);
}

// --- The second purification slot

void DialogMate::OpenPurificationSlotBuyDialog() {
    purchaseSlotPriceText->UpdatePrice(PurificationSlotPrice());
    purchaseSlotDialogRoot->SetActive(true);
}

void DialogMate::OnClickBuySlot() {
    constexpr const char* reason = "buy_purification_slot";

    auto onPaid = [this](bool isPaid) {
        if (!isPaid) return GameUIController::ShowAlert("alert_4");

        PlayerDataController::Instance()->TryAddSlotCapacity();
        purchaseSlotDialogRoot->SetActive(false);
        UpdateView();
        ORVSound::PlaySound(UiSound::Trade);
    };
    PlayerDataController::Instance()->UseCurrency(CurrencyType::GEM, PurificationSlotPrice(), onPaid, reason, reason,
                                                  reason);
}
}
