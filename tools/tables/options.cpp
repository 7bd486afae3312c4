// The options that the game reads: whoever lets it read another one enters that here. A missing one counts as 0, and
// many a 0 stops the game: a boss without health, a hero without levels. "{1-3}" stands for one option with each of
// these numbers.
#include "rules.h"

namespace Orvane {
namespace {
// Each of these must stand in spec_option with a value above 0. GRADE_{1-6}_EQUIPMENT_MAX_LEVEL,
// for example, asks for six options. One entry here is enough: both lists end up in the same list
// of needed names.
constexpr std::string_view neverZero = R"(
    MONSTER_EXP BOSS_EXP FIRST_BOSS_OPEN_STAGE middle_boss_hp_weight middle_boss_atk_weight WORLD_MAP_SIZE
    MAX_ROLE_LEVEL ROLE_LEVEL_UP_NEED_EXP_MULT_100 ROLE_LEVEL_UP_NEED_EXP_MULT_110 ROLE_LEVEL_UP_NEED_EXP_MULT_120
    ROLE_LEVEL_UP_NEED_EXP_MULT_130 ROLE_LEVEL_UP_NEED_EXP_MULT_140 MAX_WEAPON_PROFICIENCY_LEVEL ABILITY_MAX_LEVEL
    RUSH_COOL_TIME OFFLINE_STAGE_CLEAR_SEC CLOVER_BUFF_DURATION GOLD_DUNGEON_FREE_ENTER_COUNT
    GOLD_DUNGEON_TOKEN_INTERVAL_SEC JEWEL_DUNGEON_FREE_ENTER_COUNT JEWEL_DUNGEON_TOKEN_INTERVAL_SEC
    EQUIPMENT_DUNGEON_FREE_ENTER_COUNT EQUIPMENT_DUNGEON_TOKEN_INTERVAL_SEC SCROLL_DUNGEON_FREE_ENTER_COUNT
    SCROLL_DUNGEON_TOKEN_INTERVAL_SEC DUNGEON_EQ_REWARD_CNT_{1-30} SCROLL_DUNGEON_MAXTIME SCROLL_DUNGEON_MONSTER_EXP
    SCROLL_DUNGEON_BOSS_EXP MASTER_BOSS_TIMER REF_HP_MASTER_STAGE_{1-15} MASTER_BEE_ABILITY_INTERVAL_LEVEL_{1-3}
    MASTER_COW_ABILITY_INTERVAL_LEVEL_{1-3} MASTER_CONDOR_ABILITY_INTERVAL_LEVEL_{1-3}
    MASTER_SHEEP_ABILITY_INTERVAL_LEVEL_{1-3} GRADE_{1-6}_EQUIPMENT_MAX_LEVEL TRANSCENDENCE_LEVEL_UP
    FIRST_EQ_DRAW_TARGET_ID_{1-5} EQ_MILAGE_MAX_POINT PET_MILAGE_MAX_POINT SEASON_PASS_JEWEL_NEED_EXP
    BIWEEKLY_EVENT_PASS_POINT_BOSS_KILL_THRESHOLD BIWEEKLY_EVENT_PASS_CHEST_NEED_POINT EVENT_MILEAGE_MAX_POINT
    BASE_DATE_YYYYMMDD SEASON_START_DATE_YYYYMMDD
)";
// These must stand in the table as well, but a 0 passes. Some of them are still compared with each
// other at the end of CheckOptions, such as SHOP_EQ_PER_GRADE_{2-5}.
constexpr std::string_view others = R"(
    Technique_CNT DEATH_DOWN_STAGE_CNT NOT_STAGE_DOWN_LIMIT NOVICE_GUIDE_DIALOG_LEVEL_THRESHOLD
    NOVICE_STAGE_FAIL_COUNT_THRESHOLD NOVICE_STAGE_FAIL_COUNT_TIMEOUT NEED_JEWEL_FOR_RESET_ABILITY
    AUTO_ABILITY_UNLOCK_LEVEL ROLE_TAP_UNLOCK_LV ELITE_UNLOCK_LV_{1-4} ELITE_RESET_PRICE RELICS_UPGRADE_{1-5}
    RELIC_GRADE_5_NEED_STAGE UNLOCK_COSTUME_LEVEL COSTUME_SALE_PERCENT MIN_STAGE_FOR_RETURINING RETURN_WAIT_TIME
    ROLE_DEAD_COUNT_FOR_RETURNING_TUTORIAL RUSH_MAX_CNT RUSH_STAGE OFFLINE_BONUS_PER
    MIN_MISSION_STEP_FOR_OFFLINE_PROGRESS MIN_STAGE_SHOP_OPEN MIN_STAGE_PET_OPEN SEASONPASS_OPEN_STAGE
    STORE_PLAY_MONEY_EACH_MONTH STORE_PLAY_MONEY_MOST
    CLOVER_UNLOCK_STAGE DAILY_REWARD_UNLOCK_LEVEL BIWEEKLY_EVENT_UNLOCK_STAGE EVENT_SPRING_UNLOCK_STAGE
    UNLOCK_DUNGEON_MASTER_STAGE GOLD_DUNGEON_UNLOCK_LEVEL JEWEL_DUNGEON_UNLOCK_LEVEL EQUIPMENT_DUNGEON_UNLOCK_LEVEL
    SCROLL_DUNGEON_UNLOCK_LEVEL DUNGEON_EQ_GRADE_A_PER_{1-30} DUNGEON_EQ_GRADE_B_PER_{1-30}
    DUNGEON_EQ_REWARD_DICE_CNT_{16-30} REF_ATK_MASTER_STAGE_{1-15} MASTER_BEE_ATTACK_SPEED_LEVEL_{1-3}
    MASTER_COW_ATTACK_SPEED_LEVEL_{1-3} MASTER_CONDOR_ATTACK_SPEED_LEVEL_{1-3}
    MASTER_NORMAL_BEE_SUMMON_COUNT_LEVEL_{1-3} MASTER_ARCHER_BEE_SUMMON_COUNT_LEVEL_{1-3}
    MASTER_POISON_BEE_SUMMON_COUNT_LEVEL_{1-3} MASTER_HONEY_COMB_SUMMON_COUNT_LEVEL_{1-3}
    MASTER_COW_STONE_SUMMON_COUNT_LEVEL_{1-3} MASTER_SHEEP_SUMMON_COUNT_LEVEL_{1-3}
    MASTER_SHEEP_TRAP_SUMMON_COUNT_LEVEL_{1-3} MASTER_COW_JUMP_DAMAGE_LEVEL_{1-3}
    MASTER_COW_STONE_SUMMON_DAMAGE_LEVEL_{1-3} MASTER_COW_STUN_DURATION_LEVEL_{1-3}
    MASTER_CONDOR_MAGNETIC_FIELD_DAMAGE_LEVEL_{1-3} MASTER_CONDOR_MAGNETIC_FIELD_DURATION_LEVEL_{1-3}
    MASTER_CONDOR_WIND_STORM_DURATION_LEVEL_{1-3} MASTER_NORMAL_BEE_ATK_PER MASTER_ARCHER_BEE_ATK_PER
    MASTER_POISON_BEE_ATK_PER MASTER_DEFENDER_BEE_ATK_PER MASTER_CONDOR_EGG_ATK_PER MASTER_NORMAL_BEE_HP_PER
    MASTER_ARCHER_BEE_HP_PER MASTER_POISON_BEE_HP_PER MASTER_DEFENDER_BEE_HP_PER MASTER_DEFENDER_BEE_SHIELD_PER
    MASTER_HONEY_COMB_HP_PER MASTER_CONDOR_EGG_HP_PER MASTER_COW_RUSH_SPEED_PER MASTER_SHEEP_TRAP_DAMAGE
    MASTER_POISON_DURATION NEED_JEWEL_FOR_RESET_EQUIPMENT SHOP_EQ_PER_GRADE_{2-5} EQ_MILAGE_SS_PROB EQ_MILAGE_S_PROB
    TRANSCENDENCE_CHANGE_DICE_COST TRANSCENDENCE_LOCK_ADD_DICE_COST TRANSCENDENCE_RATE_ATTACK_DAMAGE
    TRANSCENDENCE_RATE_ATTACK_DAMAGE_PER TRANSCENDENCE_RATE_CRITICAL_POWER TRANSCENDENCE_RATE_CRITICAL_RATE
    TRANSCENDENCE_RATE_HP TRANSCENDENCE_RATE_HP_PER TRANSCENDENCE_RATE_HP_RECOVERY
    TRANSCENDENCE_RATE_HP_RECOVERY_PER TRANSCENDENCE_RATE_DEFENSE TRANSCENDENCE_RATE_DEFENSE_PER
    TRANSCENDENCE_RATE_STAGE_GOLD_ADD_PER TRANSCENDENCE_RATE_ABILITY_LEVEL_PRICE_PER TRANSCENDENCE_RATE_ATTACK_SPEED
    TRANSCENDENCE_RATE_ABILITY_DAMAGE TRANSCENDENCE_RATE_MOVE_SPEED TRANSCENDENCE_RATE_ABILITY_COOLTIME_REDUCE
    PET_EQ_SLOT_UNLOCK_CONDITION_{1-2} PURIFIACTION_SLOT_PRICE PURIFICATION_IMMEDIATELY PURIFICATION_ACCERERATE_SEC
    PET_BOX_ACCELERATE_INTERVAL PET_QUEST_ACCELERATE_INTERVAL PET_QUEST_AD_SUB_AMOUNT_SEC
    PET_QUEST_JEWEL_SUB_AMOUNT_SEC PET_QUEST_DAILY_RESET_MAX PET_MILAGE_POINT_GRADE_{1-4} PET_MILAGE_SS_PROB
    PET_MILAGE_S_PROB SHOP_PACK_TIMER SHOP_FIRST_PACK1 SHOP_FIRST_PACK2 SHOP_VALUE_TAG_LEVE_UP_PACK
    SHOP_VALUE_TAG_GOOGLE_ONLY_PRODUCT LEVEL_UP_PACKAGE_1_MAX_LEVEL LEVEL_UP_PACKAGE_2_MAX_LEVEL
    CARD_POINT_PACKAGE_1_MAX_LEVEL GROW_UP_PACK_GOLD_INCREASE_NORMAL GROW_UP_PACK_GOLD_INCREASE_MAX
    GROW_UP_PACK_EXP_INCREASE_NORMAL GROW_UP_PACK_EXP_INCREASE_MAX SEASON_PASS_JEWEL_REWARD_AMOUNT
    SEASON_PASS_JEWEL_CHEST_MAX_LEVEL BIWEEKLY_EVENT_PASS_GET_DAILY_POINT BIWEEKLY_EVENT_PASS_GET_EQUIP_POINT
    BIWEEKLY_EVENT_PASS_GET_UPGRADE_POINT BIWEEKLY_EVENT_PASS_GET_PET_CAGE_OPEN_POINT
    BIWEEKLY_EVENT_PASS_GET_PET_UPGRADE_POINT BIWEEKLY_EVENT_PASS_GET_WAVE_BOSS_CLEAR_POINT
    BIWEEKLY_EVENT_PASS_CHEST_DAILY_MAX_COUNT BIWEEKLY_EVENT_PASS_CHEST_REWARD_ITEM_COUNT
    BIWEEKLY_EVENT_NEED_CURRENCY_FOR_GAME BIWEEKLY_EVENT_END_REWARD_GEM_PER_CURRENCY EVENT_MILEAGE_REWARD_DICE
    DISCORD_LEVEL DISCORD_REWARD_CNT SERVER_SAVE_INTERVAL LOCAL_PUSH_MIN_THRESHOLD COUPON_UI_VISIBLE_ANDROID
    MISSION_CLEAR_BLOCKING
)";
}

// Compares the table with the names above in both directions: a needed option must exist, and an
// existing option must be needed. The list of needed names therefore has to be complete, with the
// steps of the packages, before either comparison runs. After that come the rules for values,
// which skip an absent option, because its absence has already been dealt with.
void CheckOptions(Checks& check) {
    using Option = OptionSpecData;
    const auto& options = check.spec.spec_option;
    // Without this, an empty table would bring a complaint for each needed name, although Read has
    // already noted it as a gap.
    if (options.empty()) return;
    check.Unique<&Option::option_id>(options);

    // The keys are views into the rows and the values point at them, so the table must not change
    // while this map is in use. If an id occurs twice, the last row counts, as it does in
    // OptionOf.
    std::map<std::string_view, const Option*> byName;
    for (const auto& option : options) byName[option.option_id] = &option;
    auto needed = Names(neverZero);
    // Only options that exist are tested here; an absent one is left to Has further down, so that
    // it is not told as a 0 too.
    for (const auto& name : needed)
        if (auto option = byName.find(name); option != byName.end() && option->second->option_value <= 0)
            check.Wrong(*option->second, option->second->option_value, "would stop the game: it must be above 0");
    // Added only after the loop above, because these values may be 0.
    std::ranges::move(Names(others), std::back_inserter(needed));

    // The steps of packages: their number is an option too.
    struct Steps {
        // The two columns are the middle parts of the option names, between the package and the
        // number of the step.
        std::string package, columns[2];
    };

    for (const auto& [package, columns] : {Steps{"LEVEL_UP_PACKAGE_1", {"LEVEL", "GEM"}},
                                           {"LEVEL_UP_PACKAGE_2", {"LEVEL", "GEM"}},
                                           {"CARD_POINT_PACKAGE_1", {"STAGE", "REWARD"}}}) {
        // The package's own _MAX_LEVEL says how many steps it needs. If
        // LEVEL_UP_PACKAGE_1_MAX_LEVEL is 2, the names LEVEL_UP_PACKAGE_1_LEVEL_1, _GEM_1,
        // _LEVEL_2 and _GEM_2 are added. If it is absent or 0, none are; the absent option itself
        // is among the needed names already.
        auto size = byName.find(package + "_MAX_LEVEL");
        for (int step = 1; size != byName.end() && step <= size->second->option_value; ++step)
            for (const auto& column : columns) needed.push_back(fmt::format("{}_{}_{}", package, column, step));
    }
    check.Has<&Option::option_id>(options, "spec_option", needed);
    // binary_search below needs sorted names; without this it would miss some and call known
    // options unknown.
    std::ranges::sort(needed);
    // This is the other direction, and it catches misspelt names and leftovers. A step beyond its
    // package's _MAX_LEVEL counts as such a leftover: with a maximum of 2,
    // LEVEL_UP_PACKAGE_1_GEM_3 is told here.
    check.Cells<&Option::option_id>(
        options, [&](auto& name) { return std::ranges::binary_search(needed, name); },
        "is not entered in tools/tables/options.cpp, among the options that the game reads");

    // Values that only make sense together.
    auto rises = [&](std::vector<std::string> names) {
        // The last option that was found, not the last name: absent names are skipped, and the
        // options on both sides of the hole are compared with each other.
        const Option* last = nullptr;
        for (const auto& name : names)
            if (auto option = byName.find(name); option != byName.end()) {
                // Equal values are told too, since each must be strictly above the one before.
                if (last && option->second->option_value <= last->option_value)
                    check.Wrong(*option->second, option->second->option_value, "must be above " + last->option_id);
                // Moves on even after a mistake, so one wrong value does not drag the later ones
                // along. For 10, 30, 20, 25 only the 20 is told, because 25 is compared with 20
                // and not with 30.
                last = option->second;
            }
    };
    rises({"NOT_STAGE_DOWN_LIMIT", "FIRST_BOSS_OPEN_STAGE"});  // who loses to a boss must get back to monsters that pay
    // Listed from grade 5 down to grade 2, so the value must shrink as the grade rises: 5, 10, 20,
    // 40 in this order passes.
    rises({"SHOP_EQ_PER_GRADE_5", "SHOP_EQ_PER_GRADE_4", "SHOP_EQ_PER_GRADE_3", "SHOP_EQ_PER_GRADE_2"});
    // A package with fewer than 20 steps passes, since absent names are skipped. A package that
    // grows beyond 20 needs a wider range here, or its later steps are not compared. The same goes
    // for the two lines below.
    rises(Names("LEVEL_UP_PACKAGE_1_LEVEL_{1-20}"));
    rises(Names("LEVEL_UP_PACKAGE_2_LEVEL_{1-20}"));
    rises(Names("CARD_POINT_PACKAGE_1_STAGE_{1-20}"));
    for (const auto& option : options) {
        int value = option.option_value;
        // The date is compared as one whole number, so a short form such as 260105 falls below the
        // range and is told.
        if (option.option_id.ends_with("_YYYYMMDD") && (value < 20000101 || value > 21001231))
            check.Wrong(option, option.option_value, "is no date like 20260105");
        if (option.option_id.starts_with("DUNGEON_EQ_GRADE_A_PER_")) {
            // 23 is the length of "DUNGEON_EQ_GRADE_A_PER_", so substr leaves just the number:
            // DUNGEON_EQ_GRADE_A_PER_7 is compared with DUNGEON_EQ_GRADE_B_PER_7. If the prefix
            // changes, this number must change with it.
            auto other = byName.find("DUNGEON_EQ_GRADE_B_PER_" + option.option_id.substr(23));
            if (other != byName.end() && value > other->second->option_value)
                check.Wrong(option, option.option_value, "must not be above the limit of grade B");
        }
        // Together with the rule above this keeps A <= B <= 100 for each number: 20 and 60 pass,
        // 60 and 20 do not. Equal limits are allowed.
        if (option.option_id.starts_with("DUNGEON_EQ_GRADE_B_PER_") && value > 100)
            check.Wrong(option, option.option_value, "must not be above 100");
        // The prefix covers each of the numbered targets, and the value itself is the id that must
        // be found in spec_equipment.
        if (option.option_id.starts_with("FIRST_EQ_DRAW_TARGET_ID_") &&
            !RowOf<&EquipmentSpecData::id>(check.spec.spec_equipment)(value))
            check.Wrong(option, option.option_value, "is no equipment");
    }
}
}
