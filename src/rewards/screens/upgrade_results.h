// What an auto-upgrade has brought, be it equipment, mates or cards: those that have risen, the last one first.
#pragma once
#include <ranges>

#include "core/texts.h"
#include "ui/game_ui_controller.h"

namespace Orvane {

template <class Record>
void ShowUpgradeResults(eRewardDialogType layout, const std::vector<std::shared_ptr<Record>>& risen) {
    constexpr size_t mostShown = 20;

    RewardDatas results;
    for (const auto& record : risen | std::views::reverse | std::views::take(mostShown))
        results.push_back(RewardData::From(*record));
    GameUIController::ShowReward(layout, ToLocalizedString("auto_upgrade_result"), "", std::move(results));
}
}
