#include "special_package_system.h"

#include "analytics/game_event_manager.h"
#include "analytics/thinking_analytice_custom.h"
#include "core/event_manager.h"
#include "core/texts.h"
#include "core/timer.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "offers/due_offers.h"
#include "offers/screens/dialog_special_package.h"
#include "shop/store_service.h"
#include "stage/screens/hud_keys.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {
GamePlayData& OfferRecords() { return PlayerDataController::Instance()->GetGamePlayData(); }

bool ListsOffer(const SpecialPackageSystem::Histories& offers, const std::string& pid) {
    return std::ranges::any_of(offers, [&](const auto& offer) { return offer->_id == pid; });
}

// Also one of a VIP level that the player has reached without it.
bool IsOver(const SpecialPackageSystem::History& offer) {
    auto jump = Offers::VipJumpOf(ShopSpecData::GetPackageType(offer._id));
    return offer.IsExpired() || (jump && PlayerDataController::Instance()->GetVipLevel() + 1 >= jump->afterVip);
}
}

void SpecialPackageSystem::InitializeSystem() {
    RefreshData();
    _enrolments = OrvaneGameEventManager::Instance()->RegisterEventHandler(
        SpecialPacakgeEvent::Enroll, [this](SpecialPackageType type) { OnEnrollPackageEvent(type); });
}

void SpecialPackageSystem::RefreshData() {
    CurrentActivated.clear();
    Expired.clear();

    for (const auto& offer : OfferRecords().specialPackageHistories) {
        const ShopSpecData* row = SpecDataController::Instance()->GetShoptSpecData(std::string_view(offer->_id));
        if (!row) continue;

        offer->Available = row->ad_timer;
        (IsOver(*offer) ? Expired : CurrentActivated).push_back(offer);
    }
}

// --- An offer begins

bool SpecialPackageSystem::MayBegin(SpecialPackageType type) const {
    const ShopSpecData* row = SpecDataController::Instance()->GetShoptSpecData(ShopSpecData::GetPID(type));
    bool isSold = row && row->live && StoreService::Get().CanPay(row->pid);
    return isSold && std::ranges::all_of(CurrentActivated, [](auto& offer) { return IsOver(*offer); });
}

void SpecialPackageSystem::OnEnrollPackageEvent(SpecialPackageType type) {
    std::string pid = ShopSpecData::GetPID(type);
    if (ListsOffer(CurrentActivated, pid) || ListsOffer(Expired, pid) || !MayBegin(type)) return;

    const ShopSpecData* row = SpecDataController::Instance()->GetShoptSpecData(pid);
    // One that comes back goes on with its saved record, which knows how often it has come.
    OfferRecords().AddSpecialPackageHistory(std::make_shared<History>(History{._id = pid}));
    auto offer = OfferRecords().GetSpecialPackageHistory(pid);
    offer->invokedDateTimeStr = Timer::TimeString();
    offer->Available = row->ad_timer;
    CurrentActivated.push_back(offer);

    OrvaneGameEventManager::SendEvent(SpecialPacakgeEvent::Update);
    OpenSpecialPackageDialog(type, /*firstOpen=*/true);
    if (auto keys = HudKeys::Instance()) keys->RefreshDailyRwdBtn();

    GameEventManager::SHOW_SPECIAL_PACKAGE(pid);
    ThinkingAnalyticeCustom::Pack(PlayerDataController::Instance()->GetLevel(), ToLocalizedString(row->key_name), pid,
                                  fmt::format("{:g}", row->price_value));
}

bool SpecialPackageSystem::IsActiveSpecialPack(SpecialPackageType type) const {
    std::string pid = ShopSpecData::GetPID(type);
    return std::ranges::any_of(CurrentActivated, [&](auto& offer) { return offer->_id == pid && !IsOver(*offer); });
}

void SpecialPackageSystem::OpenSpecialPackage(SpecialPackageType type) {
    OpenSpecialPackageDialog(type, /*firstOpen=*/false);
}

void SpecialPackageSystem::OpenSpecialPackageDialog(SpecialPackageType type, bool firstOpen) {
    auto dialogs = DialogManager::Instance();
    if (!dialogs) return;

    dialogs->GetDialog<DialogSpecialPackage>(DialogType::DialogSpecialPackage)->SetCurrentPackage(type, firstOpen);
    dialogs->Open(DialogType::DialogSpecialPackage);
}

// --- An offer ends

void SpecialPackageSystem::ActiveExpiredCheck() {
    auto over = std::ranges::stable_partition(CurrentActivated, [](auto& offer) { return !IsOver(*offer); });
    Expired.insert(Expired.end(), over.begin(), over.end());
    CurrentActivated.erase(over.begin(), over.end());
}

void SpecialPackageSystem::ClaimReward(const ShopSpecData& row) {
    auto offer = OfferRecords().GetSpecialPackageHistory(row.pid);
    if (!offer) return;

    GameEventManager::PURCHASE_SPECIAL_PACKAGE(row.pid);
    offer->interacted = true;
    ActiveExpiredCheck();
    OrvaneGameEventManager::SendEvent(SpecialPacakgeEvent::Update);
}
}
