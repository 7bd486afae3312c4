// What the game relies on in the tables of VIP levels and the season pass.
#include "../rules.h"
#include "rewards/reward_data.h"

namespace Orvane {
namespace {
// A reward and its count as season pass and VIP rows write them: the count may be an id.
bool IsPassReward(const Checks& check, const std::string& word, int count) {
    // A box carries its id in the word itself: "mateCage1201" is cut after its 8 letters and 1201
    // is looked up. The count plays no part here.
    if (word.starts_with("mateCage")) {
        int box = 0;
        // ReadCell answers true if the text is no number, so the lookup runs only with an id that
        // was read.
        return !ReadCell(std::string_view(word).substr(8), box) && RowOf<&CageSpecData::id>(check.spec.spec_cage)(box);
    }
    switch (Utils::GetStringToItemType(word)) {
        // A box counts only in the form with its id, which was handled above. The bare type does
        // not say which box is meant.
        case eItemType::None:
        case eItemType::Cage:
            return false;
        // Here the count is the id of the skin, not a number of pieces.
        case eItemType::Skin:
            return RowOf<&SkinSpecData::id>(check.spec.spec_skin)(count);
        case eItemType::Eq:
            // Whole thousands from 1000 to 5000 are accepted without a lookup. Other numbers, such
            // as 3001, must be the id of an equipment row.
            return (count % 1000 == 0 && Between(1000, 5000)(count)) ||
                   RowOf<&EquipmentSpecData::id>(check.spec.spec_equipment)(count);
        default:
            return count > 0;
    }
}
}

// Goes through VIP levels, season passes, daily rewards and notes. VIP and season rows both judge
// their rewards with IsPassReward, while daily rewards use IsReward, as they are plain words.
void CheckVipAndSeasons(Checks& check) {
    const auto& spec = check.spec;
    using Vip = VipSpecData;
    constexpr auto noReward = "is no reward with this count";
    check.Numbered(spec.spec_vip);
    check.Cells<&Vip::condition_1>(spec.spec_vip, AtLeast(1), "must be above 0");
    check.Cells<&Vip::stat_1, &Vip::stat_2, &Vip::stat_3>(
        spec.spec_vip, IfAny([](std::string_view key) { return IsStat(key) || key == "desc_preview_ad"; }),
        "is no stat");
    for (const auto& row : spec.spec_vip) {
        if (!IsPassReward(check, row.reward_1, row.reward_1_cnt)) check.Wrong(row, row.reward_1, noReward);
        if (!IsPassReward(check, row.reward_2, row.reward_2_cnt)) check.Wrong(row, row.reward_2, noReward);
        if (!IsPassReward(check, row.reward_3, row.reward_3_cnt)) check.Wrong(row, row.reward_3, noReward);
        // Pairs of member pointers let one loop handle the three stats together with their values.
        for (auto [stat, value] : {std::pair{&Vip::stat_1, &Vip::stat_value_1},
                                   {&Vip::stat_2, &Vip::stat_value_2},
                                   {&Vip::stat_3, &Vip::stat_value_3}}) {
            // The two conditions must agree, so both mistakes are caught: a stat with -999, and a
            // value without a stat.
            if ((row.*stat).empty() != (row.*value == -999))
                check.Wrong(row, row.*value, "must be -999 where there is no benefit, and only there");
            // The attack stats have texts of their own: "attack_damage" looks for
            // "vip_attack_damage_vip", while "ad_remove" looks for "vip_ad_remove".
            bool isAttack = row.*stat == "attack_damage" || row.*stat == "attack_damage_per";
            if (!(row.*stat).empty()) check.Text(row, row.*stat, "vip_" + row.*stat + (isAttack ? "_vip" : ""), 1);
        }
    }
    if (!spec.spec_vip.empty() && spec.spec_vip.size() != 20)
        check.Missing(fmt::format("spec_vip: {} of 20 levels", spec.spec_vip.size()));
    if (!spec.spec_vip.empty() && std::ranges::none_of(spec.spec_vip, [](auto& row) {
            return row.stat_1 == "ad_remove" || row.stat_2 == "ad_remove" || row.stat_3 == "ad_remove";
        }))
        check.Missing("spec_vip: no level gives ad_remove, so no advertisement ever pays");

    using Step = SeasonPassSpecData;
    // Each value of sorting is one season, and its steps are checked in the order of the table.
    for (const auto& [season, steps] : GroupsOf(spec.spec_season_pass, &Step::sorting)) {
        if (steps.size() != 34)
            check.Wrong(*steps[0], steps[0]->sorting, fmt::format("has {} steps instead of 34", steps.size()));
        // The last step is left out, because its condition must be 0 and could not rise. With 34
        // steps, i runs from 1 to 32.
        for (size_t i = 1; i + 1 < steps.size(); ++i)
            if (steps[i]->condition <= steps[i - 1]->condition)
                check.Wrong(*steps[i], steps[i]->condition, "is not above the step before it");
        if (steps.back()->condition != 0)
            check.Wrong(*steps.back(), steps.back()->condition, "must be 0: the screens show the chest from there on");
        for (auto step : steps) {
            if (!IsPassReward(check, step->free_reward, step->free_reward_cnt))
                check.Wrong(*step, step->free_reward, noReward);
            if (!IsPassReward(check, step->payed_reward, step->payed_reward_cnt))
                check.Wrong(*step, step->payed_reward, noReward);
        }
    }

    using Day = DailyRewardSpecData;
    check.Numbered(spec.spec_daily_reward);
    check.Cells<&Day::item_1>(spec.spec_daily_reward, IsReward, "is no reward");
    if (!spec.spec_daily_reward.empty() && spec.spec_daily_reward.size() != 7)
        check.Missing(fmt::format("spec_daily_reward: {} of 7 days", spec.spec_daily_reward.size()));

    using Note = NoteSpecData;
    check.Unique<&Note::id>(spec.spec_note);
    check.Cells<&Note::en_title, &Note::en_desc>(
        spec.spec_note, [](auto& text) { return !text.empty(); }, "may not be empty");
}
}
