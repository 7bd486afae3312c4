/*
 * Ties the places of one preset, the grid of owned mates and the detail panel together. A press in
 * the grid or on a filled place opens the panel; its equip key puts the mate into a place at once
 * or, if none is offered, lets it wait until the player presses an open one. Equipping and
 * unequipping both end in OnPresetEdited, which redraws everything from the player's data.
 * UpdateView also sets the preset that all edits go to, so it has to run before the first of them.
 */
#include "mate_view.h"

#include "core/event_manager.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dialog_mate_gradeup.h"
#include "dungeons/class_presets.h"
#include "effects/orv_sound.h"
#include "engine/game_loop.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/hero_figure.h"

namespace Orvane {
COMPONENT(MateView)

namespace {
eWeaponClass HeroClassOf(int presetId) {
    // A preset that belongs to no weapon class shows the hero in the main one.
    return ClassPresets::Holds(presetId) ? ClassPresets::ClassOf(presetId) : HeroFigure::MainClass();
}

// So many have to join the player before it opens.
int MatesFor(int slotId) {
    // Slots count from 1, the option keys from 0: slot 3 reads the key that ends in 2.
    return SpecDataController::GetOptionValue(fmt::format("PET_EQ_SLOT_UNLOCK_CONDITION_{}", slotId - 1));
}
}

void MateView::OnCreated() {
    for (const auto& slot : mateSlots) slot->onClickSlot = [this](MateSlot& pressed) { OnClickEquipSlot(pressed); };
    buttonCancelSelect->OnClick([this] { CloseSlotSelectRect(); });

    Hear(mateInventoryModel->OnClickMate, [this](auto mate) { OnMateSelected(mate); });
    Hear(mateInventoryModel->OnTabChanged, [this] { UpdateView(_currentViewPresetId); });

    Hear(dialogMateDetail->OnClickEquipMate, [this](auto mate) { OnClickEquipMate(mate); });
    Hear(dialogMateDetail->OnClickUnEquipMate, [this](auto mate) { OnClickUnEquipMate(*mate); });
    Hear(dialogMateDetail->OnClickUpgrade, [this](auto mate) { OnClickUpgrade(mate); });
}

void MateView::OnEnabled() {
    HearWhileEnabled(dialogMateDetail->OnClosed, [this] { mateInventoryModel->SetSelected(nullptr); });
    enabled.Start([this] { return MateRandomMove(); });
}

// --- What is shown

void MateView::UpdateView(int presetId) {
    _currentViewPresetId = presetId;
    dialogMateDetail->Close();
    CloseSlotSelectRect();

    mateInventoryModel->SetTargetPresetId(presetId);
    mateInventoryModel->SetSelected(nullptr);
    mateInventoryModel->UpdateModel();
    UpdateEquippedMates();
    RefreshSkin();
}

// The cells keep their gaps, the pictures close them.
void MateView::UpdateEquippedMates() {
    auto player = PlayerDataController::Instance();
    const MateDataSet& owned = player->GetMateDataSet();
    const auto& uids = player->GetMatePreset(_currentViewPresetId)->equippedMateUIDs;
    auto equipped = player->GetEquippedMateDatas(_currentViewPresetId);

    for (size_t place = 0; place < uids.size(); ++place) {
        mateSlots[place]->SetData(owned.uidDic.Find(uids[place]), owned.mateEquipSlots[place]);
        bool isLocked = mateSlots[place]->IsLocked();
        untilOpen[place]->SetActive(isLocked);
        if (isLocked) matesFound[place]->Set(fmt::format("{}/{}", owned.acquiredMateCount, MatesFor(int(place) + 1)));
        // If only places 1 and 3 are filled, the second cell stays empty while the mate of place 3
        // gets the second model. The list is then shorter than the places, and the models left
        // over get nobody.
        mateModels[place]->SetData(place < equipped.size() ? equipped[place].get() : nullptr);
    }
}

void MateView::RefreshSkin() { HeroFigure::Show(*_spine, HeroClassOf(_currentViewPresetId)); }

// All set out anew when the last has arrived.
Routine MateView::MateRandomMove() {
    constexpr float shortest = 1, longest = 1.5f;

    for (;;) {
        // With no models at all the loop still waits a second instead of spinning without a pause.
        float seconds = shortest;
        for (const auto& model : mateModels) {
            seconds = GameLoop::Get().random.Range(shortest, longest);
            model->Wander(seconds);
        }
        co_await RealSeconds(seconds);
    }
}

// --- Presses

void MateView::OnMateSelected(const std::shared_ptr<Mate>& mate) {
    mateInventoryModel->SetSelected(mate);
    dialogMateDetail->Open(mate, _currentViewPresetId);
}

void MateView::OnClickEquipSlot(const MateSlot& slot) {
    int slotId = slot.BindedSlot->slotId;

    // A locked place refuses before the waiting mate is looked at, so the choice stays open for
    // another press.
    if (slot.IsLocked())
        GameUIController::ShowAlertText(ToLocalizedString("fairy_toast_massage_04", MatesFor(slotId)));
    else if (auto mate = _waitingMate) {
        Touches::Get().TurnOver(slot.GetNode());  // a double click would also open who has just come
        // `mate` is a share of its own in the waiting mate: EquipMate redraws the view, which
        // empties _waitingMate before the call has returned.
        EquipMate(*mate, slotId);
    } else if (slot.BindedMate)
        OnMateSelected(slot.BindedMate);
    else
        GameUIController::ShowAlert("fairy_toast_massage_01");
}

void MateView::OnClickEquipMate(const std::shared_ptr<Mate>& mate) {
    ORVSound::PlaySound("yinxiao_gui_zhuangbei");

    int slotId = PlayerDataController::Instance()->GetEquipableMateSlotIndex(_currentViewPresetId, mate->id);
    // Slot ids start at 1, so 0 or less means that no place is offered and the player has to
    // choose one.
    if (slotId > 0)
        EquipMate(*mate, slotId);
    else
        OpenSlotSelectRect(mate);
}

void MateView::OnClickUnEquipMate(const Mate& mate) {
    if (PlayerDataController::Instance()->TryUnEquipMate(mate, _currentViewPresetId))
        GameUIController::ShowAlertText(ToLocalizedString("fairy_toast_massage_03", mate.Name()));
    OnPresetEdited();
}

void MateView::OnClickUpgrade(std::shared_ptr<Mate> mate) {
    auto* dialog = DialogManager::Instance()->GetDialog<DialogMateGradeup>(DialogType::DialogMateGradeup);
    // Subscribed before the dialog opens, so that an upgrade made in it redraws this view. That
    // also closes the detail panel.
    _upgraded = dialog->OnUpgrade.Subscribe([this] { UpdateView(_currentViewPresetId); });
    dialog->SetData(std::move(mate));
    dialog->Open();
}

// --- Taking a mate along

void MateView::OpenSlotSelectRect(std::shared_ptr<Mate> mate) {
    dialogMateDetail->Close();

    // Copied, not moved, because the next line still needs the parameter.
    _waitingMate = mate;
    _newcomer->SetData(std::move(mate));
    mateChangeRoot->SetActive(true);
    for (size_t place = 0; place < mateSlots.size(); ++place)
        mateChangeArrow[place]->SetActive(!mateSlots[place]->IsLocked());
}

void MateView::CloseSlotSelectRect() {
    // UpdateView comes through here too, so this has to work just as well when no mate waits.
    _waitingMate = nullptr;
    mateChangeRoot->SetActive(false);
    for (const auto& arrow : mateChangeArrow) arrow->SetActive(false);
}

void MateView::EquipMate(const Mate& mate, int slotId) {
    if (PlayerDataController::Instance()->TryEquipMate(mate, slotId, _currentViewPresetId)) {
        // The lists count from 0: slot 3 plays fxEq[2] and pops mateSlots[2].
        fxEq[slotId - 1]->Play();
        mateSlots[slotId - 1]->Pop();
        GameUIController::ShowAlertText(ToLocalizedString("fairy_toast_massage_02", mate.Name()));
    } else {
        GameUIController::ShowAlert("ui_mate_equip_failed_already_exist");
    }
    // A refusal comes here as well, so the choice of place ends and the mate no longer waits.
    OnPresetEdited();
}

void MateView::OnPresetEdited() {
    UpdateView(_currentViewPresetId);
    // Sent last, when this view has already been redrawn from the edited preset.
    OrvaneGameEventManager::SendEvent(MateEvent::RefreshMate, 0);
}
}
