#include "shop_product.h"

#include <algorithm>

#include "core/dates.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/timer.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "data/save/stored_values.h"
#include "data/tables/spec_data_controller.h"
#include "engine/game_loop.h"

namespace Orvane {
namespace {
constexpr int equipmentSeriesEnd = 27;

std::string TextIn(int seconds) {
    return Utils::ConvertDateTimeToString(Timer::Time() + std::chrono::seconds(seconds));
}

int Option(std::string_view key) { return SpecDataController::Instance()->GetOptionValue(key); }

// Takes one of the packs out of the list; 0 when none is left.
int Draw(std::vector<const ShopSpecData*>& packs) {
    if (packs.empty()) return 0;
    auto drawn = packs.begin() + GameLoop::Get().random.Range(0, static_cast<int>(packs.size()));
    const ShopSpecData& pack = **drawn;
    packs.erase(drawn);
    if (pack.item_1 == "costume")  // one of them is enough
        std::erase_if(packs, [](auto* other) { return other->item_1 == "costume"; });
    return pack.id;
}
}

void ShopProduct::LevelPackReceive(int id, int packType) {
    if (packType == 1) AddOnce(_levelPackStep, id);
    if (packType == 2) AddOnce(_levelPackStep2, id);
}

bool ShopProduct::IsLevelPackReceived(int id, int packType) const {
    if (packType != 1 && packType != 2) return true;
    return std::ranges::count(packType == 1 ? _levelPackStep : _levelPackStep2, id);
}

void ShopProduct::CardPackReceive(int id, int packType) {
    if (packType == 1) AddOnce(_cardPackStep, id);
}

bool ShopProduct::IsCardPackReceived(int id, int packType) const {
    return packType != 1 || std::ranges::count(_cardPackStep, id);
}

DateTime ShopProduct::GetRandPackEndTime(bool updateCheck) {
    if (updateCheck) UpdatePackageTime();
    return MomentOf(_randPackEndTime);
}

void ShopProduct::UpdatePackageTime() {
    if (!_randPackEndTime.empty() && MomentOf(_randPackEndTime) < Timer::Time()) ResetPackTime();
}

void ShopProduct::BeginPackTime() {
    _randPackEndTime = TextIn(Option("SHOP_PACK_TIMER"));
    if (!_randPackEquipmentId) _randPackEquipmentId = GameLoop::Get().random.Range(1, equipmentSeriesEnd);
}

void ShopProduct::TellNewPacks() const {
    auto player = PlayerDataController::Instance();
    for (int place = 1; place <= NotificationPath::TimePackCount && player->Option().shopOpened; ++place)
        MainController::Instance()->SetNotification(NotificationPath::TimePack(place), true);
    player->OnNewTimePacks.Raise();
}

void ShopProduct::ResetPackTime() {
    BeginPackTime();
    constexpr int noPack = 0;
    bool isMatePackInTurn = _matePackBuy == 1;
    auto packs = SpecDataController::Instance()->GetShopTimeProductSpecData(
        "timePack", _eqPurchaseComplte1, _eqPurchaseComplte2, noPack, noPack, isMatePackInTurn);
    _randPackId1 = Draw(packs);
    _randPackId2 = Draw(packs);
    _packPurchaseComplete1 = _packPurchaseComplete2 = _randPackCostumeId = 0;
    TellNewPacks();
}

void ShopProduct::FirstUserSetting() {
    if (!_randPackEndTime.empty()) return;
    BeginPackTime();
    _randPackId1 = Option("SHOP_FIRST_PACK1");
    _randPackId2 = Option("SHOP_FIRST_PACK2");
    TellNewPacks();
}

DateTime ShopProduct::GetAdEqEndTime() const { return MomentOf(_adEqEndTime); }

DateTime ShopProduct::GetAdGemEndTime() const { return MomentOf(_adGemEndTime); }

DateTime ShopProduct::GetAdEventSpringEndTime() const { return MomentOf(_adEventSpringEndTime); }

void ShopProduct::ResetAdEqTime(int seconds) { _adEqEndTime = TextIn(seconds); }

void ShopProduct::ResetAdGemTime(int seconds) { _adGemEndTime = TextIn(seconds); }

void ShopProduct::ResetAdEventProductTime(int seconds) { _adEventSpringEndTime = TextIn(seconds); }

bool ShopProduct::IsAdEventProductEndTimeCheck() const { return GetAdEventSpringEndTime() < Timer::Time(); }
}
