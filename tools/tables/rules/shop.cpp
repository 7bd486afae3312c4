// What the game relies on in the tables of the shop.
#include <cmath>

#include "../rules.h"
#include "shop/product_buy.h"

namespace Orvane {
// Checks the shop in four rounds. The first looks at single cells and at the items of each
// product. The second recomputes the labels that promise more value, from prices and contents. The
// third makes sure that each product is paid out in exactly one way, either by its event or by the
// shop. The last asks for the ids and pids that have to exist, since a missing product is not
// noticed by checks that only visit rows.
void CheckShop(Checks& check) {
    using Product = ShopSpecData;
    const auto& spec = check.spec;
    const auto& shop = spec.spec_shop;
    check.Unique<&Product::id>(shop);
    check.Rows<&Product::pid>(shop, [](auto& row) { return !row.pid.empty(); }, "may not be empty");
    // Products are looked up by pid further down, and the first match is taken, so a pid must name
    // one row.
    check.Unique<&Product::pid>(shop);
    check.Cells<&Product::price_type>(shop, Among({"iap", "gem", "gold", "ad"}), "must be iap, gem, gold or ad");
    // A tag without "vip" passes. In "vip_50" the number starts after 4 characters, and the test
    // of the size comes first because substr throws if it starts beyond the end.
    check.Cells<&Product::kr>(
        shop,
        [](std::string_view tag) { return tag.find("vip") == tag.npos || (tag.size() > 4 && IsWhole(tag.substr(4))); },
        "must be like vip_50");
    // Both dates may be left empty, for a product that is not bound to a time.
    check.Cells<&Product::start_date, &Product::end_date>(shop, IfAny(IsDate), dateForm);
    check.Cells<&Product::ad_timer>(shop, Between(0, 86399), "must be less than a day, for the clock shows no days");

    auto isBox = RowOf<&CageSpecData::id>(spec.spec_cage);
    // Each item is paired with its count, so that one loop can serve the five columns.
    const std::pair<std::string Product::*, int Product::*> items[] = {{&Product::item_1, &Product::item_cnt_1},
                                                                       {&Product::item_2, &Product::item_cnt_2},
                                                                       {&Product::item_3, &Product::item_cnt_3},
                                                                       {&Product::item_4, &Product::item_cnt_4},
                                                                       {&Product::item_5, &Product::item_cnt_5}};
    for (const auto& row : shop) {
        // In these rows the count columns hold stages or seconds, so they need not match the
        // items.
        bool countsStagesOrSeconds = row.item_1 == "stage" || row.key_name.starts_with("package_grow_up_");
        int boxes = 0, others = 0;
        for (auto [item, count] : items) {
            const auto& word = row.*item;
            // The condition picks which of the two counters goes up. They are compared after the
            // loop.
            if (!word.empty()) ++(word.starts_with("mateCage") ? boxes : others);
            // Both must be set or both empty: "gem" with 0 is reported, and so is an empty item
            // with 5.
            if (word.empty() != (row.*count == 0) && !countsStagesOrSeconds)
                check.Wrong(row, row.*count, "does not fit its item: both or neither");
            // The id follows the 8 letters of the name, so "mateCage1201" gives 1201.
            if (auto at = word.find("mateCage"); at != word.npos) {
                int box = 0;
                // A true answer of ReadCell means that no number could be read, and then the
                // lookup is skipped.
                if (ReadCell(std::string_view(word).substr(at + 8), box) || !isBox(box))
                    check.Wrong(row, word, "is no mate box");
            } else if (!word.empty() && !IsReward(word) && word != "stage" && !word.starts_with("selectable_") &&
                       !word.starts_with("card_daily_pack_time_")) {
                check.Wrong(row, word, "is no reward");
            }
        }
        // One box kind or several are fine, and so is a package without boxes; only the mixture is
        // reported.
        if (boxes && others)
            check.Wrong(row, row.item_1, "is sold with other things: a package holds only boxes or none");
        if (!row.key_name.empty()) check.Text(row, row.key_name, row.key_name);
        if (row.reward < 0 || row.product_type == "timePack") check.Text(row, row.key_name, row.key_name + "_Title");
        if (!row.price_per_local_type.empty()) check.Text(row, row.price_per_local_type, row.price_per_local_type, 1);
    }

    // The label of a large pack says how much more it holds for its money than the first of its kind.
    for (const auto& row : shop) {
        // A pack without a label, or without a counted reward, has nothing to compare.
        if (row.price_percent <= 0 || row.reward <= 0) continue;
        // Special packs are measured against the plain gem products, the others against their own
        // type.
        std::string kind = row.product_type == "special_pack" ? "gem" : row.product_type;
        // The first match in table order is the measure, so moving rows can change which labels
        // are right. The price type must be the same, for gems and money cannot be compared.
        auto first = std::ranges::find_if(
            shop, [&](auto& one) { return one.product_type == kind && one.price_type == row.price_type; });
        if (first == shop.end()) continue;

        // The reward is turned into a double, so that the division keeps its fraction.
        auto worth = [](const Product& one) { return double(one.reward) / one.price_value; };
        // If the first product gives 100 for a price of 1 and the pack gives 600 for 5, the pack
        // is worth 120 to 100, and its label must be 20.
        if (auto more = std::lround(100 * worth(row) / worth(*first)) - 100; more != std::lround(row.price_percent))
            check.Wrong(row, row.price_percent, fmt::format("must be {}, by what the pack holds for its price", more));
    }

    // So does the label of an offer of two; and what is sold once costs so many times as much elsewhere.
    auto rowOf = [&](std::string_view pid) { return std::ranges::find(shop, pid, &Product::pid); };
    int times = OptionOf(check, "SHOP_VALUE_TAG_GOOGLE_ONLY_PRODUCT");
    for (std::string kind : {"eq", "mate"}) {
        auto one = rowOf("special_pack_" + kind + "_1"), two = rowOf("special_pack_" + kind + "_2"),
             once = rowOf("google_only_package_" + kind);
        // The pids of these offers are asked for in the list near the end, so a missing one is
        // reported there and merely skipped here.
        if (one == shop.end() || two == shop.end() || once == shop.end()) continue;

        // Two single offers at 10 cost 20. If the offer of two costs 16, then 200 * 10 / 16 is
        // 125, and the label must be 25.
        if (auto more = std::lround(200 * one->price_value / two->price_value) - 100; more != two->price_percent)
            check.Wrong(*two, two->price_percent, fmt::format("must be {}, by the price of one", more));
        // With a label of 3 times and a price of 5, the offer of two must cost at least 15.
        if (times * once->price_value > two->price_value)
            check.Wrong(*once, once->price_value, fmt::format("is too dear for its label: {} times the value", times));
    }

    // The event pass and the events' own shops pay by themselves.
    std::set<int> paidByEvents = {80};
    // The ids come from the table of the event shop, so a new product there needs no change here.
    for (const auto& row : spec.spec_biweekly_event_shop) paidByEvents.insert(row.shop_id);
    // Exactly one side has to pay. With both the buyer would be paid twice, and with neither not
    // at all.
    check.Rows<&Product::key_name>(
        shop, [&](auto& row) { return paidByEvents.contains(row.id) != Utils::IsPaidByShop(row); },
        "must be paid by one of them: the rules of its event, or the shop");

    struct Fixed {
        int id;
        std::string name;
    };

    std::vector<Fixed> fixed;
    // This gives the ids 60 to 64, and the next loop gives 65 to 67.
    for (int i = 1; i <= 5; ++i) fixed.push_back({59 + i, fmt::format("package_step_up_{}", i)});
    for (int i = 1; i <= 3; ++i) fixed.push_back({64 + i, fmt::format("package_daily_card_point_{}", i)});
    // Id and name must belong together in both directions: the id with another name is wrong, and
    // so is the name with another id. Rows with neither pass.
    for (const auto& [id, name] : fixed)
        check.Rows<&Product::key_name>(
            shop, [&](auto& row) { return (row.id == id) == (row.key_name == name); },
            fmt::format("is out of place: {} has the id {}", name, id));
    // The loop above judges only rows that are there, so their presence is asked for here.
    check.Has<&Product::id>(shop, "spec_shop, id", std::vector{33, 60, 61, 62, 63, 64, 65, 66, 67, 80});
    check.Rows<&Product::item_1>(
        shop, [](auto& row) { return row.id != 80 || row.item_1 == "biweeklyEventPass"; },
        "must be biweeklyEventPass: the pass of the event is nothing else than its items");
    std::vector<std::string> products = {"eqDraw1",
                                         "eqDraw2",
                                         "eqDraw3",
                                         "season_pass",
                                         "special_pack_vip_4",
                                         "special_pack_vip_6",
                                         "special_pack_vip_8",
                                         "special_pack_vip_10",
                                         "special_pack_vip_11",
                                         "special_pack_vip_12_new",
                                         "special_pack_vip_13",
                                         "special_pack_vip_14",
                                         "special_pack_season_pass",
                                         "special_pack_eq_1",
                                         "special_pack_eq_2",
                                         "special_pack_mate_1",
                                         "special_pack_mate_2",
                                         "google_only_package_eq",
                                         "google_only_package_mate"};
    std::ranges::move(Numbers("special_pack_gem_{}", 1, 7), std::back_inserter(products));
    check.Has<&Product::pid>(shop, "spec_shop, pid", products);
    // Products that are not live do not count, even though they are in the table.
    if (auto offers = std::ranges::count_if(shop, [](auto& row) { return row.live && row.product_type == "timePack"; });
        !shop.empty() && offers < 3)
        check.Missing(fmt::format("spec_shop: {} live timePack products, three are needed", offers));
}
}
