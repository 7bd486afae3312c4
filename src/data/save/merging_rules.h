// What merging mates and merging cards have in common: one takes in three that are like it, first those that nobody
// wears, and rises.
#pragma once
#include <algorithm>
#include <memory>
#include <vector>

#include "player_data_controller.h"

namespace Orvane::MergingRules {

inline constexpr int MaterialCount = 3;
template <class Item> using Items = std::vector<std::shared_ptr<Item>>;

// The first of these that the target could take in, worn ones last, and none of the spared preset. Fewer where there
// are no more.
template <class Item> Items<Item> Materials(const Item& target, const Items<Item>& items, int sparedPreset = 0) {
    Items<Item> alike;
    std::ranges::copy_if(items, std::back_inserter(alike), [&](auto& item) {
        return item.get() != &target && item->IsLike(target) && !item->IsEquipped(sparedPreset);
    });
    std::ranges::stable_partition(alike, [](auto& item) { return !PlayerDataController::Instance()->IsWorn(*item); });
    if (std::ssize(alike) > MaterialCount) alike.resize(MaterialCount);
    return alike;
}

template <class Item> void Merge(Item& target, const Items<Item>& materials) {
    for (auto& material : materials) PlayerDataController::Instance()->MergeInto(target, material);
    target.Upgrade();
}

// Merges among the candidates as long as it can; the first ones rise. Gives how often. `risen` gets those that have
// risen and are still there, once for each step.
template <class Item> int MergeAll(Items<Item> candidates, int sparedPreset, Items<Item>& risen) {
    int merges = 0;
    while (std::ssize(candidates) > MaterialCount) {
        auto target = candidates.front();
        candidates.erase(candidates.begin());

        Items<Item> materials = Materials(*target, candidates, sparedPreset);
        if (std::ssize(materials) < MaterialCount) continue;

        Merge(*target, materials);
        ++merges;
        risen.push_back(target);
        for (auto& material : materials) {
            std::erase(candidates, material);
            std::erase(risen, material);
        }
    }
    return merges;
}
}
