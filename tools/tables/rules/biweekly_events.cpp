// What the game relies on in the tables of the events of every two weeks.
#include "../rules.h"

namespace Orvane {

// Checks the events first, then their prizes, then the daily rewards, passes and shops, and last
// the texts of their themes. Event 1 is about equipment and event 2 about mates, and the rules for
// prizes depend on this.
void CheckBiweeklyEvents(Checks& check) {
    const auto& spec = check.spec;
    using Event = BiweeklyEventSpecData;
    const auto& events = spec.spec_biweekly_event;
    check.Unique<&Event::id>(events);
    check.Cells<&Event::event_id>(events, Between(1, 2), "must be 1 (equipment) or 2 (mates)");
    check.Cells<&Event::event_start, &Event::event_end>(events, IsDate, dateForm);
    // Compares the dates as texts, which works because the form checked above has a fixed width
    // and runs from year to second. An event that ends the moment it starts is told too.
    check.Rows<&Event::event_end>(
        events, [](auto& row) { return row.event_start < row.event_end; }, "is before the start");
    // The events must stand in the order of time and must not overlap. One may start at the very
    // moment at which the one above it ends.
    check.Neighbours<&Event::event_start>(
        events, [](auto& last, auto& row) { return last.event_end <= row.event_start; },
        "is before the end of the event above");

    using Prize = BiweeklyEventMinigameSpecdata;
    const auto& prizes = spec.spec_biweekly_event_minigame;
    // These prizes belong to one kind of event only, while those in drawn and the ordinary rewards
    // may stand in both.
    const Words ofEquipment = {"pick_ss_eq", "equipmentS"}, ofMates = {"pick_ss_mate", "mateS"};
    const Words drawn = {"randomCageG", "randomMonsterCardC3", "randomMonsterCardC2", "randomMateA"};
    check.Unique<&Prize::event_id, &Prize::reward_tier, &Prize::reward_id>(prizes);
    check.Cells<&Prize::probability>(prizes, [](float weight) { return weight > 0; }, "must be above 0");
    for (const auto& row : prizes) {
        // Looks for the prizes of the opposite kind: in event 1 a "pick_ss_mate" is wrong although
        // the word itself is known.
        bool isOther = (row.event_id == 1 ? ofMates : ofEquipment).contains(row.reward_type);
        bool isKnown = ofEquipment.contains(row.reward_type) || ofMates.contains(row.reward_type) ||
                       drawn.contains(row.reward_type) || IsReward(row.reward_type);
        if (isOther || !isKnown) check.Wrong(row, row.reward_type, "is no prize of this event");
    }
    std::map<std::pair<int, int>, int> tiers;
    for (const auto& row : prizes) ++tiers[{row.event_id, row.reward_tier}];
    // An empty table is already noted as a gap, so it is not told again for each tier.
    if (!prizes.empty())
        for (int event : {1, 2})
            for (auto [tier, least] : {std::pair{1, 1}, {2, 4}, {3, 1}})
                if (tiers[{event, tier}] < least)
                    check.Missing(fmt::format("spec_biweekly_event_minigame: event {} needs {} prizes of tier {}",
                                              event, least, tier));

    // Days, steps and offers are counted by their place within the event.
    auto counted = [&](const auto& table, auto eventId) {
        // GroupsOf keeps the order of the table within each event, so ids start again at 1 for
        // each event, and rows of different events may be mixed. If the ids of an event are 1, 2,
        // 4, the third row is told that it must be 3.
        for (const auto& [event, rows] : GroupsOf(table, eventId))
            for (size_t i = 0; i < rows.size(); ++i)
                if (rows[i]->id != static_cast<int>(i) + 1)
                    check.Wrong(*rows[i], rows[i]->id, fmt::format("must be {}, its place in the event", i + 1));
    };
    counted(spec.spec_biweekly_daily_reward, &BiweeklyEventDailyRewardSpecData::event_id);
    counted(spec.spec_biweekly_event_pass, &BiweeklyEventPassSpecData::event_id);
    counted(spec.spec_biweekly_event_shop, &BiweeklyEventShopSpecData::event_id);
    using Pass = BiweeklyEventPassSpecData;
    check.Cells<&Pass::free_reward_type, &Pass::payed_reward_type>(spec.spec_biweekly_event_pass, IsReward,
                                                                   "is no reward");
    check.Cells<&BiweeklyEventDailyRewardSpecData::reward_type>(spec.spec_biweekly_daily_reward, IsReward,
                                                                "is no reward");
    // The shop of an event sells only what spec_shop knows, so shop_id must be the id of a row
    // there.
    check.Cells<&BiweeklyEventShopSpecData::shop_id>(spec.spec_biweekly_event_shop,
                                                     RowOf<&ShopSpecData::id>(spec.spec_shop), "is no product");

    using Theme = BiweeklyEventLocalizeSpecData;
    check.Unique<&Theme::key_id>(spec.spec_biweekly_event_localize);
    // These keys are needed by name, and each of their rows is then checked for both themes.
    check.Has<&Theme::key_id>(spec.spec_biweekly_event_localize, "spec_biweekly_event_localize",
                              std::vector<std::string>{"reward_title", "alert_chest_need_point",
                                                       "pass_chest_description", "billboard_alert_need_currency",
                                                       "dialog_board_info_description", "currency_name", "point_name"});
    for (const auto& row : spec.spec_biweekly_event_localize) {
        // The cell is itself the key of a text, so it is passed both as the value to tell and as
        // the text to look for.
        check.Text(row, row.key_stone, row.key_stone, 3);
        check.Text(row, row.key_firefly, row.key_firefly, 3);
    }
}
}
