#include "card_upgrade.h"

#include <algorithm>

#include "analytics/button_log.h"
#include "core/main_controller.h"
#include "data/save/cards/monster_card_data_set.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "stats/role_stat_system.h"

namespace Orvane::CardUpgrade {
namespace {
// The presets of the masters' trials count like any other.
bool IsWorn(const MonsterCard& card) {
    return std::ranges::any_of(PlayerDataController::Instance()->GetPlayerData().cardPresets,
                               [&](auto& preset) { return card.IsEquipped(preset->presetId); });
}

// Those that are worn come last.
template <class MayUse> MonsterCards FirstLike(const MonsterCard& target, const MonsterCards& cards, MayUse mayUse) {
    MonsterCards alike;
    std::ranges::copy_if(cards, std::back_inserter(alike),
                         [&](auto& card) { return card.get() != &target && card->IsLike(target) && mayUse(*card); });
    std::ranges::stable_partition(alike, [](auto& card) { return !IsWorn(*card); });
    if (alike.size() > MaterialCount) alike.resize(MaterialCount);
    return alike;
}

void Merge(MonsterCard& target, const MonsterCards& materials) {
    auto player = PlayerDataController::Instance();
    for (auto& material : materials) {
        for (auto& preset : player->GetPlayerData().cardPresets)
            std::ranges::replace(preset->equippedCardUIDs, material->uid, target.uid);
        player->RemoveMonsterCard(material);
    }
    target.Upgrade();
}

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

    std::ranges::stable_sort(candidates, {}, [&](auto& card) {
        return std::tuple(!card->IsEquipped(presetId), !IsWorn(*card), std::ranges::count(upgraded, card) > 0);
    });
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
    for (int step = 0; step < MonsterCard::MAX_GRADE * MonsterCard::MAX_STAR; ++step) {
        int grade = step / MonsterCard::MAX_STAR + 1, star = step % MonsterCard::MAX_STAR + 1;
        MonsterCards candidates = CandidatesOf(grade, star, cards, presetId, upgraded);
        while (candidates.size() > MaterialCount) {
            auto target = candidates.front();
            candidates.erase(candidates.begin());

            auto materials = FirstLike(*target, candidates, [&](auto& card) { return !card.IsEquipped(presetId); });
            if (materials.size() < MaterialCount) continue;

            Merge(*target, materials);
            upgraded.push_back(target);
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
