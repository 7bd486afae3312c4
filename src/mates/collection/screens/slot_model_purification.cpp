/*
 * Shows one slot and turns its clicks into requests. UpdateView fetches the slot's box from the
 * player data, switches the parts by its state and subscribes to the box, whose changes of state
 * lead back to UpdateView. Between those, CountDown checks the same box and renews the times. The
 * other methods read _box as UpdateView left it.
 */
#include "slot_model_purification.h"

#include "backend/network_manager.h"
#include "core/texts.h"
#include "data/save/mates/mate_box_item.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/ui/motions.h"
#include "mate_box_detail.h"
#include "mates/collection/purification.h"
#include "mates/collection/region_name.h"
#include "ui/flourishes.h"
#include "ui/game_resource_controller.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(SlotModelPurification)

namespace {
bool IsBoxWaiting() {
    // A box with slotIndex 0 lies in no slot, as slots count from one.
    return std::ranges::count(PlayerDataController::Instance()->GetAllMateBoxes(), 0, &MateBoxItem::slotIndex) > 0;
}
}

bool SlotModelPurification::Locked() const {
    // With a capacity of 1, slot 1 is open and slot 2 is locked, since 1 < 2.
    return PlayerDataController::Instance()->GetMatePurificationSlotCapacity() < slotIndex;
}

void SlotModelPurification::OnCreated() {
    // All three lead to the same handler, which decides by the slot's state what the click means.
    for (const auto& key : {slotButton, touchAlertRect, _buy}) key->OnClick([this] { OnClickSlotModel(); });
    accelerateButton->OnClick([this] { Purification::Accelerate(_box); });
    skipButton->OnEventSubCurrency = [this](ButtonCurrency&) { Purification::Skip(_box); };
    detailButton->OnClick([this] { OpenDetail(); });
}

void SlotModelPurification::OnEnabled() {
    enabled.Start([this] { return CountDown(); });
}

void SlotModelPurification::OnDisabled() {
    _stirring.Kill();
    // A hidden slot must not redraw itself when its box changes, so it hears nothing until
    // UpdateView subscribes anew.
    _stateChanges = {};
    CloseDetail();
}

// More often than the text changes, so that no second is left out.
Routine SlotModelPurification::CountDown() {
    constexpr float lookSeconds = .2f;
    while (true) {
        co_await RealSeconds(lookSeconds);
        // The wait comes first in the loop, so an empty slot goes round without blocking the
        // frame.
        if (!_box) continue;

        _box->CheckState();
        ShowTimes();
    }
}

void SlotModelPurification::UpdateView() {
    auto player = PlayerDataController::Instance();
    // The old box is let go before the new one is fetched, so that it can no longer redraw a slot
    // it may have left.
    _stateChanges = {};
    _box = player->GetPurifyingSlot(slotIndex);
    CountDownState state = _box ? _box->State() : CountDownState::NONE;

    locked->SetActive(Locked());
    priceText->UpdatePrice(SpecDataController::GetOptionValue("PURIFIACTION_SLOT_PRICE"));
    empty->SetActive(!Locked() && !_box);
    _free->SetKey(IsBoxWaiting() ? "mate_boxes_free_slot" : "mate_boxes_free_place");
    boxRoot->SetActive(_box != nullptr);
    for (const auto& part : _whileCounting) part->SetActive(state == CountDownState::UPDATE);
    for (const auto& part : _whenReady) part->SetActive(state == CountDownState::EXPIRE);
    if (!_box) return _stirring.Kill();

    _box->CheckState();
    _stateChanges = _box->OnStateChanged.Subscribe([this] { UpdateView(); });
    ShowBox();
    ShowTimes();
    Stir();
}

void SlotModelPurification::ShowBox() {
    const CageSpecData& cage = _box->CageSpec();
    boxIcon->SetPicture(GameResourceController::GetBoxIcon(cage.resource_key));
    nameText->Set(_box->Name());
    stateText->SetKey(_box->State() == CountDownState::EXPIRE ? "dialog_mate_desc_5" : "dialog_mate_desc_1");

    gradeText->Set(_box->GradeRange());
    rewardCountText->Set(MateBoxDetail::MateCountText(cage));
    areaIcon->SetPicture(GameResourceController::GetRegionIcon(cage.region));
    _regionName->SetKey(RegionNameKey(cage.region));

    // Reading the mark also clears it on the box itself, so the effect plays once however often
    // the view is updated.
    if (std::exchange(_box->IsNew, false)) fxOnStart->Play();
}

void SlotModelPurification::ShowTimes() {
    if (_box->State() != CountDownState::UPDATE) return;

    remainedTime->Set(Utils::GetClockText(_box->RemainedTime()));
    skipButton->UpdateButton(_box->GetPrice());

    std::string wait = Utils::GetClockText(_box->RemainedTimeForAcclerate());
    // Whole minutes, rounded down: 1800 seconds give 30, and 100 give 1.
    int minutesSooner = SpecDataController::GetOptionValue("PURIFICATION_ACCERERATE_SEC") / 60;
    accelerateButton->SetGrey(!_box->CanWatchAd());
    accelerateButton->_label->Set(_box->CanWatchAd() ? ToLocalizedString("ui_skip_purification", minutesSooner)
                                                     : ToLocalizedString("ui_time_reamained_for_watch_ad", wait));
}

// Whoever is inside turns over now and then, and rattles the box once he can come out.
void SlotModelPurification::Stir() {
    struct Temper {
        float degrees, swingSeconds, restSeconds;
    };

    // Drowsy swings through 4, -4, 2 and 0 degrees in 1.2 seconds and rests for 1.6; eager goes
    // through 10, -10, 5 and 0 in .32 and rests for .5.
    constexpr Temper drowsy{4, .3f, 1.6f}, eager{10, .08f, .5f};
    Temper temper = _box->State() == CountDownState::EXPIRE ? eager : drowsy;

    Node& box = boxIcon->GetNode();
    _stirring.Kill();
    // A swing cut short leaves the box tilted, and the new series has to start upright.
    box.SetRotation(0);

    Sequence swings;
    for (float side : {1.f, -1.f, .5f, 0.f})
        swings.Append(RotateTo(box, side * temper.degrees, temper.swingSeconds).Ease(Ease::InOutSine));
    _stirring = swings.AppendInterval(temper.restSeconds).Loops(-1).Real().Of(*this);
}

// The checks run from the general to the particular: connection, lock, empty slot, box not ready.
// Only a box that has passed them all is opened.
void SlotModelPurification::OnClickSlotModel() {
    if (!Utils::NetWorkCheck(/*showDialog=*/true)) return;
    if (Locked()) return OnClickBuyPurificationSlot.Raise();
    if (!_box) return GameUIController::ShowAlert(IsBoxWaiting() ? "ui_select_mate_box_first" : "mate_boxes_none");
    if (_box->State() != CountDownState::EXPIRE) return GameUIController::ShowAlert("mate_box_state_time_remained");

    CloseDetail();
    Purification::ProcessReward(_box);
}

void SlotModelPurification::OpenDetail() {
    if (_box->id != MateBoxItem::TutorialId) ToggleBubble(*detailRoot);
}
}
