// A package that is bought once and pays step by step: gems as the hero's level grows, or tickets as his best stage
// does. Its steps stand in the options, and count from 1.
#pragma once
#include <cstdint>
#include <string_view>

#include "rewards/reward_data.h"

namespace Orvane {

struct StepPackage {
    enum class Kind { Level, Card };

    Kind kind = Kind::Level;
    int packType = 1;  // the second level package follows the first

    int CountSteps() const;
    int Needs(int step) const;  // a level or a stage; 0 before the first step
    int64_t Reached() const;
    RewardData RewardOf(int step) const;
    int Total() const;

    bool IsShown() const;  // its turn has come, and some step is not claimed yet
    bool IsPurchased() const;
    bool IsReceived(int step) const;
    bool CanClaim(int step) const;
    int ReceiveAmount() const;  // of all steps that can be claimed

    // They pay and show it, or do nothing where nothing can be claimed.
    void Claim(int step) const;
    void ClaimAll() const;

private:
    int Option(std::string_view name) const;
    RewardData Goods(int count) const;
    bool HasStepsLeft() const;
    void Record(int step) const;
    void Pay(int count, const std::string& where) const;
};
}
