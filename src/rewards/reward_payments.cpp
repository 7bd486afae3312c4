#include "reward_payments.h"

namespace Orvane {

RewardDatas Utils::RewardPayments(RewardData&, const std::string&, const std::string&) {
    // TODO: pay it by its item type.
    return {};
}
}
