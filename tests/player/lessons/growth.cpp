// Training: the player spends all his gold on what adds most for its price.
#include <cmath>

#include "data/save/growth/reinforce_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "player/player.h"
#include "stats/role_stat_system.h"

namespace Orvane {
namespace {
struct Training {
    const char* stat;
    size_t row;
    double worth;                // of as much again as he has
    double (*has)(const Stat&);  // in levels
};

// What hits harder comes first; the other three only have to keep up.
constexpr Training trainings[] = {
    {"attack_damage", 0, 1, [](const Stat& hero) { return double(hero.attack_damage); }},
    {"ability_damage", 1, .3, [](const Stat& hero) { return 100. + hero.ability_damage; }},
    {"hp", 2, .25, [](const Stat& hero) { return double(hero.hp) / 10; }},
    {"hp_recover_rate", 3, .05, [](const Stat& hero) { return double(hero.hp_recover_rate); }},
    {"defense", 4, .05, [](const Stat& hero) { return double(hero.defense); }},
};
constexpr size_t AbilityDamage = 1;  // its row

uint64_t CostOf(const Training& training) {
    return PlayerDataController::Instance()
        ->GetReinforceDataSet()
        .Get(training.stat)
        .GetLevelUpCost(CurrencyType::GOLD);
}

Training NextTraining(const Player& player) {
    auto reluctance = [&](const Training& one) {
        if (player.overlooksAbilityDamage && one.row == AbilityDamage) return HUGE_VAL;
        return double(CostOf(one)) * one.has(HeroStat()) / one.worth;
    };
    return std::ranges::min(trainings, {}, reluctance);
}

bool CanAffordTraining(const Player& player) {
    return PlayerDataController::Instance()->GetCurrency(CurrencyType::GOLD) >= CostOf(NextTraining(player));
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
        Training training = NextTraining(player);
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
