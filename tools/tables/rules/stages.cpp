// What the game relies on in the tables of stages.
#include "../rules.h"
#include "engine/base/enum_names.h"
#include "rewards/reward_data.h"

namespace Orvane {

// Checks the waves and the boss waves with their rewards. Ordinary waves are numbered without gaps
// and never lose hp, while boss rows pick out rising multiples of 5. Rewards point to item types
// or to boxes of spec_cage.
void CheckStages(Checks& check) {
    const auto& spec = check.spec;
    using Wave = WaveSpecData;
    check.Numbered(spec.spec_wave);
    check.Rows<&Wave::wave>(spec.spec_wave, [](auto& row) { return row.wave == row.id; }, "must be the same as the id");
    check.Cells<&Wave::hp, &Wave::atk>(spec.spec_wave, AtLeast(1), "must be above 0");
    // Equal hp is allowed, so 100, 100, 120 passes and 100, 90 does not.
    check.Neighbours<&Wave::hp>(
        spec.spec_wave, [](auto& last, auto& row) { return last.hp <= row.hp; }, "is less than in the wave before");

    using Map = WaveRewardSpecData;
    const auto& map = spec.spec_wave_reward;
    check.Numbered(map);
    check.Neighbours<&Map::wave>(
        map, [](auto& last, auto& row) { return last.wave < row.wave; }, "is not above the row before it");
    check.Cells<&Map::wave>(
        map, [](int wave) { return wave % 5 == 0; }, "must be a multiple of 5: others have no boss");
    check.Cells<&Map::monster_id>(map, Between(1, 7), "must be 1 to 7");
    check.Cells<&Map::hp, &Map::atk>(map, AtLeast(1), "must be above 0");
    auto isBox = RowOf<&CageSpecData::id>(spec.spec_cage);
    // The number alone tells what is meant: above 1000 it is a box id, otherwise the value of an
    // item type, which must have a name.
    check.Cells<&Map::reward_1, &Map::reward_2, &Map::reward_3, &Map::reward_4>(
        map,
        [&](int reward) { return reward > 1000 ? isBox(reward) : !NameOf(static_cast<eItemType>(reward)).empty(); },
        "is neither an item type nor a mate box");
    // The check is skipped if the option gives 0. More rows than the map shows are fine.
    if (int size = OptionOf(check, "WORLD_MAP_SIZE"); !map.empty() && size && std::ssize(map) < size)
        check.Missing(fmt::format("spec_wave_reward: {} rows, but WORLD_MAP_SIZE is {}", map.size(), size));
    check.Has<&Map::reward_2>(map, "spec_wave_reward, reward_2 (the box that introduces mates)", std::vector{9999});
}
}
