#include "card_upgrade.h"

#include <algorithm>

#include "analytics/button_log.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "stats/role_stat_system.h"

namespace Orvane::CardUpgrade {
namespace {
// A card that is worn gives more from now on.
void FinishMerging(const std::string& button) {
    MainController::Instance()->GetRoleStatSystem().UpdateMonsterCardSystem();
    PlayerDataController::Instance()->AppendSave();
    GameEventDataContainer::LogButtonInteractionDetail(button, "monster_card", "upgrade");
}

// Those that are worn come first, so that they are the ones that rise; those that have just risen come last.
MonsterCards CandidatesOf(int grade, int star, const MonsterCards& cards, int presetId, const MonsterCards& upgraded) {
    MonsterCards candidates;
    for (auto& card : cards)
        if (card->grade == grade && card->star == star && !card->IsMaxValue() && card->IsOwned())
            candidates.push_back(card);

    auto player = PlayerDataController::Instance();
    std::ranges::stable_sort(candidates, {}, [&](auto& card) {
        return std::tuple(!card->IsEquipped(presetId), !player->IsWorn(*card), std::ranges::count(upgraded, card) > 0);
    });
    return candidates;
}
}

MonsterCards FindMaterials(const MonsterCard& target) {
    if (!target.IsOwned() || target.IsMaxValue()) return {};
    return MergingRules::Materials(target, PlayerDataController::Instance()->GetMonsterCards());
}

bool Upgrade(MonsterCard& target) {
    MonsterCards materials = FindMaterials(target);
    if (materials.size() < MaterialCount) return false;

    MergingRules::Merge(target, materials);
    FinishMerging("upgrade_monster_card");
    return true;
}

MonsterCards AutoUpgrade(const MonsterCards& cards, int presetId) {
    MonsterCards upgraded;
    for (int step = 0; step < MonsterCard::MAX_GRADE * MonsterCard::MAX_STAR; ++step) {
        int grade = step / MonsterCard::MAX_STAR + 1, star = step % MonsterCard::MAX_STAR + 1;
        MergingRules::MergeAll(CandidatesOf(grade, star, cards, presetId, upgraded), presetId, upgraded);
    }

    if (!upgraded.empty()) FinishMerging("auto_upgrade_monster_card");
    return upgraded;
}

bool CanAutoUpgrade(const MonsterCards& cards, int presetId) {
    return std::ranges::any_of(cards, [&](auto& card) {
        return card->IsOwned() && !card->IsMaxValue() &&
               MergingRules::Materials(*card, cards, presetId).size() == MaterialCount;
    });
}
}
