#include "card_upgrade.h"

#include <algorithm>

#include "analytics/button_log.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "stats/role_stat_system.h"

namespace Orvane::CardUpgrade {
namespace {
template <class MayUse> MonsterCards FirstLike(const MonsterCard& target, const MonsterCards& cards, MayUse mayUse) {
    MonsterCards materials;
    for (auto& card : cards) {
        if (card.get() != &target && card->IsLike(target) && mayUse(*card)) materials.push_back(card);
        if (materials.size() == MaterialCount) break;
    }
    return materials;
}

void Merge(MonsterCard& target, const MonsterCards& materials) {
    for (auto& material : materials) PlayerDataController::Instance()->RemoveMonsterCard(material);
    target.Upgrade();
}

// A card that is worn gives more from now on.
void FinishMerging(const std::string& button) {
    MainController::Instance()->GetRoleStatSystem().UpdateMonsterCardSystem();
    PlayerDataController::Instance()->AppendSave();
    GameEventDataContainer::LogButtonInteractionDetail(button, "monster_card", "upgrade");
}

// Those that have risen already come last.
MonsterCards CandidatesOf(int grade, const MonsterCards& cards, const MonsterCards& upgraded) {
    MonsterCards candidates;
    for (auto& card : cards)
        if (card->grade == grade && !card->IsMaxValue() && card->IsOwned()) candidates.push_back(card);

    std::ranges::stable_sort(candidates, {}, &MonsterCard::star);
    std::ranges::stable_partition(candidates, [&](auto& card) { return std::ranges::count(upgraded, card) == 0; });
    return candidates;
}
}

MonsterCards FindMaterials(const MonsterCard& target) {
    if (!target.IsOwned() || target.IsMaxValue()) return {};
    return FirstLike(target, PlayerDataController::Instance()->GetMonsterCards(), [](auto&) { return true; });
}

bool Upgrade(MonsterCard& target) {
    MonsterCards materials = FindMaterials(target);
    if (materials.size() < MaterialCount) return false;

    Merge(target, materials);
    FinishMerging("upgrade_monster_card");
    return true;
}

MonsterCards AutoUpgrade(const MonsterCards& cards, int presetId) {
    MonsterCards upgraded;
    for (int grade = 1; grade <= MonsterCard::MAX_GRADE; ++grade) {
        MonsterCards candidates = CandidatesOf(grade, cards, upgraded);
        while (candidates.size() > MaterialCount) {
            auto target = candidates.front();
            candidates.erase(candidates.begin());

            auto materials = FirstLike(*target, candidates, [&](auto& card) { return !card.IsEquipped(presetId); });
            if (materials.size() < MaterialCount) continue;

            Merge(*target, materials);
            upgraded.push_back(target);
            if (!target->IsMaxValue()) candidates.push_back(target);
            for (auto& material : materials) {
                std::erase(candidates, material);
                std::erase(upgraded, material);
            }
        }
    }

    if (!upgraded.empty()) FinishMerging("auto_upgrade_monster_card");
    return upgraded;
}

bool CanAutoUpgrade(const MonsterCards& cards, int presetId) {
    auto mayUse = [presetId](auto& card) { return !card.IsEquipped(presetId); };
    return std::ranges::any_of(cards, [&](auto& card) {
        return card->IsOwned() && !card->IsMaxValue() && FirstLike(*card, cards, mayUse).size() == MaterialCount;
    });
}
}
