/*
 * Draws one costume and, of four groups of controls, shows the one that fits its state. Clicks to
 * try on, wear, take off or buy are passed to the DialogSkin above the cell, while an event
 * costume leads to the event's exchange. Init must come before any click, as the handlers read
 * _spec.
 */
#include "part_costume.h"

#include <cmath>

#include "core/text_colors.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dialog_skin.h"
#include "events/screens/dialog_season_spring.h"
#include "growth/wardrobe.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(PartCostume)

void PartCostume::OnCreated() {
    // Looks the page up at each click, so the cell need not be below it yet when it is created.
    auto wardrobe = [this] { return GetNode().FindAbove<DialogSkin>(); };
    _card->OnTryOn([=, this] { wardrobe()->OnClickCell(*_spec); });
    _btnEq->OnClick([=, this] { wardrobe()->OnClickEq(*_spec); });
    _btnUnEq->OnClick([=, this] { wardrobe()->OnClickUnEq(*_spec); });
    _btnBuy->OnClick([=, this] { wardrobe()->OnClickShowBuyDialog(*_spec); });
    _btnEvent->OnClick([this] { OnClickGotoEventCostume(); });
}

void PartCostume::Init(const SkinSpecData& spec) {
    // Only the address is kept, so the row must outlive its use here.
    _spec = &spec;
    _card->Show(spec);

    Group shown = GroupToShow();
    for (Group group : {Worn, Owned, OnOffer, InEvent}) _goRightRoot[group]->SetActive(group == shown);
    if (shown == OnOffer) ShowTask();
}

PartCostume::Group PartCostume::GroupToShow() const {
    // Ownership is asked first, so an event costume that is already owned can be worn like any
    // other.
    if (Wardrobe::IsOwned(*_spec)) return Wardrobe::IsWorn(*_spec) ? Worn : Owned;
    return Wardrobe::IsEventSkin(*_spec) ? InEvent : OnOffer;
}

void PartCostume::ShowTask() {
    float progress = Wardrobe::TaskProgress(*_spec);
    // Rounds to one decimal: 0.4567 becomes 457 and then 45.7, while 0.5 prints as 50 without a
    // decimal.
    float percent = std::round(progress * 1000) / 10;
    _sldTask->SetValue(progress);
    _txtMission->Set(
        ToLocalizedString("skin_disscountMissionPer", Green(Utils::LocalNumber(fmt::format("{:g}", percent)) + "%")));
}

void PartCostume::OnClickGotoEventCostume() const {
    int stage = SpecDataController::GetOptionValue("EVENT_SPRING_UNLOCK_STAGE");
    // Below the unlock stage only the alert appears, and the hero's dialog stays open.
    if (PlayerDataController::Instance()->GetBestStage() < uint64_t(stage))
        return GameUIController::ShowAlertText(ToLocalizedString("alert_unlock_stage", stage));

    auto dialogs = DialogManager::Instance();
    dialogs->Close(DialogType::DialogRole);

    auto& fair = *dialogs->GetDialog<DialogSeasonSpring>(DialogType::DialogSeasonSpring);
    fair.Open();
    fair.GotoView(eEventMenuType::EXCHANGE);
    fair.GotoExchangeTab(_spec->weapon_type, _spec->type);
}
}
