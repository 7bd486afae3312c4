// Training: the player spends all his gold, on attack first, and lets health and its recovery follow.
#include "data/save/growth/reinforce_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "player/player.h"

namespace Orvane {
namespace {
struct Training {
    const char* stat;
    size_t row;
    uint64_t reluctance;  // it has to be so many times cheaper than attack
};

constexpr Training trainings[] = {{"attack_damage", 0, 1}, {"hp", 2, 2}, {"hp_recover_rate", 3, 4}};

uint64_t CostOf(const Training& training) {
    return PlayerDataController::Instance()
        ->GetReinforceDataSet()
        .Get(training.stat)
        .GetLevelUpCost(CurrencyType::GOLD);
}

Training NextTraining() {
    return std::ranges::min(trainings, {}, [](const Training& one) { return CostOf(one) * one.reluctance; });
}

bool CanAffordTraining(const Player&) {
    return PlayerDataController::Instance()->GetCurrency(CurrencyType::GOLD) >= CostOf(NextTraining());
}

// A key that is held buys ever faster.
bool IsWorthHolding(uint64_t cost) {
    constexpr uint64_t manyLevels = 300;
    return PlayerDataController::Instance()->GetCurrency(CurrencyType::GOLD) >= manyLevels * cost;
}

bool WantsToTrain(const Player& player) { return CanAffordTraining(player) && player.IsShown("_goReinforce"); }

void Train(Player& player) {
    constexpr int mostTaps = 60;
    constexpr double holdSeconds = 5;

    player.GoTo(DialogType::DialogReinforce);
    for (int taps = 0; taps < mostTaps && CanAffordTraining(player); ++taps) {
        Training training = NextTraining();
        uint64_t cost = CostOf(training);

        player.Tap("DialogReinforce/_levelUp", training.row);
        if (IsWorthHolding(cost))
            player.Hold(fmt::format("DialogReinforce/reinforceUIElements[{}]/_levelUp", training.row), holdSeconds);
        if (CostOf(training) == cost) throw std::runtime_error(fmt::format("{} does not rise", training.stat));
    }
}

bool IsTrainingOpen(const Chronicle&) { return PlayerDataController::Instance()->Option().reinforceOpened; }

const Taught growth({
    .ways = {{DialogType::DialogReinforce, {"_goReinforce"}}},
    .habits = {{"trains", Urge::Grow, 45, WantsToTrain, Train}},
    .milestones = {{"training_open", IsTrainingOpen}},
});
}
}
