// The texts that code asks for by name, a paragraph a subject. A missing one is shown as its key. "{1-3}" stands for
// one text with each of these numbers, ":2" says that the game puts two values into it.
// What tables name is checked with the tables.
#include <charconv>
#include <regex>

#include "rules.h"

namespace Orvane {
namespace {
constexpr std::string_view asked = R"(
    local_86 local_17 alert_4 alert_7 alert_unlock_level:1 alert_unlock_stage:1 world_map_coming_soon exit_save_desc2
    ui_btn_yes ui_btn_no ui_mission_complete_alert quest_locked

    Version_name lang_10 lang_15 lang_22 lang_23 lang_28 lang_30 lang_34 lang_40 lang_41 dialog_settings_save_on
    dialog_settings_save_succ dialog_settings_save_delay dialog_settings_save_error exit_save_desc exit_desc
    exit_desc_dungeon exit_desc_trial logout_desc logout_desc2 Network_Error_Dialog_title dialog_title_exit_game
    copy_desc ui_dialog_set_sync_content_3 sync_failed ui_sync_failed_2 ui_failed_to_sync sync_completed_reward_title
    local_14 local_365 local_366 local_367 local_371 local_372 ranking_best_stage:1 ranking_day:1 ranking_day_until:1
    refresh_remain:1 ui_button_post notice_tab_name notice_reward daily_master_desc1 daily_master_desc2 temp8
    ui_settings_discord_reward_1 ui_successed_consume_coupon_200 deepLink_reward_title deepLink_reward_expired
    deepLink_reward_already

    firstuser_reward first_monster_card_reward lastLevel season_pass_end_reward biweekly_end_reward
    card_daily_pack_reward_{1-3}

    story_seq_1_{1-2} story_seq_2_1 story_seq_3_1 story_seq_4_{1-2} story_seq_5_{1-2} story_seq_6_{1-2}
    story_seq_7_{1-3} tutorial_txt_1 tutorial_txt_2:1
    tutorial_aim_pull tutorial_aim_flatter tutorial_aim_lower tutorial_aim_right master_speech_1

    bg_title_{0-7} bg_title_11 bg_title_21 bg_title_31 local_1 DialogLevelUpMaxLevel local_4 local_5 local_6 local_10
    local_21 local_24 local_28:1 local_30:1 local_148 safe_mode_delay_in_battle swap_cool_desc rushBtn:1 temp10 temp11
    not_return dialog_return_detail_text3:1 dialog_return_detail_text4:1 ui_alert_already_claimed_wave_reward
    gimmick_{1-7} offline_progess_3:1 offline_progess_5:1 offline_progess_14 offline_progess_15

    reward_1 reward_2 reward_3 reward_4 reward_5 reward_7 reward_8 local_11 local_13 local_15:1 local_16 local_20
    dialogDungeon_power_tip ui_alert_failed_to_sweep ui_alert_not_enough_dungeon_token dungeon_stats_{0-9}
    dungeon_master_alert_need_clear dungeon_master_alert_set_preset dungeon_master_allclear_text
    dungeon_master_dungeon_name:1 dungeon_master_need_weapon_power:1 dungeon_master_unlock_condition:1
    dungeon_preset_title_{1-4} master_name_{1-4}

    weapon_{1-4} weapon_proficiency_{1-4} unlock unlock_ability_desc:1 unlock_ability_desc2 local_second local_128
    alert_3:1 alret_2 dialog_ask_ability_reset_title dialog_ask_ability_reset_content:2 dialog_ability_reset_fail
    dialog_ability_reset_success ui_ask_desc_reset_ability_point rune_condition:1 dialog_title_purchase_rune_slot
    dialog_content_purchase_rune_slot:1 moster_card_temporary_059

    qingshang_{1-27} random_eq grade_{1-6} eq_type_{1-7} SS_need_count local_48:2 local_49 local_50 local_130 local_131
    local_133 local_134 local_163 local_363 local_364 ui_text_eq_max_level:1 dialog_ask_eq_reset_title
    dialog_ask_eq_reset_content:2 dialog_eq_reset_fail dialog_eq_reset_success auto_eq_upgrade_target_not_exist
    auto_upgrade_result empty_autoEq need_sss_equipment not_change_transcendence_stat not_enough_transcendence_dice
    gear_set_empty:1 equipment_get:1 sum_level:1 not_enough_sss_equipment not_enough_sum_level forge_lack:1
    forge_own_stars:1

    local_58 local_59 local_129 alret_1 ui_tab_locked_relic relics_grade_up:1 relics_attackPer_stats:1
    dialog_reward_usertitle_title alert_already_acquired_title role_no_title role_choose_title skin_notBuy
    skin_disscountMissionPer:1 skin_task_{1-12}:1 costume_set_name_{1-20} costume_set_cnt_title:2 costume_set_title:1

    mate_story_desc_{1-15} mate_element_name_{1-10} mate_element_desc_{1-10}:5 mate_element_desc_title:1
    mate_element_desc_random mate_material need_mate grade_n_mate:1 dialog_mate_desc_1 dialog_mate_desc_5
    mate_box_waits:1 mate_boxes_free_place mate_boxes_free_slot ui_select_mate_box_first mate_box_state_time_remained
    purification_failed_lack_capacity purification_complete ui_skip_purification:1 ui_time_reamained_for_watch_ad:1
    ui_watch_ad_failed_wait mate_task_completed mate_task_desc_5:1 mate_task_desc_6 mate_task_item_in_progress:2
    mate_task_reward_title
    dialog_task_remained_time dialog_mate_task_detail_failed_to_start_{1-2} not_enough_mates_for_task
    failed_to_claim_mate_task alert_mate_task_already_rewareded fairy_toast_massage_01 fairy_toast_massage_02:1
    fairy_toast_massage_03:1 fairy_toast_massage_04:1
    ui_mate_equip_failed_already_exist auto_mate_upgrade_target_not_exist alert_mate_need_grade_sss reward_title_mate

    ui_alert_monsterCard_locked:1 reward_title_monster failed_to_upgrade_card ui_title_on_get_monster_card_point:1
    ui_monster_card_point_info_{1-5}:1 moster_card_summon_button:1 moster_card_temporary_025 moster_card_temporary_026
    moster_card_temporary_027 moster_card_temporary_029:1 probability_grade_monster_card:1
    ui_monstercard_mileage_desc_6:3 synergy_all_{1-2} synergy_name_{1-10} synergy_desc_{1-10}
    monster_card_slot_unlock_stage:1 failed_to_equip_monstercard need_to_unlock_previous_slot ui_synergy_active_count:1
    monster_card_material auto_monster_card_upgrade_target_not_exist cards_pick_first

    gold gem relicStone_name elite_point enhance_scroll ability_point_name transcendence_dice daily_today
    daily_reward_day:1 local_162 post_reward_title post_reward_complete post_already_rewraded

    attack_damage ability_damage hp hp_recover_rate defense ui_alert_reinforce_locked dialog_close_timer:1
    reward_title_task daily_task_complete_count_alert:1 weekly_task_complete_count_alert:1 enemy_kill_count_alert
    boss_kill_count_alert

    iap_fail shop_notLiveProduct shop_ad_time_wait shop_reward_fail shop_draw:1 shop_priceValue:1 shop_levelPack_Desc1:1
    shop_levelPack_Desc2:1 shop_card_pack_desc_1:1 shop_card_pack_desc_2:1 shop_levelPack_reward shop_card_pack_reward
    google_only_package_price_value special_pack_sale_percent:1 special_pack_title_gem special_pack_title_fairy
    special_pack_title_equipment shop_daily_card_pack_desc_3:1 shop_daily_card_days:1 package_daily_card_point_buy
    step_up_purchased ui_alert_already_purchased ui_alert_need_to_purchase_previous_product_first grow_up_package_2:2
    shop_play_money:1 package_eq_type_{2-6} grade_n_eq:1 ss_grade_eq_double_toast_message
    ss_grade_mate_one_toast_message
    ui_milage_mate_summon_enabled ui_milage_equipment_summon_enabled ui_milage_monster_card_summon_enabled
    ui_mate_milage_reward ui_eq_milage_reward monster_card_mileage_reward cage_mileage_desc_001:4
    equipment_mileage_desc_001:1 clover_levelUp clover_ad_toast_message vip_temporary_0001 vip_temporary_0009:1
    vip_temporary_0014 season_purchase season_pass_task_{8-12}:1 season_pass_jewel_desc_1:1 season_pass_jewel_desc_2:3
    season_pass_jewel_desc_3 season_pass_temporary_0001 season_pass_temporary_0002:1

    biweekly_event_pass_point_earned_by biweekly_point_reward_type_{1-6} biweekly_billboard_chest_reward_count
    biweekly_billboard_alert_rolling biweekly_billboard_alert_need_reset biweekly_shop_text_item_buy_limit:1
    biweekly_shop_alert_add_off biweekly_shop_alert_buy_count_limit season_event_left_time season_event_dice
    season_event_spring_coin season_event_mileage season_event_mileage_full_desc season_event_detail_desc:2
    season_event_menu_package season_event_forward:1 season_event_back:1 season_event_not_enough_dice
    season_event_not_enough_spring_coin season_event_bonus_reward season_event_reward
)";

// A mouse neither taps nor swipes, there are no adverts, we speak to a friend, and one thing has one word.
const std::map<std::string_view, std::regex> unwanted = {
    {"en", std::regex(R"(\b[Tt]ap\b|[Ss]wipe|[Aa]dvert)")},
    {"kr", std::regex("탭하|탭해|스와이프|광고|십시오")},
    {"de", std::regex(R"(\b[Tt]ipp(e|st)?\b|\b[Ww]isch|Werbung|[a-z,] (Sie|Ihnen)\b)")},
    {"es", std::regex("[Tt]oque|[Dd]esliza|[Aa]nuncio|[Uu]sted")},
    {"pt", std::regex("[Tt]oque|[Dd]eslize|[Aa]núncio")},
    {"ru", std::regex("Коснись|коснись|касани|еклам|слить|сливаются")},
    {"cn_s", std::regex("滑动|触摸|广告")},
    {"cn_t", std::regex("滑動|觸摸|廣告")},
    {"jp", std::regex("タップ|スワイプ|広告|ヒーロー|デイリー")}};

// A line may end at a plain space.
const std::regex partedUnit(R"((^|[}\d]) (s|min|h|m|с|мин|ч|м)([ .,:;!?)]|$))");

void CheckWords(Checks& check) {
    for (const auto& row : check.spec.spec_localizing)
        FieldAccess::Walk<LocalizedTextControllerSpecData>(row, [&](std::string_view column, const std::string& text) {
            if (std::regex_search(text, partedUnit))
                check.Wrong(row, text, "parts a number from its unit: a no-break space keeps them together");
            std::smatch word;
            auto rule = unwanted.find(column);
            if (rule != unwanted.end() && std::regex_search(text, word, rule->second))
                check.Wrong(row, text, fmt::format("has a word that is not for this game: {}", word.str()));
        });
}
}

void CheckTexts(Checks& check) {
    CheckWords(check);

    std::string missing;
    for (const auto& name : Names(asked)) {
        auto colon = name.find(':');
        int values = 0;
        if (colon != name.npos) std::from_chars(name.data() + colon + 1, name.data() + name.size(), values);
        if (!check.HasText(name.substr(0, colon), values)) missing.append(" ").append(name, 0, colon);
    }
    if (!missing.empty()) check.Missing("texts: code asks for some that are missing:" + missing);
}
}
