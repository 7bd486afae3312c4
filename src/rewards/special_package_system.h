// Special packages: offers for a limited time that come with what the player does. Whoever has a reason for one sends
// SpecialPacakgeEvent::Enroll, as often as he likes: each is made once, when it may begin. The save has one record for
// each product.
#pragma once
#include <functional>

#include "data/save/game_play_data.h"
#include "data/tables/shop_rows.h"
#include "engine/time/event.h"
#include "reward_data.h"

namespace Orvane {

class SpecialPackageSystem {
public:
    using History = GamePlayData::SpecialPackageHistory;
    using Histories = std::vector<std::shared_ptr<History>>;

    void InitializeSystem();
    void ActiveExpiredCheck();  // those that are over stop running

    bool MayBegin(SpecialPackageType type) const;  // the player can pay it, and no other runs
    bool IsActiveSpecialPack(SpecialPackageType type) const;
    static void OpenSpecialPackage(SpecialPackageType type);  // at the player's wish

    // With the goods of any product: the offer that has sold them is over for good.
    void ClaimReward(const ShopSpecData& row);

    Histories CurrentActivated;
    Histories Expired;  // run out, or bought

private:
    void RefreshData();
    void OnEnrollPackageEvent(SpecialPackageType type);
    static void OpenSpecialPackageDialog(SpecialPackageType type, bool firstOpen);

    Subscription _enrolments;
};
}
