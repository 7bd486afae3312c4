#include "master_band.h"

#include "core/main_controller.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {

int Utils::GetMasterBand() {
    constexpr int lastOfFirst = 2, lastOfSecond = 8;
    int level = MainController::Instance()->session._masterDungeonLevel;
    return level <= lastOfFirst ? 1 : level <= lastOfSecond ? 2 : 3;
}

int Utils::GetMasterOption(std::string_view stem) {
    return SpecDataController::GetOptionValue(fmt::format("{}_LEVEL_{}", stem, GetMasterBand()));
}

int64_t Utils::PercentOf(int64_t whole, int percent) {
    return int64_t(std::min<__int128_t>(__int128_t(whole) * percent / 100, INT64_MAX));
}
}
