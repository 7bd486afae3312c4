#include "vip_info.h"

#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/numbers.h"

namespace Orvane {
namespace {
int PointsForLevel(int level) { return SpecDataController::Instance()->GetVipSpecData(level)->condition_1; }
}

bool VipInfo::IsVipMaxLevel() const {
    return _obscuredVip >= SpecDataController::Instance()->GetVipSpecDataLength() - 1;
}

Task<> VipInfo::AddPoint(int point) {
    auto player = PlayerDataController::Instance();
    _accumulatedPoint = Plus(_accumulatedPoint, point);
    if (IsVipMaxLevel() || !player->IsSeasonPassOpen()) co_return;
    player->OnUpdateVipPoint.Raise();
    _obscuredPoint = Plus(_obscuredPoint, point);
    player->OnGetVipPoint.Raise(point);
    co_await ProcessLevelUp();
    player->OnUpdateVipPoint.Raise();
}

Task<> VipInfo::ProcessLevelUp() {
    auto player = PlayerDataController::Instance();
    while (!IsVipMaxLevel() && _obscuredPoint >= PointsForLevel(_obscuredVip + 1)) {
        _obscuredPoint -= PointsForLevel(++_obscuredVip);
        player->OnVipLevelUp.Raise(_obscuredVip);
        co_await player->OnUpdateVipStats.Raise();
    }
}

void VipInfo::InitAccumulated() {
    _obscuredVip = std::max(_obscuredVip, 0);  // it is an index into the table
    if (_accumulatedPoint) return;

    int highest = std::min(_obscuredVip, SpecDataController::Instance()->GetVipSpecDataLength());
    for (int level = 1; level <= highest; ++level) _accumulatedPoint = Plus(_accumulatedPoint, PointsForLevel(level));
}
}
