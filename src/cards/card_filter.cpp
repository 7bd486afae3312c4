#include "card_filter.h"

#include <algorithm>

namespace Orvane {
namespace {
int RankOf(const MonsterCard& card, int presetId) {
    constexpr int equipped = 999'999, perGrade = 1'000, perStar = 100;
    return (card.IsEquipped(presetId) ? equipped : 0) + card.grade * perGrade + card.star * perStar - card.monsterType;
}
}

bool CardFilter::Passes(const MonsterCard& card) const {
    return (weaponId == All || card.HasSynergy(weaponId)) && (areaId == All || card.HasSynergy(areaId));
}

MonsterCards CardFilter::Sort(const MonsterCards& cards, int presetId) const {
    using Ranked = std::pair<int, std::shared_ptr<MonsterCard>>;
    std::vector<Ranked> ranked;
    for (auto& card : cards)
        if (Passes(*card)) ranked.emplace_back(RankOf(*card, presetId), card);
    std::ranges::stable_sort(ranked, std::greater(), &Ranked::first);

    MonsterCards sorted;
    for (auto& [rank, card] : ranked) sorted.push_back(std::move(card));
    return sorted;
}
}
